#pragma once

#include <optional>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "match_sim/prediction/prediction.h"

struct PlayerInputBufferSizeData;
struct PlayerInputData;

// Drives a match that a game server decides: it brings the prediction my controls and what the server says, and shows
// what comes of it. prediction.h tells how that works.
class ClientController final : public BaseController, public GameListener {
 public:
  static Handle<ClientController> instance;

  // How many ticks a snapshot may be ahead, and how many of my inputs the server should have in stock.
  int GetMaxSnapshotBuffer() const { return mPrediction->snapshotMargin.limit; }
  void SetMaxSnapshotBuffer(int ticks) { mPrediction->snapshotMargin.limit = ticks; }
  int GetMaxInputBuffer() const { return mPrediction->inputReserve.limit; }
  void SetMaxInputBuffer(int ticks) { mPrediction->inputReserve.limit = ticks; }
  const Prediction& GetPrediction() const { return *mPrediction; }

  void AssignObjects() override;
  void Hear(Ears& on) override;
  void OnFixedUpdate() override;
  void OnDestroyed() override;
  void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;
  void OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGameMapSizeChanged(const MapSize* mapSize) override;

 private:
  void HandleSnapshot(const Snapshot& snapshot);
  void HandleInputs(const PlayerInputData& data);
  void HandleInputBufferSize(const PlayerInputBufferSizeData& data);
  std::optional<SimInput> ReadControls() const;
  void SendMyInput() const;
  void TellPanel() const;

  std::optional<Prediction> mPrediction;
};

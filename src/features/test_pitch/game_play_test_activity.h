#pragma once

#include <optional>
#include <vector>

#include "match_sim/match_run.h"
#include "model/match/map_types.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"
#include "ui/view.h"

class MapController;
class PlayerController;
struct MatchPlayer;
struct Player;
struct PlayerPower;

// A pitch to try things on: no referee, no score, no clock. Its panel (GamePlayTestPanel) says what happens.
class GamePlayTestActivity final : public BaseActivity, public PitchScreen, public View::OnClickListener {
 public:
  const ActivityType* GetActivityType() const override { return ActivityType::GAMEPLAY_TEST; }

  static Handle<GamePlayTestActivity> instance;

  // Four against four, once the scene is there: for its picture.
  static void LetBotsPlay();

  const MapSize* GetMapSize() const override { return mMapSize; }
  const MapMode* GetMapMode() const override { return mMapMode; }
  const GameMode* GetGameMode() const override { return mGameMode; }

  void Hear(Ears& on) override;
  void OnClick(View& view) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnFixedUpdate() override;
  bool OnBackPress() override;

 private:
  void CreateGameObjects();
  void ChangeMap();
  void RecreateGameObjects();

  void Santra(Team team);
  void EndSantra();
  void AddMe(Team team);  // once; in the team named last
  void RemoveMe();
  void AddBot(Team team, const Ref<PlayerPower>& playerPower, int botLevel);
  void RemoveBot(Team team);
  int GetFreeId() const;
  PlayerController& AddPlayer(const Ref<Player>& player, const Ref<PlayerPower>& playerPower);

  Child<View> btnBack{this, "BackButton"};
  Child<View> btnShowHide{this, "ShowHideButton"};
  Child<Node> trPanel{this, "Panel"};
  std::optional<MatchRun> mRun;
  Handle<MapController> mMapController;
  const MapSize* mMapSize = MapSize::X2;
  const MapMode* mMapMode = MapMode::STREETBALL;
  const GameMode* mGameMode = GameMode::CLASSIC;
  std::vector<Ref<MatchPlayer>> mPlayersForMapChange;  // who was on the last field
  bool mIsSantra = false;                              // nobody has touched the ball since the last kick-off
};

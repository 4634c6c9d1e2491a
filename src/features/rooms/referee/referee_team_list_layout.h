#pragma once

#include "features/rooms/lobby/lobby_team_list_layout.h"

// The row of a player in a match, as RefereeLayout lists them.
class RefereeTeamListItemLayout final : public LobbyTeamListItemLayout {
 public:
  static RefereeTeamListItemLayout& Create(Node& parent) {
    return CreatePrefab<RefereeTeamListItemLayout>(&parent);
  }

 private:
  const GameMode* GetRules() const override;
  bool IsSubstitute() const override;
  bool IsReady() const override { return false; }
};

// The players on one side of a match, or those who watch it. In a lobby admin and referees move players by
// dragging.
class RefereeTeamListLayout final : public TeamListLayout, public GameListener {
 public:
  void OnLobbyPlayerKicked(const Ref<Player>& player) override;
  void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) override { RefreshSoon(); }
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;
  void OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& matchPlayer) override { RefreshSoon(); }
  void OnGamePlayerSettedAsFielded(const Ref<MatchPlayer>& matchPlayer) override { RefreshSoon(); }
  void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) override { RefreshSoon(); }

 private:
  const MapMode* GetMode() const override;
  Room::Players GetMembers() const override;
  LobbyTeamListItemLayout& CreateRow(Node& parent) const override {
    return RefereeTeamListItemLayout::Create(parent);
  }
  void Move(const Player& player) override;
};

/*
 * Fits the lobby's team list to a match: members and the substitute mark come from the match's
 * records, and a dragged player goes to GameManager. Joining, leaving or changing sides only asks
 * for a refresh, which reads the members anew.
 */
#include "features/rooms/referee/referee_team_list_layout.h"

#include "features/match/game_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "ui/pitch_screen.h"

REGISTER(RefereeTeamListItemLayout, LobbyTeamListItemLayout);
REGISTER(RefereeTeamListLayout, TeamListLayout);

// ---- A row

const GameMode* RefereeTeamListItemLayout::GetRules() const { return GetGameMode(); }

bool RefereeTeamListItemLayout::IsSubstitute() const {
  // A row holds just the Player, so the match's record is found by id. Without a match or a
  // record, nobody counts as a substitute.
  const Ref<MatchPlayer> player = GetMatch() ? GetMatch()->GetMatchPlayerById(GetPlayer()->id) : nullptr;
  return player && player->team != Team::NONE && player->isSubstitute;
}

// ---- The list

const MapMode* RefereeTeamListLayout::GetMode() const { return GetMatch() ? GetMapMode() : nullptr; }

Room::Players RefereeTeamListLayout::GetMembers() const {
  // In a free-for-all, a list with any team but NONE shows everybody who has a team.
  const bool isForAll = isFFA && team != Team::NONE;
  Room::Players members;
  // GetMode copes without a match, but this needs one.
  for (const auto& player : isForAll ? GetMatch()->GetTeamedPlayers() : GetMatch()->GetTeamPlayers(team))
    members.push_back(player->player);
  return members;
}

void RefereeTeamListLayout::Move(const Player& player) {
  GameManager::GetInstance()->ChangePlayerTeam(player, team);
}

// My own leaving ends it all.
void RefereeTeamListLayout::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool) {
  if (!matchPlayer->IsMe()) RefreshSoon();
}
void RefereeTeamListLayout::OnLobbyPlayerKicked(const Ref<Player>& player) {
  if (!player->IsMe()) RefreshSoon();
}

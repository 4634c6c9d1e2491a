/*
 * Builds a player's card for the end of a match. Create picks the prefab, and SetData fills the
 * card with the player and posts RefreshScores, which shows score and rank when everybody plays
 * alone, or goals and assists in a team match.
 */
#include "features/match/end/match_end_team_list_item_layout.h"

#include "engine/shine.h"
#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "ui/base_activity.h"

REGISTER(MatchEndTeamListItemLayout, PlayerCardLayout);

MatchEndTeamListItemLayout& MatchEndTeamListItemLayout::Create(Node& parent, Team team, bool isFFA) {
  // The mode is checked before the team, so a free-for-all card ignores the side; in a team match
  // whatever isn't red gets the blue prefab.
  return CreatePrefab<MatchEndTeamListItemLayout>(isFFA               ? "MatchEndFFATeamListItemLayout"
                                                  : team == Team::RED ? "MatchEndRedTeamListItemLayout"
                                                                      : "MatchEndBlueTeamListItemLayout",
                                                  &parent);
}

void MatchEndTeamListItemLayout::SetData(const Ref<Player>& player, const Ref<ScoresData>& scoresData) {
  SetPlayer(player, scoresData->matchOptions->GetGameMode());
  SetOnClickAction([this, player] { ProfileFragment::Show(*GetActivity(), player); });
  // Runs later, so both references are captured by value to keep the player and the scores alive
  // until then.
  Post([=, this] { RefreshScores(*player, *scoresData); });
}

void MatchEndTeamListItemLayout::RefreshScores(const Player& player, const ScoresData& scoresData) {
  const MapMode* mapMode = scoresData.matchOptions->GetMapMode();
  if (mapMode->isFFA) {
    // In an elimination there are no points: a player who is out is out.
    ShowCount(*trScore, *tvScore, scoresData.GetTeamScore(player.team),
              mapMode != MapMode::JAPAN_ELIMINATION);
    tvRank->SetText(std::to_string(scoresData.GetTeamRank(player.team)) + ".");
    return;
  }
  const int goals = int(scoresData.GetScoresOfPlayer(player).size());
  const int assists = int(scoresData.GetAssistsOfPlayer(player).size());
  // A zero hides its block, so a player without goals or assists shows neither.
  ShowCount(*trGoal, *tvGoal, goals, goals > 0);
  ShowCount(*trAssist, *tvAssist, assists, assists > 0);
  // When the cards have come in.
  if (player.team == scoresData.GetWinnerTeam())
    InvokeDelayedAction(0.6f, [this] { imgBg->GetNode().GetComponent<Shine>()->PlayOnce(); });
}

void MatchEndTeamListItemLayout::ShowCount(Node& block, TextView& text, int count, bool isVisible) {
  // The text is set even when the block is hidden, so no old number is left in it.
  block.SetActive(isVisible);
  text.SetText(std::to_string(count));
}

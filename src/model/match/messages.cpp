#include "model/match/messages.h"

#include "model/account/user_records.h"
#include "model/match/team_ranks.h"
#include "model/record_table.h"

RECORD_TABLE(Ping, Pong, JoinToGameServerRequestData, JoinToGameServerResponseData,
             PlayerJoinedToGameServerData, PlayerLeftFromGameServerData, PlayerInputBufferSizeData,
             GameStateChangedData, GoalData, ScoresData, SyncTimeData, WinStreaksUpdatedData,
             ChangeGamePlayStateData, GamePlayStateChangedData, ShowCardToPlayerData,
             FinishPlayerPenalizationData, PlayerShownCardData, PlayerPenalizedData,
             PlayerPenalizationFinishedData, SetPlayerAsSubstituteData, PlayerSettedAsSubstituteData,
             SetPlayerAsFieldedData, PlayerSettedAsFieldedData, ChangePlayerTeamData, PlayerTeamChangedData,
             MapSizeChangedData, GoalTeamChangedData, ShoutData, EmojiData, GoalEmojiData, MatchTestPanelData,
             UpdatePlayerPowerData, PlayerPowerUpdatedData, SetTimeScaleData)

namespace {

int Find(const IntByTeam& values, Team team) {
  auto found = values.find(team);
  return found == values.end() ? 0 : found->second;
}

List<Ref<Score>> FindScores(const ScoresData& data, int Score::* playerId, const Player& player) {
  List<Ref<Score>> found;
  for (const Ref<Score>& score : data.scores) {
    if ((*score).*playerId == player.id && !score->isOwnGoal) found.push_back(score);
  }
  return found;
}

}  // namespace

Ref<ScoresData> ScoresData::Of(const Match& match) {
  auto scores = std::make_shared<ScoresData>();
  scores->gameState = match.gameState;
  scores->scores = match.scores;
  scores->teamPoints = match.teamPoints;
  scores->teamRanks = match.teamRanks;
  scores->refereeCards = match.refereeCards;
  scores->currentTime = match.currentTime;
  scores->remainingTime = match.GetRemainingTime();
  scores->matchOptions = match.options;
  return scores;
}

int ScoresData::GetTeamScore(Team team) const { return Find(teamPoints, team); }
int ScoresData::GetTeamRank(Team team) const { return Find(teamRanks, team); }

Team ScoresData::GetWinnerTeam() const { return GetWinnerOf(teamRanks); }

List<Ref<Score>> ScoresData::GetScoresOfPlayer(const Player& player) const {
  return FindScores(*this, &Score::scorePlayerId, player);
}

List<Ref<Score>> ScoresData::GetAssistsOfPlayer(const Player& player) const {
  return FindScores(*this, &Score::assistPlayerId, player);
}

/*
 * Carries out the wishes of a referee: pauses, cards, penalties, teams and benches. HandleReferee
 * turns a message into one call, and the handlers check the state in mMatch before they change it
 * and send the news. Every change of the play state goes through ChangePlayState, which times the
 * countdown with mResumeTick. CheckResume and CheckPenalties end what has run its time, so they
 * have to be called again and again while the match lives.
 */
#include <algorithm>

#include "game_server/server_match.h"
#include "model/account/user_records.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"

// What the referees of a match may wish. Whatever doesn't fit the moment is dropped; the others are told what came of it.

namespace {

constexpr int RESUMING_TIME = 3;  // seconds, which the games count down
constexpr int PENALTY = 30;       // seconds of the match

}  // namespace

bool ServerMatch::HandleReferee(const BaseGameSocketData& message) {
  if (const auto* wish = As<ChangeGamePlayStateData>(message))
    return ChangePlayState(wish->gamePlayState), true;

  // Returns whether the message has this type, not whether the wish was granted. The || chain
  // below stops at the first type that fits, and a wish for an unknown player id still counts as
  // handled.
  const auto forPlayer = [&]<class Wish>(const Wish* wish, auto&& grant) {
    const Ref<MatchPlayer> player = wish ? mMatch->GetMatchPlayerById(wish->playerId) : nullptr;
    if (player) grant(player, *wish);
    return wish != nullptr;
  };
  return forPlayer(As<ShowCardToPlayerData>(message),
                   [this](const auto& player, const auto& wish) { ShowCard(player, wish.isRedCard); }) ||
         forPlayer(As<FinishPlayerPenalizationData>(message),
                   [this](const auto& player, const auto&) { FinishPenalty(player); }) ||
         forPlayer(As<ChangePlayerTeamData>(message),
                   [this](const auto& player, const auto& wish) { MoveTo(player, wish.team); }) ||
         forPlayer(As<SetPlayerAsSubstituteData>(message),
                   [this](const auto& player, const auto&) { SetSubstitute(player, true); }) ||
         forPlayer(As<SetPlayerAsFieldedData>(message), [this](const auto& player, const auto&) {
           if (HasPlace(player->team)) SetSubstitute(player, false);
         });
}

// ---- Pauses

void ServerMatch::ChangePlayState(GamePlayState state) {
  // Three changes pass: any other state to PAUSED, PAUSED to RESUMING, and RESUMING to RESUMED
  // once mResumeTick has come. So a pause can break off the countdown, and the next one starts
  // from the beginning.
  const GamePlayState last = mMatch->gamePlayState;
  const bool isPausing = state == GamePlayState::PAUSED && last != state;
  const bool isResuming = state == GamePlayState::RESUMING && last == GamePlayState::PAUSED;
  const bool isOver = state == GamePlayState::RESUMED && mTick >= mResumeTick;
  if (!isPausing && !isResuming && !(isOver && last == GamePlayState::RESUMING)) return;
  mMatch->gamePlayState = state;
  // RESUMING accepted at tick 1000 holds back RESUMED until tick 1000 + 3 * SECOND. After the
  // other changes the value has no effect here, since isOver counts only when the last state was
  // RESUMING.
  mResumeTick = mTick + RESUMING_TIME * SECOND;
  GamePlayStateChangedData news;
  news.gamePlayState = state;
  SendToAll(news);
}

void ServerMatch::SetReferees(const std::vector<int>& playerIds) {
  mReferees = {playerIds.begin(), playerIds.end()};
  ResumeWithoutReferees();
}

// The others couldn't end the pause.
void ServerMatch::ResumeWithoutReferees() {
  const auto isHere = [this](int playerId) { return mConnected.contains(playerId); };
  // True for an empty list, too. A match that isn't paused stays as it is, because ChangePlayState
  // takes RESUMING only after PAUSED.
  if (std::ranges::none_of(mReferees, isHere)) ChangePlayState(GamePlayState::RESUMING);
}

void ServerMatch::CheckResume() {
  if (mMatch->gamePlayState == GamePlayState::RESUMING) ChangePlayState(GamePlayState::RESUMED);
}

// ---- Cards

// The second yellow one is red.
void ServerMatch::ShowCard(const Ref<MatchPlayer>& player, bool isRedCard) {
  if (player->team == Team::NONE || player->isSubstitute || player->isPenalized) return;
  // A first yellow card stays yellow and sets the flag. At the second the flag turns the card red
  // and is cleared, so the count starts again after the penalty.
  isRedCard |= player->isShownYellowCard;
  player->isShownYellowCard = !isRedCard;
  auto card = std::make_shared<RefereeCard>();
  card->player = player->player;
  card->isRedCard = isRedCard;
  card->time = mMatch->currentTime;
  mMatch->refereeCards.push_back(card);
  PlayerShownCardData news;
  news.playerId = player->id;
  news.isRedCard = isRedCard;
  SendToAll(news);
  if (!isRedCard) return;

  player->isPenalized = true;
  player->penalizedTime = mMatch->currentTime;
  Refresh(*player);
  PlayerPenalizedData penalty;
  penalty.playerId = player->id;
  penalty.penalizedTime = player->penalizedTime;
  SendToAll(penalty);
}

void ServerMatch::CheckPenalties() {
  for (const Ref<MatchPlayer>& player : mMatch->matchPlayers) {
    // Penalized at second 100, a player is free at 130. This is match time: while that clock
    // stands still, the penalty doesn't run.
    if (player->isPenalized && mMatch->currentTime >= player->penalizedTime + PENALTY) FinishPenalty(player);
  }
}

void ServerMatch::FinishPenalty(const Ref<MatchPlayer>& player) {
  // The clock and a referee can both end a penalty; the later one finds nothing to do and sends no
  // news.
  if (!player->isPenalized) return;
  player->isPenalized = false;
  Refresh(*player);
  PlayerPenalizationFinishedData news;
  news.playerId = player->id;
  SendToAll(news);
}

// ---- Sides

bool ServerMatch::HasPlace(Team team) const {
  return int(mMatch->GetTeamFieldedPlayers(team).size()) < mMatch->options->GetMapType()->GetTeamSize();
}

// A player who comes to a side that is complete sits on its bench; one who leaves a side makes room for the
// first there. Without sides everybody takes the first one that is free.
void ServerMatch::MoveTo(const Ref<MatchPlayer>& player, Team team) {
  const MapType& map = *mMatch->options->GetMapType();
  const Team last = player->team;
  if (map.mapMode->isFFA && team != Team::NONE) {
    if (last != Team::NONE) return;
    int free = 1;
    while (free <= map.GetTeamCount() && !HasPlace(Team(free))) free++;
    // When all of 4 teams are full, the search ends at 5, which the range check below drops.
    team = Team(free);
  }
  if (team == last || int(team) < 0 || int(team) > map.GetTeamCount()) return;
  const bool isSubstitute = team != Team::NONE && !HasPlace(team);
  // To the bench before the change of team, but onto the pitch only after it: the player never
  // counts as fielded in a full team in between.
  if (isSubstitute) SetSubstitute(player, true);
  SetTeam(player, team);
  if (!isSubstitute && team != Team::NONE) SetSubstitute(player, false);
  const Match::Players left = mMatch->GetTeamPlayers(last);
  const auto first = std::ranges::find(left, true, &MatchPlayer::isSubstitute);
  // When a substitute leaves a full side, HasPlace stays false and nobody moves up; when a fielded
  // player leaves it, the first on the bench comes on.
  if (last != Team::NONE && first != left.end() && HasPlace(last)) SetSubstitute(*first, false);
}

void ServerMatch::SetSubstitute(const Ref<MatchPlayer>& player, bool isSubstitute) {
  if (player->isSubstitute == isSubstitute) return;
  player->isSubstitute = isSubstitute;
  Refresh(*player);
  const auto tell = [&](auto news) {
    news.playerId = player->id;
    SendToAll(news);
  };
  isSubstitute ? tell(PlayerSettedAsSubstituteData()) : tell(PlayerSettedAsFieldedData());
}

#pragma once

#include "features/events/boards/event_board.h"
#include "features/events/boards/leaderboard_rows.h"
#include "features/events/pages/daily_league_multipliers_layout.h"
#include "features/events/pages/game_event_base_content_layout.h"

class DailyLeagueBoardLayout final
    : public EventBoard<DailyLeagueEventLeaderboardListItemLayout, DailyLeagueEventLeaderboard> {
 public:
  DailyLeagueBoardLayout() : EventBoard(160) {}
};

// The page of a league of a single day: a door before I have joined, then my multiplier and the board, and at the end my rank
// and my box.
class GameEventDailyLeagueContentLayout final : public GameEventBaseContentLayout {
 public:
  bool SetGameEvent(const Ref<GameEvent>& gameEvent) override;

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void SendDetailsRequest() override;
  void RefreshRemainingTime() override;
  template <class Response>
  void HandleDetails(const Response& response);
  void ShowBoard(const List<Ref<DailyLeagueEventLeaderboard>>& leaderboards);
  void ShowMyPrize();
  void Join();
  void Claim();

  Child<Node> trJoined{this, "Joined"}, trNotJoined{this, "NotJoined"};
  Child<Node> trRunning{this, "Joined/Left/Running"}, trEnded{this, "Joined/Left/EventEnded"};
  Child<TextView> tvYourRanking{this, "Joined/Left/EventEnded/YourRanking"};
  Child<Node> trReward{this, "Joined/Left/EventEnded/Reward"};
  Child<Image> imgReward{this, "Joined/Left/EventEnded/Reward/Image"};
  Child<DefaultButton> btnClaim{this, "ClaimButton"}, btnJoin{this, "JoinButton"};
  Child<DailyLeagueMultipliersLayout> multipliers{this, "Joined/Left/Running/Multipliers"};
  Child<DailyLeagueBoardLayout> board{this, "Joined/Board"};
  Child<Image> imgFirstReward{this, "NotJoined/RewardImage"};

  Ref<DailyLeagueEvent> mDailyLeagueEvent;
  Ref<DailyLeagueEventLeaderboard> mMyLeaderboard;  // null when I have no place in it
};

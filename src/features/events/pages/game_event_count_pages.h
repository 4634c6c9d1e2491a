#pragma once

#include "core/controller/ears.h"
#include "features/events/boards/event_board.h"
#include "features/events/boards/leaderboard_rows.h"
#include "features/events/pages/game_event_steps_content_layout.h"
#include "model/events/requests.h"
#include "model/events/responses.h"
#include "model/rewards/responses.h"
#include "ui/widgets/tab_view.h"

// The pages of events in which one count goes on through all steps: that of a hero, who counts double, and that of any
// target. Their templates may have a board, on a second tab; the prize of the player's rank is the last thing on the strip
// then, and can be fetched when the event has ended.

class GameEventBoardLayout final
    : public EventBoard<GameEventLeaderboardListItemLayout, GameEventLeaderboard> {
 public:
  GameEventBoardLayout() : EventBoard(200) {}
};

class GameEventCountContentLayout : public GameEventStepsContentLayout, public TabView::OnTabSelectListener {
 public:
  GameEventCountContentLayout() : GameEventStepsContentLayout("GameEventGoalItem") {}

  void AssignObjects() override;
  void SetListeners() override;
  void OnTabSelect(int index) override;

 protected:
  using RankReward = GameEventLeaderboard::Reward;

  virtual void SendPrizeRequest() = 0;
  virtual void SendBoardRequests() = 0;

  void ShowDetails(const GameEventDefinition& event, const EventSteps& steps, bool isFinished);
  void HandleStepClaimed(int stepId);
  void HandlePrizeClaimed();
  void ShowBoard(const List<Ref<GameEventLeaderboard>>& places);
  void ShowMyPlace(const Ref<GameEventLeaderboard>& place);

  List<Ref<RankReward>> mRankRewards;  // of the event
  Ref<RankReward> mPrize;              // the player's
  bool mIsPrizeCollected = false;
  bool mIsBoardFetchNeeded = true;

 private:
  void Describe(const GameEventStep& step, int index, EventStepItem& item) const override;
  void AddItems(std::vector<EventStepItem>& items) override;
  bool IsAnythingClaimable() const override;
  bool IsPrizeClaimable() const;
  void AddReward(GameEventLeaderboard& place) const;  // of its rank

  OptionalChild<TabView> tabView{this, "Tab"};
  OptionalChild<Node> trLeaderboardContent{this, "LeaderboardContent"};
  OptionalChild<GameEventBoardLayout> board{this, "LeaderboardContent/Board"};
};

// What each kind asks for, and where its answers have it.
struct HeroCount {
  using Details = GetHeroEventDetailsResponse;
  using DetailsRequest = GetHeroEventDetailsRequest;
  using ClaimRequest = ClaimHeroEventRewardRequest;
  using PrizeRequest = ClaimHeroEventLeaderboardRewardRequest;
  using BoardRequest = GetHeroEventLeaderboardRequest;
  using MyPlaceRequest = GetMyUserHeroEventLeaderboardRequest;
  static constexpr auto USER = &Details::userHeroEvent;
  static Ref<HeroEvent> FindEvent(const UserHeroEvent& user);
  static void ShowMore(const BaseController& page, const HeroEvent& event);
};
struct SingleTargetCount {
  using Details = GetSingleTargetEventDetailsResponse;
  using DetailsRequest = GetSingleTargetEventDetailsRequest;
  using ClaimRequest = ClaimSingleTargetEventRewardRequest;
  using PrizeRequest = ClaimSingleTargetEventLeaderboardRewardRequest;
  using BoardRequest = GetSingleTargetEventLeaderboardRequest;
  using MyPlaceRequest = GetMyUserSingleTargetEventLeaderboardRequest;
  static constexpr auto USER = &Details::userSingleTargetEvent;
  static Ref<SingleTargetEvent> FindEvent(const UserSingleTargetEvent& user);
  static void ShowMore(const BaseController&, const SingleTargetEvent&) {}
};

template <class Count>
class GameEventCountPage : public GameEventCountContentLayout {
 public:
  void Hear(Ears& on) override {
    GameEventCountContentLayout::Hear(on);
    on([this](const typename Count::DetailsRequest& request, const typename Count::Details& details) {
      if (IsMine(request)) HandleDetails(details);
    });
    on([this](const typename Count::ClaimRequest& request, const BaseRewardResponse&) {
      if (IsMine(request)) HandleStepClaimed(request.eventStepId);
    });
    on([this](const typename Count::PrizeRequest& request, const BaseRewardResponse&) {
      if (IsMine(request)) HandlePrizeClaimed();
    });
    on([this](const typename Count::BoardRequest& request, const GetGameEventLeaderboardResponse& response) {
      if (IsMine(request)) ShowBoard(response.leaderboards);
    });
    on([this](const Failed<typename Count::BoardRequest>& failed) {
      if (IsMine(failed.request)) mIsBoardFetchNeeded = true;  // by the next tap on its tab
    });
    on([this](const typename Count::MyPlaceRequest& request,
              const GetMyUserEventLeaderboardResponse& response) {
      if (IsMine(request) && response.leaderboard) ShowMyPlace(response.leaderboard);
    });
  }

 private:
  void HandleDetails(const typename Count::Details& details) {
    const auto& user = details.*Count::USER;
    const auto event = user ? Count::FindEvent(*user) : nullptr;
    if (!event) return;
    mRankRewards = event->rewards;
    mPrize = details.leaderboardReward;
    mIsPrizeCollected = user->isLeaderboardRewardCollected;
    EventSteps steps = EventSteps::OfCount(event->steps, *user, details.collectedRewardIds);
    if (steps.IsEnd()) steps.progress = std::max(user->progress, user->totalProgress);
    ShowDetails(*event, steps, user->isFinished);
    Count::ShowMore(*this, *event);
  }
  void SendDetailsRequest() override { Send<typename Count::DetailsRequest>(Progress::HIDDEN); }
  void SendClaimRewardRequest(int stepId) override {
    Send<typename Count::ClaimRequest>(Progress::SHOWN, [=](auto& request) { request.eventStepId = stepId; });
  }
  void SendPrizeRequest() override { Send<typename Count::PrizeRequest>(Progress::SHOWN); }
  void SendBoardRequests() override {
    const int LIMIT = 20;
    Send<typename Count::BoardRequest>(Progress::SHOWN, [=](auto& request) { request.limit = LIMIT; });
    Send<typename Count::MyPlaceRequest>(Progress::HIDDEN);
  }
};

class GameEventHeroContentLayout final : public GameEventCountPage<HeroCount> {};
class GameEventHeroLeaderboardContentLayout final : public GameEventCountPage<HeroCount> {};
class GameEventSingleTargetContentLayout final : public GameEventCountPage<SingleTargetCount> {};
class GameEventSingleTargetLeaderboardContentLayout final : public GameEventCountPage<SingleTargetCount> {};

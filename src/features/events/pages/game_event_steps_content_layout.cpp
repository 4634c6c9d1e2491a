#include "features/events/pages/game_event_steps_content_layout.h"

#include <algorithm>

#include "core/device/audio_manager.h"
#include "core/tools/string_key.h"
#include "engine/clock.h"
#include "features/passes/reward_road.h"
#include "features/passes/road_reward_view.h"
#include "model/passes/records.h"
#include "ui/fx.h"
#include "ui/offer_tab_layout.h"
#include "ui/widgets/countdown_label.h"

REGISTER(GameEventStepsContentLayout, GameEventBaseContentLayout);

// ---- A column

class GameEventStepItemLayout final : public BaseListItemLayout {
 public:
  // In so many seconds it comes up; below 0 it is there.
  void SetData(const EventStepItem& item, float delay) {
    Tween::Kill(*trItem);
    trItem->SetScale(delay < 0 ? 1 : 0);
    if (delay >= 0)
      Tween::After(*trItem, delay, [this] {
        AudioManager::Play(AudioType::CARD_OPEN);
        Fx::PopIn(*trItem);
      });
    mItem = item;
    Post({this, &GameEventStepItemLayout::Refresh});
  }

 private:
  using State = EventSteps::State;

  void Refresh() {
    static const char* const GROUNDS[] = {"card_green", "card_green", "card_blue", "card_black"};
    static const RoadReward NOTHING;
    present->Show(mItem.reward ? *mItem.reward : NOTHING, mItem.state == State::CLAIMABLE,
                  GROUNDS[int(mItem.state)]);
    present->SetOnTap(mItem.onTap);
    ShowText(tvTitle, mItem.title);
    ShowText(tvProgress, mItem.progress);
    if (tvProgress) tvProgress->SetColor(mItem.state == State::CURRENT ? "#FFE14A" : "#FFFFFF");
    if (trCurrent) trCurrent->SetActive(mItem.state == State::CURRENT);
    if (trFilled) trFilled->SetActive(mItem.state != State::AHEAD);
    if (tvOpenTime) tvOpenTime->SetEnd(mItem.openDate);
    if (trNoReward) trNoReward->SetActive(!mItem.reward);
  }

  Child<Node> trItem{this, "Item"};
  Child<RoadRewardView> present{this, "Present"};
  OptionalChild<TextView> tvTitle{this, "Item/Title"}, tvProgress{this, "Item/Progress"};
  OptionalChild<CountdownLabel> tvOpenTime{this, "Item/RemainingTime"};
  OptionalChild<Node> trCurrent{this, "Item/CurrentStepIndicator"}, trFilled{this, "BgFilled"};
  OptionalChild<Node> trNoReward{this, "Item/NoReward"};

  EventStepItem mItem;
};
REGISTER(GameEventStepItemLayout, BaseListItemLayout);

class GameEventStepsContentLayout::Strip final : public BaseAdapter {
 public:
  explicit Strip(const char* itemTemplate) : mItemTemplate(itemTemplate) {}

  int GetCount() const override { return int(items.size()); }
  void Clear() override { items.clear(); }
  std::string GetViewPrefabName(int) override { return mItemTemplate; }
  float GetViewSize(CellScroller& scroller, int) override {
    return static_cast<RewardRoad&>(scroller).columnWidth;
  }
  void BindView(Cell& cell, int index) override {
    const double turn = start + ENTRY_INTERVAL * index;
    static_cast<GameEventStepItemLayout&>(cell).SetData(items[size_t(index)], float(turn - Clock::GetTime()));
  }

  static constexpr float ENTRY_INTERVAL = 0.1f;  // seconds

  std::vector<EventStepItem> items;
  double start = -9999;  // of the first one's entry, on the game's clock

 private:
  const char* const mItemTemplate;
};

// ---- The strip

GameEventStepsContentLayout::GameEventStepsContentLayout(const char* itemTemplate)
    : mStrip(std::make_unique<Strip>(itemTemplate)) {}
GameEventStepsContentLayout::~GameEventStepsContentLayout() = default;

void GameEventStepsContentLayout::AssignObjects() {
  GameEventBaseContentLayout::AssignObjects();
  srStepList->SetAdapter(*mStrip);
}

void GameEventStepsContentLayout::ShowSteps(const EventSteps& steps, bool isFinished) {
  mSteps = steps;
  if (trAllStepsDone) trAllStepsDone->SetActive(isFinished);
  if (tvDoneSteps) {
    tvDoneSteps->SetVisible(!isFinished);
    tvDoneSteps->SetString(StringKey::GAME_EVENT_DIALOG_STEPS,
                           std::to_string(steps.doneCount) + "/" + std::to_string(steps.GetCount()));
  }
  PlaySteps();
}

void GameEventStepsContentLayout::PlaySteps() {
  mStrip->start = Clock::GetTime();
  RefreshSteps();
  const int last = mStrip->GetCount() - 1, target = std::min(mSteps.doneCount - 1, last);
  if (target <= 0) return;
  float place = float(target) / float(last);
  // What can be fetched stays in sight.
  const auto claimable =
      std::ranges::find(mStrip->items, EventSteps::State::CLAIMABLE, &EventStepItem::state);
  if (claimable != mStrip->items.end() && srStepList->GetScrollSize() > 0) {
    const float start =
        static_cast<RewardRoad&>(*srStepList).columnWidth * float(claimable - mStrip->items.begin());
    place = std::min(place, start / srStepList->GetScrollSize());
  }
  const float HOLD = 0.5f;  // seconds, after the step's entry
  Tween::Scroll(*srStepList, place, Strip::ENTRY_INTERVAL * float(target) + HOLD);
}

static Ref<RoadReward> MakePresent(const GameEventStep& step, bool isCollected) {
  if (step.rewards.empty()) return nullptr;
  const GameEventReward& reward = *step.rewards.front();
  auto present = std::make_shared<RoadReward>();
  present->count = reward.count;
  present->isCollected = isCollected;
  present->offerId = reward.offerId;
  if (!present->GetOffer()) present->itemId = reward.itemId;
  return present;
}

void GameEventStepsContentLayout::RefreshSteps() {
  mStrip->items.clear();
  for (int i = 0; i < mSteps.GetCount(); i++) {
    const GameEventStep& step = *mSteps.steps[size_t(i)];
    EventStepItem item;
    item.state = mSteps.GetState(i);
    item.reward = MakePresent(step, item.state == EventSteps::State::TAKEN);
    if (item.state == EventSteps::State::CLAIMABLE)
      item.onTap = [this, id = step.id] { SendClaimRewardRequest(id); };
    Describe(step, i, item);
    mStrip->items.push_back(item);
  }
  AddItems(mStrip->items);
  srStepList->NotifyDataSetChanged();
  RefreshBar();
}

void GameEventStepsContentLayout::RefreshBar() {
  if (!trBar || mSteps.GetCount() == 0) return;
  auto& road = static_cast<RewardRoad&>(*srStepList);
  const float SIGNS = 84 + 148;  // widths of a step's sign and of the marker beside it
  const float column = mSteps.GetColumn(SIGNS / road.columnWidth);
  trBar->SetActive(mSteps.progress > 0);
  road.SetBar(*trBar, column, mSteps.IsEnd());
  // Behind the last step it gives way to that step's sign.
  road.SetMarker(*trIndicator, column + (mSteps.IsEnd() ? 0.5f : 0));
  trIndicator->SetActive(mSteps.progress > 0);
  tvIndicator->SetText(std::to_string(mSteps.progress));
}

/*
 * Keeps three counters, for gems, coins and cash, in step with the inventory and animates gains. A
 * Counter bundles member pointers with its nodes, so the same code serves the three currencies.
 * Its count is the number aimed at, while the text may still be climbing to it. Refresh takes
 * balances over from the inventory; AddMatchReward and Fly add a gain on top through CountUp.
 */
#include "features/rewards/resources_layout.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "engine/screen.h"
#include "features/account/user_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/match/end/match_end_manager.h"
#include "features/rewards/dialogs/currency_reward_dialog.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/rewards/rewards.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"

REGISTER(ResourcesLayout, BaseController).Set("makes-room", &ResourcesLayout::isMakingRoom);

namespace {

constexpr float FLIGHT_SECONDS = 1.3f;  // of the first ones

}  // namespace

ResourcesLayout::ResourcesLayout()
    : mCounters{{PriceType::GEM,
                 &Inventory::gem,
                 &CurrencyReward::earnedGem,
                 &RankedMatchEndData::rewardGem,
                 {this, "Gem"},
                 {this, "Gem/Text"},
                 {this, "Attractors/Gem"}},
                {PriceType::COIN,
                 &Inventory::coin,
                 &CurrencyReward::earnedCoin,
                 &RankedMatchEndData::rewardCoin,
                 {this, "Coin"},
                 {this, "Coin/Text"},
                 {this, "Attractors/Coin"}},
                {PriceType::CASH,
                 &Inventory::cash,
                 &CurrencyReward::earnedCash,
                 nullptr,
                 {this, "Cash"},
                 {this, "Cash/Text"},
                 {this, "Attractors/Cash"}}} {}

void ResourcesLayout::Hear(Ears& on) {
  on(UserManager::EVENT_USER_DATA_CHANGED, &ResourcesLayout::Refresh);
  on(InventoryManager::EVENT_RESOURCES_UPDATED, &ResourcesLayout::Refresh);
  using Flights = MainFragmentAttractorsLayout;
  on(Flights::EVENT_COIN_ANIMATION_STARTED, [this] { AddMatchReward(PriceType::COIN); });
  on(Flights::EVENT_GEM_ANIMATION_STARTED, [this] { AddMatchReward(PriceType::GEM); });
  auto makeRoom = [this](bool isVisible) {
    if (isMakingRoom) GetNode().SetActive(isVisible);
  };
  on(CurrencyRewardDialog::EVENT_SHOWN, [makeRoom] { makeRoom(false); });
  on(CurrencyRewardDialog::EVENT_HIDE, [makeRoom] { makeRoom(true); });
}

void ResourcesLayout::SetListeners() {
  BaseController::SetListeners();
  for (Counter& counter : mCounters) {
    if (counter.button) {
      counter.button->SetOnClickAction(
          [currency = counter.currency] { InventoryManager::OpenShop(currency); });
    }
    if (!counter.attractor || !counter.button) continue;
    auto playSounds = [this] {
      AudioManager::Play(AudioType::CARD_COUNTER);
      InvokeDelayedAction(FLIGHT_SECONDS, [] { AudioManager::Play(AudioType::COIN_COUNTER); });
    };
    counter.attractor->SetFlight({counter.button->Find<Node>("Icon"), playSounds, {}});
  }
}

void ResourcesLayout::PrepareUi() {
  BaseController::PrepareUi();
  Refresh();
}

void ResourcesLayout::Refresh() {
  // Without a login or an inventory the counters keep what they show.
  const Ref<Inventory> inventory = IsLoggedIn() ? GetInventory() : nullptr;
  if (!inventory) return;
  for (Counter& counter : mCounters) {
    const int balance = (*inventory).*counter.balance;
    // The balance is stored either way. If a climb from 100 to 150 is running and the balance
    // becomes 150, the climb goes on; with another balance, or no climb, the text is set at once.
    if (std::exchange(counter.count, balance) == balance && counter.counting.IsRunning()) continue;
    counter.counting.Kill();
    if (counter.text) counter.text->SetText(ToShortenedString(counter.count));
  }
}

// What came late, after a tap, is in the inventory already.
void ResourcesLayout::AddMatchReward(PriceType currency) {
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetWaitingRewards();
  Counter& counter = *std::ranges::find(mCounters, currency, &Counter::currency);
  // matchReward is null for cash, so this must be called with coins or gems, as the two events do.
  if (match) CountUp(counter, counter.count + (*match).*counter.matchReward);
}

void ResourcesLayout::PlayAttractor(const CurrencyReward& reward) {
  // The reward is copied into both functions, as the caller's may be gone by then. Counting starts
  // 0.5 + 1.3 = 1.8 seconds after the posted function runs.
  Post([this, reward] { InvokeDelayedAction(0.5f, [this, reward] { Fly(reward); }); });
}

void ResourcesLayout::Fly(const CurrencyReward& reward) {
  for (Counter& counter : mCounters) {
    const int earned = reward.*counter.earned;
    // Counters are tried in order and the first gain ends the loop: with 10 gems and 200 coins,
    // just the gems fly and count.
    if (earned <= 0) continue;
    trAttractors->SetPosition(Vec2{float(Screen::GetWidth() / 2), float(Screen::GetHeight() / 2)});
    if (counter.attractor) counter.attractor->Play();
    InvokeDelayedAction(FLIGHT_SECONDS, [&counter, earned] { CountUp(counter, counter.count + earned); });
    return;
  }
}

void ResourcesLayout::CountUp(Counter& counter, int count) {
  // The new number is stored at once, so a second gain builds on the goal and not on the text:
  // while 100 climbs to 150, 20 more start a climb from 150 to 170.
  const int start = std::exchange(counter.count, count);
  if (!counter.text) return;
  // Two climbs at once would both write to the same text.
  counter.counting.Kill();
  counter.counting =
      Tween::Number(*counter.text, float(start), float(count), 1,
                    [&text = *counter.text](float value) { text.SetText(ToShortenedString(int(value))); });
}

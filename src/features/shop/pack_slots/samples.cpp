#include "core/tools/date_utils.h"
#include "features/main_screen/main_fragment.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "features/samples/sample_rewards.h"
#include "features/samples/sample_shop.h"
#include "features/samples/sample_world.h"
#include "features/shop/pack_info_dialog.h"
#include "model/known.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/types.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

void ShowSlot(const Ref<PackSlot>& slot, const Ref<PackSlot>& other = nullptr) {
  FillSampleCatalogue();
  known.packSlots = {slot};
  if (other) known.packSlots.push_back(other);
  PackInfoDialog::Show(*BaseController::GetCurrentActivity(), slot);
}

void ShowMainScreen(const std::vector<int>& secondsLeft) {
  FillWorldWithSamples();
  auto& slots = known.packSlots;
  slots.clear();
  for (int seconds : secondsLeft) slots.push_back(MakeSampleSlot(int(slots.size()), seconds));
  FillSamplePresents();
  if (secondsLeft.empty()) known.userGemBank = nullptr;
  BaseController::GetCurrentActivity()->StartFragment<MainFragment>();
}

// A second pack; a fourth one, which finds no place; or the first match, which brings the gem bank.
void ComeFromMatch(const std::vector<int>& slots) {
  ShowMainScreen(slots);
  const bool isSlotFull = slots.size() == 3;
  Tween::After(*BaseController::GetCurrentActivity(), 1, [isSlotFull] {
    auto end = std::make_shared<RankedMatchEndData>();
    end->packetSlot = MakeSampleSlot(7, 0);
    end->isSlotFull = isSlotFull;
    end->userGemBank = MakeSampleGemBank(140);
    end->rewardGemBankValue = 21;
    MatchEndManager::GetInstance()->OnGameRankedMatchEnd(end, nullptr);
    SendEvent(MatchEndDialog::EVENT_CLOSED, end);
  });
}

const Sample SAMPLES[] = {
    {"PackInfoDialogLocked", [] { ShowSlot(MakeSampleSlot(1, 0)); }},
    {"PackInfoDialogBehind", [] { ShowSlot(MakeSampleSlot(1, 0), MakeSampleSlot(2, 4000)); }},
    {"PackInfoDialogOpening", [] { ShowSlot(MakeSampleSlot(1, 8040)); }},
    {"PackInfoDialogSoon", [] { ShowSlot(MakeSampleSlot(1, 840)); }},
    {"PackInfoDialogReady", [] { ShowSlot(MakeSampleSlot(1, -1)); }},
    {"MainFragmentSlots", [] { ShowMainScreen({-1, 8040, 0}); }},
    {"MainFragmentSlotsLocked", [] { ShowMainScreen({0, 0}); }},
    {"MainFragmentSlotWon", [] { ComeFromMatch({0}); }},
    {"MainFragmentFirstMatch", [] { ComeFromMatch({}); }},
    {"MainFragmentSlotsFull", [] { ComeFromMatch({0, 0, 0}); }},
};

}  // namespace

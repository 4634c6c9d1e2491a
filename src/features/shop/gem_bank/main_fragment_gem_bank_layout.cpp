#include "features/shop/gem_bank/main_fragment_gem_bank_layout.h"

#include "core/controller/ears.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/match/end/match_end_manager.h"
#include "features/shop/gem_bank/gem_bank_dialog.h"
#include "features/shop/gem_bank/gem_bank_manager.h"
#include "model/known.h"
#include "model/rooms/match_messages.h"
#include "model/shop/records.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"
#include "ui/fx.h"

REGISTER(MainFragmentGemBankLayout, MainButton);

namespace {

float GetShare(float gem, const UserGemBank& bank) {
  return bank.gemBankLevel && bank.gemBankLevel->maxGem > 0 ? gem / float(bank.gemBankLevel->maxGem) : 0;
}

}  // namespace

void MainFragmentGemBankLayout::Hear(Ears& on) {
  MainButton::Hear(on);
  auto refresh = [this] {
    mUserGemBank = known.userGemBank;
    Refresh();
  };
  on(GemBankManager::EVENT_GEM_BANK_EXPIRED, refresh);
  on(GemBankManager::EVENT_GEM_BANK_CHANGED, refresh);
  on(MatchEndManager::EVENT_REWARDS_FINISHED, &MainFragmentGemBankLayout::HandleRewardsFinished);
  on(MainFragmentAttractorsLayout::EVENT_GEM_BANK_ANIMATION_STARTED, &MainFragmentGemBankLayout::PlayArrival);
}

void MainFragmentGemBankLayout::AssignObjects() {
  MainButton::AssignObjects();
  mUserGemBank = known.userGemBank;
  mIsActivated = mUserGemBank != nullptr;
}

void MainFragmentGemBankLayout::SetListeners() {
  MainButton::SetListeners();
  SetOnClickAction([this] { GemBankDialog::Show(*GetActivity()); });
}

void MainFragmentGemBankLayout::PrepareUi() {
  MainButton::PrepareUi();
  Refresh();
}

void MainFragmentGemBankLayout::Refresh() {
  SetVisible(mUserGemBank != nullptr);
  if (!mUserGemBank) return;
  mFilling.Kill();
  tvCount->SetVisible(false);
  tvFull->SetVisible(false);
  imgFill->SetFillAmount(GetShare(float(mUserGemBank->gem), *mUserGemBank));
  ShowFull(mUserGemBank->IsClaimable());
}

void MainFragmentGemBankLayout::ShowFull(bool isFull) {
  skVault->Play("idle", isFull);
  trFx->SetActive(isFull);
}

// ---- After a match

void MainFragmentGemBankLayout::HandleRewardsFinished() {
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetRankedMatchEndData();
  if (!match) return;
  mUserGemBank = match->userGemBank;
  // A player in a hurry may have left before the gems flew in.
  if (!mUserGemBank || (mIsActivated && !mFilling.IsRunning())) return Refresh();
  if (mIsActivated) return;
  DialogQueueManager::GetInstance()->AddAction(*this, {this, &MainFragmentGemBankLayout::Activate}, MOMENT,
                                               0);
}

void MainFragmentGemBankLayout::Activate() {
  mIsActivated = true;
  Refresh();
  Enter();
  mFilling = Tween::Fill(*imgFill, imgFill->GetFillAmount(), 1).From(0.f);
}

// The gems have flown in. The manager takes the match's bank later, so that this one is still that from before. What came
// late, after a tap, is shown already.
void MainFragmentGemBankLayout::PlayArrival() {
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetWaitingRewards();
  if (!match || !match->userGemBank || match->rewardGemBankValue <= 0) return;
  const UserGemBank& bank = *match->userGemBank;
  const int start = mUserGemBank ? mUserGemBank->gem : 0, end = start + match->rewardGemBankValue;
  TextView& label = bank.IsClaimable() ? *tvFull : *tvCount;
  tvCount->SetText("+" + std::to_string(match->rewardGemBankValue));
  label.SetVisible(true);
  Fx::PopIn(label.GetNode());
  mFilling = Tween::Number(*imgFill, float(start), float(end), 1, [this, match](float gem) {
               imgFill->SetFillAmount(GetShare(gem, *match->userGemBank));
             }).OnComplete({this, &MainFragmentGemBankLayout::FinishArrival});
}

void MainFragmentGemBankLayout::FinishArrival() {
  Fx::Punch(GetNode());
  for (TextView* label : {&*tvCount, &*tvFull}) Fx::PopOut(label->GetNode());
  ShowFull(imgFill->GetFillAmount() >= 1);
}

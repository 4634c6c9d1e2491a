#include "features/rewards/reward_row.h"

#include "core/device/audio_manager.h"
#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "ui/fx.h"

REGISTER(RewardRow, View);

void RewardRow::PrepareUi() {
  View::PrepareUi();
  SetActive(trClaimed, false);
  SetActive(trDuplicate, false);
}

void RewardRow::PlayIncreaseAnim() {
  SetActive(trPreview, true);
  if (mIsDuplicated) {
    AudioManager::Play(AudioType::CLAIM);
    ShowDuplicate();
  } else {
    AudioManager::Play(AudioType::CARD_COUNTER);
    SetActive(trClaimed, true);
    Fx::Punch(GetNode());
  }
  FinishSoon();
}

void RewardRow::ShowDuplicate() {
  SetActive(trDuplicate, true);
  duplicatePriceLayout->SetData(mDuplicatePriceType, ToStringFormatted(int(mDuplicatePrice)));
  Tween::ShakeScale(*trDuplicate, {0.2f, 0.2f}, 0.2f);
}

void RewardRow::FinishSoon() { InvokeDelayedAction(0.2f, {this, &RewardRow::Finish}); }

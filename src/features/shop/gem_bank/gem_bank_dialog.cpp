#include "features/shop/gem_bank/gem_bank_dialog.h"

#include "core/controller/ears.h"
#include "core/device/preference_helper.h"
#include "core/tools/date_utils.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/shop/gem_bank/gem_bank_manager.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(GemBankDialog, BaseDialog);

void GemBankDialog::Show(BaseActivity& activity) {
  DialogQueueManager::GetInstance()->AddDialog<GemBankDialog>(activity);
}

void GemBankDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(GemBankManager::EVENT_GEM_BANK_REWARDED_AD_WATCHED, &GemBankDialog::Refresh);
  on(GemBankManager::EVENT_GEM_BANK_EXPIRED, &GemBankDialog::Refresh);
  on(GemBankManager::EVENT_GEM_BANK_CHANGED, &GemBankDialog::Refresh);
}

void GemBankDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnClaim->SetOnClickAction([] { GemBankManager::GetInstance()->Claim(); });
}

void GemBankDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  SetCancelable(true);
  tvDescription->SetString(StringKey::GEM_BANK_DIALOG_TITLE, GetConfig().gemBankGoalGemValue);
  Refresh();
}

void GemBankDialog::Refresh() {
  const Ref<UserGemBank> owned = known.userGemBank;
  if (!owned || !owned->gemBankLevel) return Hide();
  const UserGemBank& bank = *owned;
  const GemBankLevel& level = *bank.gemBankLevel;
  const bool isFull = bank.IsClaimable();
  tvIndicator->SetText(ToStringFormatted(level.maxGem));
  tvLevel->SetString(StringKey::GEM_BANK_DIALOG_LEVEL, level.level);
  tvClaimMessage->SetString(StringKey::GEM_BANK_DIALOG_CLAIM_TEXT,
                            ToStringFormatted(level.maxGem - bank.gem));
  tvClaimMessage->SetVisible(!isFull);
  tvFullMessage->SetVisible(isFull);
  progressBar->SetPercentage(bank.GetProgressPercentage());
  progressBar->SetText(ToStringFormatted(bank.gem));
  btnClaim->SetEnable(isFull);
  RefreshPrice(bank);
  InvokeRepeatingAction(1, {this, &GemBankDialog::RefreshRemainingTime}, true);
  isFull ? skVault->Play("OPEN2") : skVault->Play("idle", true);
}

void GemBankDialog::RefreshRemainingTime() {
  const Ref<UserGemBank> bank = known.userGemBank;
  const bool isRunning = bank && bank->endDate && !bank->IsExpired();
  trRemainingTime->SetActive(isRunning);
  if (isRunning)
    tvRemainingTime->SetText(DateUtils::GetRemainingTimeStringByDuration(bank->GetRemainingTime()));
}

void GemBankDialog::RefreshPrice(const UserGemBank& bank) {
  const GemBankLevel& level = *bank.gemBankLevel;
  if (level.priceType != PriceType::REWARDED_AD)
    return plClaim->SetData(level.priceType, ToStringFormatted(int(level.price)));
  plClaim->SetRewardedAdPrice(float(PreferenceHelper::GetGemBankRewardedAdWatchCount(level.analyticsKey)),
                              level.price);
}

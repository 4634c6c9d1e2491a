#include "features/shop/free_rewards/gift_code_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/validation_utils.h"
#include "engine/characters.h"
#include "model/rewards/responses.h"
#include "model/shop/requests.h"
#include "net/servers.h"
#include "ui/base_activity.h"

REGISTER(GiftCodeDialog, BaseDialog);

void GiftCodeDialog::Show(BaseActivity& activity) {
  CreateDialog<GiftCodeDialog>(&activity).SetCancelable(true);
}

void GiftCodeDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on([this](const UsePromoCodeRequest&, const BaseRewardResponse&) { Hide(); });
  on([this](const Failed<UsePromoCodeRequest>& failed) {
    imgInvalid->SetActive(!failed.response.IsUndone());
    SetOpen(true);
  });
}

void GiftCodeDialog::SetListeners() {
  BaseDialog::SetListeners();
  ifCode->SetValueChangeListener(this);
  btnRedeem->SetOnClickAction({this, &GiftCodeDialog::Redeem});
}

void GiftCodeDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  imgInvalid->SetActive(false);
  btnRedeem->SetEnable(false);
}

void GiftCodeDialog::OnInputValueChange(InputField&, const std::string&) {
  const int length = int(SplitCharacters(ifCode->GetText(false)).size());
  btnRedeem->SetEnable(length >= MIN_INPUT_LENGTH && length <= MAX_INPUT_LENGTH);
}

void GiftCodeDialog::SetOpen(bool isOpen) {
  btnRedeem->SetEnable(isOpen);
  ifCode->SetEnable(isOpen);
}

void GiftCodeDialog::Redeem() {
  auto request = std::make_shared<UsePromoCodeRequest>();
  request->promotionCode = ValidationUtils::ClearHtmlTags(ifCode->GetText(), false);
  SendApiRequest(request, Progress::SHOWN);
  SetOpen(false);
}

#include "features/rating/rate_dialog.h"

#include "core/device/main_thread.h"
#include "core/device/preference_helper.h"
#include "core/tools/string_key.h"
#include "engine/image.h"
#include "features/rating/rate_manager.h"
#include "features/rating/review_service.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"
#include "ui/toast.h"

REGISTER(RateDialog, BaseDialog);

namespace {

void GiveThanks() { Toast::Show(GetString(StringKey::RATE_DIALOG_THANKS_MESSAGE)); }

}  // namespace

// It may have been asked for twice before its turn has come.
void RateDialog::Show(BaseActivity& activity) {
  DialogQueueManager::GetInstance()->AddDialog<RateDialog>(activity, [](RateDialog& dialog) {
    if (!RateManager::IsRateDialogDue()) dialog.Destroy();
  });
}

void RateDialog::BindViews() {
  BaseDialog::BindViews();
  for (Node* star : trStars->GetChildren()) mStars.push_back(star->GetComponent<Image>());
}

void RateDialog::SetListeners() {
  BaseDialog::SetListeners();
  for (size_t i = 0; i < mStars.size(); i++)
    mStars[i]->GetNode().GetComponent<View>()->SetOnClickAction([this, i] { Select(i); });
  btnSend->SetOnClickAction({this, &RateDialog::Send});
}

void RateDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  SetCancelable(false, false);
  btnSend->SetVisible(false);
  InvokeDelayedAction(CLOSE_BUTTON_DELAY, [this] { btnClose->SetVisible(true); });
  PreferenceHelper::SetRateDialogLastShownDate();
}

void RateDialog::OnCancel() {
  BaseDialog::OnCancel();
  PreferenceHelper::IncreaseRateDialogCancelCount();
}

// ---- The stars

bool RateDialog::IsForStore(int stars) {
  return GetConfig().rateDialogMinStarsForStoreRedirection <= float(stars);
}

// The first tap sends at once if it is good enough for the store; after a lower one the stars can be changed
// until the button is pressed.
void RateDialog::Select(size_t star) {
  const bool isFirst = mStarCount == 0;
  mStarCount = int(star) + 1;
  for (size_t i = 0; i < mStars.size(); i++)
    mStars[i]->SetSpriteName(i <= star ? "star_filled" : "star_empty");
  if (isFirst && IsForStore(mStarCount)) return Send();
  trMessage->SetActive(false);
  btnSend->SetVisible(true);
}

void RateDialog::Send() {
  SendEvent(EVENT_RATED, mStarCount);
  if (IsForStore(mStarCount)) {
    PreferenceHelper::SetRateDone();
    OpenStoreReview();
  } else {
    GiveThanks();
    PreferenceHelper::IncreaseRateDialogCancelCount();
  }
  Hide();
}

void RateDialog::OpenStoreReview() {
  ReviewService::sInstance->AskForReview([](const std::string& error) {
    MainThread::Invoke([error] {
      error.empty() ? L::E("RateDialog.OpenStoreReview success")
                    : L::E("RateDialog.OpenStoreReview error: ", error);
      GiveThanks();
    });
  });
}

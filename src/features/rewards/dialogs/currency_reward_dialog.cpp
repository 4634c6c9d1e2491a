/*
 * Shows the player the gems, coins or cash of one reward and closes by itself. Show queues the
 * dialog with a fill function that stores the reward, and PrepareUi then builds everything from
 * it, so the reward must have its product type by then. The timing lives in PrepareUi: the picture
 * springs up and fades, the counter animation starts, and Hide is called at the end. The skip
 * button calls the same Hide earlier.
 */
#include "features/rewards/dialogs/currency_reward_dialog.h"

#include "common/markup_text.h"
#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "core/tools/ui_utils.h"
#include "features/rewards/pictures/currency_picture.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(CurrencyRewardDialog, BaseDialog);

void CurrencyRewardDialog::Show(BaseActivity& activity, const CurrencyReward& currencyReward,
                                Action hideCallback, int dialogQueueGroup) {
  // The reward is captured by value, so the dialog doesn't depend on the caller's object when its
  // turn comes.
  auto fill = [currencyReward](CurrencyRewardDialog& dialog) {
    dialog.SetCancelable(false);
    dialog.mCurrencyReward = currencyReward;
  };
  DialogQueueManager::GetInstance()->AddDialog<CurrencyRewardDialog>(activity, fill, std::move(hideCallback),
                                                                     dialogQueueGroup);
}

void CurrencyRewardDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnSkip->SetOnClickAction({this, &CurrencyRewardDialog::Hide});
}

void CurrencyRewardDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  SendEvent(EVENT_SHOWN);
  AudioManager::Play(AudioType::REWARD_CLAIM);
  ivPicture->SetLocalImage(GetCurrencyPictureName(*mCurrencyReward.productType), AtlasType::PACK);
  ShowAmount();

  // Full size is reached at 0.4 s, and from 1 s to 1.5 s the content shrinks and fades. The
  // attractor starts at 0.5 s, while the content is still in full view, and the dialog hides at
  // 3.5 s.
  CreateSequence()
      .Insert(0.2f, Tween::Scale(*trContent, 1, 0.2f).From(Vec2{0, 0}).Ease(Ease::OUT_BACK))
      .Insert(1, Tween::Scale(*trContent, 0, 0.5f).Ease(Ease::OUT_QUAD))
      .Insert(1, Tween::Alpha(*cgContent, 0, 0.5f).Ease(Ease::OUT_QUAD));
  InvokeDelayedAction(0.5f, [this] { resourcesLayout->PlayAttractor(mCurrencyReward); });
  InvokeDelayedAction(3.5f, {this, &CurrencyRewardDialog::Hide});
}

// What was bought is named, and its amount stands out.
void CurrencyRewardDialog::ShowAmount() {
  const ProductType& type = *mCurrencyReward.productType;
  const struct {
    bool isMeant;
    const char *key, *color;
    int earned;
  } currencies[] = {
      {type.IsGem() || type.IsGemPack(), StringKey::CURRENCY_REWARD_DIALOG_TITLE_GEM, "#00FDFA",
       mCurrencyReward.earnedGem},
      {type.IsCoin() || type.IsCoinPack(), StringKey::CURRENCY_REWARD_DIALOG_TITLE_COIN, "#FDDC00",
       mCurrencyReward.earnedCoin},
      {type.IsCash() || type.IsCashPack(), StringKey::CURRENCY_REWARD_DIALOG_TITLE_CASH, "#00FF0B",
       mCurrencyReward.earnedCash},
  };
  tvTitle->SetVisible(type.IsCurrencyPack());
  tvAmount->SetVisible(!type.IsCurrencyPack());
  // Both texts are set, though one is visible. Fifty single gems show as the bare amount, while a
  // coin pack with 12000 earned shows the coloured amount inside the title.
  for (const auto& [isMeant, key, color, earned] : currencies) {
    if (!isMeant) continue;
    const std::string amount = ToStringFormatted(earned);
    tvTitle->SetString(key, Colorize(amount, color));
    tvAmount->SetText(amount);
  }
}

void CurrencyRewardDialog::OnDestroyed() {
  BaseDialog::OnDestroyed();
  SendEvent(EVENT_HIDE);
}

/*
 * Fills the dialog of each single thing from the record that it was queued with. Each PrepareUi
 * lets the base class prepare first, hands the record's key or values to its views, and calls
 * Present last. Heroes and accessories also colour the light by rarity and play the claim sound;
 * the other things play the sound of an opening dialog. The dialog for removed ads has no record
 * and runs on a timer.
 */
#include "features/rewards/dialogs/item_reward_dialogs.h"

#include "core/device/audio_manager.h"

REGISTER(AccessoryRewardDialog, ItemRewardDialog);
REGISTER(BallTrailRewardDialog, ItemRewardDialog);
REGISTER(GoalEmojiRewardDialog, ItemRewardDialog);
REGISTER(GoalExplosionRewardDialog, ItemRewardDialog);
REGISTER(HeroRewardDialog, ItemRewardDialog);
REGISTER(ScoreBannerRewardDialog, ItemRewardDialog);
REGISTER(RemoveAdsRewardDialog, BaseDialog);

void AccessoryRewardDialog::PrepareUi() {
  ItemRewardDialog::PrepareUi();
  const Accessory& accessory = *mThing.accessory;
  light->SetRarity(mThing.rarity);
  ivAccessory->SetImage(accessory.key + "_ui");
  tvName->SetText(accessory.name);
  tvPower->SetText(accessory.GetAvgPowerStr());
  Present(*trContent, AudioType::REWARD_CLAIM);
}

void BallTrailRewardDialog::PrepareUi() {
  ItemRewardDialog::PrepareUi();
  // The trail is shown with the ball that the player has equipped, or the default ball when there
  // is none.
  ballView->SetMine();
  ballTrailView->SetKey(mThing.key);
  Present(ballTrailView->GetNode(), AudioType::DIALOG_OPEN);
}

void GoalEmojiRewardDialog::PrepareUi() {
  ItemRewardDialog::PrepareUi();
  uiPrefab->SetPrefab(mThing.key + "_uiprefab");
  Present(uiPrefab->GetNode(), AudioType::DIALOG_OPEN);
}

void GoalExplosionRewardDialog::PrepareUi() {
  ItemRewardDialog::PrepareUi();
  goalExplosionView->SetKey(mThing.key);
  Present(goalExplosionView->GetNode(), AudioType::DIALOG_OPEN);
}

void HeroRewardDialog::PrepareUi() {
  ItemRewardDialog::PrepareUi();
  light->SetRarity(mThing.rarity);
  ivHero->SetHero(mThing.hero, mThing.level, false);
  tvName->SetText(mThing.hero->name);
  tvPower->SetText(mThing.GetAvgPowerStr());
  tvLevel->SetText(std::to_string(mThing.level));
  Present(*trContent, AudioType::REWARD_CLAIM);
}

void ScoreBannerRewardDialog::PrepareUi() {
  ItemRewardDialog::PrepareUi();
  scoreBannerView->SetMine(mThing);
  // The banner grows to one and a half times its size, where the other things stop at 1.
  Present(scoreBannerView->GetNode(), AudioType::DIALOG_OPEN, 1.5f);
}

void RemoveAdsRewardDialog::Show(BaseActivity& activity, int dialogQueueGroup) {
  DialogQueueManager::GetInstance()->AddDialog<RemoveAdsRewardDialog>(
      activity, [](RemoveAdsRewardDialog& dialog) { dialog.SetCancelable(false); }, {}, dialogQueueGroup);
}

void RemoveAdsRewardDialog::OnLayoutReady() {
  BaseDialog::OnLayoutReady();
  AudioManager::Play(AudioType::REWARD_CLAIM);
  // Counted from the moment the layout is ready. There is no button here, so this call is what
  // closes the dialog.
  InvokeDelayedAction(2, {this, &RemoveAdsRewardDialog::Hide});
}

/*
 * Closes the dialog on claim, and presents its thing: the sound starts at once, the growth from
 * nothing 0.2 seconds later.
 */
#include "features/rewards/dialogs/item_reward_dialog.h"

#include "core/device/audio_manager.h"

REGISTER(ItemRewardDialog, BaseDialog);

void ItemRewardDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnClaim->SetOnClickAction({this, &ItemRewardDialog::Hide});
}

void ItemRewardDialog::Present(Node& thing, const AudioType* sound, float scale) {
  AudioManager::Play(sound);
  Tween::Scale(thing, scale, 0.2f).From(Vec2{0, 0}).Ease(Ease::OUT_BACK).Delay(0.2f);
}

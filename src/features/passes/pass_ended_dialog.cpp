#include "features/passes/pass_ended_dialog.h"

#include <cmath>
#include <numbers>

#include "core/device/audio_manager.h"
#include "model/shop/types.h"

REGISTER(PassEndedDialog, BaseDialog);

void PassEndedDialog::SetData(PassType previousPassType) {
  Post([this, previousPassType] { ShowTicket(previousPassType); });
}

void PassEndedDialog::ShowTicket(PassType type) {
  imgIcon->SetSprite(
      GetSpriteFromAtlas(type == PassType::PREMIUM ? "pass_premium" : "pass_free", AtlasType::UI));
}

void PassEndedDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  trTicket->SetScale(0);
  tvTitle->SetScale(0);
}

// About its upright axis, which is seen as its width.
Tween PassEndedDialog::Turn(float turns, float seconds) {
  return Tween::Number(*imgIcon, 0, turns, seconds, [&icon = imgIcon->GetNode()](float turn) {
    icon.SetScale({std::cos(turn * 2 * std::numbers::pi_v<float>), 1});
  });
}

void PassEndedDialog::OnLayoutReady() {
  BaseDialog::OnLayoutReady();
  AudioManager::Play(AudioType::CARD_OPEN);
  Tween::Scale(*trTicket, 1, 0.5f).Ease(Ease::OutBack(3));
  Turn(3, 1.5f).Ease(Ease::IN_QUART);
  InvokeDelayedAction(1.5f, [this] {
    AudioManager::Play(AudioType::CARD_OPEN);
    ShowTicket(PassType::FREE);
    Turn(1, 0.75f).Ease(Ease::OUT_QUART);
    Tween::Scale(*tvTitle, 1, 0.5f).Ease(Ease::OUT_BACK);
  });
  InvokeDelayedAction(3, [this] { SetCancelable(true, true); });
  InvokeDelayedAction(4, {this, &PassEndedDialog::Hide});
}

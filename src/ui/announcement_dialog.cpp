/*
 * Plays the announcement as a chain of delayed steps: counted from OnLayoutReady, the emblem drops
 * at 0.2 s, Reveal comes at 0.7, the streak of light at 1.2, Close at 3.2 and Hide at 3.5.
 */
#include "ui/announcement_dialog.h"

#include "core/device/audio_manager.h"

REGISTER(AnnouncementDialog, BaseDialog);

static const float DROP = 0.1f;  // seconds

void AnnouncementDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  imgDimBg->SetAlpha(0);
  cgFx->alpha = 0;
  trEmblem->SetActive(false);
  trEmblem->SetScale(5);
  trName->SetActive(false);
  trName->SetScale({0, 1});
}

// May be called before Reveal without showing anything: both images lie under Fx, whose fader
// stays at 0 until then.
void AnnouncementDialog::SetLight(const Color& color) {
  imgRays->SetColor(color.WithAlpha(0.5f));
  imgGlow->SetColor(color.WithAlpha(0.9f));
}

void AnnouncementDialog::OnLayoutReady() {
  BaseDialog::OnLayoutReady();
  AudioManager::Play(mSound);
  Tween::Alpha(*imgDimBg, 0.7f, 0.5f);
  InvokeDelayedAction(LANDING - DROP, {this, &AnnouncementDialog::DropEmblem});
}

void AnnouncementDialog::DropEmblem() {
  trEmblem->SetActive(true);
  Tween::Scale(*trEmblem, 1, DROP).Ease(Ease::OUT_QUAD);
  InvokeDelayedAction(0.5f, {this, &AnnouncementDialog::Reveal});
}

void AnnouncementDialog::Reveal() {
  Tween::Alpha(*cgFx, 1, 0.2f).Ease(Ease::OUT_QUAD);
  Tween::AnchoredY(*trEmblem, 100, 0.2f).Ease(Ease::OUT_QUAD);
  trName->SetActive(true);
  Tween::Scale(*trName, 1, 0.2f).Ease(Ease::OUT_BACK);
  if (usEmblem) InvokeDelayedAction(0.5f, [this] { usEmblem->PlayOnce(); });
  if (IsLeavingByItself()) InvokeDelayedAction(2.5f, [this] { Close(); });
}

void AnnouncementDialog::Close() {
  Tween::Alpha(*imgDimBg, 0, 0.2f);
  Tween::Scale(*trContent, 0, 0.2f).Ease(Ease::IN_BACK);
  // The tweens take 0.2 s, so they are over when the dialog hides.
  InvokeDelayedAction(0.3f, {this, &AnnouncementDialog::Hide});
}

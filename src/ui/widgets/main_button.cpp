/*
 * Plays the life of a main screen button: its badges move by themselves, and a lock can be set at
 * once or fall off with an effect. SetLocked and Unlock keep mIsLocked, the lock's node and the
 * ViewDisabler in step. Unlock and Enter both animate the node's scale around the one it had at
 * first.
 */
#include "ui/widgets/main_button.h"

#include "core/device/audio_manager.h"
#include "core/tools/string_key.h"
#include "ui/fx.h"
#include "ui/widgets/popup_view.h"
#include "ui/widgets/view_disabler.h"

REGISTER(MainButton, DefaultButton);

void MainButton::AssignObjects() {
  DefaultButton::AssignObjects();
  // Taken before any tween runs, so that Unlock and Enter can come back to it.
  mInitialScale = GetNode().GetScale();
}

void MainButton::PrepareUi() {
  DefaultButton::PrepareUi();
  if (trUp) Fx::Bob(*trUp).BoundTo(*this);
  if (trNew) InvokeRepeatingAction(5, {this, &MainButton::PulseNew}, true);
}

void MainButton::PulseNew() {
  // A pulse that was cut short would otherwise leave its scale to the next one.
  Tween::Kill(*trNew);
  trNew->SetScale(1);
  Tween::PunchScale(*trNew, {0.25f, 0.25f}, 0.25f).Loops(2);
}

void MainButton::SetLocked(bool isLocked) {
  mIsLocked = isLocked;
  GetNode().EnsureComponent<ViewDisabler>().SetEnabled(isLocked);
  trLock->SetActive(isLocked);
  // Puts back what Fx::PopOut may have changed in an earlier Unlock.
  trLock->SetScale(1);
}

void MainButton::Unlock() {
  // IsLocked is false from here on, though the lock and the grey go 0.1 seconds later.
  mIsLocked = false;
  AudioManager::Play(AudioType::HERO_UPGRADE_STAR);
  Tween::Kill(GetNode());
  GetNode().SetScale(mInitialScale);
  Tween::PunchScale(GetNode(), mInitialScale * 0.1f, 0.2f);
  Tween::After(*this, 0.1f, [this] {
    Burst();
    Fx::PopOut(*trLock);
    GetNode().EnsureComponent<ViewDisabler>().SetEnabled(false);
  });
}

void MainButton::Enter() {
  SetVisible(true);
  AudioManager::Play(AudioType::HERO_UPGRADE_STAR);
  Tween::Kill(GetNode());
  // Shrinks from ten times its size in 0.3 seconds, and the burst starts at 0.2, shortly before it
  // has settled.
  Tween::Scale(GetNode(), mInitialScale, 0.3f).From(mInitialScale * 10).Ease(Ease::OUT_BACK);
  Tween::After(*this, 0.2f, {this, &MainButton::Burst});
}

void MainButton::Burst() { psActivationFx->Restart(); }

void MainButton::ShowLevelNeeded(int level) {
  PopupView::Show(*this, GetString(StringKey::GLOBAL_LEVEL) + " " + std::to_string(level), 3);
}

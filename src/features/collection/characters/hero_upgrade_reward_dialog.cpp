/*
 * Queues and runs the dialog in which a hero rises by a reward. Show only fills the dialog in and
 * leaves the start to Begin, which sets the stage and the panel to the old level and starts the
 * growth. When the stage is done, the panel moves on to the new level with a shine, and the dialog
 * hides itself 2 s later.
 */
#include "features/collection/characters/hero_upgrade_reward_dialog.h"

#include "core/device/audio_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/characters/power_rows.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(HeroUpgradeRewardDialog, BaseDialog);
REGISTER(HeroUpgradeRewardDialogPowerLayout, BaseController);

void HeroUpgradeRewardDialog::Show(BaseActivity& activity, const Ref<HeroListItem>& hero, int newLevel,
                                   int dialogQueueGroup) {
  // Copies what it needs, because the queue may call it when Show has long returned.
  auto fill = [=](HeroUpgradeRewardDialog& dialog) {
    dialog.SetCancelable(false, true);
    dialog.mHero = hero;
    dialog.mNewLevel = newLevel;
    dialog.Post({&dialog, &HeroUpgradeRewardDialog::Begin});
  };
  DialogQueueManager::GetInstance()->AddDialog<HeroUpgradeRewardDialog>(activity, fill, {}, dialogQueueGroup);
}

void HeroUpgradeRewardDialog::Begin() {
  // The item still has the level from before the reward, and the stage needs that to know how many
  // stars are new.
  const int oldLevel = mHero->GetLevel();
  stage->SetHero(*mHero, nullptr, nullptr);
  powerLayout->SetData(mHero, oldLevel, false);
  AudioManager::Play(AudioType::HERO_UPGRADE);
  // From level 3 to 5 the delay is 0.6 s, so the new stars come 3.6 and 3.8 s after this call. The
  // panel changes at 3.7 s.
  stage->LevelUp(mNewLevel, 0.2f * float(oldLevel), [this] {
    powerLayout->SetData(mHero, mNewLevel, true);
    InvokeDelayedAction(2, {static_cast<BaseDialog*>(this), &BaseDialog::Hide});
  });
}

void HeroUpgradeRewardDialogPowerLayout::SetData(const Ref<HeroListItem>& hero, int level,
                                                 bool isPlayShinyFx) {
  mHero = hero;
  mLevel = level;
  Post({this, &HeroUpgradeRewardDialogPowerLayout::Refresh});
  if (isPlayShinyFx) Post([this] { usTitle->PlayOnce(); });
}

void HeroUpgradeRewardDialogPowerLayout::Refresh() {
  // If there is no record for the level above, next equals mLevel: the gains below become 0, and
  // the single current power takes the place of the pair.
  const int heroId = mHero->hero->id, next = GetHeroLevel(heroId, mLevel + 1) ? mLevel + 1 : mLevel;
  auto write = [=](TextView& text, int level) {
    text.SetText(std::to_string(CharacterManager::GetInstance()->GetHeroAvgPower(heroId, level)));
  };
  trUpgradedPower->SetActive(next != mLevel);
  trCurrentPower->SetActive(next == mLevel);
  write(*tvPreviousPower, mLevel);
  write(*tvNextPower, next);
  write(*tvCurrentPower, mLevel);
  // Accessories don't count here; the rows show the hero's own powers.
  for (const PowerRow& row : POWER_ROWS) {
    int now = row.OfHero(*mHero, mLevel);
    row.Show(GetNode(), now, now, row.OfHero(*mHero, next) - now, GetPlayerPowerConfig().maxPower);
  }
}

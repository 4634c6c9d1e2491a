#include "features/collection/characters/hero_level_info_dialog.h"

#include "features/collection/characters/power_rows.h"
#include "ui/base_activity.h"
#include "ui/fx.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

REGISTER(HeroLevelInfoDialog, BaseDialog);

void HeroLevelInfoDialog::Show(BaseActivity& activity, const Ref<HeroListItem>& hero) {
  auto& dialog = CreateDialog<HeroLevelInfoDialog>(&activity);
  dialog.mHeroListItem = hero;
  dialog.SetCancelable(true, true);
  dialog.Post({&dialog, &HeroLevelInfoDialog::Refresh});
}

void HeroLevelInfoDialog::Refresh() {
  const HeroListItem& item = *mHeroListItem;
  imgRarityBg->SetSpriteName(std::string("hero_level_info_dialog_bg_") + item.GetRarityColorName());
  Find<TextView>("Name").SetText(item.hero->name);
  for (int level : {1, 3, 6}) {
    Find<HeroImageLayout>("Images/Hero" + std::to_string(level)).SetHero(item.hero, level, false);
  }

  for (const PowerRow& row : POWER_ROWS)
    Find<TextView>(std::string(row.name) + "Title").SetString(row.title, "");
  const int COLUMNS = 6;  // those without a level stay empty
  auto levels = GetHeroLevels(item.hero->id);
  for (int i = 0; i < COLUMNS; i++) {
    const HeroLevel* level = i < int(levels.size()) ? levels[size_t(i)].get() : nullptr;
    auto write = [&](const char* row, const std::string& text) {
      Find<TextView>(std::string(row) + "/" + std::to_string(i + 1)).SetText(text);
    };
    for (const PowerRow& row : POWER_ROWS) write(row.name, level ? std::to_string(level->*row.ofHero) : "");
    write("Power", level ? level->GetPowerStr() : "");
  }

  int turn = 0;
  for (const char* name : {"Hero1", "Arrow1", "Hero3", "Arrow2", "Hero6"}) {
    Fx::PopIn(Find<Node>(std::string("Images/") + name)).Delay(0.1f * float(++turn));
  }
}

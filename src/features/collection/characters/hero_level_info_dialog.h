#pragma once

#include "engine/image.h"
#include "model/collection/hero_records.h"
#include "ui/base_dialog.h"

// What a hero becomes: its three looks, and its powers at each level.
class HeroLevelInfoDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity, const Ref<HeroListItem>& hero);

 private:
  void Refresh();

  Child<Image> imgRarityBg{this, "RarityBg"};

  Ref<HeroListItem> mHeroListItem;
};

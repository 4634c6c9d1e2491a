#include "features/collection/characters/character_fragment_panels.h"

#include "core/tools/string_key.h"
#include "features/collection/characters/power_rows.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/fx.h"
#include "ui/widgets/popup_view.h"

REGISTER(CharacterFragmentPowerLayout, BaseController).Needs<View>();
REGISTER(CharacterFragmentAccessoryPowerLayout, BaseController);
REGISTER(CharacterFragmentStarsLayout, BaseController);

// ---- The hero's power

void CharacterFragmentPowerLayout::SetListeners() {
  BaseController::SetListeners();
  vThis->SetOnClickAction({this, &CharacterFragmentPowerLayout::ShowInfo});
}

void CharacterFragmentPowerLayout::SetData(const Ref<HeroListItem>& hero,
                                           const Ref<AccessoryListItem>& collar,
                                           const Ref<AccessoryListItem>& glasses) {
  mHero = hero;
  mCollar = collar;
  mGlasses = glasses;
  if (mHero) Post({this, &CharacterFragmentPowerLayout::Refresh});
}

void CharacterFragmentPowerLayout::Refresh() {
  std::string total = WritePower(mHero->GetPower() + GetAddedPower(mCollar, mGlasses));
  if (total != tvTotalPower->GetText()) {
    tvTotalPower->SetText(total);
    Fx::Punch(tvTotalPower->GetNode(), 0.5f);
  }
  for (const PowerRow& row : POWER_ROWS) {
    int own = row.OfHero(*mHero, mHero->GetLevel()), added = row.OfAccessories(mCollar, mGlasses);
    row.Show(GetNode(), own, own, added, GetPlayerPowerConfig().maxPowerForVisual);
  }
}

void CharacterFragmentPowerLayout::ShowInfo() {
  PopupView::Show(*tvTotalPower, GetString(StringKey::CHARACTER_FRAGMENT_POWER_LAYOUT_INFO_MESSAGE), 5);
}

// ---- An accessory's

void CharacterFragmentAccessoryPowerLayout::SetData(const Ref<AccessoryListItem>& item) {
  mItem = item;
  GetNode().SetActive(item != nullptr);
  if (item) Post({this, &CharacterFragmentAccessoryPowerLayout::Refresh});
}

void CharacterFragmentAccessoryPowerLayout::Refresh() {
  for (const PowerRow& row : POWER_ROWS) {
    int value = (*mItem->accessory).*row.ofAccessory;
    auto& text = Find<TextView>(std::string(row.name) + "/Text");
    text.SetText("+" + std::to_string(value));
    text.SetVisible(value != 0);
    Find<Node>(std::string(row.name) + "/Zero").SetActive(value == 0);
  }
}

// ---- Stars

void CharacterFragmentStarsLayout::SetLevel(int level) {
  for (int star = 1; star <= 6; star++) {
    Find<Image>("Star" + std::to_string(star))
        .SetSprite(GetSpriteFromAtlas(level >= star ? "star_filled" : "star_empty", AtlasType::UI));
  }
}

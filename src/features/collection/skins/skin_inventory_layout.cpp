/*
 * Shows the player's hero and their skins as a row of panels and acts on the one in the centre:
 * wear it, take it off or open its options. SetSkins stores the skins, Build makes the panels from
 * them a little later, and the buttons follow whichever panel is centred. The row and mSkins run
 * in parallel, shifted by one: panel 0 is the hero and mSkins[i] is panel i + 1. A change to one
 * of them needs the same change in the other.
 */
#include "features/collection/skins/skin_inventory_layout.h"

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "features/collection/inventory_manager.h"
#include "features/collection/skins/skin_options_popups.h"
#include "model/collection/character.h"
#include "model/collection/item_types.h"
#include "ui/widgets/character_layout.h"

REGISTER(SkinInventoryLayout, OwnedDesignsLayout);

namespace {

bool IsEquipped(const Ref<Skin>& skin) {
  const Ref<InventoryItem> entry = skin->GetInventoryItem();
  return entry && entry->isEquipped;
}

}  // namespace

void SkinInventoryLayout::Hear(Ears& on) {
  OwnedDesignsLayout::Hear(on);
  on(InventoryManager::EVENT_SKIN_REMOVED, &SkinInventoryLayout::HandleRemoved);
}

void SkinInventoryLayout::SetListeners() {
  OwnedDesignsLayout::SetListeners();
  btnSelect->SetOnClickAction({this, &SkinInventoryLayout::SelectCentered});
  btnOptions->SetOnClickAction([this] { SkinInventoryOptionsPopup::Show(*btnOptions, GetCentered()); });
}

void SkinInventoryLayout::SetSkins(const std::vector<Ref<Skin>>& skins) {
  mSkins = skins;
  // Build reads mSkins when it runs, not as it was at this call.
  Post({this, &SkinInventoryLayout::Build});
}

void SkinInventoryLayout::Build() {
  const float SIZE = 680;
  Node& panels = srList->GetContent();
  const Ref<Character> character = GetInventory()->GetCharacter();
  auto& hero = CharacterLayout::Create(panels, character ? *character : Character(), false);
  SetSize(hero, SIZE, SIZE);
  // Stays 0, the hero's panel, if no skin is worn. With the third skin worn, i is 2 and the row
  // goes to panel 3.
  int equipped = 0;
  for (size_t i = 0; i < mSkins.size(); i++) {
    SetSize(SkinLayout::Create(panels, mSkins[i]), SIZE, SIZE);
    if (IsEquipped(mSkins[i])) equipped = int(i) + 1;
  }
  srList->GoTo(equipped, false);
}

Ref<Skin> SkinInventoryLayout::GetCentered() const {
  // Panel 1 gives mSkins[0]. An index of 0, or one beyond the skins, gives null.
  const int index = srList->GetCentered();
  return index > 0 && index <= int(mSkins.size()) ? mSkins[size_t(index - 1)] : nullptr;
}

Ref<Skin> SkinInventoryLayout::GetEquipped() const { return FindOrNull(mSkins, IsEquipped); }

void SkinInventoryLayout::RefreshButtons() {
  const Ref<Skin> skin = GetCentered();
  // The hero is in use when no skin is worn.
  const bool isInUse = skin ? IsEquipped(skin) : !GetEquipped();
  goSelected->SetActive(isInUse);
  btnSelect->SetVisible(!isInUse);
  // A ready-made skin can only be removed, and only when it isn't worn.
  btnOptions->SetVisible(skin && (!skin->IsPreDesigned() || !isInUse));
  for (Node* panel : srList->GetContent().GetChildren()) {
    if (auto* layout = panel->GetComponent<SkinLayout>())
      layout->SetAvatarEditable(layout->GetData() == skin);
  }
}

void SkinInventoryLayout::HideButtons() {
  goSelected->SetActive(false);
  btnSelect->SetVisible(false);
  btnOptions->SetVisible(false);
}

// To choose the hero is to take off the worn skin; if none is worn, nothing is sent.
void SkinInventoryLayout::SelectCentered() {
  auto& inventory = *InventoryManager::GetInstance();
  if (const Ref<Skin> skin = GetCentered()) {
    inventory.SendEquipInventoryItemRequest(skin->inventoryItemId, ItemType::SKIN);
  } else if (const Ref<Skin> equipped = GetEquipped()) {
    inventory.SendUnequipInventoryItemRequest(equipped->inventoryItemId);
  }
}

void SkinInventoryLayout::HandleRemoved(int inventoryItemId) {
  auto removed =
      std::ranges::find(mSkins, inventoryItemId, [](const Ref<Skin>& skin) { return skin->inventoryItemId; });
  if (removed == mSkins.end()) return;
  // Worked out before the erase, which makes the iterator invalid. The second skin, at index 1, is
  // panel 2.
  const int panel = int(removed - mSkins.begin()) + 1;
  mSkins.erase(removed);
  srList->TakeOut(panel);
}

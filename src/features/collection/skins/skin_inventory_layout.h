#pragma once

#include "ui/design/layered_design_editor.h"
#include "ui/widgets/skin_layout.h"

// The player's hero and, beside it, their skins: what is seen of them where all are equally strong.
class SkinInventoryLayout final : public OwnedDesignsLayout {
 public:
  SkinInventoryLayout() : OwnedDesignsLayout(0.1f) {}

  void SetSkins(const std::vector<Ref<Skin>>& skins);

  void Hear(Ears& on) override;
  void SetListeners() override;

 private:
  void Build();
  void RefreshButtons() override;
  void HideButtons() override;
  void SelectCentered();
  void HandleRemoved(int inventoryItemId);
  Ref<Skin> GetCentered() const;  // null for the hero
  Ref<Skin> GetEquipped() const;

  Child<DefaultButton> btnSelect{this, "SelectButton"}, btnOptions{this, "OptionsButton"};
  Child<Node> goSelected{this, "Selected"};

  std::vector<Ref<Skin>> mSkins;
};

#pragma once

#include "engine/image.h"
#include "engine/shape_graphic.h"
#include "model/collection/cosmetic_items.h"
#include "ui/base_layout.h"

// A thing in the lists of an EquipPage, which tells it what is chosen. Its class says how it looks.
class EquipRow : public BaseLayout {
 public:
  void SetData(const Ref<EquippableItem>& item);
  const Ref<EquippableItem>& GetItem() const { return mItem; }
  void RefreshEquipped();
  void StartSelectedAnim();  // it glows
  void StopSelectedAnim();

  void PrepareUi() override;

 protected:
  virtual void Refresh();
  virtual void ShowPicture() = 0;
  void SetBg(const std::string& name);

  Ref<EquippableItem> mItem;

 private:
  Child<Image> imgBg{this, "Bg"};
  Child<Node> trLock{this, "Lock"}, trAdIcon{this, "AdIcon"}, trEquipped{this, "Equipped"},
      trNew{this, "New"};
  Child<BoxGraphic> lbSelected{this, "Selected"};
};

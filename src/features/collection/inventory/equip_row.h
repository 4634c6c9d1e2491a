#pragma once

#include "engine/image.h"
#include "engine/shape_graphic.h"
#include "features/rewards/effect_views.h"
#include "model/collection/cosmetic_items.h"
#include "ui/base_layout.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/text_view.h"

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

class InventoryBallListItemLayout final : public EquipRow {
 private:
  void Refresh() override;
  void ShowPicture() override { imageView->SetImage(mItem->key + "_ui"); }

  Child<AddressableImageView> imageView{this, "ImageView"};
  Child<Node> trNotClaimed{this, "NotClaimed"};
};

class InventoryBallTrailListItemLayout final : public EquipRow {
 private:
  void ShowPicture() override { ballTrailView->SetKey(mItem->key); }

  Child<BallTrailView> ballTrailView{this, "BallTrailView"};
};

class InventoryGoalCelebrationListItemLayout final : public EquipRow {
 private:
  void ShowPicture() override { goalCelebrationView->SetKey(mItem->key); }

  Child<GoalCelebrationView> goalCelebrationView{this, "GoalCelebrationView"};
};

class InventoryGoalExplosionListItemLayout final : public EquipRow {
 private:
  void ShowPicture() override { goalExplosionView->SetKey(mItem->key); }

  Child<GoalExplosionView> goalExplosionView{this, "GoalExplosionView"};
};

class InventoryScoreBannerListItemLayout final : public EquipRow {
 private:
  void Refresh() override;
  void ShowPicture() override;

  Child<AddressableImageView> ivScoreBanner{this, "ScoreBannerImage"};
};

#pragma once

#include "engine/image.h"
#include "engine/particles.h"
#include "ui/base_layout.h"
#include "ui/widgets/price_layout.h"

struct PackSlot;

// A place for a won pack on the main screen. A tap claims one that is ready, and tells of another what can be done.
class MainFragmentSlotLayout final : public BaseLayout {
 public:
  void SetData(const Ref<PackSlot>& cardPackSlot);  // null: it is free

  void Hear(Ears& on) override;
  void SetListeners() override;
  void OnLayoutReady() override;

 private:
  void Refresh();
  void RefreshState();
  void RefreshCardPack();
  void Open();
  bool IsMine(const Ref<PackSlot>& slot) const;

  Child<View> vThis{this, ""};
  Child<Node> trEmpty{this, "Empty"}, trLocked{this, "Locked"}, trOpening{this, "Opening"},
      trReady{this, "Ready"};
  Child<Node> trOpen{this, "Locked/Open"}, trUnlock{this, "Locked/Unlock"};
  Child<TextView> tvOpenDuration{this, "Locked/Time"}, tvTimeLeft{this, "Opening/Time"};
  Child<PriceLayout> priceLayout{this, "Opening/Price"};
  Child<Image> imgCardPack{this, "CardPack"};

  Ref<PackSlot> mCardPackSlot;
};

// The three of them. Each keeps its pack until it is claimed; what a match brings is there as soon as it is the player's.
// What finds no place is thrown away before the player's eyes.
class MainFragmentSlotsLayout final : public BaseLayout {
 public:
  void Hear(Ears& on) override;
  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  void FillSlots();
  void PlaceTrashFx();  // where the next pack lands
  void ThrowAwayIfFull();

  Child<MainFragmentSlotLayout> mSlots[3] = {{this, "Slot1"}, {this, "Slot2"}, {this, "Slot3"}};
  Child<Particles> psTrashFx{this, "TrashFx"};
};

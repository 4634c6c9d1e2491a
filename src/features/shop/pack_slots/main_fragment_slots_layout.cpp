#include "features/shop/pack_slots/main_fragment_slots_layout.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/match/end/match_end_manager.h"
#include "features/shop/pack_info_dialog.h"
#include "features/shop/pack_slots/pack_slot_manager.h"
#include "model/known.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"
#include "ui/widgets/popup_view.h"

REGISTER(MainFragmentSlotLayout, BaseLayout);
REGISTER(MainFragmentSlotsLayout, BaseLayout);

namespace {

constexpr float BUBBLE_SECONDS = 3;

}  // namespace

// ---- One of them

void MainFragmentSlotLayout::SetData(const Ref<PackSlot>& cardPackSlot) {
  mCardPackSlot = cardPackSlot;
  Post({this, &MainFragmentSlotLayout::Refresh});
}

void MainFragmentSlotLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(PackSlotManager::EVENT_PACK_SLOT_UPDATED, [this](const Ref<PackSlot>& slot) {
    if (IsMine(slot)) SetData(slot);
  });
  on(PackSlotManager::EVENT_PACK_SLOT_COLLECTED, [this](const Ref<PackSlot>& slot) {
    if (IsMine(slot)) SetData(nullptr);
  });
}

void MainFragmentSlotLayout::SetListeners() {
  BaseLayout::SetListeners();
  vThis->SetOnClickAction({this, &MainFragmentSlotLayout::Open});
}

void MainFragmentSlotLayout::OnLayoutReady() {
  BaseLayout::OnLayoutReady();
  InvokeRepeatingAction(1, {this, &MainFragmentSlotLayout::RefreshState}, true);
}

bool MainFragmentSlotLayout::IsMine(const Ref<PackSlot>& slot) const {
  return mCardPackSlot && slot->id == mCardPackSlot->id;
}

void MainFragmentSlotLayout::Refresh() {
  RefreshState();
  RefreshCardPack();
}

void MainFragmentSlotLayout::RefreshState() {
  const PackSlot* slot = mCardPackSlot.get();
  const bool isReady = slot && slot->IsOpenable(), isOpening = slot && slot->IsOpening();
  const bool isLocked = slot && slot->isLocked;
  trEmpty->SetActive(!slot);
  trReady->SetActive(isReady);
  trOpening->SetActive(isOpening);
  trLocked->SetActive(isLocked);
  imgCardPack->GetNode().SetScale(isReady ? 1.3f : 1);
  if (isOpening) {
    tvTimeLeft->SetText(DateUtils::GetRemainingTimeStringByDuration(slot->GetRemainingTime()));
    priceLayout->SetData(PriceType::GEM, ToStringFormatted(slot->GetPrice()));
  }
  if (isLocked) {
    const bool isAnyOpening = PackSlotManager::GetInstance()->GetOpeningCardPack() != nullptr;
    tvOpenDuration->SetText(DateUtils::GetRemainingTimeStringByDuration(slot->openDuration));
    trOpen->SetActive(isAnyOpening);
    trUnlock->SetActive(!isAnyOpening);
  }
}

void MainFragmentSlotLayout::RefreshCardPack() {
  imgCardPack->GetNode().SetActive(mCardPackSlot != nullptr);
  if (!mCardPackSlot) return;
  const PackType* pack = mCardPackSlot->GetProductType()->packType;
  imgCardPack->SetSprite(
      GetSpriteFromAtlas(pack == PackType::NONE ? "pack_plain" : pack->spriteName, AtlasType::PACK));
}

void MainFragmentSlotLayout::Open() {
  if (!mCardPackSlot) {
    PopupView::Show(*vThis, GetString(StringKey::MAIN_FRAGMENT_SLOT_INFO_MESSAGE), BUBBLE_SECONDS);
  } else if (mCardPackSlot->IsOpenable()) {
    PackSlotManager::GetInstance()->Claim(mCardPackSlot);
  } else {
    PackInfoDialog::Show(*GetActivity(), mCardPackSlot);
  }
}

// ---- All of them

void MainFragmentSlotsLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(PackSlotManager::EVENT_PACK_SLOTS_RECEIVED, &MainFragmentSlotsLayout::FillSlots);
  on(MainFragmentAttractorsLayout::EVENT_PACK_ANIMATION_STARTED,
     [this] { InvokeDelayedAction(0.5f, {this, &MainFragmentSlotsLayout::ThrowAwayIfFull}); });
}

void MainFragmentSlotsLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  FillSlots();
}

void MainFragmentSlotsLayout::OnLayoutReady() {
  BaseLayout::OnLayoutReady();
  PlaceTrashFx();
}

void MainFragmentSlotsLayout::FillSlots() {
  const auto& packSlots = known.packSlots;
  for (size_t i = 0; i < std::size(mSlots); i++)
    mSlots[i]->SetData(i < packSlots.size() ? packSlots[i] : nullptr);
  PlaceTrashFx();
}

void MainFragmentSlotsLayout::PlaceTrashFx() {
  const size_t next = std::min(known.packSlots.size(), std::size(mSlots) - 1);
  MatchPosition(psTrashFx, mSlots[next]);
}

void MainFragmentSlotsLayout::ThrowAwayIfFull() {
  const Ref<RankedMatchEndData> match = MatchEndManager::GetInstance()->GetRankedMatchEndData();
  if (!match || !match->isSlotFull) return;
  psTrashFx->Restart();
  // It waits for the dialogs, which would cover it, and holds up none.
  auto tell = [this] {
    PopupView::Show(*psTrashFx, GetString(StringKey::MAIN_FRAGMENT_SLOTS_ARE_FULL_MESSAGE), BUBBLE_SECONDS);
  };
  DialogQueueManager::GetInstance()->AddAction(*this, tell, 0, 0);
}

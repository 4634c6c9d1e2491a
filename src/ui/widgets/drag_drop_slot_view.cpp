/*
 * Takes a drop on behalf of its slot: the sound plays first, then the dragged item is fetched and
 * its slot type compared.
 */
#include "ui/widgets/drag_drop_slot_view.h"

#include "core/device/audio_manager.h"
#include "ui/widgets/drag_drop_item_view.h"

REGISTER(DragDropSlotView, Component).Set("slot-type", &DragDropSlotView::slotType);

Node* DragDropSlotView::GetContent() const { return GetNode().FindChild("Content"); }

void DragDropSlotView::OnDrop(const PointerEvent& event) {
  AudioManager::Play(AudioType::SLOT_DROP);
  DragDropItemView* item = DragDropItemView::GetDraggingItem();
  // Without a listener the item isn't taken in either, whatever the flag below says.
  if (!mListener || !item || item->slotType != slotType) return;
  // Comes before SetParent, while GetSlotView still names the slot that the item came from.
  if (item->GetSlotView() != this) mListener->OnDrop(*this, *item);
  if (mIsChangeParentOfDraggingItemWhenDrop) item->SetParent(*this);
}

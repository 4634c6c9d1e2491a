#pragma once

#include <array>

#include "features/collection/inventory/emoji_row.h"
#include "features/collection/inventory/emoji_slot_item_layout.h"
#include "features/collection/inventory/inventory_page.h"
#include "model/collection/item_records.h"
#include "ui/widgets/drag_drop_slot_view.h"

struct UserSettings;

// A wheel with five places and all emojis of a kind: what is owned is dragged onto the wheel, and leaves it by a tap.
//   1. An emoji is in one place at most, and knows it. What was there before goes.
//   2. The wheel is saved when the page or the game is left, if it has changed.
class EmojiPage : public InventoryPage, public DragDropItemView::Listener, public DragDropSlotView::Listener {
 public:
  void SetVisibility(bool isVisible) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnPause() override;
  void OnApplicationBackground() override;

  void OnDragBegin(Node& copy) override;
  void OnDragEnd() override;
  void OnDrop(DragDropSlotView& slot, DragDropItemView& item) override;

 protected:
  using Emojis = std::vector<Ref<GoalEmoji>>;
  using InventoryPage::InventoryPage;

  virtual bool IsSoldHere() const = 0;
  virtual const char* GetSlotInfo() const = 0;
  virtual Ref<GoalEmoji> MakeEmoji(Item& item) const = 0;  // with its place on the wheel
  virtual void FillList() = 0;
  virtual void SaveSlots() = 0;
  void AddRows(Node& parent, const Emojis& emojis);
  // Puts the wheel into the player's settings, and sends them if that changes them.
  template <class Slots>
  void SaveSlots(Ref<Slots> UserSettings::* slots) const;

  Child<Node> trListContent{this, "List/Content"};
  Emojis mEmojis;

 private:
  void TakeStore(const GetStoreResponse& store) override;
  void RefreshList();
  void RefreshSlots();
  void Tap(const Ref<GoalEmoji>& emoji);
  void WatchAdForBuy(EmojiRow& row);
  void ShowWatchedCount(EmojiRow& row) const;
  Ref<GoalEmoji> FindInSlot(EmojiSlotType slotType) const;
  int FindIdInSlot(EmojiSlotType slotType) const;  // -1: it is empty

  std::vector<Handle<EmojiRow>> mRows;
  Ref<UserSettings> mUserSettings;  // of whoever owns the emojis
};

class InventoryEmojiLayout final : public EmojiPage {
 public:
  InventoryEmojiLayout();

 private:
  bool IsSoldHere() const override { return false; }  // but in the shop
  const char* GetSlotInfo() const override;
  Ref<GoalEmoji> MakeEmoji(Item& item) const override;
  void FillList() override;
  void SaveSlots() override;
};

class InventoryGoalEmojiLayout final : public EmojiPage {
 public:
  InventoryGoalEmojiLayout();

 private:
  bool IsSoldHere() const override { return true; }
  const char* GetSlotInfo() const override;
  Ref<GoalEmoji> MakeEmoji(Item& item) const override;
  void FillList() override { AddRows(*trListContent, mEmojis); }
  void SaveSlots() override;
};

/*
 * Lets the player arrange emojis on a wheel of five slots, and buy those not yet owned. TakeStore
 * builds one list from the inventory and the store, from which the rows and the wheel are drawn.
 * Taps and drops change only the slotType of an emoji and redraw; the settings are written later
 * by SaveSlots, when the page is hidden or paused, or before a purchase. The two pages at the end
 * supply what differs: the item type, the texts and the settings they save to.
 */
#include "features/collection/inventory/emoji_page.h"

#include <algorithm>
#include <map>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/account/user_settings_manager.h"
#include "features/ads/ad_manager.h"
#include "features/ads/ad_payment.h"
#include "features/collection/inventory/inventory_category_layout.h"
#include "features/collection/inventory_manager.h"
#include "features/shop/shop_fragment.h"
#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"
#include "ui/toast.h"

REGISTER(EmojiPage, InventoryPage);
REGISTER(InventoryEmojiLayout, EmojiPage);
REGISTER(InventoryGoalEmojiLayout, EmojiPage);

namespace {

// Ties each slot of the settings to its node; the loops below rely on both the slot view and the
// drop view being found at that path.
const struct {
  EmojiSlotType type;
  const char* path;
} SLOTS[] = {{EmojiSlotType::CENTER, "Slots/Center"},
             {EmojiSlotType::UP, "Slots/Up"},
             {EmojiSlotType::DOWN, "Slots/Down"},
             {EmojiSlotType::LEFT, "Slots/Left"},
             {EmojiSlotType::RIGHT, "Slots/Right"}};

}  // namespace

void EmojiPage::SetListeners() {
  InventoryPage::SetListeners();
  for (const auto& slot : SLOTS) {
    Find<DragDropSlotView>(slot.path).SetDropListener(this);
    Find<EmojiSlotItemLayout>(slot.path).SetOnClickAction([this] { Toast::Show(GetText(GetSlotInfo())); });
  }
}

void EmojiPage::PrepareUi() {
  InventoryPage::PrepareUi();
  RefreshSlots();
}

void EmojiPage::SetVisibility(bool isVisible) {
  // Saved while hiding, so that a number of moves on the wheel costs one request at most.
  if (!isVisible) SaveSlots();
  InventoryPage::SetVisibility(isVisible);
}

void EmojiPage::OnPause() {
  InventoryPage::OnPause();
  SaveSlots();
}

void EmojiPage::OnApplicationBackground() {
  InventoryPage::OnApplicationBackground();
  SaveSlots();
}

// ---- What there is

void EmojiPage::TakeStore(const GetStoreResponse& store) {
  // Kept to notice later whether the settings have been replaced since this list was made;
  // SaveSlots compares the two.
  mUserSettings = GetUserSettings();
  mEmojis.clear();
  for (const Ref<InventoryItem>& entry : GetInventory()->GetInventoryItemsByItemType(mItemType)) {
    // An entry whose item isn't known is left out, and so is such an offer of the store below.
    if (Ref<Item> item = entry->GetItem()) mEmojis.emplace_back(MakeEmoji(*item))->isBought = true;
  }
  for (const Ref<StoreItem>& storeItem : store.storeItems) {
    Ref<Item> item = storeItem->GetItem();
    if (!item) continue;
    const auto& offered = mEmojis.emplace_back(MakeEmoji(*item));
    offered->storeItem = storeItem;
    offered->isNew = storeItem->isNewStoreItem;
  }
  Post({this, &EmojiPage::RefreshList});
  Post({this, &EmojiPage::RefreshSlots});
}

void EmojiPage::RefreshList() {
  for (Node* child : trListContent->GetChildren()) child->Destroy();
  // These handles point to rows just destroyed, and FillList adds the new ones.
  mRows.clear();
  FillList();
}

// What is won may change the player's settings, by which all is listed anew. So the wheel is saved before.
void EmojiPage::AddRows(Node& parent, const Emojis& emojis) {
  for (const Ref<GoalEmoji>& emoji : emojis) {
    EmojiRow& row = EmojiRow::Create(parent, emoji);
    row.SetOnClickAction([this, emoji] { Tap(emoji); });
    row.GetDragDropItemView().SetListener(this);
    row.GetBuyButton().SetOnClickAction([this, emoji] {
      SaveSlots();
      if (IsSoldHere()) return Buy(*emoji);
      ShopFragment::Start(*GetActivity(), ShopMenuType::EMOJI);
    });
    row.GetWatchAdButton().SetOnClickAction([this, &row] { WatchAdForBuy(row); });
    mRows.push_back(row);
  }
}

// ---- Taps

void EmojiPage::Tap(const Ref<GoalEmoji>& emoji) {
  // An owned emoji that is off the wheel can only be put there by dragging, so the tap explains
  // that.
  if (emoji->isBought && !emoji->IsEquipped())
    Toast::Show(GetString(StringKey::INVENTORY_FRAGMENT_EMOJI_SLOT_INFO));
  for (const Handle<EmojiRow>& row : mRows) {
    // Opens the offer below the tapped emoji and closes it in the other rows. A tap on an owned
    // one closes them all.
    row->ShowOffer(row->GetEmoji() == emoji && !emoji->isBought, IsSoldHere());
    ShowWatchedCount(*row);
  }
  // A tap also takes the emoji off the wheel if it was there. Like a drop, this is saved only
  // later.
  emoji->slotType = EmojiSlotType::NONE;
  RefreshSlots();
}

void EmojiPage::ShowWatchedCount(EmojiRow& row) const {
  if (!row.GetEmoji()->IsWatchAdForBuyEnabled()) return;
  // Made only to read the count and the price: without Pay no ad is started, and so there is
  // nothing to call back.
  const AdPayment payment = GetAdPayment(*row.GetEmoji(), {});
  row.SetWatchedCount(float(payment.getWatchedCount()), payment.price);
}

void EmojiPage::WatchAdForBuy(EmojiRow& row) {
  SaveSlots();
  // Rows are destroyed whenever the list is built anew, and the page can go too while an ad runs.
  // Handles let the callback find that out.
  GetAdPayment(*row.GetEmoji(), [page = Handle<EmojiPage>(this), row = Handle<EmojiRow>(row)] {
    if (page && row) page->ShowWatchedCount(*row);
  }).Pay();
}

// ---- The wheel

void EmojiPage::OnDragBegin(Node& copy) {
  const auto& dragged = *DragDropItemView::GetDraggingItem()->GetNode().GetComponent<EmojiRow>();
  // The copy is told which emoji it stands for, taken from the row that is being dragged.
  copy.GetComponent<EmojiRow>()->ShowAsDragged(dragged.GetEmoji());
  copy.SetScale(2);
  for (const auto& slot : SLOTS) Find<EmojiSlotItemLayout>(slot.path).StartAnim();
}

void EmojiPage::OnDragEnd() {
  for (const auto& slot : SLOTS) Find<EmojiSlotItemLayout>(slot.path).StopAnim();
}

void EmojiPage::OnDrop(DragDropSlotView& view, DragDropItemView& item) {
  const Ref<GoalEmoji> dropped = item.GetNode().GetComponent<EmojiRow>()->GetEmoji();
  for (const auto& slot : SLOTS) {
    if (&Find<DragDropSlotView>(slot.path) != &view) continue;
    // First empty the slot, then fill it. If the emoji is dropped where it already was, before and
    // dropped are the same, and the other order would take it off the wheel.
    if (Ref<GoalEmoji> before = FindInSlot(slot.type)) before->slotType = EmojiSlotType::NONE;
    // An emoji has a single slotType, so one dragged from the left slot to the upper one leaves
    // the left slot empty by itself.
    dropped->slotType = slot.type;
  }
  RefreshSlots();
}

Ref<GoalEmoji> EmojiPage::FindInSlot(EmojiSlotType slotType) const {
  return FindOrNull(mEmojis, [=](const auto& emoji) { return emoji->slotType == slotType; });
}

int EmojiPage::FindIdInSlot(EmojiSlotType slotType) const {
  const Ref<GoalEmoji> emoji = FindInSlot(slotType);
  // An empty slot is saved as -1.
  return emoji ? emoji->id : -1;
}

void EmojiPage::RefreshSlots() {
  for (const auto& slot : SLOTS) Find<EmojiSlotItemLayout>(slot.path).SetEmoji(FindInSlot(slot.type));
  // An owned emoji can have two rows, one among the player's own and one in its family, so all
  // rows are refreshed and not just the touched one.
  for (const Handle<EmojiRow>& row : mRows) row->RefreshEquipped();
}

// The member pointer chooses which of the wheels in the settings is written, so both pages share
// the comparison and the request.
template <class Slots>
void EmojiPage::SaveSlots(Ref<Slots> UserSettings::* slots) const {
  // They never came, or their owner has gone.
  if (mEmojis.empty() || mUserSettings != known.userSettings) return;
  auto arranged = std::make_shared<Slots>();
  arranged->center = FindIdInSlot(EmojiSlotType::CENTER);
  arranged->up = FindIdInSlot(EmojiSlotType::UP);
  arranged->down = FindIdInSlot(EmojiSlotType::DOWN);
  arranged->left = FindIdInSlot(EmojiSlotType::LEFT);
  arranged->right = FindIdInSlot(EmojiSlotType::RIGHT);
  Ref<Slots>& saved = (*mUserSettings).*slots;
  // Compared by content, as arranged is always a new object. Leaving a page without a change sends
  // nothing.
  if (EqualsJson(*arranged, *saved)) return;
  // The settings in memory change before the request is sent, so a second SaveSlots right after
  // finds them equal and stops.
  saved = arranged;
  UserSettingsManager::GetInstance()->SendSetUserSettingsRequest();
}

// ---- Emojis

InventoryEmojiLayout::InventoryEmojiLayout()
    : EmojiPage(ItemType::EMOJI, ProductType::EMOJI, AdTag::WATCH_AD_FOR_BUY_EMOJI) {}

const char* InventoryEmojiLayout::GetSlotInfo() const {
  return StringKey::INVENTORY_FRAGMENT_EMOJI_SLOT_INFO;
}

Ref<GoalEmoji> InventoryEmojiLayout::MakeEmoji(Item& item) const {
  auto emoji = std::make_shared<Emoji>(item.ToEmoji());
  // The place on the wheel comes from the saved settings; from then on the emoji's own slotType
  // counts until it is saved back.
  emoji->slotType = GetUserSettings()->emojiSlotSettings2->GetEmojiSlotType(*emoji);
  return emoji;
}

// The player's own, those on the wheel first; then all by their family: what is owned is there twice.
void InventoryEmojiLayout::FillList() {
  Emojis owned;
  std::map<int, Emojis> families;
  for (const Ref<GoalEmoji>& emoji : mEmojis) {
    if (emoji->isBought) owned.push_back(emoji);
    const EmojiType* family = static_cast<const Emoji&>(*emoji).type;
    // Emojis without a family are gathered under NONE. The map keeps the families in the order of
    // their ids.
    families[(family ? family : EmojiType::NONE)->id].push_back(emoji);
  }
  // Stable, so that within those on the wheel and within the rest the order of the inventory is
  // kept.
  std::stable_partition(owned.begin(), owned.end(), [](const auto& emoji) { return emoji->IsEquipped(); });
  auto add = [this](const std::string& title, const char* color, const Emojis& emojis) {
    AddRows(InventoryCategoryLayout::Create(*trListContent, title, color).GetList(), emojis);
  };
  // A player who owns none doesn't get an empty category.
  if (!owned.empty()) add(GetString(StringKey::INVENTORY_FRAGMENT_CLAIMED_CATEGORY_TITLE), "green", owned);
  for (const auto& [id, emojis] : families) add(EmojiType::GetById(id)->GetDisplayName(), "blue", emojis);
}

void InventoryEmojiLayout::SaveSlots() { EmojiPage::SaveSlots(&UserSettings::emojiSlotSettings2); }

// ---- Goal emojis

InventoryGoalEmojiLayout::InventoryGoalEmojiLayout()
    : EmojiPage(ItemType::GOAL_EMOJI, ProductType::GOAL_EMOJI, AdTag::WATCH_AD_FOR_BUY_GOAL_EMOJI) {}

const char* InventoryGoalEmojiLayout::GetSlotInfo() const {
  return StringKey::INVENTORY_FRAGMENT_GOAL_EMOJI_SLOT_INFO;
}

Ref<GoalEmoji> InventoryGoalEmojiLayout::MakeEmoji(Item& item) const {
  auto emoji = std::make_shared<GoalEmoji>(item.ToGoalEmoji());
  // Read from a wheel of its own, apart from that of the ordinary emojis, so the same slot can be
  // filled on both.
  emoji->slotType = GetUserSettings()->goalEmojiSlotSettings2->GetGoalEmojiSlotType(*emoji);
  return emoji;
}

void InventoryGoalEmojiLayout::SaveSlots() { EmojiPage::SaveSlots(&UserSettings::goalEmojiSlotSettings2); }

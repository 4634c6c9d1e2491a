/*
 * Fills two wheels with the emojis a user has put into their slots and sends the one chosen.
 * TakeItems looks the slots' ids up in the inventory, PrepareUi draws the items found, and Select
 * turns a direction back into an item for Send. The goal wheel has its own slots and message, and
 * appears after a goal of mine until a choice or OnGameSantra hides it.
 */
#include "features/match/pad/game_pad_emoji_layout.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/tools/number_extension.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/addressable_prefab_view.h"

REGISTER(GamePadEmojiLayout, BaseController);
REGISTER(GamePadGoalEmojiLayout, BaseController);

// ---- Faces

void GamePadEmojiLayout::AssignObjects() {
  GamePadWheelLayout::AssignObjects();
  // Without a login or an inventory there is nothing to look up, and the slots are drawn without
  // items.
  if (IsLoggedIn() && GetInventory()) TakeItems();
}

void GamePadEmojiLayout::TakeItems() {
  TakeItems(*GetUserSettings()->emojiSlotSettings2, GetInventory()->GetAllEmojis());
}

Ref<Item> GamePadEmojiLayout::FindOwned(int itemId, const Inventory::Entries& owned) {
  const Ref<InventoryItem> entry = FindOrNull(owned, itemId, &InventoryItem::itemId);
  // An id of -1 and one that is not owned both give null, so either makes an empty slot.
  return itemId == -1 || !entry ? nullptr : entry->GetItem();
}

void GamePadEmojiLayout::PrepareUi() {
  GamePadWheelLayout::PrepareUi();
  for (size_t i = 0; i < std::size(DIRECTIONS); i++) {
    Node& slot = GetSlot(DIRECTIONS[i]);
    auto& image = *slot.FindChild("AddressableImageView")->GetComponent<AddressableImageView>();
    auto& prefab = *slot.FindChild("AddressablePrefabView")->GetComponent<AddressablePrefabView>();
    const Ref<Item>& item = mItems[i];
    const bool isPrefab = item && item->isPrefab;
    // Exactly one of the slot's two views is seen. An empty slot counts as an image and gets the
    // plus picture.
    image.SetVisible(!isPrefab);
    prefab.SetVisible(isPrefab);
    if (isPrefab) {
      prefab.SetPrefab(item->key + "_uiprefab");
    } else if (item) {
      image.SetImage(item->key);
    } else {
      image.SetImage(GetSpriteFromAtlas("plus_slot_bg", AtlasType::UI));
    }
  }
}

bool GamePadEmojiLayout::Select(Direction direction) {
  const auto* place = std::ranges::find(DIRECTIONS, direction);
  // Items and directions share their order, so the place in one is the index in the other. The
  // direction must be one of DIRECTIONS, or the index runs past the end.
  const Ref<Item>& item = mItems[place - std::begin(DIRECTIONS)];
  if (item) Send(item->id);
  // False tells the caller that the slot was empty and nothing was sent.
  return item != nullptr;
}

void GamePadEmojiLayout::Send(int itemId) {
  // Without a player of my own no message goes out, but the selection event below is still sent.
  if (const Ref<Player> me = GetMyPlayer()) {
    auto data = std::make_shared<EmojiData>();
    data->playerId = me->id;
    data->itemId = itemId;
    SendGameSocketData(*data);
    // Listeners on this device get the same data as the server.
    SendEvent(EVENT_EMOJI_DATA_SENT, data);
  }
  SendEvent(EVENT_EMOJI_SELECTED, itemId);
}

// ---- After a goal

void GamePadGoalEmojiLayout::TakeItems() {
  GamePadEmojiLayout::TakeItems(*GetUserSettings()->goalEmojiSlotSettings2,
                                GetInventory()->GetAllGoalEmojis());
}

bool GamePadGoalEmojiLayout::IsAlwaysThere() { return IsCurrentActivity(ActivityType::INPUT_SETTINGS); }

void GamePadGoalEmojiLayout::PrepareUi() {
  GamePadEmojiLayout::PrepareUi();
  // Hidden at first in a match, but there from the start in the input settings, where no goal
  // would bring it up.
  GetSmallJoystick().SetVisible(IsAlwaysThere());
}

void GamePadGoalEmojiLayout::OnGameGoal(const Ref<Score>& score) {
  // Just the scorer gets the wheel, and not in modes that are FFA.
  if (IsMyUserId(score->scorePlayerId) && !GetMatch()->options->GetMapMode()->isFFA)
    GetSmallJoystick().SetVisible(true);
}

// A wheel that is still held chooses now.
void GamePadGoalEmojiLayout::OnGameSantra(Team) { GetSmallJoystick().SetVisible(false); }

void GamePadGoalEmojiLayout::Send(int itemId) {
  if (const Ref<Player> me = GetMyPlayer()) {
    auto data = std::make_shared<GoalEmojiData>();
    data->playerId = me->id;
    data->itemId = itemId;
    SendGameSocketData(*data);
    SendEvent(EVENT_GOAL_EMOJI_DATA_SENT, data);
  }
  SendEvent(EVENT_GOAL_EMOJI_SELECTED, itemId);
  // One choice for each goal: the wheel goes once it is made, except in the input settings.
  if (!IsAlwaysThere()) GetSmallJoystick().SetVisible(false);
}

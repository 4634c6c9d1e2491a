#include "features/collection/inventory/emoji_row.h"
#include "features/collection/inventory/equip_row.h"
#include "features/collection/inventory/inventory_fragment.h"
#include "model/account/settings_records.h"
#include "tests/features/rewards/presents_play_test.h"
#include "ui/alert_dialog.h"

namespace {

struct InventoryPlayTest : PresentsPlayTest {
  static InventoryFragment* GetPage() { return Get<InventoryFragment>(); }
  static void Open() {
    Tap(BaseController::GetCurrentFragment()->Find<Node>("Inventory"));
    Await("the inventory", GetPage);
    Wait(0.5f);
  }
  static void OpenTab(InventoryTabType tab) {
    Tap(GetPage()->Find<TabView>("Tab").GetTabItems().at(size_t(tab))->GetNode());
    Wait(0.5f);
  }
  // What is seen and touched of a thing's first row.
  template <class Row, class Key>
  static const Node* FindRow(Key getKey, const std::string& key) {
    const Node* found = nullptr;
    BaseController::sAllControllers.ForEach([&](BaseUtilityController& controller) {
      auto* row = dynamic_cast<Row*>(&controller);
      if (!found && row && row->GetNode().IsActiveInHierarchy() && getKey(*row) == key)
        found = &row->GetNode();
    });
    return found;
  }
  static const Node* FindThing(const std::string& key) {
    return FindRow<EquipRow>([](auto& row) { return row.GetItem() ? row.GetItem()->key : ""; }, key);
  }
  static const Node* FindEmoji(const std::string& key) {
    return FindRow<EmojiRow>([](auto& row) { return row.GetEmoji() ? row.GetEmoji()->key : ""; }, key);
  }
  static void TapThing(const std::string& key) {
    Await(key, [&] { return FindThing(key); });
    Wait(0.3f);
    Tap(*FindThing(key));
    Wait(0.5f);
  }
  static const Node& GetButton(const std::string& page, const std::string& name) {
    return *GetPage()->Find<Node>("Content/" + page).FindBelow(name);
  }
  static void TapButton(const std::string& page, const std::string& name) {
    const Node& button = GetButton(page, name);
    ASSERT_TRUE(button.IsActiveInHierarchy()) << name;
    Tap(button);
    Wait(0.5f);
  }
  static bool Owns(const std::string& key) {
    return std::ranges::any_of(GetInventory()->inventoryItems, [&](const auto& entry) {
      return entry->GetItem() && entry->GetItem()->key == key;
    });
  }
};

// Three ads for a trail, coins for a banner, an emoji on the wheel: all of it is there after a restart.
TEST_F(InventoryPlayTest, ThingsAreWatchedForBoughtWornAndPutOntoTheWheel) {
  GetUserSettings()->emojiSlotSettings2->center = -1;  // room for another
  PlayFor(R"("coin 1000", "emoji_cool_2")");
  TapThrough();
  Await("the main screen", IsOnMainScreen);
  const int coin = GetInventory()->coin;
  EXPECT_NE(GetUserSettings()->emojiSlotSettings2->right, 2002);
  const int left = GetUserSettings()->emojiSlotSettings2->left;
  EXPECT_NE(left, -1);
  Open();

  Await("the emojis", [] { return FindEmoji("emoji_cool_2"); });
  Wait(0.5f);
  TestFinger finger;
  finger.Press(MiddleOf(*FindEmoji("emoji_cool_2")));
  Wait(0.1f);
  finger.MoveTo(MiddleOf(GetPage()->Find<Node>("Content/Emoji/Slots/Right")), 10);
  EXPECT_GT(GetPage()->Find<GroupFader>("Content/Emoji/Slots/Up/Light").alpha, 0);
  finger.Release();
  Wait(0.2f);
  Loop::SetPaused(true);
  EXPECT_EQ(GetUserSettings()->emojiSlotSettings2->right, 2002) << "the phone may end the game now";
  EXPECT_EQ(GetUserSettings()->emojiSlotSettings2->left, left);
  Loop::SetPaused(false);

  OpenTab(InventoryTabType::BALL_TRAIL);
  TapThing("bt_fire");
  for (int i = 0; i < 3; i++) TapButton("BallTrail", "WatchAdButton");
  Await("the trail", [] { return Owns("bt_fire"); });
  TapThrough();
  Await("its button", [] { return GetButton("BallTrail", "SelectButton").IsActiveInHierarchy(); });
  Wait(0.5f);
  TapButton("BallTrail", "SelectButton");
  Await("the choice", [] { return GetButton("BallTrail", "SelectedMark").IsActiveInHierarchy(); });

  OpenTab(InventoryTabType::SCORE_BANNER);
  TapThing("sb_fire");
  TapButton("ScoreBanner", "BuyButton");
  Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  Await("the banner", [] { return Owns("sb_fire"); });
  TapThrough();
  EXPECT_EQ(GetInventory()->coin, coin - 600);

  const auto possessions = GetPossessions();
  Restart();
  EXPECT_EQ(GetPossessions(), possessions);
  EXPECT_EQ(GetInventory()->GetInventoryItemByItemType(ItemType::BALL_TRAIL, true)->GetItem()->key,
            "bt_fire");
  EXPECT_EQ(GetUserSettings()->emojiSlotSettings2->right, 2002);
}

}  // namespace

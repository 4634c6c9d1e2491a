#include "features/rewards/reveal/reveal_dialog.h"

#include "core/device/audio_manager.h"
#include "features/rewards/dialogs/ball_reward_dialog.h"
#include "features/rewards/dialogs/box_reward_dialog.h"
#include "features/rewards/dialogs/emoji_reward_dialog.h"
#include "features/rewards/dialogs/goal_celebration_reward_dialog.h"
#include "features/rewards/reveal/card_pack_reward_dialog.h"
#include "features/samples/sample_rewards.h"
#include "features/samples/sample_world.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/rewards/records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "tests/support/event_ear.h"
#include "tests/support/game_test.h"
#include "ui/base_activity.h"

namespace {

std::string sHeard;

struct RevealDialogTest : GameTest {
  RevealDialogTest() {
    FillWorldWithSamples();
    FillSampleCatalogue();
    Scenes::Load("GamePlayTestScene", SceneMode::SINGLE);
    Wait(0.1f);
    AudioManager::sOnPlay = [](const AudioType* type) { sHeard += std::string(type->name) + " "; };
  }
  ~RevealDialogTest() override {
    AudioManager::sOnPlay = [](const AudioType*) {};
  }
  static BaseActivity& Activity() { return *BaseController::GetCurrentActivity(); }

  // What the player hears and sees: the tenth of a second, the sounds, and how many rewards are left when one has come
  // out. Of `touches` each letter is a tenth: t taps, d puts the finger down, u lifts it, s taps Skip, c taps Claim.
  std::string Play(const std::string& touches) {
    std::string diary, left;
    sHeard.clear();
    bool isClaimable = false;
    for (size_t tenth = 0; tenth < 150 && Get<RevealDialog>(); tenth++) {
      Touch(tenth < touches.size() ? touches[tenth] : '.');
      for (int frame = 0; frame < 5; frame++) Loop::Frame(TestFinger::FRAME);
      if (!sHeard.empty()) diary += std::to_string(tenth) + ":" + std::exchange(sHeard, "");
      RevealDialog* dialog = Get<RevealDialog>();
      if (!dialog) return diary + "closed";
      const std::string& count = dialog->Find<TextView>("Count/Text").GetText();
      if (dialog->GetStep() == RevealDialog::Step::OPENED && std::exchange(left, count) != count)
        diary += count + " ";
      const bool canClaim = dialog->Find<Node>("ClaimButton").IsActive();
      if (canClaim && !std::exchange(isClaimable, canClaim)) diary += "claimable ";
    }
    return diary;
  }
  void Touch(char what) {
    const Vec2 middle{1280, 720};
    switch (what) {
      case 't':
        return finger.Feed(TouchPhase::BEGAN, middle), Loop::Frame(TestFinger::FRAME),
               finger.Feed(TouchPhase::ENDED, middle);
      case 'd':
        return finger.Feed(TouchPhase::BEGAN, middle), Loop::Frame(TestFinger::FRAME);
      case 'u':
        return finger.Feed(TouchPhase::ENDED, middle), Loop::Frame(TestFinger::FRAME);
      case 's':
        return TapView("Skip");
      case 'c':
        return TapView("ClaimButton");
      default:
        Loop::Frame(TestFinger::FRAME);
    }
  }
  void TapView(const char* name) {
    const Vec2 place = MiddleOf(Get<RevealDialog>()->Find<Node>(name));
    finger.Feed(TouchPhase::BEGAN, place), Loop::Frame(TestFinger::FRAME),
        finger.Feed(TouchPhase::ENDED, place);
  }
};

TEST_F(RevealDialogTest, EveryTouchAtEveryStep) {
  auto cards = [](int kinds, int count) {
    const CardPackReward pack = MakeSampleCardPack(ProductType::CHARACTER_PACK_RARE, kinds, count);
    CardPackRewardDialog::Show(Activity(), pack, nullptr, 0);
  };
  auto looseCards = [] {
    CardPackRewardDialog::Show(Activity(), MakeSampleCardPack(ProductType::NONE, 2, 2).cardRewards, 0);
  };
  auto box = [] { BoxRewardDialog::Show(Activity(), MakeSampleBox(BoxType::RARE, 3), 0); };
  auto balls = [](int count) {
    BallRewardDialog::Show(Activity(), MakeSampleReward(ItemType::BALL, count), 0);
  };
  auto emojis = [] {
    EmojiRewardDialog::Show(Activity(), MakeSampleReward(ItemType::EMOJI, 2)->GetEmojiRewards(), 0);
  };
  auto emojiBox = [] {
    EmojiBoxRewardDialog::Show(Activity(), MakeSampleReward(ItemType::EMOJI, 3)->GetEmojiRewards(), 0);
  };
  auto celebrations = [] {
    GoalCelebrationRewardDialog::Show(Activity(), MakeSampleReward(ItemType::GOAL_CELEBRATION, 1), 0);
  };
  struct {
    const char* what;
    std::function<void()> show;
    std::string touches, diary;
  } cases[] = {
      {"cards, a tap for each", [&] { cards(1, 3); }, "t.............t..t..t",
       "0:PACK_TEARING 12:CARD_OPEN 2 14:CARD_OPEN 1 17:CARD_OPEN 0 20:REWARD_CLAIM 31:CARD_COUNTER "
       "32:CARD_COUNTER 33:CARD_COUNTER 35:CARD_COUNTER 37:BUTTON_CLICK claimable "},
      {"cards, ten taps a second", [&] { cards(1, 3); }, std::string(30, 't'),
       "0:PACK_TEARING 12:CARD_OPEN 2 13:CARD_OPEN 1 14:CARD_OPEN 0 15:REWARD_CLAIM 26:CARD_COUNTER "
       "27:CARD_COUNTER 28:CARD_COUNTER 30:CARD_COUNTER 32:BUTTON_CLICK claimable "},
      {"cards, a finger that stays down", [&] { cards(2, 3); }, "d",
       "0:PACK_TEARING 12:CARD_OPEN CARD_OPEN 4 13:CARD_OPEN 3 14:CARD_OPEN 2 15:CARD_OPEN 1 16:CARD_OPEN 0 "
       "17:REWARD_CLAIM 28:CARD_COUNTER 29:CARD_COUNTER 30:CARD_COUNTER 33:CARD_COUNTER 34:CARD_COUNTER "
       "35:CARD_COUNTER 37:CARD_COUNTER 39:BUTTON_CLICK claimable "},
      {"cards, put down when they come", [&] { cards(2, 3); }, "t..............d....u",
       "0:PACK_TEARING 12:CARD_OPEN 5 15:CARD_OPEN 4 17:CARD_OPEN 3 19:CARD_OPEN 2 "},
      {"cards, skipped at once, and their counting", [&] { cards(2, 9); }, "s..............s...c",
       "0:BUTTON_CLICK REWARD_CLAIM 11:CARD_COUNTER 12:CARD_COUNTER 13:CARD_COUNTER 14:CARD_COUNTER "
       "15:BUTTON_CLICK BUTTON_CLICK claimable 19:BUTTON_CLICK closed"},
      {"cards, skipped while it opens", [&] { cards(1, 3); }, "t.....s",
       "0:PACK_TEARING 6:BUTTON_CLICK REWARD_CLAIM 17:CARD_COUNTER 18:CARD_COUNTER 19:CARD_COUNTER "
       "21:CARD_COUNTER 23:BUTTON_CLICK claimable "},
      {"cards, skipped between them", [&] { cards(1, 3); }, "t..............s",
       "0:PACK_TEARING 12:CARD_OPEN 2 15:BUTTON_CLICK REWARD_CLAIM 26:CARD_COUNTER 27:CARD_COUNTER "
       "28:CARD_COUNTER 30:CARD_COUNTER 32:BUTTON_CLICK claimable "},
      {"loose cards", looseCards, "",
       "10:CARD_COUNTER 11:CARD_COUNTER 14:CARD_COUNTER 15:CARD_COUNTER 17:BUTTON_CLICK claimable "},
      {"box, a tap for each", box, "t................t..t..t",
       "0:PACK_TEARING 14:CARD_OPEN 2 17:CARD_OPEN 1 20:CARD_OPEN 0 23:REWARD_CLAIM claimable "
       "39:BUTTON_CLICK "},
      {"box, a finger that stays down", box, "d",
       "0:PACK_TEARING 14:CARD_OPEN CARD_OPEN 1 15:CARD_OPEN 0 16:REWARD_CLAIM claimable 32:BUTTON_CLICK "},
      {"box, skipped and claimed at once", box, "s..c",
       "0:BUTTON_CLICK REWARD_CLAIM claimable 3:BUTTON_CLICK closed"},
      {"balls, a tap for each", [&] { balls(3); }, "t..............t.t.t",
       "0:PACK_TEARING 12:CARD_OPEN 2 15:CARD_OPEN 1 17:CARD_OPEN 0 19:REWARD_CLAIM 29:CARD_COUNTER "
       "31:CARD_COUNTER 33:CLAIM 35:BUTTON_CLICK claimable "},
      {"balls, a finger that stays down", [&] { balls(2); }, "d", "0:PACK_TEARING 12:CARD_OPEN 1 "},
      {"emojis", emojis, "t..............t.t",
       "0:PACK_TEARING 12:CARD_OPEN 1 15:CARD_OPEN 0 17:REWARD_CLAIM 27:CARD_COUNTER 29:CARD_COUNTER "
       "31:BUTTON_CLICK claimable "},
      {"emoji box", emojiBox, "t..............t.t.t",
       "0:BOX_OPEN 13:CARD_OPEN 2 15:CARD_OPEN 1 17:CARD_OPEN 0 19:REWARD_CLAIM 29:CARD_COUNTER "
       "31:CARD_COUNTER 33:CLAIM 35:BUTTON_CLICK claimable "},
      {"a celebration", celebrations, "t..............t",
       "0:PACK_TEARING 12:CARD_OPEN 0 15:REWARD_CLAIM 25:CARD_COUNTER 27:BUTTON_CLICK claimable "},
  };
  for (const auto& [what, show, touches, diary] : cases) {
    SCOPED_TRACE(what);
    show();
    Loop::Frame(TestFinger::FRAME);
    EXPECT_EQ(Play(touches), diary);
    finger.Feed(TouchPhase::ENDED, {1280, 720});
    if (auto* dialog = Get<RevealDialog>()) dialog->Hide();
    Loop::Frame(TestFinger::FRAME);
  }
}

TEST_F(RevealDialogTest, WhatCantBeShownIsLeftOutAndTheNextOneComes) {
  auto unknown = std::make_shared<Reward>();
  unknown->inventoryItems.push_back(FromJson<InventoryItem>(R"({"id": 5, "itemId": 99999, "count": 2})"));
  CardPackRewardDialog::Show(Activity(), unknown->GetCardPackReward(), nullptr, 0);
  CardPackRewardDialog::Show(Activity(), unknown->GetCardRewards(), 0);
  BallRewardDialog::Show(Activity(), unknown, 0);
  BoxRewardDialog::Show(Activity(), unknown, 0);
  EmojiRewardDialog::Show(Activity(), unknown->GetEmojiRewards(), 0);
  EmojiBoxRewardDialog::Show(Activity(), unknown->GetEmojiRewards(), 0);
  GoalCelebrationRewardDialog::Show(Activity(), unknown, 0);
  EXPECT_EQ(Get<RevealDialog>(), nullptr);

  Ref<Reward> balls = MakeSampleReward(ItemType::BALL, 2), box = MakeSampleBox(BoxType::EPIC, 3);
  balls->inventoryItems.push_back(unknown->inventoryItems.front());
  box->boxRewards.push_back(unknown);
  BallRewardDialog::Show(Activity(), balls, 0);
  Loop::Frame(TestFinger::FRAME);
  EXPECT_EQ(Get<RevealDialog>()->Find<TextView>("Count/Text").GetText(), "2");
  Get<RevealDialog>()->Hide();
  BoxRewardDialog::Show(Activity(), box, 0);
  Wait(0.1f);
  EXPECT_EQ(Get<RevealDialog>()->Find<TextView>("Count/Text").GetText(), "3");
}

// Nobody else hears of it, and what was counted before stays.
TEST_F(RevealDialogTest, AnAdBringsOneMoreCard) {
  CardPackRewardDialog::Show(Activity(), MakeSampleCardPack(ProductType::CHARACTER_PACK_FREE, 1, 2), nullptr,
                             0);
  Loop::Frame(TestFinger::FRAME);
  Play("s...............s");
  Node& slot = Get<RevealDialog>()->Find<Node>("RewardList/Content").GetChildren().back()[0];
  server.answers["adReward/cardPackWatchAndEarn"] = {
      R"({"success": true, "rewards": [{"itemId": 1001, "inventoryItems": [
      {"id": 51001, "itemId": 1001, "count": 1}]}]})"};
  Tap(*slot.FindBelow("WatchAndEarn"));
  Tap(*slot.FindBelow("WatchAndEarn"));
  Pass(1);
  EXPECT_EQ(TakeAsked(), "adReward/cardPackWatchAndEarn ") << "one tap is one ad";
  EXPECT_FALSE(slot.FindBelow("WatchAndEarn")->IsActive());
  EXPECT_EQ(slot.FindBelow("Name")->GetComponent<TextView>()->GetText(), "Knox");
  EXPECT_EQ(slot.FindBelow("ProgressText")->GetComponent<TextView>()->GetText(),
            "2/<color=#FFADFF>5</color>");
  EXPECT_TRUE(Get<RevealDialog>()->Find<Node>("ClaimButton").IsActive());
}

// The first pack of a new player has no room for an ad, and says when it's claimed.
TEST_F(RevealDialogTest, TheFirstPackLeadsOn) {
  auto slot = std::make_shared<PackSlot>();
  slot->isFirstSlotPacket = true;
  auto& ear = EventEar::Listen({{CardPackRewardDialog::EVENT_TUTORIAL_CARD_PACK_SLOT_CLAIMED, "claimed"}});
  CardPackRewardDialog::Show(Activity(), MakeSampleCardPack(ProductType::CHARACTER_PACK_FREE, 3, 1), slot, 0);
  Wait(0.1f);  // the list fills a row a frame
  EXPECT_EQ(Get<RevealDialog>()->Find<Node>("RewardList/Content").GetChildren().size(), 3U);
  EXPECT_EQ(ear.Take(), "");
  Play("s..............s....c");
  EXPECT_EQ(ear.Take(), "claimed ");
}

}  // namespace

#include "features/rewards/reveal_dialog.h"

#include <cmath>

#include "core/device/audio_manager.h"
#include "features/rewards/ball_reward_dialog.h"
#include "features/rewards/box_reward_dialog.h"
#include "features/rewards/card_pack_reward_dialog.h"
#include "features/rewards/emoji_reward_dialog.h"
#include "features/rewards/goal_celebration_reward_dialog.h"
#include "features/samples/sample_rewards.h"
#include "features/samples/sample_world.h"
#include "model/collection/item_types.h"
#include "model/rewards/records.h"
#include "model/shop/records.h"
#include "tests/support/event_ear.h"
#include "tests/support/screen_test.h"
#include "ui/base_activity.h"

namespace {

std::string sHeard;

struct RevealDialogTest : ScreenTest {
  RevealDialogTest() {
    Scenes::Load("GamePlayTestScene", SceneMode::SINGLE);
    Wait(0.1f);
    FillWorldWithSamples();
    FillSampleCatalogue();
    AudioManager::sOnPlay = [](const AudioType* type) { sHeard += std::string(type->name) + " "; };
  }
  ~RevealDialogTest() override {
    AudioManager::sOnPlay = [](const AudioType*) {};
  }
  static BaseActivity& Activity() { return *BaseController::GetCurrentActivity(); }

  // What the player hears and sees, each with the tenth of a second in which it comes. Of `touches` each letter is a
  // tenth: t taps, d puts the finger down, u lifts it, s taps Skip; c taps Claim.
  std::string Play(const std::string& touches) {
    std::string diary;
    sHeard.clear();
    bool isClaimable = false;
    for (size_t tenth = 0; tenth < 150 && Get<RevealDialog>(); tenth++) {
      Touch(tenth < touches.size() ? touches[tenth] : '.');
      for (int frame = 0; frame < 5 && Get<RevealDialog>(); frame++) Loop::Frame(TestFinger::FRAME);
      RevealDialog* dialog = Get<RevealDialog>();
      const bool canClaim = dialog && dialog->Find<Node>("ClaimButton").IsActive();
      if (!sHeard.empty() || canClaim != isClaimable) {
        diary += std::to_string(tenth) + ":" + std::exchange(sHeard, "");
        if (canClaim && !isClaimable) diary += "claimable ";
      }
      isClaimable = canClaim;
    }
    return diary + (Get<RevealDialog>() ? "" : "closed");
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
    CardPackRewardDialog::Show(Activity(), MakeSampleCardPack(ProductType::CHARACTER_PACK_RARE, kinds, count),
                               nullptr, 0);
  };
  auto balls = [](int count) {
    BallRewardDialog::Show(Activity(), MakeSampleReward(ItemType::BALL, count), 0);
  };
  struct {
    const char* what;
    std::function<void()> show;
    std::string touches, diary;
  } cases[] = {
      {"cards, a tap for each", [&] { cards(1, 3); }, "t.............t..t..t", ""},
      {"cards, ten taps a second", [&] { cards(1, 3); }, std::string(30, 't'), ""},
      {"cards, a finger that stays down", [&] { cards(3, 4); }, "d", ""},
      {"cards, put down when they come", [&] { cards(3, 4); }, "t..............d....u", ""},
      {"cards, skipped at once, and their counting", [&] { cards(2, 9); }, "s..............s...c", ""},
      {"cards, skipped while it opens", [&] { cards(1, 3); }, "t.....s", ""},
      {"balls, a finger that stays down", [&] { balls(2); }, "d", ""},
      {"balls, a tap for each", [&] { balls(3); }, "t..............t.t.t.t", ""},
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

}  // namespace

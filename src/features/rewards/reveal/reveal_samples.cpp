/*
 * Shows reveal dialogs with sample data and feeds them timed touches that bring them to chosen
 * moments. Open fills the sample world and catalogue before it shows a dialog on the current
 * activity, then schedules taps by the unscaled clock. A table turns one show function into four
 * samples, and a separate sample holds a finger down.
 */
#include "engine/clock.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "features/rewards/dialogs/ball_reward_dialog.h"
#include "features/rewards/dialogs/box_reward_dialog.h"
#include "features/rewards/dialogs/emoji_reward_dialog.h"
#include "features/rewards/dialogs/goal_celebration_reward_dialog.h"
#include "features/rewards/reveal/card_pack_reward_dialog.h"
#include "features/samples/sample_rewards.h"
#include "features/samples/sample_world.h"
#include "model/collection/item_types.h"
#include "model/rewards/records.h"
#include "model/shop/product_types.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

void ShowCards(BaseActivity& activity, int count) {
  const ProductType* type =
      count == 1 ? ProductType::ACCESSORY_PACK_COMMON : ProductType::CHARACTER_PACK_RARE;
  // A null slot counts as not the first packet, so the list ends with the ad's row.
  CardPackRewardDialog::Show(activity, MakeSampleCardPack(type, count, 4), nullptr, 0);
}
void ShowLooseCards(BaseActivity& activity, int count) {
  // Only the card rewards are passed on, so the dialog begins with its list and has no row for an
  // ad.
  CardPackRewardDialog::Show(activity, MakeSampleCardPack(ProductType::NONE, count, 4).cardRewards, 0);
}
void ShowBox(BaseActivity& activity, int count) {
  BoxRewardDialog::Show(activity, MakeSampleBox(count == 1 ? BoxType::COMMON : BoxType::LEGENDARY, count), 0);
}
void ShowBalls(BaseActivity& activity, int count) {
  BallRewardDialog::Show(activity, MakeSampleReward(ItemType::BALL, count), 0);
}
void ShowEmojis(BaseActivity& activity, int count) {
  EmojiRewardDialog::Show(activity, MakeSampleReward(ItemType::EMOJI, count)->GetEmojiRewards(), 0);
}
void ShowEmojiBox(BaseActivity& activity, int count) {
  EmojiBoxRewardDialog::Show(activity, MakeSampleReward(ItemType::EMOJI, count)->GetEmojiRewards(), 0);
}
void ShowCelebrations(BaseActivity& activity, int count) {
  GoalCelebrationRewardDialog::Show(activity, MakeSampleReward(ItemType::GOAL_CELEBRATION, count), 0);
}

Vec2 GetMiddle() { return Vec2{float(Screen::GetWidth()), float(Screen::GetHeight())} / 2; }

void Open(void (*show)(BaseActivity&, int), int count, int taps) {
  FillWorldWithSamples();
  FillSampleCatalogue();
  show(*BaseUtilityController::GetCurrentActivity(), count);
  // The first tap opens it, and what follows waits until that is done.
  for (int i = 0; i < taps; i++) {
    // Taps fall at 0.3, then at 2.1, 2.2 and so on. The longest opening, a heavy box's, ends 1.45
    // seconds after its tap, at 1.75, so the second tap finds it done.
    Pointer::Tap(GetMiddle(), Clock::GetUnscaledTime() + (i == 0 ? 0.3 : 2 + 0.1 * i));
  }
}

// A finger that stays down opens the largest of packs.
const Sample HUNDRED("CardPackRewardDialogHundred", [] {
  Open(
      [](BaseActivity& activity, int) {
        CardPackRewardDialog::Show(activity, MakeSampleCardPack(ProductType::CHARACTER_PACK_ULTRA, 12, 9),
                                   nullptr, 0);
      },
      0, 0);
  // No end of the touch is fed, so the finger stays down and one card brings the next.
  Pointer::Feed(TouchPhase::BEGAN, GetMiddle(), 0, Clock::GetUnscaledTime() + 0.5);
});

// Each is there closed, with one thing "Shown", and with its list of "One" and of "Twelve".
struct DialogSamples {
  DialogSamples(const std::string& name, void (*show)(BaseActivity&, int)) {
    Sample(name, [=] { Open(show, 4, 0); });
    Sample(name + "Shown", [=] { Open(show, 4, 1); });
    Sample(name + "One", [=] { Open(show, 1, 20); });
    // Twelve rewards reach the list on tap 13: the first tap opens, one reward comes by itself,
    // eleven taps bring the others and one more ends it. Later taps no longer change the step, so
    // a surplus does no harm.
    Sample(name + "Twelve", [=] { Open(show, 12, 60); });
  }
};

const DialogSamples SAMPLES[] = {
    {"CardPackRewardDialog", ShowCards},
    {"CardPackRewardDialogLoose", ShowLooseCards},
    {"BoxRewardDialog", ShowBox},
    {"BallRewardDialog", ShowBalls},
    {"EmojiRewardDialog", ShowEmojis},
    {"EmojiBoxRewardDialog", ShowEmojiBox},
    {"GoalCelebrationRewardDialog", ShowCelebrations},
};

}  // namespace

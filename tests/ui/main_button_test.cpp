#include "ui/widgets/main_button.h"

#include "engine/label.h"
#include "tests/support/widget_test.h"
#include "ui/widgets/popup_view.h"
#include "ui/widgets/view_disabler.h"

namespace {

struct MainButtonTest : WidgetTest {
  bool IsGrey() { return button.GetNode().GetComponent<ViewDisabler>()->IsActiveAndEnabled(); }

  MainButton& button = Make<MainButton>(R"(<Node style="main-tile" text="Events" icon="coin"/>)");
};

TEST_F(MainButtonTest, WhatIsLockedIsGreyAndTellsTheLevelUntilItIsUnlocked) {
  button.SetLocked(true);
  button.SetOnClickAction([this] { button.IsLocked() ? button.ShowLevelNeeded(7) : Note("opened"); });
  EXPECT_TRUE(IsGrey());
  EXPECT_TRUE(Find(button, "Lock").IsActive());
  Tap(button.GetNode());
  Wait(0.5f);
  EXPECT_EQ(Get<PopupView>()->Find<Label>("Popup/Text").GetText(), "Level 7");
  Wait(3.5f);

  button.Unlock();
  Wait(0.15f);
  EXPECT_FALSE(IsGrey());
  EXPECT_GT(Find<Particles>(button, "ActivationFx").GetCount(), 0);
  Wait(0.5f);
  EXPECT_EQ(Find(button, "Lock").GetScale(), (Vec2{0, 0}));
  Tap(button.GetNode());
  EXPECT_EQ(Taken(), "opened ");
}

}  // namespace

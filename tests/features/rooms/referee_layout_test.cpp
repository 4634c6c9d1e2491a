#include "features/rooms/referee/referee_layout.h"

#include "model/match/records.h"
#include "tests/features/match/server_match_screen_test.h"
#include "ui/base_activity.h"

namespace {

using RefereeLayoutTest = ServerMatchScreenTest;

// On a slow line the first is still on its way, and two are a red one.
TEST_F(RefereeLayoutTest, ASecondTapOnAYellowCardShowsNoOther) {
  Play(8);
  match->SetReferees({1});
  auto& row = RefereeCardPlayerListItemLayout::Create(
      *BaseController::GetCurrentActivity()->GetPageContainer(), GetMatch()->GetMatchPlayerById(2));
  Wait(0.1f);
  for (int tap = 0; tap < 2; tap++) {
    Tap(row.Find<Node>("YellowCardButton"));
    Wait(0.3f);
  }
  const Ref<MatchPlayer> player = match->GetMatch().GetMatchPlayerById(2);
  Play(0.5f);
  EXPECT_TRUE(player->isShownYellowCard && !player->isPenalized);
  Tap(row.Find<Node>("RedCardButton"));
  Play(0.5f);
  EXPECT_TRUE(player->isPenalized);
}

}  // namespace

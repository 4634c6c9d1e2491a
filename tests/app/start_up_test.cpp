#include "model/account/user_records.h"
#include "tests/support/started_game.h"

namespace {

using StartUpTest = StartedGame;

TEST_F(StartUpTest, TheFirstStartRegistersTheSecondOneIsKnown) {
  Begin();
  ChooseFirstCountry();
  Await("the main screen", IsOnMainScreen);
  int id = BaseController::GetMyPlayerId();
  End();

  Begin();
  Await("the main screen", IsOnMainScreen);
  EXPECT_EQ(BaseController::GetMyPlayerId(), id);
  EXPECT_EQ(BaseController::GetUser()->countryId, 1);
  End();
}

}  // namespace

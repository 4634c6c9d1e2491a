#include "model/account/user_records.h"
#include "model/known.h"
#include "tests/support/started_game.h"

namespace {

using StartUpTest = StartedGame;

TEST_F(StartUpTest, TheFirstStartRegistersTheSecondOneIsKnown) {
  Begin();
  ChooseFirstCountry();
  Await("the main screen", IsOnMainScreen);
  int id = GetMyPlayerId();
  End();

  Begin();
  Await("the main screen", IsOnMainScreen);
  EXPECT_EQ(GetMyPlayerId(), id);
  EXPECT_EQ(GetUser()->countryId, 1);
  End();
}

}  // namespace

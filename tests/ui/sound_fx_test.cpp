#include "model/match/types.h"
#include "model/rewards/responses.h"
#include "model/shop/requests.h"
#include "tests/support/server_voices.h"
#include "tests/support/sound_test.h"
#include "ui/sound_fx_manager.h"

namespace {

struct SoundFxTest : SoundTest {
  SoundFxManager& manager = *SoundFxManager::GetInstance();
};

TEST_F(SoundFxTest, AMatchIsHeard) {
  TakePlaying();
  const struct {
    const GameState *previous, *current;
    const char* sounds;
  } CASES[] = {
      {GameState::COUNTDOWN, GameState::SANTRA, "MATCH_START"},
      {GameState::WAITING_TO_START, GameState::SANTRA, "MATCH_START"},
      {GameState::GOAL, GameState::SANTRA, "SANTRA"},
      {GameState::PLAYING, GameState::TOUCH, "SANTRA"},
      {GameState::PLAYING, GameState::CORNER, "SANTRA"},
      {GameState::PLAYING, GameState::GOAL, "SCORE"},
      {GameState::PLAYING, GameState::TIME_IS_OVER, "SCORE MATCH_END"},
      {GameState::GOAL, GameState::WIN, "SCORE MATCH_END"},
      {GameState::SANTRA, GameState::PLAYING, "MISSED_GOAL_REACTION"},
  };
  for (const auto& [previous, current, sounds] : CASES) {
    AudioManager::Play(AudioType::MISSED_GOAL_REACTION);  // goes on unless the ball is in or the match over
    manager.OnGameStateChanged(previous, current, Team::RED);
    std::string expected = sounds;
    if (expected.find("SCORE") == std::string::npos && current != GameState::PLAYING)
      expected += " MISSED_GOAL_REACTION";
    EXPECT_EQ(TakePlaying(), expected) << current->name;
  }
}

TEST_F(SoundFxTest, WhoComesAndWhatIsBought) {
  TakePlaying();
  manager.OnGamePlayerJoined(nullptr);
  EXPECT_EQ(TakePlaying(), "JOIN_ROOM");
  SoundFxManager::sAreArrivalsSilent = true;
  manager.OnGamePlayerJoined(nullptr);
  EXPECT_EQ(TakePlaying(), "");
  SoundFxManager::sAreArrivalsSilent = false;
  manager.OnLobbyPlayerLeft(nullptr);
  EXPECT_EQ(TakePlaying(), "LEFT_ROOM");

  auto bought = std::make_shared<BuyResponse>();
  SayAsBackend<BuyRequest>(bought);
  EXPECT_EQ(TakePlaying(), "");
  bought->isPurchased = true;
  SayAsBackend<BuyRequest>(bought);
  EXPECT_EQ(TakePlaying(), "PURCHASE");
}

}  // namespace

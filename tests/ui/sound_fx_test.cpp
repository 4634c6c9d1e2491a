#include "core/device/audio_manager.h"
#include "engine/sound.h"
#include "model/match/types.h"
#include "model/rewards/responses.h"
#include "model/shop/requests.h"
#include "tests/support/screen_test.h"
#include "tests/support/server_voices.h"
#include "ui/base_activity.h"
#include "ui/base_fragment.h"
#include "ui/sound_fx_manager.h"

namespace {

// Stand-ins by name. MainActivity comes from the screens' own test.
struct SplashActivity : BaseActivity {};
struct TutorialGamePlayActivity : BaseActivity {};
struct SpecialTutorialActivity : TutorialGamePlayActivity {};
struct LobbyFragment : BaseFragment {};
struct VersusDialog : BaseController {};
REGISTER(SplashActivity, BaseActivity);
REGISTER(TutorialGamePlayActivity, BaseActivity);
REGISTER(SpecialTutorialActivity, TutorialGamePlayActivity);
REGISTER(LobbyFragment, BaseFragment);
REGISTER(VersusDialog, BaseController);

struct SoundFxTest : ScreenTest {
  SoundFxTest() {
    Wait(0.1f);
    AudioManager::SetMusicVolume(100);
    AudioManager::SetFXVolume(100);
  }
  static BaseController& Make(const char* className) {
    return static_cast<BaseController&>(Node::Create(className).AddComponent(*ClassInfo::ByName(className)));
  }
  // What has begun since the last time; what fades out isn't named.
  static std::string TakePlaying() {
    std::string playing;
    for (const AudioType* audioType : AudioType::ALL) {
      auto* source = AudioManager::GetInstance()->GetVexoAudioSource(audioType);
      bool isHeard =
          source->audioSource->IsPlaying() && source->fade != AudioManager::VexoAudioSource::Fade::OUT;
      if (isHeard) playing += (playing.empty() ? "" : " ") + std::string(audioType->name);
    }
    AudioManager::StopAll(true);
    return playing;
  }
  SoundFxManager& manager = *SoundFxManager::GetInstance();
};

TEST_F(SoundFxTest, EachScreenHasItsBackground) {
  EXPECT_EQ(TakePlaying(), "GAME_LOOP");  // since the assets are ready
  manager.OnAControllerResume(Make("MainActivity"));
  EXPECT_EQ(TakePlaying(), "GAME_LOOP");
  BaseController& lobby = Make("LobbyFragment");
  manager.OnAControllerStart(lobby);
  EXPECT_EQ(TakePlaying(), "LOBBY");
  manager.OnAControllerDestroy(lobby);
  EXPECT_EQ(TakePlaying(), "GAME_LOOP");
  manager.OnAControllerStart(Make("SpecialTutorialActivity"));
  manager.OnAControllerStart(Make("BaseDialog"));  // nothing new
  EXPECT_EQ(TakePlaying(), "STADIUM_CROWD");
  AudioManager::Play(AudioType::GAME_LOOP, true);
  manager.OnAControllerStart(Make("SplashActivity"));
  EXPECT_EQ(TakePlaying(), "");
}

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
  Make("VersusDialog");
  Wait(0.1f);
  TakePlaying();
  manager.OnGamePlayerJoined(nullptr);
  EXPECT_EQ(TakePlaying(), "");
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

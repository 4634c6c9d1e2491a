#include "core/device/addressable_manager.h"
#include "features/party/versus_dialog.h"
#include "features/samples/sample_match.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "tests/support/sound_test.h"
#include "ui/sound_fx_manager.h"

namespace {

struct ScreenSoundsTest : SoundTest {
  ScreenSoundsTest() { SignInSamplePlayer(); }
  static void Open(const char* scene) {
    Scenes::Load(scene, SceneMode::SINGLE);
    for (int i = 0; i < 2; i++) Loop::Frame(TestFinger::FRAME);
  }
  static void JoinParty(int playerCount) {
    JoinPartyResponseData joined;
    joined.isSuccess = true;
    joined.party = std::make_shared<Party>();
    for (int id = 1; id <= playerCount; id++) joined.party->players.push_back(MakeSamplePlayer(id));
    HearFromMediator(MediatorSocketDataType::JOIN_PARTY_RESPONSE, joined);
  }
};

TEST_F(ScreenSoundsTest, EachScreenHasItsBackground) {
  EXPECT_EQ(TakePlaying(), "") << "the splash screen would end it at once";
  Open("SplashScene");
  TakePlaying();
  SendEvent(AddressableManager::EVENT_DOWNLOAD_STARTED);
  EXPECT_EQ(TakePlaying(), "GAME_LOOP");
  Open("MainScene");
  EXPECT_EQ(TakePlaying(), "GAME_LOOP");
  JoinParty(2);
  EXPECT_EQ(TakePlaying(), "LOBBY");
  JoinParty(1);
  EXPECT_EQ(TakePlaying(), "GAME_LOOP");

  VersusDialog::Show(MakeSampleRankedLobby(*MapType::STREETBALL_CLASSIC_3V3));
  Wait(0.1f);
  EXPECT_EQ(TakePlaying(), "STADIUM_CROWD");
  EXPECT_TRUE(SoundFxManager::sAreArrivalsSilent);
  Open("GamePlayTestScene");
  SendEvent(AddressableManager::EVENT_DOWNLOAD_STARTED);  // another server's, since the first has failed
  EXPECT_EQ(TakePlaying(), "STADIUM_CROWD");
  known.lobby = std::make_shared<Lobby>();
  Open("MainScene");
  EXPECT_EQ(TakePlaying(), "LOBBY") << "back from a replay, for instance";
  known.lobby = nullptr;
  AudioManager::Play(AudioType::GAME_LOOP, true);
  Open("SplashScene");
  EXPECT_EQ(TakePlaying().find("GAME_LOOP"), std::string::npos) << "an alert at most is heard";
  EXPECT_FALSE(SoundFxManager::sAreArrivalsSilent) << "its screen is gone";
}

}  // namespace

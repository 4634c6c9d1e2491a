#include <SDL_mixer.h>

#include <fstream>

#include "engine/sound_stream.h"
#include "features/party/party_manager.h"
#include "features/voice/voice_chat_manager.h"
#include "features/voice/voice_service_manager.h"
#include "model/account/user_records.h"
#include "model/base64.h"
#include "model/known.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "tests/support/room_servers_test.h"
#include "tests/support/temporary_folder.h"

namespace {

// Somebody else at the voice service, who says a tone and notes how much is heard.
class Speaker : SocketIoClient::Listener {
 public:
  explicit Speaker(const std::string& token)
      : mClient(SocketIoClient::Connect(
            {.url = ProjectSettings::CHAT_SOCKET_URL + "/voice/", .query = "token=" + token}, *this)) {
    EXPECT_TRUE(WaitFor([&] { return isConnected.load(); }));
  }
  void Say(const std::string& json) { mClient->Send(mCipher.Encrypt(json)); }
  void SayTone() {
    SoundSamples tone(SoundStream::RATE / 10);
    for (size_t i = 0; i < tone.size(); i++) tone[i] = i / 25 % 2 ? 9000 : -9000;
    Say(R"({"sound": ")" +
        ToBase64({reinterpret_cast<const char*>(tone.data()), tone.size() * sizeof(int16_t)}) + "\"}");
  }

  std::atomic<bool> isConnected{false};
  std::atomic<int> heardCount{0};

 private:
  void OnConnect() override { isConnected = true; }
  void OnConnectFail(const std::string&) override {}
  void OnDisconnect(const std::string&) override {}
  void OnMessage(std::string_view text) override {
    if (mCipher.Decrypt(text).find("\"sound\"") != std::string::npos) heardCount++;
  }

  SecurityHelper mCipher{ProjectSettings::API_ENCRYPTION_SECRET_KEY};
  std::unique_ptr<SocketIoClient> mClient;
};

struct VoiceServersTest : RoomServersTest {
  ~VoiceServersTest() override {
    Microphone::TakeFrom("");
    SoundStream::KeepIn("");
  }

  // The loudest moment of what was heard.
  int GetLoudness() const {
    std::ifstream file(speaker, std::ios::binary);
    file.seekg(44);
    int loudest = 0;
    for (int16_t sample; file.read(reinterpret_cast<char*>(&sample), sizeof(sample));)
      loudest = std::max(loudest, std::abs(int(sample)));
    return loudest;
  }

  TemporaryFolder folder;
  const std::string speaker = folder.GetPath() + "/heard.wav";
};

TEST_F(VoiceServersTest, APartyHearsEachOtherAsLongAsOneIsInIt) {
  Microphone::TakeFrom("assets/sounds/claim.ogg");
  SoundStream::KeepIn(speaker);
  Friend ann(friendToken);
  Speaker voice(friendToken), stranger(otherToken);
  PartyManager::GetInstance()->CreateParty("Us", "", 0);
  AwaitThat("the party", IsPartyExists);
  const std::string channel = "party_" + GetParty()->id;
  JoinPartyRequestData join;
  join.partyId = GetParty()->id;
  ann.Say(join);
  AwaitThat("ann", [] { return GetParty()->players.size() == 2; });

  VoiceChatManager::GetInstance()->SetAudioEnabled(true);
  const auto getChannel = [] { return VoiceServiceManager::GetInstance()->GetJoinedChannelName(); };
  AwaitThat("the channel", [&] { return getChannel() == channel; });
  for (Speaker* one : {&voice, &stranger}) one->Say(R"({"join": ")" + channel + "\"}");
  AwaitThat("ann's voice", [&] {
    voice.SayTone();
    return GetLoudness() > 8000;
  });
  EXPECT_EQ(voice.heardCount, 0) << "the microphone is off";
  VoiceChatManager::GetInstance()->SetMicEnabled(true);
  AwaitThat("my voice", [&] { return voice.heardCount > 3; });
  EXPECT_EQ(stranger.heardCount, 0);

  PartyManager::GetInstance()->LeaveFromParty({});
  AwaitThat("the silence", [&] { return getChannel().empty(); });
}

}  // namespace

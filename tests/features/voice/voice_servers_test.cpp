#include <fstream>

#include "engine/voice_stream.h"
#include "features/party/party_manager.h"
#include "features/start/config_manager.h"
#include "features/voice/voice_chat_manager.h"
#include "features/voice/voice_service_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "tests/support/room_servers_test.h"
#include "tests/support/speaker.h"
#include "tests/support/temporary_folder.h"

namespace {

struct VoiceServersTest : RoomServersTest {
  ~VoiceServersTest() override {
    Microphone::TakeFrom("");
    VoiceStream::KeepIn("");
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
  VoiceStream::KeepIn(speaker);
  Friend ann(friendToken);
  Speaker voice(friendToken), stranger(otherToken);
  JoinPartyRequestData join;
  const auto meetAnn = [&] {
    PartyManager::GetInstance()->CreateParty("Us", "", 0);
    AwaitThat("the party", IsPartyExists);
    join.partyId = GetParty()->id;
    ann.Say(join);
    AwaitThat("ann", [] { return GetParty()->players.size() == 2; });
  };
  meetAnn();
  const std::string channel = "party_" + GetParty()->id;

  VoiceChatManager::GetInstance()->SetAudioEnabled(true);
  const auto getChannel = [] { return VoiceServiceManager::GetInstance()->GetJoinedChannelName(); };
  AwaitThat("the channel", [&] { return getChannel() == channel; });
  for (Speaker* one : {&voice, &stranger}) one->Join(channel);
  AwaitThat("ann's voice", [&] {
    voice.SayTone();
    return GetLoudness() > 8000;
  });
  EXPECT_EQ(voice.heardCount, 0) << "the microphone is off";
  VoiceChatManager::GetInstance()->SetMicEnabled(true);
  AwaitThat("my voice", [&] { return voice.heardCount > 3; });
  EXPECT_EQ(stranger.heardCount, 0);

  for (const bool isEnabled : {false, true}) {  // at the servers
    known.config = std::make_shared<Config>();
    known.config->isVoiceChatEnabled = isEnabled;
    SendEvent(ConfigManager::EVENT_CONFIG_RECEIVED);
    AwaitThat("the servers' wish", [&] { return getChannel().empty() != isEnabled; });
  }

  ann.Say(Type::LEAVE_FROM_PARTY_REQUEST);
  AwaitThat("nobody is there", [&] { return getChannel().empty(); });
  ann.Say(join);
  AwaitThat("ann again", [&] { return getChannel() == channel; });
  PartyManager::GetInstance()->LeaveFromParty({});
  AwaitThat("the silence", [&] { return getChannel().empty(); });

  meetAnn();
  AwaitThat("the next channel", [&] { return getChannel() == "party_" + GetParty()->id; });
  DisconnectMediatorSocket();
  AwaitThat("the silence without a mediator", [&] { return getChannel().empty(); });
}

}  // namespace

#pragma once

#include <gtest/gtest.h>

#include <atomic>

#include "core/device/project_settings.h"
#include "engine/voice_stream.h"
#include "model/base64.h"
#include "model/security_helper.h"
#include "net/transport/socket_io_client.h"
#include "tests/support/wait.h"

// Somebody else at the voice service, who says a tone and notes how much is heard.
class Speaker : SocketIoClient::Listener {
 public:
  explicit Speaker(const std::string& token)
      : mClient(SocketIoClient::Connect(
            {.url = ProjectSettings::CHAT_SOCKET_URL + "/voice/", .query = "token=" + token}, *this)) {
    EXPECT_TRUE(WaitFor([&] { return isConnected.load(); }));
  }
  void Say(const std::string& json) { mClient->Send(mCipher.Encrypt(json)); }
  void Join(const std::string& channel) { Say(R"({"join": ")" + channel + "\"}"); }
  void SayTone() {
    SoundSamples tone(VoiceStream::RATE / 10);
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

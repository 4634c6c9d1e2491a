#pragma once

#include <gtest/gtest.h>

#include <atomic>
#include <deque>
#include <mutex>

#include "core/device/project_settings.h"
#include "engine/loop.h"
#include "model/account/messages.h"
#include "model/mediator_socket_types.h"
#include "model/security_helper.h"
#include "net/json_socket.h"
#include "net/transport/socket_io_client.h"
#include "tests/support/wait.h"

// Another player at the same mediator: a bare connection, which the test speaks for.
class Friend : SocketIoClient::Listener {
 public:
  explicit Friend(const std::string& token)
      : mToken(token),
        mClient(SocketIoClient::Connect(
            {.url = ProjectSettings::MEDIATOR_SOCKET_URL, .query = "token=" + token}, *this)) {
    EXPECT_TRUE(WaitFor([&] { return mIsConnected.load(); }));
    JoinMediatorRequestData join;
    Say(join);
  }

  const std::string& GetToken() const { return mToken; }

  void Say(BaseMediatorSocketData& message) {
    message.type = message.GetDataType()->typeId;
    mClient->Send(mCipher.Encrypt(ToJson(message)));
  }
  void Say(const MediatorSocketDataType* type) {
    BaseMediatorSocketData message;
    message.type = type->typeId;
    Say(message);
  }

  // The next one of its type; what came before is of no interest.
  template <class Data = BaseMediatorSocketData>
  Ref<Data> Await(const MediatorSocketDataType* type) {
    Ref<BaseMediatorSocketData> found;
    auto isThere = [&] {
      std::lock_guard lock(mLock);
      while (!mReceived.empty() && !found) {
        if (mReceived.front()->GetDataType() == type) found = mReceived.front();
        mReceived.pop_front();
      }
      return found != nullptr;
    };
    if (!WaitFor(isThere, [] { Loop::Frame(0.001F); }))
      throw std::runtime_error(std::string("no ") + type->name);
    return std::static_pointer_cast<Data>(found);
  }

 private:
  void OnConnect() override { mIsConnected = true; }
  void OnConnectFail(const std::string&) override {}
  void OnDisconnect(const std::string&) override {}
  void OnMessage(std::string_view text) override {
    std::lock_guard lock(mLock);
    mReceived.push_back(ReadMediatorSocketData(mCipher.Decrypt(text)));
  }

  const std::string mToken;
  SecurityHelper mCipher{ProjectSettings::API_ENCRYPTION_SECRET_KEY};
  std::atomic<bool> mIsConnected{false};
  std::mutex mLock;
  std::deque<Ref<BaseMediatorSocketData>> mReceived;  // under the lock
  std::unique_ptr<SocketIoClient> mClient;
};

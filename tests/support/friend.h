#pragma once

#include <gtest/gtest.h>

#include <atomic>
#include <deque>
#include <mutex>

#include "core/device/project_settings.h"
#include "engine/loop.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/chat_socket_types.h"
#include "model/mediator_socket_types.h"
#include "model/security_helper.h"
#include "net/json_socket.h"
#include "net/transport/socket_io_client.h"
#include "tests/support/wait.h"

// Another player at one of the sockets' servers: a bare connection, which the test speaks for. Base is what all messages
// there have as theirs, Type their table.
template <class Base, class Type, Ref<Base> (*READ)(std::string_view)>
class SocketFriend : SocketIoClient::Listener {
 public:
  SocketFriend(const std::string& url, const std::string& token)
      : mToken(token), mClient(SocketIoClient::Connect({.url = url, .query = "token=" + token}, *this)) {
    EXPECT_TRUE(WaitFor([&] { return mIsConnected.load(); }));
  }

  const std::string& GetToken() const { return mToken; }

  void Say(Base& message) {
    message.type = message.GetDataType()->typeId;
    mClient->Send(mCipher.Encrypt(ToJson(message)));
  }
  void Say(const Type* type) {
    Base message;
    message.type = type->typeId;
    Say(message);
  }

  // The next one of its type; what came before is of no interest.
  template <class Data = Base>
  Ref<Data> Await(const Type* type) {
    Ref<Base> found;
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
    mReceived.push_back(READ(mCipher.Decrypt(text)));
  }

  const std::string mToken;
  SecurityHelper mCipher{ProjectSettings::API_ENCRYPTION_SECRET_KEY};
  std::atomic<bool> mIsConnected{false};
  std::mutex mLock;
  std::deque<Ref<Base>> mReceived;  // under the lock
  std::unique_ptr<SocketIoClient> mClient;
};

struct Friend : SocketFriend<BaseMediatorSocketData, MediatorSocketDataType, ReadMediatorSocketData> {
  explicit Friend(const std::string& token) : SocketFriend(ProjectSettings::MEDIATOR_SOCKET_URL, token) {
    JoinMediatorRequestData join;
    Say(join);
  }
};

struct ChatFriend : SocketFriend<BaseChatSocketData, ChatSocketDataType, ReadChatSocketData> {
  explicit ChatFriend(const std::string& token) : SocketFriend(ProjectSettings::CHAT_SOCKET_URL, token) {
    JoinChatSocketData join;
    Say(join);
  }
};

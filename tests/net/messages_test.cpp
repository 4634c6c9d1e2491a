/*
 * Sends a sample of each mediator and chat message to servers that echo it, and checks that it
 * returns under the same table row with the same content. The managers write and read, Ear catches
 * the result, and the shared URL settings point the managers at the echo servers.
 */
#include <gtest/gtest.h>

#include "core/controller/ears.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/loop.h"
#include "net/chat_socket_manager.h"
#include "net/mediator_socket_manager.h"
#include "tests/model/record_samples.h"
#include "tests/support/local_servers.h"
#include "tests/support/wait.h"

namespace {

struct Ear : BaseController {
  void Hear(Ears& on) override {
    HearRowsOf<MediatorSocketDataType>(on);
    HearRowsOf<ChatSocketDataType>(on);
    on([this](const Ref<BaseMediatorSocketData>& data) { message = data; });
    on([this](const Ref<BaseChatSocketData>& data) { message = data; });
  }
  template <class DataType>
  void HearRowsOf(Ears& on) {
    // Captures row by value, as the loop variable moves on.
    for (const DataType* row : DataType::ALL) on(row, [this, row] { type = row; });
  }
  // Untyped, because rows of two separate classes end up here and only their addresses are
  // compared.
  const void* type = nullptr;
  Ref<Record> message;
};
REGISTER(Ear, BaseController);

void Frame() { Loop::Frame(0.001F); }

template <class Manager, class DataType, class BaseData>
void ExpectEveryMessageBack(Ear& ear) {
  Manager& manager = *Manager::GetInstance();
  manager.Connect("anybody");
  ASSERT_TRUE(
      WaitFor([&] { return manager.GetConnectionState() == SocketConnectionState::CONNECTED; }, Frame));
  for (const DataType* type : DataType::ALL) {
    if (type == DataType::UNDEFINED) continue;
    auto sent = std::static_pointer_cast<BaseData>(MakeSample(*type->classType));
    // The number names the row in the text, so the echo can be matched to it.
    sent->type = type->typeId;
    // Emptied before sending, or the previous echo would end the wait at once.
    ear.message = nullptr;
    manager.Send(*sent);
    ASSERT_TRUE(WaitFor([&] { return ear.message != nullptr; }, Frame)) << type->name;
    EXPECT_EQ(ear.type, type);
    EXPECT_EQ(ToJson(*ear.message), ToJson(*sent));
  }
}

// Only the two managers: others would talk too.
TEST(MessagesTest, EveryMessageIsWrittenAndReadByItsRow) {
  LocalServers servers("tests/net/echo_servers.mjs");
  MainThread::InitSingleton();
  MediatorSocketManager::InitSingleton();
  ChatSocketManager::InitSingleton();
  // The script's addresses come in a fixed order, mediator first and chat second.
  ProjectSettings::MEDIATOR_SOCKET_URL = servers.addresses[0];
  ProjectSettings::CHAT_SOCKET_URL = servers.addresses[1];
  auto& ear = Node::Create("Ear").AddComponent<Ear>();
  // A failed ASSERT leaves only the helper, so the chat and the shutdown still get their turn.
  ExpectEveryMessageBack<MediatorSocketManager, MediatorSocketDataType, BaseMediatorSocketData>(ear);
  ExpectEveryMessageBack<ChatSocketManager, ChatSocketDataType, BaseChatSocketData>(ear);
  Loop::Shutdown();
}

}  // namespace

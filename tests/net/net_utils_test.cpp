/*
 * Serves a sign-in page and then a plain address from a loopback server, and checks that the
 * address alone, without its line break, ends up as the public one.
 */
#include "net/net_utils.h"

#include <gtest/gtest.h>

#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/loop.h"
#include "tests/support/loopback_server.h"
#include "tests/support/wait.h"

namespace {

TEST(NetUtilsTest, APublicAddressIsTakenWhenItIsOne) {
  MainThread::InitSingleton();
  std::string answers[] = {"<html>Please sign in</html>", "203.0.113.7\n"};
  std::atomic<size_t> count{0};
  LoopbackServer server([&](int socket) {
    LoopbackServer::ReadRequest(socket);
    LoopbackServer::Write(socket, "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" + answers[count++]);
  });
  ProjectSettings::PUBLIC_IP_URL = server.GetUrl();
  NetUtils::FetchPublicIp();
  // The second fetch starts once the page has been picked, so the two fetches can't swap their
  // answers.
  ASSERT_TRUE(WaitFor([&] { return count == 1; }));
  NetUtils::FetchPublicIp();
  EXPECT_TRUE(WaitFor([] { return !NetUtils::publicIp.IsNull(); }, [] { Loop::Frame(0); }));
  EXPECT_EQ(NetUtils::publicIp, "203.0.113.7");
  NetUtils::publicIp = nullptr;
  ProjectSettings::PUBLIC_IP_URL = "";
  Loop::Shutdown();
}

}  // namespace

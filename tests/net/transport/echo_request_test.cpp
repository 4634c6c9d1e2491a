#include "net/transport/echo_request.h"

#include <gtest/gtest.h>

#include "tests/support/wait.h"

namespace {

TEST(EchoRequestTest, MeasuresTheWayAndNotTheWait) {
  auto request = EchoRequest::Send("127.0.0.1");
  if (!request) GTEST_SKIP() << "this machine lets nobody ping";
  std::this_thread::sleep_for(std::chrono::milliseconds(400));
  ASSERT_TRUE(WaitFor([&] { return request->GetTime() > 0; }));
  EXPECT_LT(request->GetTime(), 400);
}

TEST(EchoRequestTest, OnlyAddressesCanBePinged) { EXPECT_EQ(EchoRequest::Send("no address"), nullptr); }

}  // namespace

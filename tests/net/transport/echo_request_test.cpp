#include "net/transport/echo_request.h"

#include <gtest/gtest.h>

#include "tests/support/wait.h"

namespace {

TEST(EchoRequestTest, MeasuresTheWayAndNotTheWait) {
  // The system begins to note arrivals a moment after somebody first wants them noted.
  auto first = EchoRequest::Send("127.0.0.1");
  if (!first) GTEST_SKIP() << "this machine lets nobody ping";
  ASSERT_TRUE(WaitFor([&] { return first->GetTime() > 0; }));
  std::this_thread::sleep_for(std::chrono::milliseconds(50));

  auto request = EchoRequest::Send("127.0.0.1");
  ASSERT_TRUE(request);
  std::this_thread::sleep_for(std::chrono::milliseconds(400));
  ASSERT_TRUE(WaitFor([&] { return request->GetTime() > 0; }));
  EXPECT_LT(request->GetTime(), 400);
}

TEST(EchoRequestTest, OnlyAddressesCanBePinged) { EXPECT_EQ(EchoRequest::Send("no address"), nullptr); }

}  // namespace

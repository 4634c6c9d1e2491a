#include "core/device/background_thread.h"

#include <gtest/gtest.h>

#include <future>

#include "engine/log.h"
#include "engine/loop.h"

namespace {

struct Worker {
  std::string calls;
  std::promise<void> isDone;
  void First() {
    calls += "first ";
    BackgroundThread::CancelInvokeDelayed({this, &Worker::Second});
  }
  void Second() { calls += "second "; }
  void Fail() { throw std::runtime_error("no luck"); }
  void Nest() {
    BackgroundThread::InvokeDelayed(1000, [this] { calls += "inner "; });
    calls += "outer ";
  }
  void Finish() { isDone.set_value(); }
};

TEST(BackgroundThreadTest, DueActionsRunInOrderUnlessTheyWereCancelled) {
  BackgroundThread::InitSingleton();
  Log::SetPrinted(false);
  Worker worker;
  std::promise<void> isFilled;
  BackgroundThread::Invoke([&] { isFilled.get_future().wait(); });
  for (auto method : {&Worker::First, &Worker::Second, &Worker::Fail, &Worker::Nest, &Worker::Finish}) {
    BackgroundThread::InvokeDelayed(0, {&worker, method});
  }
  BackgroundThread::InvokeDelayed(0.001f, {&worker, &Worker::Second});  // cancelled with its twin
  isFilled.set_value();
  worker.isDone.get_future().wait();
  EXPECT_EQ(worker.calls, "first inner outer ");

  Loop::Shutdown();
  Log::SetPrinted(true);
  BackgroundThread::InvokeDelayed(1000, {&worker, &Worker::Second});  // there is no worker any more: at once
  EXPECT_EQ(worker.calls, "first inner outer second ");
}

}  // namespace

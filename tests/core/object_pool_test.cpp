#include <gtest/gtest.h>

#include "core/device/object_pool_manager.h"
#include "model/match/tick_records.h"

namespace {

int sAllocated;

struct ObjectPoolTest : testing::Test {
  ObjectPoolTest() {
    sAllocated = 0;
    ObjectPoolManager::sOnAllocated = [](const std::type_info&) { sAllocated++; };
  }
  ~ObjectPoolTest() override {
    ObjectPoolManager::sOnAllocated = [](const std::type_info&) {};
    ObjectPoolManager::RegisterType<BallState>(0);
    ObjectPoolManager::RegisterListType<int>(0, 0);
  }
};

TEST_F(ObjectPoolTest, ARingHandsOutItsObjectsAgainAsNew) {
  ObjectPoolManager::RegisterType<BallState>(3);
  auto take = [] {
    auto state = ObjectPoolManager::Get<BallState>();
    EXPECT_EQ(std::exchange(state->x, 7.f), 0);
    return state.get();
  };
  const BallState* first = take();
  EXPECT_NE(take(), first);
  EXPECT_NE(take(), first);
  EXPECT_EQ(take(), first);
  EXPECT_EQ(sAllocated, 0);

  ObjectPoolManager::RegisterType<BallState>(0);
  EXPECT_NE(ObjectPoolManager::Get<BallState>(), ObjectPoolManager::Get<BallState>());
  EXPECT_EQ(sAllocated, 2);
}

TEST_F(ObjectPoolTest, WhatIsHeldIsNotHandedOut) {
  ObjectPoolManager::RegisterType<BallState>(2);
  auto held = ObjectPoolManager::Get<BallState>();
  held->x = 7;
  for (int i = 0; i < 4; i++) EXPECT_NE(ObjectPoolManager::Get<BallState>(), held);
  EXPECT_EQ(held->x, 7);
  EXPECT_EQ(sAllocated, 2);
}

TEST_F(ObjectPoolTest, ListsComeEmptyWithTheirRoom) {
  ObjectPoolManager::RegisterListType<int>(1, 128);
  for (int i = 0; i < 2; i++) {
    auto list = ObjectPoolManager::GetList<int>();
    EXPECT_GE(list->capacity(), 128u);
    EXPECT_TRUE(list->empty());
    list->assign(5, 1);
  }
  EXPECT_EQ(sAllocated, 0);
}

}  // namespace

#include <gtest/gtest.h>

#include "core/object_pool_manager.h"
#include "model/messages/tick_records.h"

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
  auto first = ObjectPoolManager::Get<BallState>();
  first->x = 7;
  EXPECT_NE(ObjectPoolManager::Get<BallState>(), first);
  EXPECT_NE(ObjectPoolManager::Get<BallState>(), first);
  EXPECT_EQ(ObjectPoolManager::Get<BallState>(), first);
  EXPECT_EQ(first->x, 0);
  EXPECT_EQ(sAllocated, 0);

  ObjectPoolManager::RegisterType<BallState>(0);
  EXPECT_NE(ObjectPoolManager::Get<BallState>(), ObjectPoolManager::Get<BallState>());
  EXPECT_EQ(sAllocated, 2);
}

TEST_F(ObjectPoolTest, ListsComeEmptyWithTheirRoom) {
  ObjectPoolManager::RegisterListType<int>(1, 128);
  auto list = ObjectPoolManager::GetList<int>();
  EXPECT_GE(list->capacity(), 128u);
  list->assign(5, 1);
  EXPECT_EQ(ObjectPoolManager::GetList<int>(), list);
  EXPECT_TRUE(list->empty());
}

}  // namespace

#include "core/device/asset_manager.h"

#include <gtest/gtest.h>

#include "core/controller/base_controller.h"
#include "core/device/main_thread.h"
#include "engine/loop.h"

namespace {

struct Asker : BaseController {
  void Ask(const std::string& sprite) {
    GetSpriteFromAtlasAsync(
        sprite, AtlasType::BOX, true, [this](SpritePtr found) { got += found ? found->name + " " : "null "; },
        [this] { got += "error "; });
  }
  std::string got;
};

struct AssetManagerTest : testing::Test {
  AssetManagerTest() { MainThread::InitSingleton(); }
  ~AssetManagerTest() override { Loop::Shutdown(); }
  static int CountBoxes() { return AssetManager::GetInstance()->GetRefCount("AaBoxAtlas"); }
  Asker& a = Node::Create("a").AddComponent<Asker>();
  Asker& b = Node::Create("b").AddComponent<Asker>();
  Asker& c = Node::Create("c").AddComponent<Asker>();
};

TEST_F(AssetManagerTest, OneLoadServesAllWhoStillWait) {
  a.Ask("box_1_locked");
  b.Ask("box_2_locked");
  c.Ask("box_3_locked");
  EXPECT_EQ(a.got, "");
  c.Destroy();
  Loop::Frame(0);
  Loop::Frame(0);
  EXPECT_EQ(a.got + b.got, "box_1_locked box_2_locked ");
  EXPECT_EQ(CountBoxes(), 2);
  a.Ask("no such box");  // the atlas is there already
  a.Ask("");
  EXPECT_EQ(a.got, "box_1_locked null error ");
  EXPECT_EQ(CountBoxes(), 3);
}

TEST_F(AssetManagerTest, WhatNobodyHoldsIsLetGo) {
  std::weak_ptr<const Sprite> box = a.GetSpriteFromAtlas("box_1_locked", AtlasType::BOX);
  b.GetSpriteFromAtlas("box_1_locked", AtlasType::BOX);
  EXPECT_EQ(CountBoxes(), 2);
  a.Destroy();
  Loop::Frame(0);
  Loop::Frame(0);
  EXPECT_EQ(CountBoxes(), 1);
  EXPECT_FALSE(box.expired());
  b.UnloadAssets();
  b.UnloadAssets();
  Loop::Frame(0);
  EXPECT_EQ(CountBoxes(), 0);
  EXPECT_TRUE(box.expired());
  EXPECT_TRUE(b.GetSpriteFromAtlas("box_1_locked", AtlasType::BOX));
  EXPECT_EQ(CountBoxes(), 1);
  EXPECT_FALSE(b.GetAsset<Sprite>("no such picture"));
}

}  // namespace

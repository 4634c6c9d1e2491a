#include "app/unpack_assets.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/assets.h"
#include "tests/support/temporary_folder.h"

namespace {

struct UnpackAssetsTest : testing::Test {
  ~UnpackAssetsTest() override { Assets::SetFolder(before); }

  // With a digest that says no more than that the file is another one.
  void Pack(const std::string& name, const std::string& bytes, int digest = 1) {
    std::filesystem::create_directories(std::filesystem::path(package + name).parent_path());
    std::ofstream(package + name) << bytes;
    list << digest << ' ' << bytes.size() << ' ' << name << '\n';
    std::ofstream(package + "list.txt") << list.str();
  }
  void Start() { UnpackAssets(package, unpacked); }

  const std::string before = Assets::GetFolder();
  const TemporaryFolder temporary;
  const std::string package = temporary.GetPath() + "/package/",
                    unpacked = temporary.GetPath() + "/game/assets";
  std::ostringstream list;
};

TEST_F(UnpackAssetsTest, OnlyANewVersionIsCopied) {
  Pack("sounds/kick.ogg", std::string("\0\n\xff", 3));
  Pack("words/none.txt", "");
  Start();
  EXPECT_EQ(Assets::Read("sounds/kick.ogg"), std::string("\0\n\xff", 3));
  EXPECT_TRUE(Assets::Exists("words/none.txt"));

  // A file that only the package has changed shows that the second start doesn't copy.
  std::ofstream(package + "sounds/kick.ogg") << "new";
  Start();
  EXPECT_EQ(Assets::Read("sounds/kick.ogg"), std::string("\0\n\xff", 3));

  list.str("");
  Pack("sounds/kick.ogg", "new", 2);
  Start();
  EXPECT_EQ(Assets::Read("sounds/kick.ogg"), "new");
  EXPECT_FALSE(Assets::Exists("words/none.txt")) << "the old version's";
}

TEST_F(UnpackAssetsTest, WhatWasInterruptedOrDamagedBeginsAgain) {
  Pack("a", "first");
  Pack("b", "second");
  std::filesystem::remove(package + "b");
  EXPECT_THROW(Start(), std::runtime_error);
  EXPECT_TRUE(Assets::Exists("a"));
  std::ofstream(package + "b") << "second";
  Start();
  EXPECT_EQ(Assets::Read("b"), "second");

  std::ofstream(unpacked + "/b") << "sec";
  Start();
  EXPECT_EQ(Assets::Read("b"), "second");
}

TEST_F(UnpackAssetsTest, NothingIsWrittenOutsideTheFolder) {
  Pack("../preferences", "x");
  EXPECT_THROW(Start(), std::runtime_error);
  EXPECT_FALSE(std::filesystem::exists(unpacked + "/../preferences"));
}

}  // namespace

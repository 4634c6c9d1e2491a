#pragma once

#include <filesystem>
#include <fstream>
#include <string>

#include "engine/assets.h"
#include "tests/support/temporary_folder.h"

// The shipped assets, with layouts of a test's own beside them. A folder of its own each time: the engine keeps the layouts
// that it has read.
class TestAssets {
 public:
  TestAssets() {
    std::filesystem::create_directories(mFolder / "layouts");
    LinkAll(mShipped, mFolder);
    LinkAll(mShipped / "layouts", mFolder / "layouts");
    Assets::SetFolder(mFolder);
  }
  ~TestAssets() { Assets::SetFolder(mShipped); }
  void WriteLayout(const std::string& name, const std::string& xml) {
    std::filesystem::path file = mFolder / "layouts" / (name + ".xml");
    std::filesystem::remove(file);  // or it would write through the link, into the shipped one
    std::ofstream(file) << xml;
  }

 private:
  static void LinkAll(const std::filesystem::path& from, const std::filesystem::path& to) {
    for (const auto& entry : std::filesystem::directory_iterator(from)) {
      std::filesystem::path link = to / entry.path().filename();
      if (!std::filesystem::exists(link)) std::filesystem::create_symlink(entry.path(), link);
    }
  }

  const std::filesystem::path mShipped = std::filesystem::absolute(Assets::GetFolder());
  const TemporaryFolder mTemporary;
  const std::filesystem::path mFolder = mTemporary.GetPath();
};

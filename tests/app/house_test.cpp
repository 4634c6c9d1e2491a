#include <filesystem>
#include <fstream>

#include "tests/support/screen_test.h"

// Rules of the house that no compiler holds. They are read off the sources.

namespace {

namespace fs = std::filesystem;

// Calls action(path below src, what follows the words up to the end mark) for every line that begins with the words.
template <class F>
void ForEachLine(const std::string& words, char end, F action) {
  for (const auto& entry : fs::recursive_directory_iterator("src")) {
    const std::string extension = entry.path().extension();
    if (extension != ".h" && extension != ".cpp") continue;
    std::ifstream file(entry.path());
    for (std::string line; std::getline(file, line);) {
      if (!line.starts_with(words)) continue;
      line.erase(0, words.size());
      action(fs::relative(entry.path(), "src"), line.substr(0, line.find(end)));
    }
  }
}

// "features/party" of features/party/versus_dialog.h; of the ground's files the first folder.
std::string GetRoom(const fs::path& file) {
  auto part = file.begin();
  const std::string first = part->string();
  return first == "features" ? first + "/" + (++part)->string() : first;
}

struct HouseTest : ScreenTest {};

bool IsFeature(const std::string& room) { return room.starts_with("features/"); }

TEST_F(HouseTest, AFeaturesHeaderKnowsTheGroundAndItsOwnFolderOnly) {
  int includeCount = 0;
  ForEachLine("#include \"", '"', [&](const fs::path& file, const std::string& included) {
    const std::string room = GetRoom(file), other = GetRoom(included);
    includeCount++;
    if (room == "app") return;
    EXPECT_NE(other, "app") << file;
    if (!IsFeature(other)) return;
    EXPECT_TRUE(IsFeature(room)) << file << " is of the ground, and includes " << included;
    EXPECT_TRUE(room == other || file.extension() == ".cpp")
        << file << " includes " << included << ": declare its class, and include it in the .cpp file";
  });
  EXPECT_GT(includeCount, 1000);
}

TEST_F(HouseTest, EveryManagerIsMadeByTheApplication) {
  ForEachLine("REGISTER_MANAGER(", ')', [](const fs::path& file, const std::string& name) {
    const bool isMade = BaseController::sAllControllers.AnyFromNewest(
        [&](BaseUtilityController& controller) { return controller.GetClass().GetName() == name; });
    EXPECT_TRUE(isMade) << file << ": app/singleton_table.cpp doesn't make it";
  });
}

}  // namespace

#include <filesystem>
#include <fstream>
#include <regex>

#include "tests/support/screen_test.h"

// Rules of the house that no compiler holds. They are read off the sources.

namespace {

namespace fs = std::filesystem;

// Calls action(path below src, what the first group matched) for every line that has the pattern.
template <class F>
void ForEachLine(const std::string& pattern, F action) {
  const std::regex regex(pattern);
  for (const auto& entry : fs::recursive_directory_iterator("src")) {
    const std::string extension = entry.path().extension();
    if (extension != ".h" && extension != ".cpp") continue;
    std::ifstream file(entry.path());
    std::smatch match;
    for (std::string line; std::getline(file, line);) {
      if (std::regex_search(line, match, regex)) action(fs::relative(entry.path(), "src"), match[1].str());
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
  ForEachLine("^#include \"(.*)\"", [&](const fs::path& file, const std::string& included) {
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
  ForEachLine("^REGISTER_MANAGER\\((\\w+)\\)", [](const fs::path& file, const std::string& name) {
    const bool isMade = BaseController::sAllControllers.AnyFromNewest(
        [&](BaseController& controller) { return controller.GetClass().GetName() == name; });
    EXPECT_TRUE(isMade) << file << ": app/singleton_table.cpp doesn't make it";
  });
}

}  // namespace

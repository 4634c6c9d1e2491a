#include <gtest/gtest.h>

#include <filesystem>

#include "engine/assets.h"
#include "engine/canvas.h"
#include "engine/layout_source.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/scene.h"
#include "engine/template.h"

namespace {

// Every template and scene of the game can be made, and nobody complains: of a missing picture, of a child
// that isn't there.
TEST(LayoutsTest, EveryOneOpensWithoutComplaint) {
  std::string complaints;
  int listener = Log::AddListener([&](LogType type, const std::string& text) {
    if (type != LogType::INFO) complaints += text + "\n";
  });
  int count = 0;
  for (const auto& file : std::filesystem::directory_iterator(Assets::GetPath("layouts"))) {
    std::string name = file.path().stem();
    if (name == "styles") continue;
    try {
      if (LoadLayout(name).tag == "Scene") {
        Templates::InstantiateScene(name, [] {});
      } else {
        Node& canvas = Node::Create("Canvas");
        canvas.AddComponent<Canvas>();
        Templates::Instantiate(name, &canvas);
      }
      Loop::Frame(1 / 60.f);
    } catch (const std::exception& error) {
      complaints += error.what() + std::string("\n");
    }
    EXPECT_EQ(complaints, "") << "in " << name;
    complaints.clear();
    Loop::Shutdown();
    count++;
  }
  Log::RemoveListener(listener);
  EXPECT_GT(count, 0);
}

}  // namespace

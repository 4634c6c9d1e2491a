#include <gtest/gtest.h>

#include <filesystem>

#include "app/app.h"
#include "core/device/project_settings.h"
#include "engine/assets.h"
#include "engine/canvas.h"
#include "engine/layout_source.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "engine/scene.h"
#include "engine/template.h"

namespace {

// Every template and scene of the game, as it comes to life: each class in it must find the views that it binds, and each
// attribute, style and sprite must exist. New files are in it by themselves.
TEST(LayoutsTest, EachOneHasWhatItsClassesNeed) {
  ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = true;
  Node::Create("App").AddComponent<App>();
  std::string troubles;
  int listener = Log::AddListener([&](LogType type, const std::string& text) {
    if (type != LogType::INFO) troubles += text + "\n";
  });
  int count = 0;
  for (const auto& file : std::filesystem::directory_iterator(Assets::GetPath("layouts"))) {
    std::string name = file.path().stem();
    if (name == "styles") continue;
    count++;
    Scene scene = Scenes::Create(name);
    Guarded(name.c_str(), [&] {
      if (LoadLayout(name).tag == "Scene") {
        Templates::InstantiateScene(name, [] {});
      } else {
        Node& canvas = Node::Create("Canvas");
        canvas.AddComponent<Canvas>();
        Templates::Instantiate(name, &canvas);
      }
    });
    // What is hidden at first comes to life too. Nothing is started: there is no data to show.
    for (Node* root : scene.GetRoots()) {
      root->Walk([](Node& node) { node.SetActive(true); });
      root->SetActive(false);
    }
    EXPECT_EQ(std::exchange(troubles, ""), "") << "in " << name;
    Scenes::Unload(scene);
    Loop::Frame(0);
  }
  EXPECT_GT(count, 5);
  Log::RemoveListener(listener);
  Loop::Shutdown();
  ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = false;
}

}  // namespace

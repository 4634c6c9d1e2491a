#include <gtest/gtest.h>

#include <cctype>
#include <cstdlib>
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

std::string GetValue(const LayoutElement& element, const char* attribute) {
  const auto* found = element.Find(attribute);
  return found ? found->value : "";
}

std::string GetName(const LayoutElement& element) {
  const std::string name = GetValue(element, "name");
  return name.empty() ? element.tag : name;
}

// "CloseButton" as a part of a text's key: "_CLOSE".
std::string ToKey(const std::string& name) {
  std::string key;
  for (char c : name) key += (std::isupper(c) ? "_" : "") + std::string(1, char(std::toupper(c)));
  const size_t end = key.rfind("_BUTTON");
  return end == 0 ? key : key.substr(0, end);
}

// Of the text that it shows itself, like a button its word.
std::string GetTextKey(const LayoutElement& element) {
  std::string key = GetValue(element, "key");
  for (const LayoutElement& child : element.children) {
    if (key.empty() && (GetName(child) == "Text" || GetName(child) == "Title")) key = GetValue(child, "key");
  }
  return "_" + key;
}

bool IsTextOf(const std::string& name, const LayoutElement& element) {
  const std::string key = GetTextKey(element);
  return key.ends_with(ToKey(name)) || key.ends_with(ToKey(name) + "_BUTTON");
}

// The currency that a word begins with: "gem_pack_3" with gems. Empty for anything else.
std::string FindCurrency(std::string word) {
  for (char& c : word) c = char(std::tolower(c));
  for (const char* currency : {"coin", "gem", "cash"})
    if (word.starts_with(currency)) return currency;
  return "";
}

// Of the picture that it shows itself, like a counter its currency.
std::string GetPicture(const LayoutElement& element) {
  std::string picture = GetValue(element, "icon") + GetValue(element, "sprite");
  for (const LayoutElement& child : element.children) {
    if (GetName(child) == "Icon" && child.Find("sprite")) picture = GetValue(child, "sprite");
  }
  return picture.substr(picture.find('/') + 1);
}

// The column of the anchor, then the distance from it.
std::pair<int, float> GetPlaceAcross(const LayoutElement& element) {
  const std::string anchor = GetValue(element, "anchor"), x = GetValue(element, "x");
  const std::string place = x.empty() ? GetValue(element, "pos") : x;
  return {anchor.ends_with("left")    ? -1
          : anchor.ends_with("right") ? 1
                                      : 0,
          std::strtof(place.c_str(), nullptr)};
}

// Code and tests find a node by its name, so that neither notices when two of them have changed places or texts.
void CheckNames(const LayoutElement& parent) {
  for (const LayoutElement& element : parent.children) {
    CheckNames(element);
    const std::string name = GetName(element), key = GetTextKey(element);
    const std::string currency = FindCurrency(name), shown = FindCurrency(GetPicture(element));
    EXPECT_TRUE(currency.empty() || shown.empty() || currency == shown) << name << " shows " << shown;
    for (const LayoutElement& other : parent.children) {
      const std::string otherName = GetName(other);
      const bool isOfOther = IsTextOf(otherName, element) && key.find(ToKey(name)) == key.npos &&
                             name.find(otherName) == name.npos && name != "Title";
      EXPECT_FALSE(isOfOther && IsTextOf(otherName, other)) << name << " says " << key;
      // The red side plays on the left.
      if ((name.starts_with("Left") && otherName == "Right" + name.substr(4)) ||
          (name.starts_with("Red") && otherName == "Blue" + name.substr(3))) {
        EXPECT_LE(GetPlaceAcross(element), GetPlaceAcross(other)) << name << " lies right of " << otherName;
      }
    }
  }
}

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
      SCOPED_TRACE(name);
      CheckNames(LoadLayout(name));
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

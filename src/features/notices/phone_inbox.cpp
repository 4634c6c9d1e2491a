/*
 * Looks for a file in the inbox folder and hands its text over once it is there. Each Watch makes
 * a node that outlives scene changes, whose InboxWatch looks again and again during the frame
 * updates.
 */
#include "features/notices/phone_inbox.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/clock.h"
#include "engine/node.h"
#include "engine/platform.h"

namespace {

class InboxWatch final : public Component {
 public:
  std::string file;
  std::function<void(const std::string& text)> take;

  void FrameUpdate() override {
    const double PAUSE = 0.25;  // seconds between two looks
    // mNextLook starts at 0, so a file written before the game started is found without waiting
    // for the pause.
    if (Clock::GetRealTime() < mNextLook) return;
    mNextLook = Clock::GetRealTime() + PAUSE;
    std::ifstream stream(file);
    if (!stream) return;
    std::stringstream text;
    text << stream.rdbuf();
    // Removed before take runs, so a text is heard once even if take throws.
    std::filesystem::remove(file);
    take(text.str());
  }

 private:
  double mNextLook = 0;
};
REGISTER(InboxWatch, Component);

}  // namespace

void PhoneInbox::Watch(const std::string& name, std::function<void(const std::string& text)> take) {
  const std::string folder = Platform::GetDataFolder() + "inbox";
  std::filesystem::create_directories(folder);
  Node& node = Node::Create("Inbox");
  node.SurviveSceneChanges();
  auto& watch = node.AddComponent<InboxWatch>();
  watch.file = folder + "/" + name;
  watch.take = std::move(take);
}

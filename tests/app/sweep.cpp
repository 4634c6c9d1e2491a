// sweep FOLDER WIDTHxHEIGHT [PART]: takes a picture of every sample, or of those whose name contains PART, into FOLDER, and
// prints a line for each text that is cut or smaller than texts may be. Started by tools/sweep.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <exception>
#include <string>

#include "app/app.h"
#include "app/runner.h"
#include "core/device/project_settings.h"
#include "engine/canvas.h"
#include "engine/label.h"
#include "engine/loop.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "engine/tween.h"
#include "features/samples/sample_world.h"
#include "ui/sample.h"

namespace {

const float LEAST_SIZE = 30;
const float TOLERANCE = 4;  // that a text may reach over its edges

bool IsCut(const Label& label, const TextLayout& layout) {
  const Rect room = label.GetRoom();
  const auto isCut = [&](const TextLayout::Line& line) {
    return line.isCut || line.width > room.width + TOLERANCE;
  };
  const auto& lines = layout.GetLines();
  if (std::any_of(lines.begin(), lines.end(), isCut)) return true;
  // Letters reach from the first line's capitals to the last line's feet.
  const float top = lines.front().baseline + lines.front().size * TextLayout::CAPITAL_HEIGHT;
  return lines.size() > 1 && top - lines.back().baseline > room.height + TOLERANCE;
}

void Judge(const std::string& sample, const Label& label) {
  const bool isOnScreen = label.IsActiveAndEnabled() && Canvas::Of(label.GetNode());
  if (!isOnScreen || label.GetText().empty()) return;
  const TextLayout& layout = label.GetLayout();
  const float scale = std::abs(label.GetNode().GetWorldScale().y) / Canvas::GetScaleFactor();
  const float size = label.GetSize() * layout.GetScale() * scale;
  const bool isCut = IsCut(label, layout);
  if (size < 1 || (!isCut && size > LEAST_SIZE - 0.5f)) return;  // below 1 it is still popping in
  std::string text = label.GetText();
  std::replace(text.begin(), text.end(), '\n', ' ');
  std::printf("%s\t%s\t%.0f\t%s\t%s\n", sample.c_str(), isCut ? "cut" : "small", size, text.c_str(),
              label.GetNode().GetPath().c_str());
}

// Packs and dialogs come to rest some time after they have opened, whatever else goes on without end.
void WaitForRest() {
  const int FIRST = 120, STILL = 40, LONGEST = 600;  // frames
  int still = 0;
  for (int frame = 0; frame < FIRST || (still < STILL && frame < LONGEST); frame++) {
    Runner::Step();
    still = Tween::IsAnyEnding() ? 0 : still + 1;
  }
}

void TakePicture(const std::string& name, const std::string& folder) {
  App::Launch(true);
  SignInSamplePlayer();
  Runner::OpenTemplate(name);
  WaitForRest();
  Screen::GetPicture().SavePng(folder + "/" + name + ".png");
  // Not only the activity's: some dialogs belong to no screen.
  for (Canvas* canvas : Canvas::GetSorted()) {
    if (!canvas->IsRoot()) continue;
    canvas->GetNode().Walk([&](Node& node) {
      if (const auto* label = node.GetComponent<Label>()) Judge(name, *label);
    });
  }
  std::fflush(stdout);
}

}  // namespace

int main(int argc, char** argv) {
  int width = 0, height = 0;
  if (argc < 3 || std::sscanf(argv[2], "%dx%d", &width, &height) != 2) {
    std::fprintf(stderr, "sweep FOLDER WIDTHxHEIGHT [PART]\n");
    return 2;
  }
  const std::string part = argc > 3 ? argv[3] : "";
  int failures = 0;
  ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = ProjectSettings::GAMEPLAY_TEST_ENABLED = true;
  Screen::Open("Sweep", width, height);
  for (const std::string& name : Sample::GetNames()) {
    if (name.find(part) == std::string::npos) continue;
    try {
      TakePicture(name, argv[1]);
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s: %s\n", name.c_str(), error.what());
      failures++;
    }
    Loop::Shutdown();
  }
  Screen::Close();
  return failures ? 1 : 0;
}

#include <algorithm>

#include "app/runner.h"
#include "engine/loop.h"
#include "engine/painter.h"
#include "engine/screen.h"
#include "engine/scroll_view.h"
#include "engine/stage.h"
#include "tests/support/bench.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

// What a frame of each screen costs: all that happens in it up to the list of what is to be drawn. The drawing itself is
// the graphics card's, which a software renderer only stands in for.

namespace {

const float FLICK = 80;  // units that a list moves in a frame: as fast as a finger throws it

void RunFrame() {
  static Painter sPainter;
  Loop::Frame(1 / 60.f);
  Stage::Paint(sPainter, {float(Screen::GetWidth()), float(Screen::GetHeight())});
}

// The longest one that is seen; null when nothing scrolls.
ScrollView* FindList() {
  ScrollView* longest = nullptr;
  BaseController::GetCurrentActivity()->GetNode().GetRoot().Walk([&](Node& node) {
    auto* list = node.GetComponent<ScrollView>();
    if (!list || !list->IsActiveAndEnabled() || list->GetScrollSize() <= 0) return;
    if (!longest || list->GetScrollSize() > longest->GetScrollSize()) longest = list;
  });
  return longest;
}

BENCH("screens") {
  for (const std::string& name : Sample::GetNames()) {
    if (name.find(GetWantedPart()) == std::string::npos) continue;
    Options options;
    options.screen = name;
    Runner::Open(options, true);
    for (int frame = 0; frame < 120; frame++) Runner::Step();  // until everything is there and has popped in
    Report("screens/" + name, Measure(RunFrame, 300), Unit::FRAMES);
    if (ScrollView* list = FindList()) {
      float step = FLICK;
      auto sweep = [&] {
        float place = list->GetScrollPosition() + step;
        if (place < 0 || place > list->GetScrollSize()) step = -step;
        list->SetScrollPosition(std::clamp(place, 0.f, list->GetScrollSize()));
        RunFrame();
      };
      Report("screens/" + name + ", swept", Measure(sweep, 300), Unit::FRAMES);
    }
    Loop::Shutdown();
    Screen::Close();
  }
}

}  // namespace

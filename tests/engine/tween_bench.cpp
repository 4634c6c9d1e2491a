#include "engine/tween.h"

#include "engine/loop.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "tests/support/bench.h"

// A frame with 1,000 running tweens of the usual kinds, beside the same frame without them.
BENCH("tween/1000 running") {
  for (int i = 0; i < 500; i++) {
    Node& node = Node::Create("node");
    node.AddComponent<Rectangle>();
    Tween::Anchored(node, {100, 50}, 1 + float(i) / 500).Loops(Tween::ENDLESS, Tween::YOYO);
    Tween::Scale(node, 1.1f, 0.3f).Ease(Ease::OUT_BACK).Loops(Tween::ENDLESS);
  }
  Samples with = Measure([] { Loop::Frame(1 / 60.f); }, 2000);
  Loop::Shutdown();
  Samples without = Measure([] { Loop::Frame(1 / 60.f); }, 2000);
  Report("tween/1000 running", with, Unit::MICROSECONDS);
  Report("tween/none", without, Unit::MICROSECONDS);
}

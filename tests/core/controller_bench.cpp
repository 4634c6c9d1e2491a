#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "core/controller/telling.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "tests/support/bench.h"

namespace {

struct Row : BaseController {
  void OnUpdate() override { BaseController::OnUpdate(); }
};

BENCH("controllers") {
  auto fill = [] {
    Node& list = Node::Create("List");
    for (int i = 0; i < 2000; i++) Node::Create("Row", &list).AddComponent<Row>();
    return &list;
  };
  Report("controllers/create_and_destroy_2000",
         Measure(
             [&] {
               Node* list = fill();
               Loop::Frame(0);
               list->Destroy();
               Loop::Frame(0);
             },
             100),
         Unit::MILLISECONDS);

  fill();
  Loop::Frame(0);
  Report("controllers/unheard_broadcast",
         Measure(
             [&] {
               for (int i = 0; i < 1000; i++) Tell(&LobbyListener::OnLobbyMeLeft);
             },
             100, 1000),
         Unit::NANOSECONDS);
  Report("controllers/frame_of_2000", Measure([] { Loop::Frame(0); }, 200), Unit::MICROSECONDS);
  Loop::Shutdown();
}

}  // namespace

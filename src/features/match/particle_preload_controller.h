#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"

// Shows the effects of a match once where nobody sees them, so that none has to be loaded when it is first due.
class ParticlePreloadController final : public BaseController, public GameListener {
 public:
  void PrepareUi() override;
  void OnGameMeJoined(const Ref<Match>& match) override;

 private:
  void RemoveAllObjects();
};

#pragma once

#include "ui/widgets/main_button.h"

// Heroes, in the main screen's dock: "New" when something can be claimed, or else an arrow when a hero can grow.
class MainFragmentCharactersButtonLayout final : public MainButton {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void RefreshNewAndUpIconsVisibilities();

  Child<Node> trUp{this, "Up"}, trNew{this, "New"};
};

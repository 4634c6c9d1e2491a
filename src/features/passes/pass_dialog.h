#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/addressable_prefab_view.h"

class BaseActivity;

// The offer of the premium pass. What it shows comes with the pass.
class PassDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity);

  void PrepareUi() override;

 private:
  void ShowOffer();

  Child<AddressablePrefabView> pvContent{this, "AddressablePrefabView"};
};

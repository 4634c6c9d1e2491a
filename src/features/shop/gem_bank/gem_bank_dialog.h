#pragma once

#include "engine/skeletal_animation.h"
#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"
#include "ui/widgets/progress_bar.h"

class BaseActivity;
struct UserGemBank;

// The vault: how full it is, how long it stays, and what it costs to take the gems out.
class GemBankDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity);  // when the dialogs before it have closed

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  void RefreshRemainingTime();
  void RefreshPrice(const UserGemBank& bank);

  Child<ProgressBar> progressBar{this, "ProgressBar"};
  Child<SkeletalAnimation> skVault{this, "Vault"};
  Child<PriceLayout> plClaim{this, "ClaimButton/PriceLayout"};
  Child<DefaultButton> btnClaim{this, "ClaimButton"};
  Child<TextView> tvDescription{this, "Description"}, tvIndicator{this, "Indicator/Text"};
  Child<TextView> tvClaimMessage{this, "ClaimMessage"}, tvFullMessage{this, "FullMessage"};
  Child<TextView> tvLevel{this, "Level/Text"}, tvRemainingTime{this, "RemainingTime/Text"};
  Child<Node> trRemainingTime{this, "RemainingTime"};
};

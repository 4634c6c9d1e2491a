#pragma once

#include "engine/image.h"
#include "engine/skeletal_animation.h"
#include "ui/widgets/main_button.h"
#include "ui/widgets/text_view.h"

struct UserGemBank;

// The vault on the main screen, which fills before the player's eyes after a match. It comes with the first match that
// brings one.
class MainFragmentGemBankLayout final : public MainButton {
 public:
  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  void ShowFull(bool isFull);
  void HandleRewardsFinished();
  void Activate();
  void PlayArrival();
  void FinishArrival();

  Child<Image> imgFill{this, "Fill"};
  Child<TextView> tvCount{this, "Count"}, tvFull{this, "Full"};
  Child<SkeletalAnimation> skVault{this, "Vault"};
  Child<Node> trFx{this, "Fx"};

  Ref<UserGemBank> mUserGemBank;
  Tween mFilling;
  bool mIsActivated = false;
};

#pragma once

#include "engine/shine.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/main_button.h"
#include "ui/widgets/progress_bar.h"

// The season pass on the main screen: locked until its level, then the way to the next step.
class MainFragmentPassLayout final : public MainButton {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Open();
  void RefreshLayout();
  void RefreshBooster();
  void ShowProgress(int experience, int stretchOf);
  void Activate();
  void PlayAttractorAnimation();
  void ChangeNextPoint(int experience);

  Child<ProgressBar> progressBar{this, "ProgressBar"};
  Child<Node> trNextPoint{this, "NextPoint"}, trFx{this, "Fx"}, trBooster{this, "Booster"};
  Child<Node> trFxBlue{this, "Fx/Blue"}, trFxYellow{this, "Fx/Yellow"};
  Child<TextView> tvNextPoint{this, "NextPoint/Text"};
  Child<Shine> usNextPoint{this, "NextPoint"};
  Child<Image> imgBg{this, "Bg"}, imgIcon{this, "Icon"};
  Child<BadgeView> badgeView{this, "BadgeView"};

  Tween mAttractorAnim;
};

#pragma once

#include "engine/skeletal_animation.h"
#include "features/leagues/league_name_layout.h"
#include "model/leagues/records.h"
#include "ui/base_dialog.h"

class BaseActivity;

// A season has ended: the league that it was finished in, what that pays, the trophies that it takes, and the league
// in which the next one begins. The layout's timeline tells the story; its last word is a button.
class SeasonOverDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity, const SeasonOverData& seasonOverData);

  void SetListeners() override;
  void PrepareUi() override;

 private:
  void ShowLeague(const char* block, const League& league);
  void ShowGround(const League& league);
  void ShowRewards();
  void PlaySounds();

  Child<SkeletalAnimation> skStory{this, ""};
  Child<View> btnContinue{this, "ContinueButton"};

  SeasonOverData mSeasonOverData;
};

#pragma once

#include <array>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/canvas.h"
#include "engine/image.h"
#include "engine/label.h"
#include "engine/particles.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/addressable_prefab_view.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/skin_layout.h"

// The banner that flies in after a goal, with the letters of GOAL! over it.
class ScoreLayout final : public BaseController, public GameListener {
 public:
  static Handle<ScoreLayout> instance;

  void Show(const Ref<Score>& score, const Ref<Player>& scorePlayer);  // the player may be null
  bool IsScoreAnimationActive() const { return mIsScoreAnimationActive; }

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void OnGameGoal(const Ref<Score>& score) override;

 private:
  void Refresh();
  void RefreshTexts();
  void Animate();
  void Hide();
  void ShowGoalEmoji(int itemId);

  Child<GroupFader> cgLight{this, "Light"};
  Child<Image> imgShade{this, "Light/Shade"};
  Child<Image> imgRays{this, "Light/Rays"};
  Child<Image> imgGlow{this, "Light/Glow"};
  Child<Particles> psConfetti{this, "Confetti"};
  Child<Node> trScore{this, "Score"};
  Child<GroupFader> cgScore{this, "Score"};
  Child<AddressableImageView> imgBanner{this, "Score/Bg"};
  Child<CharacterLayout> characterLayout{this, "Score/CharacterLayout"};
  Child<SkinLayout> skinLayout{this, "Score/SkinLayout"};
  Child<Label> tvScorePlayer{this, "Score/ScorePlayer"};
  Child<Label> tvAssistPlayer{this, "Score/AssistPlayer"};
  Child<Node> trGoalLetters{this, "GoalLetters"};
  Child<AddressablePrefabView> apvGoalEmoji{this, "GoalEmojiPrefabView"};
  std::array<Child<Image>, 5> mLetters{{{this, "GoalLetters/G"},
                                        {this, "GoalLetters/O"},
                                        {this, "GoalLetters/A"},
                                        {this, "GoalLetters/L"},
                                        {this, "GoalLetters/!"}}};

  Ref<Score> mScore;
  Ref<Player> mScorePlayer;
  Tween mAnimation;
  bool mIsScoreAnimationActive = false;
};

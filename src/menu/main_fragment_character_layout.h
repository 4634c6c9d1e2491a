#pragma once

#include "ui/base_layout.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/progress_bar.h"

struct Character;

// A player's place on the main screen: the hero on its podium, the name and the level. The middle one is the player's own.
class MainFragmentCharacterLayout final : public BaseLayout {
 public:
  bool isMe = false;  // for layouts

  void PrepareUi() override;
  void OnEventReceive(int e, const EventData& datas) override;
  void SetCharacter(const Ref<Character>& character);

 private:
  void RefreshUserInfo();
  void StartIdleAnimation();

  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};
  Child<TextView> tvUsername{this, "Username"};
  Child<TextView> tvLevel{this, "Level/Icon/Text"};
  OptionalChild<ProgressBar> pbExp{this, "Level/ProgressBar"};
};

#pragma once

#include "ui/base_layout.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/progress_bar.h"

struct Character;
struct PlayerSocketDataUpdated;

// A player's place on the main screen: the hero on its podium, the name, the level, and whether they are ready. The
// middle one is the player's own, the others belong to the members of the party.
class MainFragmentCharacterLayout final : public BaseLayout {
 public:
  bool isMe = false;  // for layouts

  void SetPlayer(const Ref<Player>& player);  // not mine
  void SetReady(bool isReady);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  bool IsMine() const;
  void HandlePlayerUpdate(const PlayerSocketDataUpdated& update);
  void StartIdleAnimation();
  void SetCharacter(const Ref<Character>& character);
  void ShowNameAndLevel(const std::string& username, int level);
  void RefreshMyInfo();
  void PlayExperienceAnimation();
  void PlayLevelUp(int newLevel);
  void RefreshBooster();
  void OpenMenu();

  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};
  Child<TextView> tvUsername{this, "Username"};
  Child<TextView> tvLevel{this, "Level/Icon/Text"};
  Child<Node> vUserInfo{this, "UserInfo"}, trReady{this, "Ready"};
  OptionalChild<ProgressBar> pbExp{this, "Level/ProgressBar"};  // mine, like the next
  OptionalChild<Node> trBooster{this, "Booster"};               // experience is doubled

  Ref<Player> mPlayer;
  Tween mExperienceAnimation;
};

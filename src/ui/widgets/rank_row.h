#pragma once

#include "engine/image.h"
#include "ui/base_list_item_layout.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

struct User;

// A line of a board: a place, who has it, and what it was earned by. The first three and the player's own have colours.
// A template has the style "rank-row", and the parts that it adds are filled if they are there: "CharacterLayout" on its
// "CharacterRarityBg", "Club" and "League".
class RankRow : public BaseListItemLayout {
 public:
  static inline const Event<int> EVENT_USER_CLICKED;  // the id of whose profile is to open

  const Ref<User>& GetUser() const { return mUser; }
  virtual bool IsMine() const;

  void SetListeners() override;

 protected:
  // Paths of what the place was earned by.
  RankRow(const char* value, const char* divider) : tvValue{this, value}, imgValueDivider{this, divider} {}

  // A rank of -1 is none. The pinned row stands apart from the list. Without a user the class shows who it is.
  void SetPlace(const Ref<User>& user, int rank, const std::string& value, bool isPinned);
  virtual void Refresh();
  void ShowName(const std::string& name, const std::string& flagName);

  Child<View> vThis{this, ""};

 private:
  void ShowRank();
  void ShowUser(const User& user);

  Child<Image> imgListItemBg{this, "Bg"}, imgFlag{this, "Flag"};
  Child<Node> trMyBg{this, "MyBg"};
  Child<TextView> tvRank{this, "Rank"}, tvUsername{this, "Username"}, tvValue;
  Child<Image> imgValueDivider;
  OptionalChild<Image> imgLeagueDivider{this, "League/Divider"}, imgRewardDivider{this, "Reward/Divider"};
  OptionalChild<Image> imgLeague{this, "League"}, imgCharacterRarityBg{this, "CharacterRarityBg"};
  OptionalChild<CharacterLayout> characterLayout{this, "CharacterLayout"};
  OptionalChild<TextView> tvClub{this, "Club"};

  Ref<User> mUser;
  int mRank = -1;
  std::string mValue;
  bool mIsPinned = false;
};

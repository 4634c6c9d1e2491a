#pragma once

#include "engine/image.h"
#include "ui/base_layout.h"
#include "ui/base_list_item_layout.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

struct User;

// Whether somebody is there, as a dot that pulses: green, or yellow while they are in a party or lobby.
class OnlineBadgeLayout final : public BaseLayout {
 public:
  void PrepareUi() override;
  void SetUser(const User& user);

 private:
  void Pulse();

  Child<Graphic> lc1{this, "Bg1"}, lc2{this, "Bg2"};
};

// Somebody in a list: the hero on the ground of its rarity, the name over the club, flag and league. A template has the
// style "person-row" and adds what can be done about them on the right, with "Signs" moved out of its way.
class PersonRow : public BaseListItemLayout {
 protected:
  void ShowUser(const User& user);
  // What stands below the name in place of the club; without it the name stands in the middle.
  void ShowNote(const std::string& note, std::string_view color);

  Node& GetPortrait() const { return imgRarityBg->GetNode(); }  // where a menu on them points to

  Child<View> vThis{this, ""};
  Child<TextView> tvUsername{this, "Username"};

 private:
  Child<TextView> tvClub{this, "Club"};
  Child<Image> imgRow{this, "Row"}, imgFlag{this, "Flag"}, imgLeague{this, "League"},
      imgRarityBg{this, "RarityBg"};
  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};
  Child<OnlineBadgeLayout> onlineBadgeLayout{this, "OnlineBadgeLayout"};
  OptionalChild<TextView> tvTrophy{this, "Trophy/Text"};
};

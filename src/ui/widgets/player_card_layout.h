#pragma once

#include "engine/image.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/skin_layout.h"
#include "ui/widgets/text_view.h"

struct GameMode;

// A player before and after a match: hero, flag, league and name. Its picture fills a cell of 360 x 300; larger
// cells scale it.
class PlayerCardLayout : public View {
 public:
  // Where all are equally strong, players are seen with their skins.
  void SetPlayer(const Ref<Player>& player, const GameMode* gameMode);

  std::string background = "character_list_item_bg_";  // for layouts: a sprite's name without its colour

 protected:
  Child<Image> imgBg{this, "Bg"};
  Child<TextView> tvUsername{this, "Username"};

 private:
  void Refresh(const GameMode* gameMode);

  Child<Image> imgLeague{this, "League"};
  Child<AddressableImageView> ivFlag{this, "Flag"};
  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};
  Child<SkinLayout> skinLayout{this, "SkinLayout"};

  Ref<Player> mPlayer;
};

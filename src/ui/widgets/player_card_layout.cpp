#include "ui/widgets/player_card_layout.h"

#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/skin_records.h"
#include "model/match/map_types.h"
#include "model/shop/product_types.h"
#include "ui/shown_username.h"
#include "ui/widgets/league_icon.h"

REGISTER(PlayerCardLayout, View).Set("background", &PlayerCardLayout::background);

void PlayerCardLayout::SetPlayer(const Ref<Player>& player, const GameMode* gameMode) {
  mPlayer = player;
  Post([=, this] { Refresh(gameMode); });
}

void PlayerCardLayout::Refresh(const GameMode* gameMode) {
  ivFlag->SetLocalImage(mPlayer->GetFlagName(), AtlasType::FLAG);
  ShowLeague(*imgLeague, mPlayer->GetLeague());

  const Ref<Skin> skin = gameMode == GameMode::EQUAL ? mPlayer->GetSkin() : nullptr;
  const Ref<Character> character = mPlayer->GetCharacter();
  const char* colour =
      skin ? "black" : GetRarityColorName(character ? character->rarityType : RarityType::COMMON);
  imgBg->SetSprite(GetSpriteFromAtlas(background + colour, AtlasType::UI));
  skinLayout->SetVisible(skin != nullptr);
  skinLayout->SetData(skin);
  characterLayout->GetNode().SetActive(!skin);
  if (!skin) characterLayout->SetPlayer(*mPlayer);

  tvUsername->SetText(GetShownUsername(mPlayer->id, mPlayer->username));
  if (mPlayer->IsMe()) tvUsername->SetColor("#FFE14A");
}

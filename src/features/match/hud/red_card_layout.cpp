#include "features/match/hud/red_card_layout.h"

#include "features/match/hud/player_red_card_item.h"
#include "model/match/records.h"
#include "model/match/types.h"

REGISTER(RedCardLayout, BaseController);

void RedCardLayout::OnGamePlayerPenalized(const Ref<MatchPlayer>& matchPlayer) {
  if (matchPlayer->team != Team::RED && matchPlayer->team != Team::BLUE) return;
  Node& column = matchPlayer->team == Team::RED ? *rtRedPlayerCardContent : *rtBluePlayerCardContent;
  PlayerRedCardItem::Create(column, matchPlayer).GetNode().SetSiblingIndex(0);
}

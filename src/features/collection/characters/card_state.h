#pragma once

#include "model/collection/hero_records.h"

// What the card panel says of a hero or an accessory: how far its cards have come, and the one thing that can be done
// with it now.

enum class CardAction {
  CLAIM,          // for its price
  CLAIM_FREE,     // the season pass's reward, too
  ACTIVATE_PASS,  // which gives it
  OPEN_PASS,
  UPGRADE,
  GET_CARDS,
  BUY,  // an exclusive one
  EQUIP,
  UNEQUIP,
  LOCKED,     // until the player's level is high enough: nothing to be done
  MAX_LEVEL,  // nothing either
};

struct CardState {
  CardAction action;
  const char* barColor;  // of the sprite
  int count = 0, needed = 0;
  std::string barText;  // in place of the numbers, and the bar is full
};

CardState GetCardState(const HeroListItem& item);
CardState GetCardState(const AccessoryListItem& item, bool isPassPremium);

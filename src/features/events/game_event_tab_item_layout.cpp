/*
 * Gives an event's tab its title and looks every second whether the background must turn grey, so
 * that an end is noticed while the tab is open.
 */
#include "features/events/game_event_tab_item_layout.h"

#include "model/events/records.h"

REGISTER(GameEventStandardTabItemLayout, OfferTabLayout);

bool GameEventStandardTabItemLayout::SetGameEvent(const Ref<GameEvent>& gameEvent) {
  if (!gameEvent->GetGameEventType()) return false;
  mGameEvent = gameEvent;
  SetTitle(gameEvent->GetName());
  InvokeRepeatingAction(1, {this, &GameEventStandardTabItemLayout::RefreshBg}, true);
  return true;
}

void GameEventStandardTabItemLayout::RefreshBg() { imgBg->SetGrey(mGameEvent->IsEnded()); }

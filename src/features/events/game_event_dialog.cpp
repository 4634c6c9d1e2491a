/*
 * Shows the live events as tabs with pages. Refresh copies the known list and gives ids and prefab
 * keys to Build; FillTab and FillPage then turn an id back into its event by looking in that copy.
 * When GameEventManager announces a changed list, Refresh runs again.
 */
#include "features/events/game_event_dialog.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "features/analytics/analytics_ui_event_manager.h"
#include "features/events/game_event_manager.h"
#include "features/events/game_event_tab_item_layout.h"
#include "features/events/pages/game_event_base_content_layout.h"
#include "features/party/party_manager.h"
#include "model/known.h"
#include "ui/base_fragment.h"
#include "ui/dialog_queue_manager.h"

REGISTER(GameEventDialog, TabbedOffersDialog);

GameEventDialog::GameEventDialog()
    : TabbedOffersDialog(
          {.tab = "event_tab_", .page = "event_content_", .tabSize = {500, 335}, .pages = "Panel/Content"}) {}

void GameEventDialog::Show(BaseFragment& page) {
  DialogQueueManager::GetInstance()->AddDialog<GameEventDialog>(page);
}

void GameEventDialog::Hear(Ears& on) {
  TabbedOffersDialog::Hear(on);
  // The rebuild waits for the next frame, so it doesn't run inside the code that announces the
  // change.
  on(GameEventManager::EVENT_AVAILABLE_GAME_EVENTS_CHANGED,
     [this] { InvokeActionInNextFrame({this, &GameEventDialog::Refresh}, true); });
  on(EVENT_PLAY_NOW_CLICKED, [this] {
    Hide();
    PartyManager::GetInstance()->Play();
  });
}

void GameEventDialog::PrepareUi() {
  TabbedOffersDialog::PrepareUi();
  SetCancelable(true);
  // Comes before Refresh, so that the wanted id is already given when Build makes the tabs.
  ChooseFirst();
  Refresh();
}

void GameEventDialog::ChooseFirst() {
  const GameEventManager& manager = *GameEventManager::GetInstance();
  const auto& gameEvents = known.gameEvents;
  const auto claimable = std::ranges::find_if(gameEvents, &GameEvent::isClaimableRewardAvailable);
  const Ref<GameEvent> league = manager.GetDailyLeague();
  // A reward to fetch goes before a league to join: with event 8 claimable and league 3 not
  // joined, 8 is chosen. With neither, no choice is made here.
  if (claimable != gameEvents.end())
    Choose((*claimable)->id);
  else if (league && !league->isJoined)
    Choose(league->id);
}

void GameEventDialog::Refresh() {
  // A copy, so that FindGameEvent still answers for the tabs on show when the manager drops an
  // event before the next Refresh.
  mGameEvents = known.gameEvents;
  std::vector<Offer> offers;
  for (const Ref<GameEvent>& gameEvent : mGameEvents) offers.push_back({gameEvent->id, gameEvent->prefabKey});
  Build(offers);
}

Ref<GameEvent> GameEventDialog::FindGameEvent(int id) const {
  return FindOrNull(mGameEvents, id, &GameEvent::id);
}

bool GameEventDialog::FillTab(OfferTabLayout& tab, int id) {
  // The result is false for a prefab with another tab class, and for an event whose type
  // SetGameEvent doesn't find.
  auto* eventTab = dynamic_cast<GameEventStandardTabItemLayout*>(&tab);
  return eventTab && eventTab->SetGameEvent(FindGameEvent(id));
}

bool GameEventDialog::FillPage(Node& page, int id) {
  auto* content = page.GetComponent<GameEventBaseContentLayout>();
  return content && content->SetGameEvent(FindGameEvent(id));
}

void GameEventDialog::HandleLook(int id, bool isFirst) {
  if (isFirst) AnalyticsUIEventManager::GameEventViewed(id);
}

#include "features/events/main_fragment_events_layout.h"

#include "core/controller/ears.h"
#include "features/events/game_event_dialog.h"
#include "features/events/game_event_manager.h"
#include "features/match/end/match_end_manager.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/base_fragment.h"
#include "ui/dialog_queue_manager.h"
#include "ui/fx.h"

REGISTER(MainFragmentEventsLayout, MainButton);

void MainFragmentEventsLayout::Hear(Ears& on) {
  MainButton::Hear(on);
  auto refreshInTurn = [this] {
    DialogQueueManager::GetInstance()->AddAction(*this, {this, &MainFragmentEventsLayout::RefreshBadge}, 0,
                                                 0);
  };
  on(GameEventManager::EVENT_ACTIVATED,
     [this] { DialogQueueManager::GetInstance()->AddAction(*this, {this, &MainButton::Unlock}, MOMENT, 0); });
  on(MatchEndManager::EVENT_REWARDS_FINISHED, refreshInTurn);
  on(GameEventManager::EVENT_AVAILABLE_GAME_EVENTS_CHANGED, refreshInTurn);
  on(GameEventManager::EVENT_CLAIMABLE_REWARDS_CHANGED, &MainFragmentEventsLayout::RefreshBadge);
  on(GameEventManager::EVENT_JOINED_TO_AN_EVENT, &MainFragmentEventsLayout::RefreshBadge);
}

void MainFragmentEventsLayout::SetListeners() {
  MainButton::SetListeners();
  for (View* view : {static_cast<View*>(this), vClaimRewards.Get(), vEventStarted.Get()})
    view->SetOnClickAction({this, &MainFragmentEventsLayout::Open});
}

void MainFragmentEventsLayout::PrepareUi() {
  MainButton::PrepareUi();
  SetLocked(!GameEventManager::GetInstance()->IsActivated());
  RefreshBadge();
}

void MainFragmentEventsLayout::Open() {
  if (IsLocked())
    ShowLevelNeeded(GetConfig().gameEventActivationLevel);
  else
    GameEventDialog::Show(*GetFragment());
}

// What a match has brought is shown first.
void MainFragmentEventsLayout::RefreshBadge() {
  const GameEventManager& manager = *GameEventManager::GetInstance();
  const bool isWaiting = MatchEndManager::GetInstance()->GetWaitingRewards() != nullptr;
  const bool isClaimable = !isWaiting && manager.IsClaimableRewardAvailable();
  const bool isJoinable = !isWaiting && !isClaimable && manager.IsJoinableEventAvailable();
  for (const auto& [badge, isShown] :
       {std::pair(vClaimRewards.Get(), isClaimable), {vEventStarted.Get(), isJoinable}}) {
    badge->SetVisible(isShown && !IsLocked());
    if (isShown) Fx::PopIn(badge->GetNode());
  }
}

/*
 * Guards the way into a room while the mediator is asked, and leads back to the main page. Each
 * wait shows the progress dialog and starts a timer on the manager that was passed in; an answer
 * stops the timer, and silence ends in a disconnect and an error dialog. Starting and stopping
 * must therefore name the same manager.
 */
#include "features/rooms/room_road.h"

#include "core/tools/string_key.h"
#include "features/ads/ad_manager.h"
#include "features/party/party_manager.h"
#include "features/start/network_error_dialog.h"
#include "model/known.h"
#include "model/party/messages.h"
#include "net/servers.h"
#include "ui/activity_stack_manager.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/progress_dialog.h"

namespace {

// Once the game has begun anew, nobody waits for that any more.
void GiveUpMediator() {
  if (BaseController::IsCurrentActivity(ActivityType::SPLASH)) return;
  DisconnectMediatorSocket();
  NetworkErrorDialog::Show(NetworkErrorDialog::TYPE_MEDIATOR_DISCONNECT);
}

}  // namespace

void RoomRoad::LeaveParty(const std::function<void()>& enter) {
  // Without a party there is nothing to ask, so enter runs at once, before this returns.
  if (!known.party) return enter();
  AwaitMediator(*PartyManager::GetInstance());
  PartyManager::GetInstance()->LeaveFromParty(
      [enter, isWaiting = std::make_shared<bool>(true)](const LeaveFromPartyResponseData& data) {
        // Copies of this callback share the flag through the pointer, so only the first answer
        // counts and enter can't run twice.
        if (!std::exchange(*isWaiting, false)) return;
        data.isSuccess ? enter() : ShowRefusal(GetString(StringKey::API_ERROR_MESSAGE_UNKNOWN));
      });
}

void RoomRoad::AwaitMediator(BaseController& manager) {
  const float PATIENCE = 10;  // seconds
  ProgressDialog::Show();
  // The timer is later cancelled by naming this same function, so a lambda in its place could not
  // be found again.
  manager.InvokeDelayedAction(PATIENCE, GiveUpMediator, true);
}

void RoomRoad::StopWaiting(BaseController& manager) {
  ProgressDialog::Hide();
  NoteAnswer(manager);
}

// Stops only the timer; the progress dialog stays up, unlike in StopWaiting.
void RoomRoad::NoteAnswer(BaseController& manager) { manager.CancelDelayedAction(GiveUpMediator); }

void RoomRoad::ShowRefusal(const std::string& message) {
  AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING), message);
}

void RoomRoad::ReturnToMain() {
  BaseUtilityController::StartActivity(ActivityType::MAIN, ActivityStackManager::FLAG_CLEAR_STACK);
}

void RoomRoad::ReturnToMainAfterAd(bool isAdEnabled, AdTag adTag) {
  if (!isAdEnabled) return ReturnToMain();
  // Passed for both outcomes, so the player gets back whichever of the two is called.
  AdManager::GetInstance()->ShowInterstitial(ReturnToMain, ReturnToMain, adTag, false);
}

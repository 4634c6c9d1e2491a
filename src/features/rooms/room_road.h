#pragma once

#include <functional>

#include "core/controller/base_controller.h"

struct MediatorSocketDataType;
enum class AdTag : int;

// What the managers of rooms do alike on the road between a room and its match. Timers are the manager's own.
namespace RoomRoad {

// ---- The wish to come in, and the mediator's answer
// Who is in a party leaves it first: it would count before the room wherever the game asks in which one the player is.
void LeaveParty(const std::function<void()>& enter);
// The player can do nothing else meanwhile, so a silent mediator is given up long before the connection is.
void AwaitMediator(BaseController& manager);
void StopWaiting(BaseController& manager);
void NoteAnswer(BaseController& manager);  // it is there, and the player goes on waiting for something else
void ShowRefusal(const std::string& message);

// ---- Into the match, and back
// A game server couldn't be reached. Who has that for the second time in a row has a network that doesn't let them
// play, and can only end the game; the first time the mediator is told, with the report.
void NoteConnectFail(const MediatorSocketDataType* report);
// Once the versus screen is there: the match opens behind it.
void OpenMatchAfter(BaseController& manager, float delay);
void CancelMatch(BaseController& manager);
void ReturnToMain();
void ReturnToMainAfterAd(bool isAdEnabled, AdTag adTag);  // where the servers want one
// For who isn't in the room any more: nothing that was to come still comes.
void Leave(BaseController& manager);

}  // namespace RoomRoad

#pragma once

#include <functional>

#include "core/controller/base_controller.h"

enum class AdTag : int;

// What the managers of rooms do alike on the way into a room and out of it. Timers are the manager's own.
namespace RoomRoad {

// ---- The wish to come in, and the mediator's answer
// Who is in a party leaves it first: it would count before the room wherever the game asks in which one the player is.
void LeaveParty(const std::function<void()>& enter);
// The player can do nothing else meanwhile, so a silent mediator is given up long before the connection is.
void AwaitMediator(BaseController& manager);
void StopWaiting(BaseController& manager);
void NoteAnswer(BaseController& manager);  // it is there, and the player goes on waiting for something else
void ShowRefusal(const std::string& message);

// ---- Back
void ReturnToMain();
void ReturnToMainAfterAd(bool isAdEnabled, AdTag adTag);  // where the servers want one

}  // namespace RoomRoad

/*
 * Opens the lobby's or the rooms' page in the current activity, and does nothing when there is
 * none.
 */
#include "features/rooms/lobby_screens.h"

#include "features/rooms/lobby_fragment.h"
#include "features/rooms/rooms_fragment.h"
#include "ui/base_activity.h"

void OpenLobbyFragment() {
  if (BaseActivity* activity = BaseController::GetCurrentActivity()) activity->StartFragment<LobbyFragment>();
}

// Who is there already keeps the tab.
void OpenRoomsFragment() {
  if (dynamic_cast<RoomsFragment*>(BaseController::GetCurrentFragment())) return;
  // Reuses a rooms page from the stack and finishes the current one.
  if (BaseActivity* activity = BaseController::GetCurrentActivity())
    activity->StartFragment<RoomsFragment>(FragmentStackManager::FLAG_FINISH_CURRENT |
                                           FragmentStackManager::FLAG_BRING_FROM_STACK);
}

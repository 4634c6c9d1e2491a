#pragma once

// The pages that LobbyManager leads to.
void OpenLobbyFragment();
void OpenRoomsFragment();  // in place of the page of a room that is left

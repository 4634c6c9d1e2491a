#pragma once

// The pages that LobbyManager leads to. They aren't there yet.
inline void OpenLobbyFragment() {}
inline void OpenRoomsFragment() {}

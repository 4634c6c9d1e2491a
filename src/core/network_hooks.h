#pragma once

// What the player is shown when a connection is lost. The dialog fills this in.
struct NetworkHooks {
  static inline void (*sShowMediatorDisconnect)() = [] {};
};

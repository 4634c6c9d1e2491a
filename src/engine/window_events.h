#pragma once

// What the system reports of the window, the mouse, fingers and keys. The main program hands it on before
// each frame; nobody else talks to SDL's event queue.
class WindowEvents {
 public:
  static void Poll();
};

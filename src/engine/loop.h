#pragma once

#include <vector>

#include "engine/action.h"

class Component;
class Node;

// What happens in a frame, in this order:
//   1. the clocks move on, and it is settled which fingers and keys are down
//   2. fixed steps, as many as the game time calls for
//   3. Started for components that are new
//   4. pointer and key events reach their handlers
//   5. FrameUpdate
//   6. tweens
//   7. LateUpdate, then Started for what was made in this frame, so that nobody sees it unprepared
//   8. layout and, when somebody looks, drawing
//   9. actions put off to the end of the frame
//  10. destruction: Disabled and Destroyed for what was destroyed since the last time, then its memory is freed
// Each callback comes in the order in which the components were added to their nodes; one that is added during a pass gets
// that callback from the next pass on.
class Loop {
 public:
  // One frame of the game that took this long. Tests and pictures call it by hand, the window's loop with the real time.
  static void Frame(float seconds);

  // Runs an action at the end of this frame, before destruction; or of the next one, when asked there.
  static void AtEndOfFrame(Action action);

  // What the platform reports. They reach every component.
  static void SetFocus(bool hasFocus);
  static void SetPaused(bool isPaused);
  // Asks the game to end: the loop that drives it stops after this frame.
  static void Quit();
  static bool IsQuitting();

  // Ends everything: Quitting reaches all components, then all scenes and survivors are destroyed. After it the engine is as
  // new, clocks included, so that tests can start again.
  static void Shutdown();

 private:
  friend class Component;
  friend class Node;
  friend class Scenes;

  static void Add(Component& component);
  static void AddStart(Component& component);
  static void AddDoomed(Node& node);
  static void AddDoomed(Component& component);
  static void StartNew();
  static void Bury();
};

#pragma once

#include "engine/particles.h"
#include "ui/widgets/default_button.h"

// A button of the main screen: a tile, or a place in the dock. The feature that it leads to derives from it, says what
// a tap does, and when its badges are seen. The styles "main-tile" and "dock-tile" bring the parts.
//
// What waits for a level is locked: it keeps its place, grey, and a tap tells what is missing. Unlock and Enter play
// in turn with the dialogs after a match:
//
//   DialogQueueManager::GetInstance()->AddAction(*this, {this, &MainButton::Unlock}, MainButton::MOMENT, 0);
class MainButton : public DefaultButton {
 public:
  static constexpr float MOMENT = 1;  // seconds that others wait for Unlock or Enter

  void SetLocked(bool isLocked);  // at once
  bool IsLocked() const { return mIsLocked; }
  void Unlock();                    // the lock falls off, and the colours come back
  void Enter();                     // bursts onto the screen, from nearer than the player
  void ShowLevelNeeded(int level);  // in a bubble

  void AssignObjects() override;
  void PrepareUi() override;

 private:
  void Burst();
  void PulseNew();

  OptionalChild<Node> trNew{this, "New"}, trUp{this, "Up"};  // the first pulses, the second floats
  Child<Node> trLock{this, "Lock"};
  Child<Particles> psActivationFx{this, "ActivationFx"};
  Vec2 mInitialScale{1, 1};
  bool mIsLocked = false;
};

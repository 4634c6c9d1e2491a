#pragma once

#include "engine/tween.h"

class Graphic;
class Label;

// Motions that many screens share. Each starts at once and is a Tween: delay it, loop it, or do something at
// its end.
//
//   Fx::PopIn(card).Delay(float(i) * 0.15f);
class Fx {
 public:
  // A page or panel springs to its size from a share of it.
  static Tween Open(Node& node, float from, Vec2 scale = {1, 1});
  // Grows from nothing, and back into nothing.
  static Tween PopIn(Node& node);
  static Tween PopOut(Node& node);
  // Falls onto the screen: it begins twice as large.
  static Tween DropIn(Node& node, float from = 2);
  // The same for things that come one after the other, each with its sound; hidden until its turn.
  static void DropInTurn(Node& node, int index, float scale = 1);
  // Swells a little to be noticed. What the node was doing ends.
  static Tween Punch(Node& node, float strength = 0.1f, float scale = 1);
  // Up and down without end.
  static Tween Bob(Node& node, float way = 20, float seconds = 0.5f);
  // A layer of light over something swells and fades without end; and is gone.
  static Tween Flash(Graphic& layer);
  static void StopFlash(Graphic& layer);
  // A hand comes from below on the right to its place and taps there, again and again.
  static void TapAgain(Node& hand, Vec2 place);
  static Tween CountUp(Label& label, int from, int to, float seconds = 1);
};

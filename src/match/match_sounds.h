#pragma once

// The sounds of the pitch, by the names of their assets. One that doesn't exist is silent.
class MatchSounds {
 public:
  static void Play(const char* name) { sPlay(name); }
  static void Stop(const char* name) { sStop(name); }

  // Who plays the sounds of the game; tests listen in here.
  static void (*sPlay)(const char* name);
  static void (*sStop)(const char* name);
};

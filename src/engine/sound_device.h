#pragma once

// What the game's sounds come out of, all of them mixed; opened by whoever is first to play something. Without a sound
// card it runs as well, only that nothing is heard.
struct SoundDevice {
  static constexpr int RATE = 44100, CHANNELS = 2;  // of 16 bits

  static void Open();
};

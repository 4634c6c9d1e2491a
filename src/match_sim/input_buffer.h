#pragma once

#include <vector>

#include "match_sim/sim_player.h"

// The inputs of one player as they have come: early, late, twice or never. The game server picks those to play by
// GetNext, and the prediction guesses with the same words what the server is going to pick.
class InputBuffer {
 public:
  static constexpr int MAX_BUFFER_SIZE = 100;
  static constexpr int LONGEST_SILENCE = 24;  // ticks; each message repeats the last 20

  // With `keepsPresses` a late input counts when its buttons are others than those that were played for it.
  explicit InputBuffer(bool keepsPresses = true) : keepsPresses(keepsPresses) {}
  bool keepsPresses;

  // False for one that is there already, or whose id is far from all others. A full buffer loses its oldest.
  bool Add(const SimInput& input);

  // What follows the last one played:
  //   1. The input whose turn it is.
  //   2. When it isn't there the last one again, which counts that (applyCount): it stands for the missing id, too.
  //   3. An input that comes after its turn is used up by that. One that differs is played now, and all after it
  //      wait a tick longer: no press of a button is lost. After a longer silence, when they all come at once, that
  //      would be too long: only the newest counts, and it goes on from there.
  // Before a player's first input the last one has the id 0 and isn't counted.
  SimInput GetNext(const SimInput& last) const;
  void RemoveUsed(const SimInput& last);
  void KeepNewest(int count);
  void Clear() { mInputs.clear(); }

  int GetSize() const { return int(mInputs.size()); }

 private:
  static int GetDueId(const SimInput& last) { return last.id + last.applyCount; }
  bool IsUsed(const SimInput& input, const SimInput& last) const;

  std::vector<SimInput> mInputs;  // by id
};

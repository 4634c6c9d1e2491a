/*
 * Holds a player's inputs sorted by id and picks the next one to play. Add sorts them in and
 * refuses strays; GetNext picks without changing the buffer; RemoveUsed then drops the spent ones.
 * The last two share IsUsed, so they agree on what is spent.
 */
#include "match_sim/input_buffer.h"

#include <algorithm>
#include <cstdint>

// The limit also keeps the sum in GetDueId, an id plus its repeats, within an int.
constexpr int LARGEST_ID = 1 << 30;  // half a year

bool InputBuffer::Add(const SimInput& input) {
  mInputs.reserve(MAX_BUFFER_SIZE + 1);
  const auto isFar = [&](const SimInput& other) {
    return std::abs(int64_t(input.id) - other.id) > MAX_BUFFER_SIZE;
  };
  if (input.id <= 0 || input.id > LARGEST_ID) return false;
  // With the ids 200 to 220 in the buffer, 320 is accepted and 321 refused.
  if (!mInputs.empty() && isFar(mInputs.front()) && isFar(mInputs.back())) return false;
  const auto place = std::ranges::lower_bound(mInputs, input.id, {}, &SimInput::id);
  if (place != mInputs.end() && place->id == input.id) return false;
  mInputs.insert(place, input);
  if (GetSize() > MAX_BUFFER_SIZE) mInputs.erase(mInputs.begin());
  return true;
}

bool InputBuffer::IsUsed(const SimInput& input, const SimInput& last) const {
  if (input.id <= last.id) return true;
  // After id 10 with an applyCount of 3 the due id is 13: below this line only 11 and 12 are left,
  // whose turns a repeat has taken.
  if (input.id >= GetDueId(last)) return false;
  const SimInput& newest = mInputs.back();
  if (newest.id - mInputs.front().id > LONGEST_SILENCE) return input.id != newest.id;
  return !keepsPresses || input.HasSameControls(last);
}

SimInput InputBuffer::GetNext(const SimInput& last) const {
  const auto next =
      std::ranges::find_if_not(mInputs, [&](const SimInput& input) { return IsUsed(input, last); });
  const bool isFirst = last.id == 0;
  SimInput input = last;
  // The first input may have any id and sets the start; later ones wait until they are due.
  if (next != mInputs.end() && (next->id <= GetDueId(last) || isFirst)) {
    input = *next;
    input.applyCount = 1;
  } else if (!isFirst) {
    input.applyCount = std::min(last.applyCount + 1, INT16_MAX);  // as many as a snapshot can tell
  }
  return input;
}

void InputBuffer::RemoveUsed(const SimInput& last) {
  const auto next =
      std::ranges::find_if_not(mInputs, [&](const SimInput& input) { return IsUsed(input, last); });
  mInputs.erase(mInputs.begin(), next);
  // Of an earlier connection, or from nowhere: nothing that follows would find a place beside them.
  std::erase_if(mInputs, [&](const SimInput& input) { return input.id - GetDueId(last) > MAX_BUFFER_SIZE; });
}

void InputBuffer::KeepNewest(int count) {
  if (GetSize() > count) mInputs.erase(mInputs.begin(), mInputs.end() - count);
}

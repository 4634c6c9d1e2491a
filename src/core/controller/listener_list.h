#pragma once

#include <algorithm>
#include <unordered_map>
#include <vector>

// Listeners in the order of their registration, each once. Adding, removing and asking take the same short
// time however many there are: every view and list row is a listener of something.
//
// A round calls those who were registered when it began: one that is added meanwhile is left out, one that is
// removed is still called. That is safe because nothing is freed before the frame ends.
template <class T>
class ListenerList {
 public:
  bool Add(T& listener) {
    if (!mPlaces.try_emplace(&listener, mListeners.size()).second) return false;
    mListeners.push_back(&listener);
    return true;
  }

  void Remove(T& listener) {
    auto place = mPlaces.find(&listener);
    if (place == mPlaces.end()) return;
    mListeners[place->second] = nullptr;
    mPlaces.erase(place);
    if (mPlaces.size() < mListeners.size() / 2) Compact();
  }

  bool Contains(T& listener) const { return mPlaces.contains(&listener); }
  size_t GetCount() const { return mPlaces.size(); }

  template <class F>
  void ForEach(F&& call) {
    if (mPlaces.empty()) return;
    std::vector<T*> round = TakeSpare();
    for (T* listener : mListeners) {
      if (listener) round.push_back(listener);
    }
    // Given back also when a listener throws.
    struct Return {
      ListenerList& list;
      std::vector<T*>& round;
      ~Return() { list.mSpares.push_back(std::move(round)); }
    } giveBack{*this, round};
    for (T* listener : round) call(*listener);
  }

  // Newest first, until `call` returns true; false when none did.
  template <class F>
  bool AnyFromNewest(F&& call) {
    std::vector<T*> round = mListeners;
    return std::any_of(round.rbegin(), round.rend(),
                       [&](T* listener) { return listener && call(*listener); });
  }

 private:
  void Compact() {
    std::erase(mListeners, nullptr);
    for (size_t i = 0; i < mListeners.size(); i++) mPlaces[mListeners[i]] = i;
  }

  std::vector<T*> TakeSpare() {
    if (mSpares.empty()) return {};
    std::vector<T*> spare = std::move(mSpares.back());
    mSpares.pop_back();
    spare.clear();
    return spare;
  }

  std::vector<T*> mListeners;  // null where one was removed
  std::unordered_map<T*, size_t> mPlaces;
  std::vector<std::vector<T*>> mSpares;  // buffers of earlier rounds, one for each depth of nesting
};

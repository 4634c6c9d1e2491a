#pragma once

#include <functional>

#include "engine/action.h"

struct StoreItem;
enum class AdTag : int;

// What is paid with watched ads. One tap is one ad; how many there were is kept.
struct AdPayment {
  float price = 0;  // in ads
  AdTag tag{};
  std::function<int()> getWatchedCount;
  std::function<void(int)> setWatchedCount;
  Action onWatched;  // shows the new count
  Action onPaid;     // sends the purchase; again with the next tap if that fails

  // These may run after the screen has gone, so they capture ids or handles.
  static AdPayment For(const StoreItem& storeItem, AdTag tag, Action onWatched, Action onPaid);

  void Pay() const;
};

#pragma once

#include "core/controller/base_manager.h"

struct ProductType;
enum class ItemType : int;

// The boosters that double the player's experience, trophies or pass points for a while: one of each kind at a time.
// They are entries of the inventory, and each leaves it on this device in the second in which it ends. An ItemType that
// is no booster has none.
class BoosterManager final : public BaseManager<BoosterManager> {
 public:
  static inline const Event<> EVENT_TROPHY_BOOSTER_ADDED;
  static inline const Event<> EVENT_TROPHY_BOOSTER_REMOVED;
  static inline const Event<> EVENT_EXP_BOOSTER_ADDED;
  static inline const Event<> EVENT_EXP_BOOSTER_REMOVED;
  static inline const Event<> EVENT_PASS_BOOSTER_ADDED;
  static inline const Event<> EVENT_PASS_BOOSTER_REMOVED;

  bool IsBoosterExists(ItemType itemType) const;
  int GetBoosterRemainingTime(ItemType itemType) const;  // seconds; -1 without a booster, or without an end

  void RemoveTrophyBooster();
  void RemoveExpBooster();
  void RemovePassBooster();

  void Hear(Ears& on) override;
  void OnApplicationForeground() override;

 private:
  void HandleRewarded(const ProductType* type);
  void RefreshDelayedRemoveActions();
};

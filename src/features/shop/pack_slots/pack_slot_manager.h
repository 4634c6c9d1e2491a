#pragma once

#include "core/controller/base_manager.h"
#include "model/values.h"

struct CollectSlotRequest;
struct CollectSlotResponse;
struct GetInitDataResponse;
struct PackSlot;

// The won packs that wait on the main screen. They are locked until the player starts one, and only one opens at a time.
// An answer replaces the record of a pack, so that others know theirs by its id.
class PackSlotManager final : public BaseManager<PackSlotManager> {
 public:
  static inline const Event<> EVENT_PACK_SLOTS_RECEIVED;  // all of them, or one that a match has brought
  static inline const Event<Ref<PackSlot>> EVENT_PACK_SLOT_UPDATED;
  static inline const Event<Ref<PackSlot>> EVENT_PACK_SLOT_COLLECTED;
  static inline const Event<Ref<PackSlot>> EVENT_PACK_SLOT_NOT_COLLECTED;  // null when it isn't known
  static inline const Event<Ref<PackSlot>> EVENT_TUTORIAL_PACK_SLOT_RECEIVED;

  void Unlock(const Ref<PackSlot>& packSlot);
  void SpeedUp(const Ref<PackSlot>& packSlot);  // for an ad
  void Claim(const Ref<PackSlot>& packSlot);    // for its price, or for nothing when it is open

  Ref<PackSlot> GetOpeningCardPack() const;  // null when none opens
  Ref<PackSlot> GetTutorialCardPackSlot() const;

  void Hear(Ears& on) override;

 private:
  void HandleInitData(const GetInitDataResponse& data);
  void HandleUpdated(const Ref<PackSlot>& packSlot);
  void HandleCollected(const CollectSlotRequest& request, const CollectSlotResponse& response);
  void AddCardPackSlotFromMatchEndReward(const Ref<PackSlot>& cardPackSlot);
  void Put(const Ref<PackSlot>& packSlot);  // at the end, in place of what has its id
};

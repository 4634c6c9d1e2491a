#pragma once

#include "core/controller/listeners.h"
#include "features/match/pad/game_pad_wheel_layout.h"
#include "model/collection/item_records.h"

struct EmojiData;
struct GoalEmojiData;

// The wheel with the faces that the player has put on it. It keeps what there was when it was made.
class GamePadEmojiLayout : public GamePadWheelLayout {
 public:
  static inline const Event<int> EVENT_EMOJI_SELECTED;  // item; also without a player on the pitch
  static inline const Event<Ref<EmojiData>> EVENT_EMOJI_DATA_SENT;

  void AssignObjects() override;
  void PrepareUi() override;

 protected:
  // A goal emoji differs in where it comes from and goes to.
  virtual void TakeItems();
  virtual void Send(int itemId);
  template <class Slots>
  void TakeItems(const Slots& slots, const Inventory::Entries& owned) {
    const int ids[] = {slots.center, slots.up, slots.down, slots.left, slots.right};
    for (size_t i = 0; i < std::size(ids); i++) mItems[i] = FindOwned(ids[i], owned);
  }
  bool Select(Direction direction) override;

 private:
  static Ref<Item> FindOwned(int itemId, const Inventory::Entries& owned);

  Ref<Item> mItems[std::size(DIRECTIONS)];  // null: nothing to say there
};

// What the scorer may add to the banner, once between a goal and the next kick-off.
class GamePadGoalEmojiLayout final : public GamePadEmojiLayout, public GameListener {
 public:
  static inline const Event<int> EVENT_GOAL_EMOJI_SELECTED;  // item
  static inline const Event<Ref<GoalEmojiData>> EVENT_GOAL_EMOJI_DATA_SENT;

  void PrepareUi() override;
  void OnGameGoal(const Ref<Score>& score) override;
  void OnGameSantra(Team santraTeam) override;

 protected:
  void TakeItems() override;
  void Send(int itemId) override;

 private:
  static bool IsAlwaysThere();
};

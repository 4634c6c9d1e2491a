#pragma once

#include "core/controller/base_controller.h"
#include "engine/particles.h"
#include "ui/widgets/text_view.h"

struct CurrencyReward;
struct Inventory;
struct RankedMatchEndData;
enum class PriceType : int;

// What the player owns. A counter leads to the shop, and what was won flies into it. What a bar counts to is only seen:
// the inventory has it when the reward's dialog has closed.
class ResourcesLayout final : public BaseController {
 public:
  // Hidden while the dialog of a currency shows a bar of its own.
  bool isMakingRoom = false;

  ResourcesLayout();

  void PlayAttractor(const CurrencyReward& reward);  // of several currencies the first

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  struct Counter {
    PriceType currency;
    int Inventory::* balance;
    int CurrencyReward::* earned;
    int RankedMatchEndData::* matchReward;  // null: matches bring none
    OptionalChild<View> button;
    OptionalChild<TextView> text;
    OptionalChild<Particles> attractor;
    int count = 0;
    Tween counting;
  };

  void Refresh();
  void AddMatchReward(PriceType currency);
  void Fly(const CurrencyReward& reward);
  static void CountUp(Counter& counter, int count);

  Child<Node> trAttractors{this, "Attractors"};
  Counter mCounters[3];  // the first comes first in a reward
};

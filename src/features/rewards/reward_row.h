#pragma once

#include "core/controller/event.h"
#include "model/shop/product_types.h"
#include "ui/view.h"
#include "ui/widgets/price_layout.h"

// One of the things that a RevealDialog lists at its end. Each has its moment: it lights up as the player's own or, had
// before, shows what it was refunded with.
class RewardRow : public View {
 public:
  static inline const Event<RewardRow*> EVENT_INCREASE_ANIM_FINISHED;  // the next one may begin
  static inline const Event<RewardRow*> EVENT_CLICKED;

  // What it is about is put into its preview. A tap brings it to the front.
  template <class Reward>
  static RewardRow& Create(Node& parent, const Reward& reward) {
    auto& row = CreatePrefab<RewardRow>(&parent);
    row.SetDuplicate(reward);
    row.SetOnClickAction([&row] { SendEvent(EVENT_CLICKED, &row); });
    return row;
  }
  Node& GetPreview() const { return *trPreview; }

  virtual void PlayIncreaseAnim();
  virtual void FinishIncreaseAnimImmediately() {}  // for players who don't wait for it

  void PrepareUi() override;

 protected:
  template <class Reward>
  void SetDuplicate(const Reward& reward) {
    mIsDuplicated = reward.isDuplicated;
    mDuplicatePrice = reward.duplicatePrice;
    mDuplicatePriceType = reward.duplicatePriceType;
  }
  void ShowDuplicate();
  void FinishSoon();
  void Finish() { SendEvent(EVENT_INCREASE_ANIM_FINISHED, this); }

 private:
  OptionalChild<Node> trPreview{this, "Preview"}, trClaimed{this, "Claimed"}, trDuplicate{this, "Duplicate"};
  OptionalChild<PriceLayout> duplicatePriceLayout{this, "DuplicatePriceLayout"};

  bool mIsDuplicated = false;
  float mDuplicatePrice = 0;  // of all
  PriceType mDuplicatePriceType{};
};

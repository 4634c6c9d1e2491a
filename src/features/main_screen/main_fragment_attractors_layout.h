#pragma once

#include "engine/particles.h"
#include "ui/base_layout.h"
#include "ui/widgets/text_view.h"

struct RankedMatchEndData;

// After a ranked match its rewards fly to their counters on the main screen, one kind after the other. Each counter
// hears when the first ones arrive. Until all is done nothing else can be tapped; a tap brings the next kind at once.
// A kind without particles in the layout has no counter yet, and is passed over.
class MainFragmentAttractorsLayout final : public BaseLayout {
 public:
  static inline const Event<> EVENT_ALL_ANIMATIONS_FINISHED;
  static inline const Event<> EVENT_TROPHY_ANIMATION_STARTED;
  static inline const Event<> EVENT_EXP_ANIMATION_STARTED;
  static inline const Event<> EVENT_PASS_TOKEN_ANIMATION_STARTED;
  static inline const Event<> EVENT_COIN_ANIMATION_STARTED;
  static inline const Event<> EVENT_GEM_ANIMATION_STARTED;
  static inline const Event<> EVENT_GEM_BANK_ANIMATION_STARTED;
  static inline const Event<> EVENT_PACK_ANIMATION_STARTED;

  MainFragmentAttractorsLayout();

  void Hear(Ears& on) override;
  void SetListeners() override;

 private:
  static constexpr int STEP_NONE = -1, STEP_INIT = 0, STEP_CARD_PACK = 7;

  struct Attractor {
    int RankedMatchEndData::* reward;  // null: a pack
    const Event<>& arrived;
    const char* target;  // on the main screen
    OptionalChild<Particles> particles;
  };

  void Start(const Ref<RankedMatchEndData>& match);
  void PlayAnimation();
  bool IsWon(const Attractor& attractor) const;
  void Finish();
  void Skip();
  void SetBusy(bool isBusy);

  Attractor mAttractors[STEP_CARD_PACK];  // by their steps, from 1 on
  Handle<View> vScreenDisabler;
  Handle<TextView> tvPlayButton;
  Ref<RankedMatchEndData> mRankedMatchEndData;
  int mCurrentStep = STEP_NONE;
};

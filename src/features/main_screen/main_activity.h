#pragma once

#include "core/controller/listeners.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

// Where the player is between matches. A lobby that was left without a word opens again by the mediator's answer.
class MainActivity final : public BaseActivity, public PartyListener {
 public:
  const ActivityType* GetActivityType() const override { return ActivityType::MAIN; }

  void Hear(Ears& on) override;
  void OnStart() override;
  void OnResume() override;
  void OnPartyMeJoined(const Ref<Party>& party) override;
  void OnPartyMeLeft() override;

 private:
  static void PlayBackground();
};

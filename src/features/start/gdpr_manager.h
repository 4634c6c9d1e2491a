#pragma once

#include "core/controller/base_manager.h"

// Asks the player once for the consents that the rules on privacy demand. Whatever comes of it, who asked goes
// on. What the player has answered is remembered on the device, and a failure to ask is not: then the next
// start asks again.
class GdprManager final : public BaseManager<GdprManager> {
 public:
  static inline const Event<> EVENT_CHECKED;  // at each end of a check, also of one that had nothing to do

  void Check(Action callback = {});
  bool IsChecked() const { return mIsChecked; }
  bool IsGdprAccepted() const { return mIsGdprAccepted; }

  void Hear(Ears& on) override;
  void AssignObjects() override;

 private:
  void RequestAtt();
  void OnAttResultReceived();
  void CheckGdpr();
  void OnCheckGdprCompleted();
  void SetGdprAccepted(bool isAccepted);

  Action mCheckedCallback;
  bool mIsChecked = false;
  bool mIsAttAccepted = false;  // tracking is allowed
  bool mIsGdprAccepted = false;
};

#pragma once

#include "ui/activity_type.h"
#include "ui/base_activity.h"

// A screen without anything on it, for those who only ask which one is open.
class EmptyActivity final : public BaseActivity {
 public:
  static void Open(const ActivityType* type) {
    sType = type;
    CreatePrefab("SceneRoot", nullptr)->FindChild("Activity")->AddComponent<EmptyActivity>();
  }
  const ActivityType* GetActivityType() const override { return mType; }

 private:
  static inline const ActivityType* sType = nullptr;
  const ActivityType* mType = sType;  // from the first moment
};

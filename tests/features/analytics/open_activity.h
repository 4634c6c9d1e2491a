#pragma once

#include "ui/activity_type.h"
#include "ui/base_activity.h"

// A screen without anything on it, for those who only ask which one is open. It takes the place of the last one.
class EmptyActivity final : public BaseActivity {
 public:
  static void Open(const ActivityType* type) {
    if (sOpen) sOpen->GetSceneRoot()->Destroy();
    sType = type;
    sOpen = CreatePrefab("SceneRoot", nullptr)->FindChild("Activity")->AddComponent<EmptyActivity>();
  }
  const ActivityType* GetActivityType() const override { return mType; }

 private:
  static inline Handle<EmptyActivity> sOpen;
  static inline const ActivityType* sType = nullptr;
  const ActivityType* mType = sType;  // from the first moment
};

#pragma once

#include <vector>

#include "core/controller/base_manager.h"
#include "ui/activity_type.h"

// The activities that are open, the newest on top. Only that one is seen and hears touches.
//
// How one is started:
//   1. The flags say which of the open ones end. Without any, the top one is paused and stays below.
//   2. The new one's scene is loaded at the start of the next frame. Until it stands all looks as before, and
//      further starts are ignored.
//   3. Then the old one is hidden, or the scenes of those that end are unloaded.
// When the scene can't be loaded, the old activity resumes as if nothing had been asked.
class ActivityStackManager final : public BaseManager<ActivityStackManager> {
 public:
  static inline const Event<> EVENT_ACTIVITY_UNLOADED;
  static inline const Event<BaseActivity*> EVENT_CURRENT_ACTIVITY_CHANGED;

  static constexpr int FLAG_CLEAR_STACK = 16;       // all others end
  static constexpr int FLAG_CLEAR_TOP = 256;        // those above it end, if it is open; otherwise all
  static constexpr int FLAG_FINISH_CURRENT = 4096;  // the top one ends

  void StartActivity(const ActivityType& activityType, int flags = 0);
  // Ends the top one and resumes the one below. False when there is none below.
  bool FinishCurrentActivity();

  BaseActivity* GetCurrentActivity() const;
  void SetCurrentActivity(BaseActivity& activity);
  std::vector<const ActivityType*> GetActivityTypeStack() const;  // the oldest first

  void OnAwake() override;
  void OnDestroyed() override;

 private:
  struct Entry {
    const ActivityType* type;  // null for a scene that is none of the game's
    Scene scene;
  };

  static bool IsCreationAllowed(BaseTemplateController& controller);
  void CheckInitialActivity();
  void Load(const ActivityType& type, size_t keptCount);
  void EndAbove(size_t keptCount);
  void OnSceneLoad(Scene scene);
  void ShowTop();

  std::vector<Entry> mStack;
  Handle<BaseActivity> mCurrentActivity;
  bool mIsAnActivityStarting = false;
  bool mIsInitialActivityOk = false;  // the game has begun in the scene in which it should
};

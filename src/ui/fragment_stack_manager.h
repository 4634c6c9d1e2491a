#pragma once

#include <vector>

#include "engine/object.h"

class BaseActivity;
class BaseFragment;
class ClassInfo;

// The pages of an activity. The newest is seen; those below are hidden and paused until it goes.
class FragmentStackManager {
 public:
  static constexpr int FLAG_BRING_FROM_STACK = 1;  // an older page of the class comes up, if there is one
  static constexpr int FLAG_CLEAR_STACK = 16;      // all other pages end
  static constexpr int FLAG_FINISH_CURRENT = 256;  // the current page ends, but for the activity's root page

  explicit FragmentStackManager(BaseActivity& activity) : mActivity(activity) {}

  // The page is there at once, to be given its data. It takes over from the current one in the next frame.
  BaseFragment& StartFragment(const ClassInfo& type, int flags);
  // Ends the current page. False when there is none, or it is the activity's root page.
  bool Back();

  BaseFragment* GetCurrentFragment() const;
  BaseFragment* GetFragmentFromStack(const ClassInfo& type) const;  // the oldest of exactly that class
  size_t GetCount() const { return mFragmentStack.size(); }
  bool IsFragmentTransitioning() const { return mIsFragmentTransitioning; }

  // With the activity.
  void CallOnPause();
  void CallOnResume();

 private:
  void Open(BaseFragment& page, int flags, bool isFromStack);
  void EndCurrent();
  bool EndOver();  // those on top whose content is gone. True if there were any
  void Show(BaseFragment& page);

  BaseActivity& mActivity;
  std::vector<Handle<BaseFragment>> mFragmentStack;  // the oldest first
  bool mIsFragmentTransitioning = false;
};

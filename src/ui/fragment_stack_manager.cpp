#include "ui/fragment_stack_manager.h"

#include <algorithm>

#include "core/device/main_thread.h"
#include "ui/base_activity.h"
#include "ui/base_fragment.h"

namespace {

// A page hears of it first, then what lives in it.
void Tell(BaseFragment& page, void (BaseTemplateController::*hook)()) {
  (page.*hook)();
  page.mSubControllers.ForEach([hook](BaseUtilityController& controller) { (controller.*hook)(); });
}

}  // namespace

BaseFragment* FragmentStackManager::GetCurrentFragment() const {
  return mFragmentStack.empty() ? nullptr : mFragmentStack.back().Get();
}

BaseFragment* FragmentStackManager::GetFragmentFromStack(const ClassInfo& type) const {
  for (const Handle<BaseFragment>& page : mFragmentStack) {
    if (page && &page->GetClass() == &type) return page.Get();
  }
  return nullptr;
}

// ---- Opening

BaseFragment& FragmentStackManager::StartFragment(const ClassInfo& type, int flags) {
  BaseFragment* current = GetCurrentFragment();
  BaseFragment* page = flags & FLAG_BRING_FROM_STACK ? GetFragmentFromStack(type) : nullptr;
  bool isFromStack = page && page != current;
  if (isFromStack) {
    std::erase(mFragmentStack, page);
  } else {
    page = &mActivity.CreatePrefab<BaseFragment>(type.GetName(), mActivity.GetScreensParent(), true);
  }
  if (!current) {
    mFragmentStack.push_back(*page);
    Show(*page);
    return *page;
  }
  mIsFragmentTransitioning = true;
  current->Hide();
  MainThread::InvokeInNextFrame([=, this, activity = Handle(mActivity), page = Handle(page)] {
    if (!activity) return;
    if (page) {
      Open(*page, flags, isFromStack);
    } else if (BaseFragment* left = GetCurrentFragment()) {  // the new page has gone already
      Show(*left);
    }
  });
  return *page;
}

void FragmentStackManager::Open(BaseFragment& page, int flags, bool isFromStack) {
  BaseFragment* current = GetCurrentFragment();
  if (flags & FLAG_CLEAR_STACK) {
    for (const Handle<BaseFragment>& other : std::exchange(mFragmentStack, {})) {
      if (other) other->Destroy();
    }
  } else if (current && flags & FLAG_FINISH_CURRENT && !current->IsRootFragment()) {
    current->Destroy();
    mFragmentStack.pop_back();
    EndOver();
  } else if (current) {
    current->Hide();  // two pages may have been asked for in one frame
    if (current->IsOnStartCalled()) Tell(*current, &BaseTemplateController::OnPause);
  }
  mFragmentStack.push_back(page);
  Show(page);
  if (isFromStack) Tell(page, &BaseTemplateController::OnResume);
}

void FragmentStackManager::Show(BaseFragment& page) {
  page.Show([this] { mIsFragmentTransitioning = false; });
}

// ---- Going back

bool FragmentStackManager::Back() {
  BaseFragment* current = GetCurrentFragment();
  if (!current || current->IsRootFragment()) return false;
  EndCurrent();
  EndOver();
  if (BaseFragment* below = GetCurrentFragment()) {
    Show(*below);
    if (below->IsOnStartCalled()) Tell(*below, &BaseTemplateController::OnResume);
  }
  return true;
}

void FragmentStackManager::EndCurrent() {
  BaseFragment* current = GetCurrentFragment();
  mFragmentStack.pop_back();
  current->Hide();
  current->Destroy();
}

bool FragmentStackManager::EndOver() {
  const size_t count = GetCount();
  while (GetCurrentFragment() && GetCurrentFragment()->IsOver()) EndCurrent();
  return GetCount() < count;
}

// ---- With the activity

void FragmentStackManager::CallOnPause() {
  for (const Handle<BaseFragment>& page : std::vector(mFragmentStack)) {
    if (page) Tell(*page, &BaseTemplateController::OnPause);
  }
}

void FragmentStackManager::CallOnResume() {
  if (EndOver() && GetCurrentFragment()) Show(*GetCurrentFragment());
  for (const Handle<BaseFragment>& page : std::vector(mFragmentStack)) {
    if (page) Tell(*page, &BaseTemplateController::OnResume);
  }
}

/*
 * Links each child field into a list that its controller heads, and later walks that list to find
 * the views.
 */
#include "core/controller/child.h"

#include <string>

#include "core/controller/base_template_controller.h"
#include "engine/attribute.h"

BoundChild::BoundChild(BaseTemplateController* owner, const char* path, bool isOptional)
    : mOwner(*owner), mNext(owner->mBoundChildren), mPath(path), mIsOptional(isOptional) {
  owner->mBoundChildren = this;
}

// Leaves mIsBound false, so each use before BindAll searches anew.
void BoundChild::LookUp() const { const_cast<BoundChild*>(this)->Bind(mOwner.GetNode(), mPath); }

void BoundChild::BindAll(BaseTemplateController& owner) {
  std::string missing;
  for (BoundChild* child = owner.mBoundChildren; child; child = child->mNext) {
    child->mIsBound = true;
    if (!child->Bind(owner.GetNode(), child->mPath) && !child->mIsOptional) {
      // The list runs from the last field to the first, so each name is put in front: with A and B
      // missing, B comes first and the text ends as "A", "B".
      missing = "\"" + std::string(child->mPath) + "\"" + (missing.empty() ? "" : ", ") + missing;
    }
  }
  if (!missing.empty()) throw LayoutError("what its class needs isn't there: " + missing);
}

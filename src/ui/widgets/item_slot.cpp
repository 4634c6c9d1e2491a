/*
 * Shows an item through one of three kinds of child, by its type and whether it is a prefab, and
 * hides the other two. The slot may lack some of the children: Choose skips those, and what it
 * returns is null then.
 */
#include "ui/widgets/item_slot.h"

#include "core/controller/view_utils.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/addressable_prefab_view.h"

namespace {

// Shows the child if it is meant, and hides it otherwise.
template <class T>
T* Choose(Node& slot, const char* name, bool isMeant) {
  T* view = nullptr;
  for (const std::string prefix : {"", "Addressable"}) {
    Node* child = slot.FindChild(prefix + name);
    if (!child) continue;
    child->SetActive(isMeant);
    // If both names exist, both nodes are switched alike, but the "Addressable" one, looked up
    // last, is the one returned.
    view = child->GetComponent<T>();
  }
  return isMeant ? view : nullptr;
}

}  // namespace

void ShowItem(Node& slot, const Item* item) {
  slot.SetActive(item);
  if (!item) return;
  bool isCelebration = item->type == ItemType::GOAL_CELEBRATION;
  // Exactly one of the three flags is true, so a slot that served another kind of item before
  // shows no leftover of it.
  bool isPrefab = !isCelebration && item->isPrefab, isImage = !isCelebration && !item->isPrefab;
  auto* celebration = Choose<KeyedView>(slot, "GoalCelebrationView", isCelebration);
  auto* prefab = Choose<AddressablePrefabView>(slot, "PrefabView", isPrefab);
  auto* image = Choose<AddressableImageView>(slot, "ImageView", isImage);
  if (celebration) celebration->SetKey(item->key);
  if (prefab) prefab->SetPrefab(item->key + "_uiprefab");
  if (image) image->SetImage(item->key + (item->type == ItemType::BALL ? "_ui" : ""));
}

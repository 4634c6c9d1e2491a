#pragma once

#include <string>

class Node;
struct Item;

// A view that shows the thing of a key: a goal celebration, a ball's trail.
class KeyedView {
 public:
  virtual void SetKey(const std::string& key) = 0;

 protected:
  ~KeyedView() = default;
};

// Shows an item of the collection, or nothing for null, in a node with a child for each way to show one:
// "GoalCelebrationView" (a KeyedView), "ImageView" and "PrefabView", or the last two with "Addressable" in front.
void ShowItem(Node& slot, const Item* item);

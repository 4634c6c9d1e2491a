/*
 * Runs the layout rules that are alive, in an order that lets sizes flow up and places flow down
 * the hierarchy. Rules enter a shared list when they are constructed and leave it when destroyed;
 * Apply picks the active ones under a node.
 */
#include "engine/layout.h"

#include <algorithm>
#include <vector>

#include "engine/node.h"

namespace {

std::vector<LayoutRule*> sRules;

// How far the node is below the top (or the root, without one); -1 when it isn't, or not active there.
int DepthBelow(const Node* top, const Node& node) {
  int depth = 0;
  for (const Node* at = &node; at; at = at->GetParent(), depth++) {
    // Checked before the node's activity, so a rebuild works for a top that is itself inactive.
    if (at == top) return depth;
    if (!at->IsActive() || at->IsGone()) return -1;
  }
  return top ? -1 : depth;
}

}  // namespace

LayoutRule::LayoutRule() { sRules.push_back(this); }
LayoutRule::~LayoutRule() { std::erase(sRules, this); }

void Layout::Update() { LayoutRule::Apply(nullptr); }
void Layout::Rebuild(Node& top) { LayoutRule::Apply(&top); }

void LayoutRule::Apply(Node* top) {
  struct Entry {
    int depth;
    LayoutRule* rule;
  };
  std::vector<Entry> entries;
  for (LayoutRule* rule : sRules) {
    int depth = rule->IsEnabled() && !rule->IsGone() ? DepthBelow(top, rule->GetNode()) : -1;
    if (depth >= 0) entries.push_back({depth, rule});
  }
  // Stable: rules of equal depth keep the order of their construction.
  std::stable_sort(entries.begin(), entries.end(),
                   [](const Entry& a, const Entry& b) { return a.depth < b.depth; });
  for (Axis axis : {WIDTH, HEIGHT}) {
    // Children first, so a parent measures sizes that are already settled.
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) entry->rule->FitContent(axis);
    for (const Entry& entry : entries) entry.rule->PlaceChildren(axis, top != nullptr);
  }
}

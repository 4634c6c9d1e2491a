/*
 * Keeps the tree of nodes, with their components, activity and transforms. Every move goes through
 * Detach and Attach, which edit either the parent's children or the scene's roots and carry a new
 * scene down the subtree. Changes of activity run downwards through Refresh, while world
 * transforms are not stored but worked out by walking up to the root on each call. Destroy only
 * marks a node and hands it to the Loop.
 */
#include "engine/node.h"

#include <algorithm>

#include "engine/loop.h"
#include "engine/rectangle.h"
#include "engine/scene.h"

Node& Node::Create(std::string name, Node* parent) {
  Node* node = new Node(std::move(name));
  node->Attach(parent, parent ? parent->mScene : &Scenes::GetActiveData(), -1);
  return *node;
}

Node::~Node() {
  // A child's destructor doesn't detach it, so the list stays unchanged during this loop.
  for (Node* child : mChildren) delete child;
}

std::string Node::GetPath() const { return mParent ? mParent->GetPath() + "/" + mName : mName; }

// ---- Activity

bool Node::IsActiveInHierarchy() const {
  for (const Node* node = this; node; node = node->mParent) {
    if (!node->mIsActive) return false;
  }
  return true;
}

void Node::SetActive(bool isActive) {
  if (mIsActive == isActive) return;
  mIsActive = isActive;
  // Below an inactive ancestor the switch changes nothing in effect, so nobody needs to be told.
  if (!mParent || mParent->IsActiveInHierarchy()) Refresh();
}

// Components are walked by index because a callback may add one and make the vector move its
// contents.
void Node::Refresh() {
  // Callbacks may add, move and destroy; nothing is freed before the frame ends, so a copy is safe to walk.
  for (size_t i = 0; i < mComponents.size(); i++) mComponents[i]->Refresh();
  std::vector<Node*> children = mChildren;
  for (Node* child : children) {
    // A callback may have moved the child elsewhere since the copy was made. An inactive child is
    // off either way, and so is all below it.
    if (child->mParent == this && child->mIsActive) child->Refresh();
  }
}

void Node::Destroy() {
  if (mIsGone) return;
  mIsGone = true;
  Loop::AddDoomed(*this);
}

// ---- Hierarchy

Node& Node::GetRoot() {
  Node* node = this;
  while (node->mParent) node = node->mParent;
  return *node;
}

bool Node::IsBelow(const Node& ancestor) const {
  for (const Node* node = this; node; node = node->mParent) {
    if (node == &ancestor) return true;
  }
  return false;
}

void Node::Attach(Node* parent, SceneData* scene, int index) {
  if (mIsBuried || (parent && parent->mIsBuried)) throw std::logic_error("too late to move " + mName);
  mParent = parent;
  // A new node has no scene yet, so its first Attach always comes through here.
  if (mScene != scene) SetSceneBelow(scene);
  std::vector<Node*>& siblings = parent ? parent->mChildren : scene->roots;
  siblings.insert(index < 0 ? siblings.end() : siblings.begin() + index, this);
}

// Must run before mParent or mScene changes, as they tell which list holds the node.
void Node::Detach() { std::erase(mParent ? mParent->mChildren : mScene->roots, this); }

void Node::SetSceneBelow(SceneData* scene) {
  Walk([scene](Node& node) { node.mScene = scene; });
}

void Node::SetParent(Node* parent, Keep keep) {
  // A node counts as below itself, so this refuses the node as its own parent too. The check comes
  // before Detach, while the tree is still whole.
  if (parent && parent->IsBelow(*this)) throw std::logic_error(mName + " can't move below itself");
  // The world place has to be read before Attach replaces the parent it is worked out from.
  Vec3 position = GetPosition();
  Vec2 scale = GetWorldScale();
  float rotation = GetWorldRotation();
  Detach();
  Attach(parent, parent ? parent->mScene : &Scenes::GetActiveData(), -1);
  if (keep == Keep::WORLD_PLACE) {
    Vec2 above = parent ? parent->GetWorldScale() : Vec2{1, 1};
    // A world scale of 2 below a parent of 4 becomes a local 0.5. Below a scale of 0 no value
    // would restore it, so 0 avoids the division.
    mScale = {above.x != 0 ? scale.x / above.x : 0, above.y != 0 ? scale.y / above.y : 0};
    mRotation = rotation - (parent ? parent->GetWorldRotation() : 0);
    SetPosition(position);
  }
  // The new ancestors may be active where the old ones were not, or the reverse.
  Refresh();
}

int Node::GetSiblingIndex() const {
  const std::vector<Node*>& siblings = mParent ? mParent->mChildren : mScene->roots;
  return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Node::SetSiblingIndex(int index) {
  Detach();
  // Counted without the node itself: among three siblings, an index of 9 becomes 2, the end of the
  // two that are left.
  size_t count = mParent ? mParent->mChildren.size() : mScene->roots.size();
  Attach(mParent, mScene, std::clamp(index, 0, int(count)));
}

void Node::SurviveSceneChanges() {
  if (mParent) throw std::logic_error("only a root can survive scene changes: " + GetPath());
  Detach();
  Attach(nullptr, &Scenes::GetSurvivors(), -1);
}

// ---- Components

Component& Node::AddComponent(const ClassInfo& type) {
  if (mIsBuried) throw std::logic_error("too late to add " + type.GetName() + " to " + mName);
  // Needs come first, with their own needs in turn, so they are there when this component gets its
  // Refresh. A component of a derived class meets the need as well.
  for (const ClassInfo* needed : type.GetNeeds()) {
    bool isThere = std::any_of(mComponents.begin(), mComponents.end(), [needed](const auto& c) {
      return !c->IsGone() && c->GetClass().DerivesFrom(*needed);
    });
    if (!isThere) AddComponent(*needed);
  }
  mComponents.push_back(type.Create());
  // The vector holds pointers, so this reference stays good even if Refresh adds more components.
  Component& component = *mComponents.back();
  component.mNode = this;
  component.mClass = &type;
  if (auto* rectangle = dynamic_cast<Rectangle*>(&component)) mRectangle = rectangle;
  Loop::Add(component);
  component.Refresh();
  return component;
}

// ---- Looking up

Node* Node::FindChild(std::string_view path) const {
  if (path.empty()) return const_cast<Node*>(this);
  size_t slash = path.find('/');
  std::string_view first = path.substr(0, slash);
  for (Node* child : mChildren) {
    if (child->mName == first) {
      if (slash == std::string_view::npos) return child;
      // Only the first child with a fitting name is followed: if the rest of the path isn't below
      // it, a later child of the same name is not tried.
      return child->FindChild(path.substr(slash + 1));
    }
  }
  return nullptr;
}

Node* Node::FindBelow(std::string_view path) const {
  if (Node* found = FindChild(path)) return found;
  for (Node* child : mChildren) {
    if (Node* found = child->FindBelow(path)) return found;
  }
  return nullptr;
}

// ---- Transform

Vec3 Node::GetLocalPosition() const {
  if (!mRectangle) return mPosition;
  // With a rectangle, x and y come from its layout and only z from mPosition.
  return {mRectangle->GetOrigin() + mRectangle->GetAnchoredPosition(), mPosition.z};
}

void Node::SetLocalPosition(Vec3 position) {
  mPosition = position;
  if (mRectangle) mRectangle->SetAnchoredPosition(position.XY() - mRectangle->GetOrigin());
}

Vec3 Node::GetPosition() const {
  Vec3 local = GetLocalPosition();
  if (!mParent) return local;
  float z = local.z;
  // Depths simply add up; neither scale nor rotation touches them.
  for (const Node* node = mParent; node; node = node->mParent) z += node->mPosition.z;
  return {mParent->GetTransform() * local.XY(), z};
}

void Node::SetPosition(Vec3 position) {
  if (!mParent) return SetLocalPosition(position);
  float z = position.z;
  // The reverse of GetPosition: a world z of 5 below ancestors with 1 and 2 gives a local 2.
  for (const Node* node = mParent; node; node = node->mParent) z -= node->mPosition.z;
  SetLocalPosition({mParent->GetTransform().Inverse() * position.XY(), z});
}

Vec2 Node::GetWorldScale() const { return mParent ? mParent->GetWorldScale() * mScale : mScale; }

float Node::GetWorldRotation() const { return mParent ? mParent->GetWorldRotation() + mRotation : mRotation; }

Affine Node::GetLocalTransform() const { return Affine::Of(GetLocalPosition().XY(), mRotation, mScale); }

Affine Node::GetTransform() const {
  // The parent's transform stands on the left, so a point passes through the local one first.
  return mParent ? mParent->GetTransform() * GetLocalTransform() : GetLocalTransform();
}

#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/component.h"
#include "engine/math.h"
#include "engine/object.h"

class Rectangle;
struct SceneData;

// A place in the hierarchy of a scene: a name, a transform, components, and children in order. Its parent owns it, a root
// belongs to its scene. Depth (z) only sorts what is drawn in the world; scale has no z.
class Node final : public Object {
 public:
  // A new empty node, last among the parent's children; without a parent a root of the active scene.
  static Node& Create(std::string name, Node* parent = nullptr);
  ~Node() override;

  const std::string& GetName() const { return mName; }
  void SetName(std::string name) { mName = std::move(name); }
  const std::string& GetTag() const { return mTag; }
  void SetTag(std::string tag) { mTag = std::move(tag); }
  std::string GetPath() const;  // from the root, for log lines

  bool IsActive() const { return mIsActive; }  // its own switch
  bool IsActiveInHierarchy() const;            // and that of every ancestor
  void SetActive(bool isActive);

  // Destroys it with all below it at the end of the frame. Until then it is there and can be called.
  void Destroy();
  bool IsGone() const override { return mIsGone; }

  // ---- Hierarchy
  Node* GetParent() const { return mParent; }
  Node& GetRoot();
  const std::vector<Node*>& GetChildren() const { return mChildren; }
  bool IsBelow(const Node& ancestor) const;  // a node is below itself
  enum class Keep { LOCAL_PLACE, WORLD_PLACE };
  void SetParent(Node* parent, Keep keep = Keep::LOCAL_PLACE);
  int GetSiblingIndex() const;
  void SetSiblingIndex(int index);  // clamped: 0 is drawn first, a large number last
  SceneData* GetScene() const { return mScene; }
  // Takes a root out of its scene, so that loading another one leaves it alone.
  void SurviveSceneChanges();

  // ---- Components. T may be a class, a base class or an interface.
  template <class T>
  T& AddComponent() {
    return static_cast<T&>(AddComponent(ClassInfo::Of<T>()));
  }
  Component& AddComponent(const ClassInfo& type);
  template <class T>
  T* GetComponent() const {
    for (const auto& component : mComponents) {
      if (!component->IsGone()) {
        if (T* match = dynamic_cast<T*>(component.get())) return match;
      }
    }
    return nullptr;
  }
  template <class T>
  T& EnsureComponent() {
    T* component = GetComponent<T>();
    return component ? *component : AddComponent<T>();
  }
  const std::vector<std::unique_ptr<Component>>& GetComponents() const { return mComponents; }
  Rectangle* GetRectangle() const { return mRectangle; }  // null for nodes of the world

  // ---- Looking up. Inactive nodes are found too.
  // By a path of names ("Panel/Title") below this node; "" is the node itself.
  Node* FindChild(std::string_view path) const;
  // FindChild here, then the whole search in each child, in order.
  Node* FindBelow(std::string_view path) const;
  // Calls `visit` on this node and all below it, parents first.
  template <class F>
  void Walk(F&& visit) {
    visit(*this);
    for (size_t i = 0; i < mChildren.size(); i++) mChildren[i]->Walk(visit);
  }

  // ---- Transform. Local: as the parent sees it. A canvas makes screen pixels the world of what is below it.
  Vec3 GetLocalPosition() const;
  void SetLocalPosition(Vec3 position);
  Vec3 GetPosition() const;
  void SetPosition(Vec3 position);
  Vec2 GetScale() const { return mScale; }
  void SetScale(Vec2 scale) { mScale = scale; }
  void SetScale(float scale) { mScale = {scale, scale}; }
  Vec2 GetWorldScale() const;                      // without turns: the product of the scales up to the root
  float GetRotation() const { return mRotation; }  // degrees, counter-clockwise
  void SetRotation(float degrees) { mRotation = degrees; }
  float GetWorldRotation() const;
  Affine GetLocalTransform() const;  // from here to the parent
  Affine GetTransform() const;       // from here to the world

 private:
  friend class Component;
  friend class Loop;
  friend class Scenes;

  explicit Node(std::string name) : mName(std::move(name)) {}
  void Attach(Node* parent, SceneData* scene, int index);
  void Detach();
  void Refresh();  // tells the components below that the node's activity may have changed
  void SetSceneBelow(SceneData* scene);

  std::string mName, mTag;
  Node* mParent = nullptr;
  SceneData* mScene = nullptr;
  std::vector<Node*> mChildren;  // owned
  std::vector<std::unique_ptr<Component>> mComponents;
  Rectangle* mRectangle = nullptr;
  Vec3 mPosition;
  Vec2 mScale{1, 1};
  float mRotation = 0;
  bool mIsActive = true, mIsGone = false;
  bool mIsBuried = false;  // its components have had their last callbacks
  bool mIsLoose = false;   // freed by itself, not by its parent
};

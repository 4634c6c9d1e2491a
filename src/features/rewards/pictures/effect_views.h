#pragma once

#include "engine/rectangle.h"
#include "ui/widgets/addressable_prefab_view.h"
#include "ui/widgets/item_slot.h"

// Things of the collection that are effects, shown on a screen: each a template of particles and shapes, drawn for a
// square whose side its kind has, and scaled to the view's height.
class EffectView : public View, public KeyedView {
 public:
  void SetKey(const std::string& key) override;

 protected:
  EffectView(float side, const char* ending = "") : mSide(side), mEnding(ending) {}

  template <class T>
  static T& Create(Node& parent, const std::string& key, Vec2 size) {
    T& view = CreatePrefab<T>(&parent);
    view.GetRectTransform()->SetSizeDelta(size);
    view.SetKey(key);
    return view;
  }
  virtual void OnEffectLoaded(Node& effect) {}

  Child<AddressablePrefabView> prefabView{this, "PrefabView"};

 private:
  void Refresh();

  const float mSide;
  const char* const mEnding;
  std::string mKey;
};

class BallTrailView final : public EffectView {
 public:
  BallTrailView() : EffectView(240, "_ui") {}
  static BallTrailView& Create(Node& parent, const std::string& key, Vec2 size) {
    return EffectView::Create<BallTrailView>(parent, key, size);
  }
};

class GoalCelebrationView final : public EffectView {
 public:
  GoalCelebrationView() : EffectView(384) {}
  static GoalCelebrationView& Create(Node& parent, const std::string& key, Vec2 size) {
    return EffectView::Create<GoalCelebrationView>(parent, key, size);
  }
};

// Goes off every two seconds, or when it is told to. Among other things it stands still at its brightest moment.
class GoalExplosionView final : public EffectView {
 public:
  GoalExplosionView() : EffectView(800) {}
  static GoalExplosionView& Create(Node& parent, const std::string& key, Vec2 size) {
    return EffectView::Create<GoalExplosionView>(parent, key, size);
  }
  static GoalExplosionView& CreateStill(Node& parent, const std::string& key, Vec2 size);

  void SetKey(const std::string& key) override { SetKey(key, true); }
  void SetKey(const std::string& key, bool isAutoPlayParticleEnabled);
  void SetStillKey(const std::string& key);
  void PlayParticleAnim();  // as soon as it is loaded
  void StopParticleAnim();

 private:
  void OnEffectLoaded(Node& effect) override;
  void HoldStill();

  bool mIsStill = false;
  bool mIsAutoPlayParticleEnabled = true, mIsPlayParticleWhenLoaded = false;
};

/*
 * Loads the effect for a key, scales it to the view and controls the particles of explosions.
 * SetKey stores the key and posts Refresh, which loads the prefab and passes it to OnEffectLoaded.
 * There an explosion is frozen, repeated, played once or left waiting.
 */
#include "features/rewards/pictures/effect_views.h"

#include "engine/particles.h"

REGISTER(EffectView, View);
REGISTER(BallTrailView, EffectView);
REGISTER(GoalCelebrationView, EffectView);
REGISTER(GoalExplosionView, EffectView);

namespace {

template <class F>
void ForAllParticles(Node& effect, F action) {
  effect.Walk([&](Node& node) {
    if (auto* particles = node.GetComponent<Particles>()) action(*particles);
  });
}

}  // namespace

void EffectView::SetKey(const std::string& key) {
  mKey = key;
  Post({this, &EffectView::Refresh});
}

void EffectView::Refresh() {
  prefabView->SetPrefab(mKey.empty() ? "" : mKey + mEnding, [this](Node* effect) {
    if (!effect) return;
    // Height over the side that the effect was drawn for: 280 / 800 = 0.35 for an explosion.
    effect->SetScale(GetRectTransform()->GetSize().y / mSide);
    OnEffectLoaded(*effect);
  });
}

// ---- Explosions

void GoalExplosionView::SetKey(const std::string& key, bool isAutoPlayParticleEnabled) {
  mIsAutoPlayParticleEnabled = isAutoPlayParticleEnabled;
  // Ends the repetition started for the previous key; OnEffectLoaded starts a new one if it is
  // wanted.
  CancelRepeatingAction({this, &GoalExplosionView::PlayParticleAnim});
  EffectView::SetKey(key);
}

GoalExplosionView& GoalExplosionView::CreateStill(Node& parent, const std::string& key, Vec2 size) {
  // Created without a key, so that mIsStill is set before the real one is asked for.
  GoalExplosionView& view = EffectView::Create<GoalExplosionView>(parent, "", size);
  view.SetStillKey(key);
  return view;
}

void GoalExplosionView::SetStillKey(const std::string& key) {
  mIsStill = true;
  SetKey(key, false);
}

void GoalExplosionView::HoldStill() {
  if (Node* effect = prefabView->GetInstance()) {
    ForAllParticles(*effect, [](Particles& particles) { particles.simulationSpeed = 0; });
  }
}

void GoalExplosionView::OnEffectLoaded(Node& effect) {
  if (mIsStill) {
    const float BRIGHTEST = 0.17f, CLOSER = 1.6f;  // seconds; of a small picture
    effect.SetScale(effect.GetScale() * CLOSER);
    // HoldStill leaves the speed at 0, so it is put back to 1 before the restart. After 0.17
    // seconds HoldStill freezes the particles again.
    ForAllParticles(effect, [](Particles& particles) { particles.simulationSpeed = 1, particles.Restart(); });
    InvokeDelayedAction(BRIGHTEST, {this, &GoalExplosionView::HoldStill});
    return;
  }
  ForAllParticles(effect, [](Particles& particles) { particles.Stop(), particles.Clear(); });
  if (mIsAutoPlayParticleEnabled) {
    InvokeRepeatingAction(2, {this, &GoalExplosionView::PlayParticleAnim}, true);
  } else if (std::exchange(mIsPlayParticleWhenLoaded, false)) {
    PlayParticleAnim();
  }
}

void GoalExplosionView::PlayParticleAnim() {
  Node* effect = prefabView->GetInstance();
  // Without an effect the request is remembered for OnEffectLoaded; with one it is carried out now
  // and the flag is cleared.
  mIsPlayParticleWhenLoaded = !effect;
  if (effect) ForAllParticles(*effect, [](Particles& particles) { particles.Restart(); });
}

void GoalExplosionView::StopParticleAnim() {
  // Drops a waiting request too, or it would still be played after loading.
  mIsPlayParticleWhenLoaded = false;
  CancelRepeatingAction({this, &GoalExplosionView::PlayParticleAnim});
  if (Node* effect = prefabView->GetInstance()) {
    ForAllParticles(*effect, [](Particles& particles) { particles.Stop(), particles.Clear(); });
  }
}

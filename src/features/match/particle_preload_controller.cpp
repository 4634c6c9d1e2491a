#include "features/match/particle_preload_controller.h"

#include <set>

#include "features/match/cosmetics.h"
#include "features/match/pad/vibration_utils.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "ui/widgets/addressable_prefab_view.h"

REGISTER(ParticlePreloadController, BaseController);

void ParticlePreloadController::PrepareUi() {
  BaseController::PrepareUi();
  VibrationUtils::Preload();
  for (const char* key : {"gc_default", "ge_default", "bt_default", "KickFlash", "PowerKickFlash"})
    AddressablePrefabView::Create(GetNode(), key, true, 100, 100);
}

void ParticlePreloadController::OnGameMeJoined(const Ref<Match>& match) {
  std::set<std::string> keys;
  for (const Ref<MatchPlayer>& matchPlayer : match->matchPlayers) {
    const Ref<Player>& player = matchPlayer->player;
    if (!player) continue;
    keys.insert(ChooseCosmetic(player->GetEquippedGoalCelebrationItem(), "gc_"));
    keys.insert(ChooseCosmetic(player->GetEquippedGoalExplosionItem(), "ge_"));
    keys.insert(ChooseCosmetic(player->GetEquippedBallTrailItem(), "bt_"));
  }
  for (const std::string& key : keys) {
    if (!key.ends_with("_default")) AddressablePrefabView::Create(GetNode(), key, true, 100, 100);
  }
  InvokeDelayedAction(3, {this, &ParticlePreloadController::RemoveAllObjects});
}

void ParticlePreloadController::RemoveAllObjects() {
  for (Node* object : GetNode().GetChildren()) object->Destroy();
}

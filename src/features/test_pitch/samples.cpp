/*
 * Plays a short timed script on the test pitch by calling the panel and sending its events, as if
 * someone clicked.
 */
#include "engine/tween.h"
#include "features/test_pitch/game_play_test_activity.h"
#include "features/test_pitch/game_play_test_panel.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/map_types.h"

void GamePlayTestActivity::LetBotsPlay() {
  using Panel = GamePlayTestPanel;
  Node& hand = Node::Create("Hand");
  // The tweens hang on this node, so it has to outlast a change of scene for the later ones to
  // run.
  hand.SurviveSceneChanges();
  Tween::After(hand, 0.1f, [] {
    // This is a toggle: it starts auto play because the panel begins under manual control.
    Panel::instance->OnAutoButtonClick();
    SendEvent(Panel::EVENT_MAP_SIZE_CHANGED, MapSize::X4);
  });
  Tween::After(hand, 1.5f, [] {
    for (int i = 0; i < 3; i++) {
      for (const auto* event : {&Panel::EVENT_ADD_RED_BOT_CLICKED, &Panel::EVENT_ADD_BLUE_BOT_CLICKED}) {
        const Ref<PlayerPower> power = GetInventory()->GetCharacter()->GetPlayerPower();
        SendEvent(*event, power, 10);
      }
    }
  });
  Tween::After(hand, 1.6f, [] { SendEvent(Panel::EVENT_RED_SANTRA_CLICKED); });
}

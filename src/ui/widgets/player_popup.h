#pragma once

#include "core/tools/layout_extension.h"
#include "ui/widgets/menu_popup.h"

struct Player;

// A menu on a player: a bubble at their name with what can be done about them. It closes after each choice, and when
// the player has gone. The template "PlayerMenu" brings its parts.
class PlayerPopup : public MenuPopup {
 protected:
  template <class T>
  static T& Create(const Ref<Player>& player, ViewTarget target, Node& parent) {
    T& popup = CreatePrefab<T>(&parent);
    popup.mPlayer = player;
    popup.mTarget = target.operator->();
    return popup;
  }

  // Asks first.
  void OfferToKick(View& button, const char* kickKey, const char* cancelKey,
                   std::function<void(int id)> kick);
  void HideIfAbout(const Player& player);

  Ref<Player> mPlayer;
};

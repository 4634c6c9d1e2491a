#pragma once

#include "core/controller/listeners.h"
#include "ui/widgets/player_popup.h"

// What the admin of a party can do about a member.
class PartyPlayerPopup final : public PlayerPopup, public PartyListener {
 public:
  static void Show(const Ref<Player>& player, ViewTarget target, Node& parent) {
    Create<PartyPlayerPopup>(player, target, parent);
  }

  void SetListeners() override;
  void OnPartyPlayerKicked(const Ref<Player>& player) override { HideIfAbout(*player); }
  void OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) override {
    HideIfAbout(*player);
  }

 private:
  Child<View> btnProfile{this, "ProfileButton"}, btnKick{this, "KickButton"};
};

/*
 * Declares the popup that opens on a lobby member. HasSomethingAbout tells beforehand whether it
 * would offer more than the profile, and Show creates it.
 */
#pragma once

#include "core/controller/listeners.h"
#include "ui/widgets/player_popup.h"

// What the admin and the referees of a lobby can do about a member, or themselves.
class LobbyPlayerPopup : public PlayerPopup, public LobbyListener {
 public:
  static bool HasSomethingAbout(const Player& player);
  static void Show(const Ref<Player>& player, ViewTarget target, Node& parent) {
    Create<LobbyPlayerPopup>(player, target, parent);
  }

  void SetListeners() override;
  void ShowChoices() override;
  // Compares with the popup's own member, so that it stays open when somebody else goes.
  void OnLobbyPlayerLeft(const Ref<Player>& player) override { HideIfAbout(*player); }
  void OnLobbyPlayerKicked(const Ref<Player>& player) override { HideIfAbout(*player); }

 private:
  static bool IsMySkinSeen(const Player& player);
  void OfferReferee(View& button, bool isReferee);

  Child<View> btnProfile{this, "ProfileButton"}, btnSkin{this, "SkinButton"}, btnKick{this, "KickButton"},
      btnSetAsReferee{this, "SetAsRefereeButton"}, btnRemoveReferee{this, "RemoveRefereeButton"};
};

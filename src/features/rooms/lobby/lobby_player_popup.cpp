/*
 * Wires the buttons of a member's popup to their actions and decides which of them are seen.
 * Referee changes and kicks are sent to the servers and change nothing here; the popup closes when
 * the lobby's hooks report that its member has left or was kicked.
 */
#include "features/rooms/lobby/lobby_player_popup.h"

#include "core/tools/string_key.h"
#include "features/collection/skins/skin_fragment.h"
#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/rooms/lobby_messages.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER(LobbyPlayerPopup, PlayerPopup);

// Where all are equally strong, players are seen with their skins. Over a running match nobody makes one.
bool LobbyPlayerPopup::IsMySkinSeen(const Player& player) {
  return player.IsMe() && !IsCurrentActivity(ActivityType::GAME) && GetLobby() &&
         GetLobby()->GetGameMode() == GameMode::EQUAL;
}

// Asked before a popup is opened: a row in the team list shows the profile directly when this is
// false.
bool LobbyPlayerPopup::HasSomethingAbout(const Player& player) {
  return IsMeAdminOrReferee() || IsMySkinSeen(player);
}

void LobbyPlayerPopup::SetListeners() {
  PlayerPopup::SetListeners();
  Offer(*btnProfile, [this] { ProfileFragment::Show(*GetActivity(), mPlayer); });
  Offer(*btnSkin, [] { GetCurrentActivity()->StartFragment<SkinFragment>(); });
  OfferReferee(*btnSetAsReferee, true);
  OfferReferee(*btnRemoveReferee, false);
  OfferToKick(*btnKick, StringKey::LOBBY_FRAGMENT_KICK_DIALOG_KICK_BUTTON, StringKey::GLOBAL_BUTTON_CANCEL,
              [](int id) {
                // Lobby and chat room are on separate servers, so each is told. The lobby's
                // message also asks for a ban.
                KickPlayerFromLobbyData fromLobby;
                fromLobby.userId = id;
                fromLobby.isBanned = true;
                SendMediatorSocketData(fromLobby);
                KickPlayerLobbyChatRoomData fromChat;
                fromChat.userId = id;
                SendChatSocketData(fromChat);
              });
}

void LobbyPlayerPopup::OfferReferee(View& button, bool isReferee) {
  // The id is copied when the listeners are set, so mPlayer must be there by then.
  Offer(button, [id = mPlayer->id, isReferee] {
    SetLobbyPlayerRefereeData data;
    data.playerId = id;
    data.isReferee = isReferee;
    SendMediatorSocketData(data);
  });
}

// At most one of the two referee buttons is seen. For an admin who opens another member that is a
// referee, these are Kick and Remove; for oneself Kick is left out.
void LobbyPlayerPopup::ShowChoices() {
  const bool isAllowed = IsMeAdminOrReferee();
  btnSkin->SetVisible(IsMySkinSeen(*mPlayer));
  btnKick->SetVisible(isAllowed && !mPlayer->IsMe());
  btnSetAsReferee->SetVisible(isAllowed && !mPlayer->isReferee);
  btnRemoveReferee->SetVisible(isAllowed && mPlayer->isReferee);
}

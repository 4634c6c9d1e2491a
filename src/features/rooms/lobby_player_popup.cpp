/*
 * Offers referee changes and a kick for a lobby member, seen only by the admin and referees. The
 * buttons just send messages to the servers; nothing about the member is changed here.
 */
#include "features/rooms/lobby_player_popup.h"

#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/known.h"
#include "model/rooms/lobby_messages.h"
#include "net/servers.h"

REGISTER(LobbyPlayerPopup, PlayerPopup);

void LobbyPlayerPopup::SetListeners() {
  PlayerPopup::SetListeners();
  OfferReferee(*btnSetAsReferee, true);
  OfferReferee(*btnRemoveReferee, false);
  OfferToKick(*btnKick, StringKey::LOBBY_FRAGMENT_KICK_DIALOG_KICK_BUTTON, StringKey::GLOBAL_BUTTON_CANCEL,
              [](int id) {
                // Two messages, as the lobby and its chat room are on different servers. The first
                // also asks for a ban.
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
  // Copies the id, so that the request is about the member the popup was opened for.
  Offer(button, [id = mPlayer->id, isReferee] {
    SetLobbyPlayerRefereeData data;
    data.playerId = id;
    data.isReferee = isReferee;
    SendMediatorSocketData(data);
  });
}

void LobbyPlayerPopup::PrepareUi() {
  const bool isAllowed = IsMeAdminOrReferee();
  // Nobody can kick themselves, but the referee buttons remain for one's own entry.
  btnKick->SetVisible(isAllowed && !mPlayer->IsMe());
  btnSetAsReferee->SetVisible(isAllowed && !mPlayer->isReferee);
  btnRemoveReferee->SetVisible(isAllowed && mPlayer->isReferee);
  PlayerPopup::PrepareUi();  // the bubble is as large as what it offers
}

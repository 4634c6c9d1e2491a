#include "features/party/party_player_popup.h"

#include "core/tools/string_key.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/party/messages.h"
#include "net/servers.h"

REGISTER(PartyPlayerPopup, PlayerPopup);

void PartyPlayerPopup::SetListeners() {
  PlayerPopup::SetListeners();
  OfferToKick(*btnKick, StringKey::LOBBY_FRAGMENT_KICK_BUTTON, StringKey::GLOBAL_BUTTON_NO, [](int id) {
    KickPlayerPartyChatRoomData fromChat;
    fromChat.userId = id;
    SendChatSocketData(fromChat);
    KickPlayerFromPartyData fromParty;
    fromParty.userId = id;
    SendMediatorSocketData(fromParty);
  });
}

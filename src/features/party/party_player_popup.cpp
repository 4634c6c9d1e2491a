#include "features/party/party_player_popup.h"

#include "core/tools/string_key.h"
#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/party/messages.h"
#include "net/servers.h"
#include "ui/base_activity.h"

REGISTER(PartyPlayerPopup, PlayerPopup);

void PartyPlayerPopup::SetListeners() {
  PlayerPopup::SetListeners();
  Offer(*btnProfile, [this] { ProfileFragment::Show(*GetActivity(), mPlayer); });
  OfferToKick(*btnKick, StringKey::LOBBY_FRAGMENT_KICK_BUTTON, StringKey::GLOBAL_BUTTON_NO, [](int id) {
    KickPlayerPartyChatRoomData fromChat;
    fromChat.userId = id;
    SendChatSocketData(fromChat);
    KickPlayerFromPartyData fromParty;
    fromParty.userId = id;
    SendMediatorSocketData(fromParty);
  });
}

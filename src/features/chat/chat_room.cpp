#include "features/chat/chat_room.h"

#include "core/tools/string_key.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/chat_socket_types.h"
#include "model/clubs/records.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "model/rooms/records.h"
#include "net/servers.h"

namespace {

template <class Data, class Value, class Given>
void Send(Value Data::* field, const Given& value) {
  Data data;
  data.*field = value;
  SendChatSocketData(data);
}

template <class Data>
void Say(int, const std::string& text) {
  Send(&Data::text, text);
}

void SayToCommunity(int id, const std::string& text) {
  SendCommunityMessageData data;
  data.communityId = id;
  data.text = text;
  SendChatSocketData(data);
}

void JoinGlobal(int) {
  JoinGlobalChatRoomRequestData data;
  SendChatSocketData(data);
}

}  // namespace

const ChatRoom& ChatRoom::Of(ChatType type) {
  using Type = ChatSocketDataType;
  // In the order of the types.
  static const ChatRoom ALL[] = {
      {ChatType::RANKED_LOBBY, StringKey::CHAT_LAYOUT_TAB_MATCH, Type::RANKED_LOBBY_CHAT_MESSAGE_RECEIVED,
       [](int) { Send(&JoinRankedLobbyChatRoomData::rankedLobbyId, GetRankedLobby()->id); },
       Type::LEAVE_RANKED_LOBBY_CHAT_ROOM, Say<SendRankedLobbyChatMessage>, false, true, true},
      {ChatType::PARTY, StringKey::CHAT_LAYOUT_TAB_ROOM, Type::PARTY_CHAT_MESSAGE_RECEIVED,
       [](int) { Send(&JoinPartyChatRoomData::partyId, GetParty()->id); }, Type::LEAVE_PARTY_CHAT_ROOM,
       Say<SendPartyChatMessageData>, false, false, true},
      {ChatType::LOBBY, StringKey::CHAT_LAYOUT_TAB_ROOM, Type::LOBBY_CHAT_MESSAGE_RECEIVED,
       [](int) { Send(&JoinLobbyChatRoomData::lobbyId, GetLobby()->id); }, Type::LEAVE_LOBBY_CHAT_ROOM,
       Say<SendLobbyChatMessageData>, false, true, true},
      {ChatType::PUBLIC, StringKey::CHAT_LAYOUT_TAB_ROOM, Type::PUBLIC_CHAT_MESSAGE_RECEIVED,
       [](int) { Send(&JoinPublicChatRoomData::publicRoomId, GetPublicRoom()->id); }, Type::LEAVE_PUBLIC_ROOM,
       Say<SendPublicChatMessageData>, false, true, true},
      {ChatType::GLOBAL, StringKey::CHAT_LAYOUT_TAB_GLOBAL, Type::GLOBAL_CHAT_MESSAGE_RECEIVED, JoinGlobal,
       Type::LEAVE_GLOBAL_CHAT_ROOM, Say<SendGlobalChatMessageData>, true, false, false},
      {ChatType::COUNTRY, nullptr, Type::COUNTRY_CHAT_MESSAGE_RECEIVED,
       [](int) { Send(&JoinCountryChatData::countryId, GetUser()->countryId); }, Type::LEAVE_COUNTRY_CHAT,
       Say<SendCountryChatMessageData>, true, false, false},
      {ChatType::CLUB, StringKey::CHAT_LAYOUT_TAB_CLUB, Type::CLUB_CHAT_MESSAGE_RECEIVED,
       [](int) { Send(&JoinClubChatRoomData::clubId, GetClub()->id); }, nullptr, Say<SendClubChatMessageData>,
       false, false, false},
      {ChatType::COMMUNITY, nullptr, Type::COMMUNITY_CHAT_MESSAGE_RECEIVED,
       [](int id) { Send(&JoinCommunityChatRoomData::communityId, id); }, nullptr, SayToCommunity, true,
       false, false},
  };
  return ALL[size_t(type)];
}

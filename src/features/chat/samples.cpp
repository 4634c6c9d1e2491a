#include "core/tools/date_utils.h"
#include "engine/pointer.h"
#include "engine/tween.h"
#include "features/chat/chat_layout.h"
#include "features/chat/chat_list_layout.h"
#include "features/main_screen/main_fragment.h"
#include "features/match/game_activity.h"
#include "features/samples/sample_match.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/chat/records.h"
#include "model/chat_socket_types.h"
#include "model/clubs/records.h"
#include "model/communities/records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/rooms/records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

using Type = ChatSocketDataType;

struct Line {
  const char *name, *flag;
  int level;
  const char* text;
  int age;  // minutes
  std::vector<const char*> badges = {};
};

const int ME = 1, DEVELOPER = 12;

const std::vector<Line> EUROPE = {
    {"Aiko", "jp", 29, "Hello from Osaka!", 9},
    {"Big Ben", "gb", 47, "Evening all.", 9},
    {"Noor", "nl", 40, "Good evening, everybody. Have fun!", 8},
    {"Rico", "it", 6, "Nobody will ever read this.", 6},
    {nullptr, "", 0, "City Cup starts at eight: vexokick.example/cup", 5},
    {"Mirela", "it", 31, "Live in ten minutes!", 3, {"youtube", "twitch"}},
    {"Otto", "de", 18, "Who's up for a 3v3? We need a keeper who doesn't run off to score all the time.", 1},
    {"Lena", "fr", 24, "I'm in. My fox needs some air.", 0},
    {"kaya07", "tr", 14, "On my way!", 0},
};

// What must never spoil a screen.
const std::vector<Line> STRANGERS = {
    {"<size=900>Hugo", "fr", 12,
     "<size=300>LOOK</size> <link=\"http://a.b\">here</link> </color><br><br><b>!", 9},
    {"<color=#FF0000>Rex", "de", 3, "<color=#FFE14A>gold <color=#FF6BB5>and pink, never closed", 8},
    {"ليلى من الدار البيضاء", "ma", 22, "مرحبا بالجميع، من يريد أن يلعب؟", 7},
    {"Sunisa", "in", 22, "สวัสดีทุกคน วันนี้เล่นกันไหม", 6},
    {"👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦", "br", 22,
     "👨‍👩‍👧‍👦 👩🏽‍🚀 🇹🇷🇧🇷", 5},
    {"{|}RED{|}", "gr", 22, "{|} one mark makes no team", 4},
    {"Maximiliana von Hohenstein", "at", 99,
     "Donaudampfschifffahrtselektrizitätenhauptbetriebswerkbauunterbeamtengesellschaft"
     "Donaudampfschifffahrtselektrizitätenhauptbetriebswerkbauunterbeamtengesellschaft",
     3},
};

int GetCountryId(const std::string& flag) {
  for (int id = 1; known.countries.GetById(id); id++) {
    if (known.countries.GetById(id)->flagName == flag) return id;
  }
  return 0;
}

Ref<ChatMessage> MakeMessage(const Line& line) {
  auto message = std::make_shared<ChatMessage>();
  message->text = line.text;
  message->dateTime = DateUtils::GetEpochTimeSec() - 60 * line.age;
  message->isSystemMessage = !line.name;
  if (!line.name) return message;
  const std::string name = line.name;
  auto player = message->player = std::make_shared<Player>();
  player->id = name == "Lena" ? ME : name == "Noor" ? DEVELOPER : 100;
  player->username = name;
  player->level = line.level;
  player->countryId = GetCountryId(line.flag);
  player->isMuted = name == "Rico";
  for (const char* badge : line.badges) {
    auto held = std::make_shared<UserStreamerBadge>();
    held->badge = std::make_shared<StreamingBadge>();
    held->badge->displayKey = badge;
    player->userStreamerBadges.push_back(held);
  }
  return message;
}

template <class Data>
void HearFromChat(const ChatSocketDataType* type, Data data) {
  data.type = type->typeId;
  TellMessage(type, Ref<BaseChatSocketData>(std::make_shared<Data>(std::move(data))));
}

void Say(const ChatSocketDataType* room, const Line& line) {
  ChatMessageReceivedData data;
  data.chatMessage = MakeMessage(line);
  HearFromChat(room, data);
}

void JoinCountry(const std::vector<Line>& lines) {
  JoinCountryChatData data;
  for (const Line& line : lines) data.messages.push_back(MakeMessage(line));
  HearFromChat(Type::JOIN_COUNTRY_CHAT, data);
}

// Over the main screen, with a party, a club and a community.
void OpenOnMainScreen(const std::vector<Line>& lines) {
  GetUser()->countryId = GetCountryId("fr");
  ModelHooks::sIsDeveloper = [](int userId) { return userId == DEVELOPER; };
  known.party = std::make_shared<Party>();
  known.party->players = {MakeSamplePlayer(1), MakeSamplePlayer(4)};
  known.club = std::make_shared<Club>();
  auto community = std::make_shared<Community>();
  community->id = 7;
  community->name = "Night Owls";
  known.communities = {community};
  BaseController::GetCurrentActivity()->StartFragment<MainFragment>();
  ChatLayout::Create();
  Tween::After(*ChatLayout::instance, 0.5f, [lines] {
    ChatLayout::instance->SelectTab(ChatType::COUNTRY);
    JoinCountry(lines);
    for (int i = 0; i < 4; i++) Say(Type::CLUB_CHAT_MESSAGE_RECEIVED, EUROPE[0]);
    Tell(&PartyListener::OnPartyPlayerJoined, MakeSamplePlayer(4));
    Say(Type::PARTY_CHAT_MESSAGE_RECEIVED, EUROPE.back());
    Tell(&PartyListener::OnPartyPlayerLeft, GetParty(), MakeSamplePlayer(3));
    ChatLayout::instance->ShowLayout();
  });
}

// The player has said too much, and looks at older lines meanwhile.
void OpenWithPause() {
  OpenOnMainScreen(EUROPE);
  Tween::After(*ChatLayout::instance, 1, [] {
    ChatLayout::instance->SelectTab(ChatType::GLOBAL);
    for (int i = 0; i < 20; i++) Say(Type::GLOBAL_CHAT_MESSAGE_RECEIVED, EUROPE[size_t(i) % EUROPE.size()]);
    for (Node* node : ChatLayout::instance->Find<Node>("Lists").GetChildren()) {
      auto& list = *node->GetComponent<ChatListLayout>();
      if (!list.IsOf(ChatType::GLOBAL, 0)) continue;
      list.SetDraft("One more thing");
      for (int i = 0; i < 10; i++) list.CheckSpammer();
      Tween::After(list, 0.5f, [&list] { list.Find<RecyclerView>("List").SetScrollPosition(900); });
    }
  });
  Tween::After(*ChatLayout::instance, 2, [] {
    for (int i = 0; i < 6; i++) Say(Type::GLOBAL_CHAT_MESSAGE_RECEIVED, EUROPE[0]);
  });
}

// The list is full, and somebody speaks ten times a second.
void OpenBusyRoom() {
  std::vector<Line> lines;
  for (size_t i = 0; i < 99; i++) lines.push_back(EUROPE[i % EUROPE.size()]);
  OpenOnMainScreen(lines);
  Tween::After(*ChatLayout::instance, 0.1f, [] {
    Say(Type::COUNTRY_CHAT_MESSAGE_RECEIVED, EUROPE[6]);
  }).Loops(Tween::ENDLESS);
}

// Over a match with a banner, where the line has no room: a button on the panel's edge, by which it is dragged in.
void OpenByItsEdge() {
  CreateSampleMatch(*MapType::LEAGUE_CLASSIC_3V3);
  known.rankedLobby = MakeSampleRankedLobby(*MapType::LEAGUE_CLASSIC_3V3);
  ChatLayout::Create();
  Tween::After(*ChatLayout::instance, 0.5f, [] {
    SendEvent(GameActivity::EVENT_RANKED_MATCH_STARTED);
    ChatLayout::SetToggleButtonEnabled(true);
    for (const Line& line : EUROPE) Say(Type::RANKED_LOBBY_CHAT_MESSAGE_RECEIVED, line);
  });
}

const Sample SAMPLES[] = {
    {"ChatLayout", [] { OpenOnMainScreen(EUROPE); }},
    {"ChatLayoutStrangers", [] { OpenOnMainScreen(STRANGERS); }},
    {"ChatLayoutBusy", OpenBusyRoom},
    {"ChatLayoutPause", OpenWithPause},
    {"ChatLayoutEdge", OpenByItsEdge},
};

}  // namespace

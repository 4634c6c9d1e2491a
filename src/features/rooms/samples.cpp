/*
 * Opens the room browser, the lobby and their dialogs with made-up data, so that each can be
 * looked at without servers. The browser's lists are fed in as answers of the mediator, while a
 * lobby is put straight into the known state before its page starts. What needs a finished page,
 * such as a dialog, a drag or a popup, waits on a timer bound to that page. SAMPLES ties a name to
 * each of these openings.
 */
#include "core/controller/telling.h"
#include "core/tools/date_utils.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "engine/tween.h"
#include "features/rooms/browser/create_room_dialog.h"
#include "features/rooms/browser/room_password_dialog.h"
#include "features/rooms/browser/rooms_fragment.h"
#include "features/rooms/browser/server_selection_dialog.h"
#include "features/rooms/lobby/lobby_fragment.h"
#include "features/rooms/lobby/lobby_player_popup.h"
#include "features/rooms/lobby/lobby_team_list_layout.h"
#include "features/rooms/lobby/room_settings_dialog.h"
#include "features/rooms/referee/referee_popup.h"
#include "features/samples/sample_match.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/lobby_messages.h"
#include "model/rooms/public_room_messages.h"
#include "model/rooms/records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

BaseActivity& GetActivity() { return *BaseController::GetCurrentActivity(); }

// ---- The browser

List<Ref<LobbyListItem>> MakeLobbies() {
  // The loop below unpacks the fields by their order, not by their names, so a field moved here
  // must be moved there too.
  const struct {
    const char *name, *zone, *size;
    int country;
    const MapMode* mode;
    int players;
    bool isInMatch, isLocked;
  } LOBBIES[] = {
      {"Lena's room", "Europe", "11/17", 11, MapMode::STREETBALL, 4, false, false},
      {"Mirela & friends", "Europe", "9/12", 17, MapMode::REAL_SOCCER, 5, true, true},
      {"Praia FC training", "America", "4/8", 4, MapMode::FUTSAL, 3, false, false},
      {"Big Ben's cup", "Europe", "14/17", 21, MapMode::LEAGUE, 6, true, false},
      {"kaya07", "Europe", "2/6", 23, MapMode::HEAVY_BALL, 2, false, true},
      {"提灯の夜 Lantern night for all who can't sleep", "Asia", "5/9", 18, MapMode::JAPAN, 6, false, false},
      {"Late shift", "Europe", "6/8", 10, MapMode::JAPAN_ELIMINATION, 3, true, false},
      {"Los Amigos", "America", "7/10", 1, MapMode::STREETBALL, 4, false, false},
      {"Tomorrow's game", "Europe", "1/4", 2, MapMode::UNKNOWN, 2, false, false},
      {"Night owls", "Asia", "2/17", 14, MapMode::FUTSAL, 1, false, false},
  };
  List<Ref<LobbyListItem>> items = EMPTY;
  for (const auto& [name, zone, size, country, mode, players, isInMatch, isLocked] : LOBBIES) {
    items.push_back(std::make_shared<LobbyListItem>());
    LobbyListItem& item = *items.back();
    item.name = name;
    item.zone = zone;
    item.size = size;
    item.country = country;
    item.mapModeId = mode->id;
    // The number in the table is the size of the map, not how many are in the room; that is the
    // text in size.
    item.mapSizeId = players;
    item.isInMatch = isInMatch;
    // Only a locked room gets a pass at all; the others keep the default.
    if (isLocked) item.pass = "*";
  }
  return items;
}

List<Ref<PartyListItem>> MakeParties() {
  // OpenRooms gives me 1260 trophies, so of the least trophies asked for here, 0, 3000, 0 and 100,
  // only the 3000 is beyond me.
  const struct {
    const char *name, *players, *zone, *size;
    int country, avgTrophy, minTrophy;
    bool isLocked;
  } PARTIES[] = {
      {"Wings of Lyon", "Paulo, Ines", "Europe", "2/4", 11, 1240, 0, false},
      {"Only the best", "Big Ben", "Europe", "1/4", 21, 3985, 3000, false},
      {"Family", "Mirela, Otto, Emre", "Europe", "3/4", 17, 860, 0, true},
      {"ليلة الجمعة", "Nour", "Africa", "1/2", 9, 415, 100, false},
  };
  List<Ref<PartyListItem>> items = EMPTY;
  for (const auto& [name, players, zone, size, country, avgTrophy, minTrophy, isLocked] : PARTIES) {
    items.push_back(std::make_shared<PartyListItem>());
    PartyListItem& item = *items.back();
    item.name = name;
    item.players = players;
    item.zone = zone;
    item.size = size;
    item.country = country;
    item.avgTrophy = avgTrophy;
    item.minTrophy = minTrophy;
    if (isLocked) item.pass = "*";
  }
  return items;
}

// Empty, half full and full ones, with and without a match.
GetPublicRoomsResponseData MakePublicRooms(int count) {
  const char* const NAMES[] = {"Harbour Arena", "Old Foundry",   "Kick and Run", "Sunday League",
                               "Lantern Park",  "Heavy Hitters", "Forest Field", "Pier Nine"};
  const char* const SIZES[] = {"5/8", "8/8", "3/8", "7/12", "0/6", "4/6", "6/8", "0/8"};
  GetPublicRoomsResponseData data;
  // Grows with the list: 40 rooms give 3920 players.
  data.playerCount = 98 * count;
  for (int i = 0; i < count; i++) {
    auto room = std::make_shared<PublicRoomListItem>();
    // The eight names repeat with a number from the second round on: room 0 is Harbour Arena, room
    // 8 is Harbour Arena 2 and room 16 is Harbour Arena 3. Names and sizes must both stay at eight
    // for the remainder to fit.
    room->name = NAMES[i % 8] + (i < 8 ? std::string() : " " + std::to_string(i / 8 + 1));
    room->size = SIZES[i % 8];
    // The size has to be set before IsEmpty is asked. An empty room gets 0, the others a moment
    // still to come: room 2, with 3/8, gets now plus 40 * 2 + 30, that is 110 seconds.
    room->met = room->IsEmpty() ? 0 : int(DateUtils::GetEpochTimeSec()) + 40 * (i % 8) + 30;
    // Goes round through all the modes, so a long enough list shows each of them.
    room->mapModeId = MapMode::ALL[size_t(i) % std::size(MapMode::ALL)]->id;
    // The comparison becomes a number: 1 for rooms 6, 13, 20 and so on, 0 for the rest.
    room->gameModeId = i % 7 == 6;
    data.publicRooms.push_back(room);
  }
  return data;
}

// Feeds the zones in as the mediator's answer, so whoever listens for it handles them in the usual
// way.
void AddZones() {
  GetZonesResponseData data;
  data.zones = EMPTY;
  for (const char* name : {"Europe", "America", "Asia"}) {
    auto zone = std::make_shared<Zone>();
    // Taken before the zone is added, so the ids are 1, 2 and 3 in the order of the names.
    // OpenLobby counts on Europe being 1.
    zone->id = int(data.zones.size()) + 1;
    zone->name = name;
    zone->machineIp = "127.0.0." + std::to_string(zone->id);
    data.zones.push_back(zone);
  }
  HearFromMediator(MediatorSocketDataType::GET_ZONES_RESPONSE, data);
}

// All three lists are filled whichever tab is shown, so one can switch between them by hand.
void OpenRooms(RoomType tab, int publicRoomCount = 40) {
  AddZones();
  GetUser()->rankedTrophy = 1260;
  auto& page = GetActivity().StartFragment<RoomsFragment>();
  // The page gets 0.3 seconds to open before the answers come. It is held by reference and the
  // rest by value, as the arguments are gone by then.
  Tween::After(page, 0.3f, [=, &page] {
    // The type serves as the tab's index, so the order of the tabs must match the values of
    // RoomType. For public rooms the page stays on the tab it opens with.
    if (tab != RoomType::PUBLIC) page.Find<TabView>("Tab").SetSelectedIndex(int(tab));
    HearFromMediator(MediatorSocketDataType::GET_PUBLIC_ROOMS_RESPONSE, MakePublicRooms(publicRoomCount));
    GetLobbiesResponseData lobbies;
    lobbies.lobbies = MakeLobbies();
    // The totals are set apart from the list: 57 lobbies are told of, though only ten are listed.
    lobbies.lobbyCount = 57;
    lobbies.playerCount = 1284;
    HearFromMediator(MediatorSocketDataType::GET_LOBBIES_RESPONSE, lobbies);
    GetPartiesResponseData parties;
    parties.parties = MakeParties();
    // Here the totals agree with the list: four parties with 2 + 1 + 3 + 1 players.
    parties.partyCount = 4;
    parties.playerCount = 7;
    HearFromMediator(MediatorSocketDataType::GET_PARTIES_RESPONSE, parties);
  });
}

// ---- A lobby

const char* const LONG_NAMES[] = {"Maximiliana von Hohenstein", "Дружелюбный вратарь", "Αλέξανδρος ο Μέγας",
                                  "ليلى من الدار البيضاء", "山田さんちの猫たち"};

// The first one is me. So many play on each side; the rest are substitutes, and the last three watch.
LobbyFragment& OpenLobby(int playerCount, const MapMode* mapMode, int mapSize, bool isMeAdmin,
                         bool hasLongNames = false) {
  AddZones();
  StartSampleSeason();
  auto lobby = std::make_shared<Lobby>();
  lobby->name = hasLongNames ? "The longest Thursday night of them all, everybody's welcome" : "Lena's room";
  lobby->zone = std::make_shared<Zone>();
  // The same id and name as the first zone of AddZones.
  lobby->zone->id = 1;
  lobby->zone->name = "Europe";
  lobby->matchOptions = std::make_shared<MatchOptions>();
  lobby->matchOptions->mapModeId = mapMode->id;
  lobby->matchOptions->mapSizeId = mapSize;
  lobby->matchOptions->gameModeId = GameMode::CLASSIC->id;
  lobby->matchOptions->time = 180;
  lobby->matchOptions->maxPlayerCount = 17;
  lobby->matchOptions->isGoldenGoalEnable = true;
  // Up to four players nobody watches. With 13, three watch and ten play; with 17, three watch and
  // 14 play.
  const int watching = playerCount > 4 ? 3 : 0, playing = playerCount - watching;
  // With two teams the players take turns, so even places are on one side and odd ones on the
  // other. In a free-for-all up to 16 players get a team each.
  lobby->players = MakeSamplePlayers(playerCount, mapMode->isFFA ? 16 : 2);
  for (int i = 0; i < playerCount; i++) {
    Player& player = *lobby->players[size_t(i)];
    // If it isn't me, the second player is the admin, so such a lobby needs at least two.
    player.isAdmin = i == (isMeAdmin ? 0 : 1);
    player.isReady = i % 3 != 0;
    // With two sides, i / 2 is a player's place within the side. For maps of size 4, players 0 to
    // 7 are fielded, while 8 and 9 have place 4 and become substitutes.
    player.isSubstitute = !mapMode->isFFA && i / 2 >= mapSize;
    // Takes back what was set above and by MakeSamplePlayers, so it has to come after both.
    if (i >= playing) player.team = Team::NONE, player.isReady = player.isSubstitute = false;
    // Only the first of those who watch is the referee: player 10 of 13. Without watchers there is
    // none.
    player.isReferee = watching && i == playing;
    // Only odd places get a long name, so mine stays as it is. Places 1, 3, 5, 7 and 9 use up the
    // five, and 11 starts over.
    if (hasLongNames && i % 2) player.username = LONG_NAMES[size_t(i / 2) % std::size(LONG_NAMES)];
    // Players 2, 5, 8 and so on have no club, so rows without one are seen too. Anything meant for
    // everybody must stand above this line.
    if (i % 3 == 2) continue;
    player.club = std::make_shared<Club>();
    // Goes by the same even and odd as the two sides, so each side has one club.
    player.club->name = i % 2 ? "Spark United" : "Harbour FC";
  }
  // The page is handed no lobby, so it must be known before the page starts.
  known.lobby = lobby;
  return GetActivity().StartFragment<LobbyFragment>();
}

LobbyFragment& OpenLobby() { return OpenLobby(13, MapMode::STREETBALL, 4, true); }

// With something that comes when the page has opened.
void OpenLobbyWith(const std::function<void(LobbyFragment&)>& add) {
  LobbyFragment& page = OpenLobby();
  // Both the page and its rows need to be there before anything is added. The function is copied,
  // because the caller's own may be gone after half a second.
  Tween::After(page, 0.5f, [&page, add] { add(page); });
}

Node& GetRow(LobbyFragment& page, int index) {
  // The index counts from 0 and isn't checked, so the red list must have more rows than that. It
  // holds only once the list is filled, which is why callers come through OpenLobbyWith.
  return *page.Find<Node>("Sides/Red/List/Content").GetChildren()[size_t(index)];
}

Vec2 GetPlace(const Node& node) { return node.GetPosition().XY(); }

// A finger rests on the third red row, and takes it to the blue side.
void DragRow(LobbyFragment& page) {
  // The start is read once, before the row begins to follow the finger; each step below is
  // reckoned from it.
  const Vec2 start = GetPlace(GetRow(page, 2)), way{float(Screen::GetWidth()) * 0.27f, -20};
  Pointer::Feed(TouchPhase::BEGAN, start, 7);
  // The first move comes after 0.33 seconds, so the finger rests that long, and the last after
  // 0.6. Step 5 is halfway. The finger is never lifted, so the row stays in the air to be looked
  // at.
  for (int i = 1; i <= 10; i++)
    Tween::After(page, 0.3f + 0.03f * float(i),
                 [=] { Pointer::Feed(TouchPhase::MOVED, start + way * (float(i) / 10), 7); });
}

void StartMatch(LobbyFragment& page) {
  auto& layout = *page.Find<Node>("LobbyMatchStartingLayout").GetComponent<LobbyMatchStartingLayout>();
  // The step is set before the layout shows, so it appears already at that stage. No socket is
  // opened for it.
  layout.SetStep(LobbyMatchStartingLayout::STEP_GAME_SOCKET_CONNECTED);
  layout.Show();
}

// The functions capture nothing, so all that a sample needs is made when it is opened. Those for
// dialogs open the page beneath first.
const Sample SAMPLES[] = {
    {"RoomsFragment", [] { OpenRooms(RoomType::PUBLIC); }},
    {"RoomsFragmentThousand", [] { OpenRooms(RoomType::PUBLIC, 1000); }},
    {"RoomsFragmentParties", [] { OpenRooms(RoomType::RANKED); }},
    {"RoomsFragmentLobbies", [] { OpenRooms(RoomType::LOBBY); }},
    {"CreateRoomDialog",
     [] {
       OpenRooms(RoomType::LOBBY);
       // Comes at once, while the lists behind it are filled 0.3 seconds later.
       CreateRoomDialog::Show(GetActivity(), RoomType::LOBBY);
     }},
    {"RoomPasswordDialog",
     [] {
       OpenRooms(RoomType::LOBBY);
       // The second lobby is one of the locked ones. It is made anew here, so it isn't the record
       // that the list shows.
       RoomPasswordDialog::Show(GetActivity(), MakeLobbies()[1]);
     }},
    {"RoomSettingsDialog",
     [] { OpenLobbyWith([](LobbyFragment&) { RoomSettingsDialog::Show(GetActivity()); }); }},
    {"ServerSelectionDialog",
     [] {
       // Unlike the dialogs over the browser, this one waits until the lobby has opened.
       OpenLobbyWith([](LobbyFragment&) { ServerSelectionDialog::Show(GetActivity(), RoomType::LOBBY); });
     }},
    {"LobbyFragment", [] { OpenLobby(); }},
    {"LobbyFragmentMember", [] { OpenLobby(4, MapMode::FUTSAL, 2, false); }},
    {"LobbyFragmentFull", [] { OpenLobby(17, MapMode::REAL_SOCCER, 6, true); }},
    {"LobbyFragmentAll", [] { OpenLobby(11, MapMode::JAPAN, 8, true); }},
    {"LobbyFragmentNames", [] { OpenLobby(17, MapMode::REAL_SOCCER, 6, false, true); }},
    {"LobbyFragmentDrag", [] { OpenLobbyWith(DragRow); }},
    {"LobbyPlayerPopup",
     [] {
       OpenLobbyWith([](LobbyFragment& page) {
         Node& row = GetRow(page, 2);
         LobbyPlayerPopup::Show(row.GetComponent<LobbyTeamListItemLayout>()->GetPlayer(),
                                *row.FindBelow("Username"), page.GetNode());
       });
     }},
    {"RefereePopup",
     [] {
       OpenLobbyWith([](LobbyFragment& page) {
         Node& row = GetRow(page, 2);
         // There is no match behind a lobby, so a bare record is wrapped around the row's player.
         // That is enough for Show, which takes only the player out of it.
         auto player = std::make_shared<MatchPlayer>();
         player->player = row.GetComponent<LobbyTeamListItemLayout>()->GetPlayer();
         RefereePopup::Show(player, *row.FindBelow("Username"), page.GetNode());
       });
     }},
    {"LobbyMatchStartingLayout", [] { OpenLobbyWith(StartMatch); }},
};

}  // namespace

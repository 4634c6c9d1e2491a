#pragma once

#include <optional>

#include "model/catalogue.h"

struct AppSettings;
struct Box;
struct Club;
struct Community;
struct Config;
struct Country;
struct DailyEvent;
struct DailyLeagueEvent;
struct DifferentTargetEvent;
struct GameEvent;
struct GameServer;
struct GameState;
struct GetCharactersResponse;
struct GetDailyLeaderboardsResponse;
struct GetUserBundleStatisticsResponse;
struct HeroEvent;
struct InitConfig;
struct Inventory;
struct InventoryItem;
struct Item;
struct League;
struct LiveStream;
struct Lobby;
struct Match;
struct MatchOptions;
struct MatchPlayer;
struct Offer;
struct PackSlot;
struct Party;
struct Pass;
struct PassProduct;
struct PassRoadPoint;
struct PassRoadReward;
struct Player;
struct PlayerPowerConfig;
struct PublicRoom;
struct RankedLobby;
struct Room;
struct Season;
struct SingleTargetEvent;
struct TrophyRoadBadge;
struct TrophyRoadReward;
struct User;
struct UserGemBank;
struct UserMetrics;
struct UserPass;
struct UserPrefs;
struct UserSettings;
struct UserWatchAndEarn;
struct WatchAndEarnLevel;
enum class GamePlayState : int;
enum class RoomType : int;
enum class Team : int;

// What this device knows right now. Each part is written by one manager, named beside it, and read by everybody but
// the simulation and the bots, which are handed what they need.
//
// This part belongs to the player. A new start of the game keeps it until the servers have sent it anew; the end of the
// account clears it, so that the next one finds nothing of the last.
struct KnownOfPlayer {
  Ref<User> user;                                         // UserManager; null while nobody is signed in
  std::string authToken;                                  // LoginManager; what the sockets are opened with
  Ref<UserSettings> userSettings;                         // UserSettingsManager, like the next
  Ref<UserPrefs> userPrefs;                               //
  Ref<UserMetrics> userMetrics;                           // UserMetricsManager
  Ref<GetUserBundleStatisticsResponse> bundleStatistics;  // BundleManager
  Ref<Club> club;                                         // ClubManager; null without one
  std::vector<Ref<Community>> communities;                // CommunityManager
  std::vector<Ref<GameEvent>> gameEvents;                 // GameEventManager; in their order
  List<Ref<PackSlot>> packSlots;                          // PackSlotManager
  Ref<UserGemBank> userGemBank;                   // GemBankManager; null without one, or when it isn't known
  Ref<UserWatchAndEarn> userWatchAndEarn;         // WatchAndEarnManager; null without a ladder
  List<Ref<TrophyRoadReward>> trophyRoadRewards;  // TrophyRoadManager; by rising trophies

  // ---- The season pass, by PassManager; null until it has arrived
  Catalogue<Pass> passes;
  Ref<UserPass> userPass;
  Ref<Pass> premiumPass, freePass;
  List<Ref<PassRoadPoint>> passRoadPoints;    // by rising experience
  List<Ref<PassRoadReward>> passRoadRewards;  // the premium track's, then the free track's
  Ref<PassProduct> passProduct;
};

struct Known : KnownOfPlayer {
  // ---- What the servers say of the game; null until it has arrived
  Ref<InitConfig> initConfig;                // InitConfigManager
  Ref<Config> config;                        // ConfigManager, like the next
  Ref<PlayerPowerConfig> playerPowerConfig;  //
  Ref<Season> season;                        // LeagueManager

  // ---- The same, by DataManager
  std::optional<double> serverTimeAtBoot;  // what their clock showed when this device was switched on
  int onlinePlayerCount = 0;
  Ref<GetDailyLeaderboardsResponse> dailyLeaderboardResponse;
  Ref<LiveStream> liveStream;

  // ---- Catalogues, by their managers
  Catalogue<Item> items;
  Catalogue<Offer> offers;
  Catalogue<Box> boxes;
  Catalogue<League> leagues;
  Catalogue<Country> countries;
  Catalogue<DifferentTargetEvent> differentTargetEvents;
  Catalogue<SingleTargetEvent> singleTargetEvents;
  Catalogue<DailyEvent> dailyEvents;
  Catalogue<DailyLeagueEvent> dailyLeagueEvents;
  Catalogue<HeroEvent> heroEvents;
  List<Ref<TrophyRoadBadge>> trophyRoadBadges;  // by rising trophies
  List<Ref<WatchAndEarnLevel>> watchAndEarnLevels;
  Ref<GetCharactersResponse> characters;       // CharacterManager, like the next; null until it has arrived
  std::vector<Ref<Item>> heroes, accessories;  // in the order of the screens
  std::vector<Ref<InventoryItem>> defaultInventoryItems;  // InventoryManager; what everybody owns

  // ---- Rooms and the match; null when the player is in none. They end with the connections
  Ref<Party> party;              // PartyManager, like the next
  Ref<RankedLobby> rankedLobby;  // formed from the party
  Ref<Lobby> lobby;              // LobbyManager
  Ref<PublicRoom> publicRoom;    // PublicRoomManager
  Ref<Match> match;              // GameManager, like the next
  Ref<MatchPlayer> myMatchPlayer;
  std::optional<Team>
      endedMatchTeam;  // MatchEndDialog; mine, while the end of a ranked match is on the screen
};
extern Known known;
void ForgetPlayer();  // see LoginManager::EndAccount

// ---- Short words for it

inline User* GetUser() { return known.user.get(); }
inline bool IsLoggedIn() { return known.user != nullptr; }
int GetMyPlayerId();            // throws when nobody is signed in
Ref<Inventory> GetInventory();  // the same
inline const Ref<Club>& GetClub() { return known.club; }
// Unix seconds by the servers' clock, for all that costs the player something: nobody can set it here. It's never ahead of
// theirs, and is this device's own until they have told their time.
int64_t GetCurrentServerTime();
inline const Ref<InitConfig>& GetInitConfig() { return known.initConfig; }
// With the defaults where there are none yet.
const Config& GetConfig();
const PlayerPowerConfig& GetPlayerPowerConfig();
const Ref<UserSettings>& GetUserSettings();
const Ref<AppSettings>& GetAppSettings();
const Ref<UserPrefs>& GetUserPrefs();

// A player may be in one room of each kind. Of several the ranked lobby counts first, then party, lobby and public
// room; a party has no teams, so that all its members are mine.
inline const Ref<Party>& GetParty() { return known.party; }
inline const Ref<RankedLobby>& GetRankedLobby() { return known.rankedLobby; }
inline const Ref<Lobby>& GetLobby() { return known.lobby; }
inline const Ref<PublicRoom>& GetPublicRoom() { return known.publicRoom; }
inline bool IsPartyExists() { return known.party != nullptr; }
inline bool IsLobbyExists() { return known.lobby != nullptr; }
inline bool IsPublicRoomExists() { return known.publicRoom != nullptr; }
RoomType GetRoomType();
Ref<Player> GetMyPlayer();
Team GetMyTeam();
std::optional<Team> GetMyTeamInChat();  // also after the match's room has gone; none for who is in no room
bool IsMeAdmin();
bool IsMeReferee();
inline bool IsMeAdminOrReferee() { return IsMeAdmin() || IsMeReferee(); }
Ref<Room> GetMatchRoom();         // in which a match is played; null in a party alone
Ref<GameServer> GetGameServer();  // that the room's match is played on; null without one
std::vector<Ref<Player>> GetPlayers();
std::vector<Ref<Player>> GetTeamPlayers(Team team);
// Of the lobby; without one of the ranked lobby; without both of the public room.
Ref<Player> GetPlayerById(int playerId);

inline const Ref<Match>& GetMatch() { return known.match; }
inline const Ref<MatchPlayer>& GetMyMatchPlayer() { return known.myMatchPlayer; }
Ref<MatchOptions> GetMatchOptions();
const GameState* GetGameState();  // none without a match
Team GetGameStateTeam();
GamePlayState GetGamePlayState();
bool IsPlayingInGameServer();
bool IsPlayingInLocal();  // against bots, on this device

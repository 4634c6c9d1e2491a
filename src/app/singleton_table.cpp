#include "app/singleton_table.h"

#include "core/controller/singletons.h"

namespace {

const char* const TABLE[] = {
    "AssetManager",
    "ActivityStackManager",
    "MainThread",
    "BackgroundThread",
    "ObjectPoolManager",
    "LocalCachedDataManager",
    "PushNotificationManager",
    "InitConfigManager",
    "AddressableManager",
    "FontManager",
    "LocalizationManager",
    "ResolutionManager",
    "ItemManager",
    "OfferManager",
    "BoxManager",
    "InventoryManager",
    "BoosterManager",
    "DataManager",
    "ChatManager",
    "CommunityManager",
    "ConfigManager",
    "UserSettingsManager",
    "UserManager",
    "ClubManager",
    "FriendManager",
    "LeagueManager",
    "TrophyRoadManager",
    "PassManager",
    "CharacterManager",
    "PackSlotManager",
    "CountryManager",
    "MatchEndManager",
    "GemBankManager",
    "RoomInvitationManager",
    "LoginManager",
    "LobbyManager",
    "PartyManager",
    "PublicRoomManager",
    "GameManager",
    "LagFeedbackManager",
    "AudioManager",
    "SoundFxManager",
    "TutorialManager",
    "ZoneManager",
    "PingManager",
    "ZonePingManager",
    "LocalNotificationManager",
    "DeeplinkManager",
    "GameSocketManager",
    "ChatSocketManager",
    "MediatorSocketManager",
    "SystemNotificationManager",
    "VoiceServiceManager",
    "VoiceChatManager",
    "BundleManager",
    "GameEventManager",
    "WatchAndEarnManager",
    "DialogQueueManager",
    "GdprManager",
    "UserMetricsManager",
    "PlatformAnalyticsManager",
    "GameplayAnalyticsManager",
    "VexoAnalyticsManager",
    "AdNetworkAnalyticsManager",
    "AnalyticsSdkManager",
    "AnalyticsUIEventManager",
    "AnalyticsGameEventManager",
    "AnalyticsRevenueEventManager",
    "AnalyticsInventoryEventManager",
    "ExceptionManager",
    "AttributionManager",
    "AdManager",
    "MatchRecordManager",
    "RemoteConfigManager",
    "RateManager",
    "BannerAdManager",
};

}  // namespace

const std::span<const char* const> SINGLETONS{TABLE};

void CreateSingletons() {
  const auto& creators = Singletons::GetAll();
  for (const char* name : SINGLETONS) {
    auto creator = creators.find(name);
    if (creator != creators.end()) creator->second();
  }
}

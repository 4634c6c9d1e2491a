#include "app/singleton_table.h"

#include "core/device/addressable_manager.h"
#include "core/device/asset_manager.h"
#include "core/device/audio_manager.h"
#include "core/device/background_thread.h"
#include "core/device/exception_manager.h"
#include "core/device/font_manager.h"
#include "core/device/local_cached_data_manager.h"
#include "core/device/localization_manager.h"
#include "core/device/main_thread.h"
#include "core/device/object_pool_manager.h"
#include "core/device/resolution_manager.h"
#include "features/account/country_manager.h"
#include "features/account/login_manager.h"
#include "features/account/user_manager.h"
#include "features/account/user_settings_manager.h"
#include "features/ads/ad_manager.h"
#include "features/ads/banner_ad_manager.h"
#include "features/analytics/ad_network_analytics_manager.h"
#include "features/analytics/analytics_game_event_manager.h"
#include "features/analytics/analytics_inventory_event_manager.h"
#include "features/analytics/analytics_revenue_event_manager.h"
#include "features/analytics/analytics_sdk_manager.h"
#include "features/analytics/analytics_ui_event_manager.h"
#include "features/analytics/app_analytics_manager.h"
#include "features/analytics/attribution_manager.h"
#include "features/analytics/gameplay_analytics_manager.h"
#include "features/analytics/user_metrics_manager.h"
#include "features/analytics/vexo_analytics_manager.h"
#include "features/chat/chat_manager.h"
#include "features/clubs/club_manager.h"
#include "features/collection/booking_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/collection/item_manager.h"
#include "features/communities/community_manager.h"
#include "features/events/game_event_manager.h"
#include "features/friends/friend_manager.h"
#include "features/leagues/league_manager.h"
#include "features/match/end/match_end_manager.h"
#include "features/match/game_manager.h"
#include "features/match/lag_feedback_manager.h"
#include "features/match/replay/match_record_manager.h"
#include "features/notices/deeplink_manager.h"
#include "features/notices/local_notification_manager.h"
#include "features/notices/push_notification_manager.h"
#include "features/notices/system_notification_manager.h"
#include "features/party/party_manager.h"
#include "features/passes/pass_manager.h"
#include "features/passes/trophy_road_manager.h"
#include "features/rating/rate_manager.h"
#include "features/rewards/booster_manager.h"
#include "features/rewards/box_manager.h"
#include "features/rewards/offer_manager.h"
#include "features/rooms/invitations/room_invitation_manager.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "features/rooms/public_room_manager.h"
#include "features/shop/bundles/bundle_manager.h"
#include "features/shop/free_rewards/watch_and_earn_manager.h"
#include "features/shop/gem_bank/gem_bank_manager.h"
#include "features/shop/pack_slots/pack_slot_manager.h"
#include "features/start/config_manager.h"
#include "features/start/data_manager.h"
#include "features/start/gdpr_manager.h"
#include "features/start/init_config_manager.h"
#include "features/start/remote_config_manager.h"
#include "features/tutorial/tutorial_manager.h"
#include "features/voice/voice_chat_manager.h"
#include "features/voice/voice_service_manager.h"
#include "net/chat_socket_manager.h"
#include "net/game_socket_manager.h"
#include "net/mediator_socket_manager.h"
#include "net/ping_manager.h"
#include "net/zone_manager.h"
#include "net/zone_ping_manager.h"
#include "ui/activity_stack_manager.h"
#include "ui/dialog_queue_manager.h"
#include "ui/sound_fx_manager.h"

void CreateSingletons() {
  AssetManager::InitSingleton();
  ActivityStackManager::InitSingleton();
  MainThread::InitSingleton();
  BackgroundThread::InitSingleton();
  ObjectPoolManager::InitSingleton();
  LocalCachedDataManager::InitSingleton();
  PushNotificationManager::InitSingleton();
  InitConfigManager::InitSingleton();
  AddressableManager::InitSingleton();
  FontManager::InitSingleton();
  LocalizationManager::InitSingleton();
  ResolutionManager::InitSingleton();
  ItemManager::InitSingleton();
  OfferManager::InitSingleton();
  BoxManager::InitSingleton();
  BookingManager::InitSingleton();
  InventoryManager::InitSingleton();
  BoosterManager::InitSingleton();
  DataManager::InitSingleton();
  ChatManager::InitSingleton();
  CommunityManager::InitSingleton();
  ConfigManager::InitSingleton();
  UserSettingsManager::InitSingleton();
  UserManager::InitSingleton();
  ClubManager::InitSingleton();
  FriendManager::InitSingleton();
  LeagueManager::InitSingleton();
  TrophyRoadManager::InitSingleton();
  PassManager::InitSingleton();
  CharacterManager::InitSingleton();
  PackSlotManager::InitSingleton();
  CountryManager::InitSingleton();
  MatchEndManager::InitSingleton();
  GemBankManager::InitSingleton();
  RoomInvitationManager::InitSingleton();
  LoginManager::InitSingleton();
  LobbyManager::InitSingleton();
  PartyManager::InitSingleton();
  PublicRoomManager::InitSingleton();
  GameManager::InitSingleton();
  LagFeedbackManager::InitSingleton();
  AudioManager::InitSingleton();
  SoundFxManager::InitSingleton();
  TutorialManager::InitSingleton();
  ZoneManager::InitSingleton();
  PingManager::InitSingleton();
  ZonePingManager::InitSingleton();
  LocalNotificationManager::InitSingleton();
  DeeplinkManager::InitSingleton();
  GameSocketManager::InitSingleton();
  ChatSocketManager::InitSingleton();
  MediatorSocketManager::InitSingleton();
  SystemNotificationManager::InitSingleton();
  VoiceServiceManager::InitSingleton();
  VoiceChatManager::InitSingleton();
  BundleManager::InitSingleton();
  GameEventManager::InitSingleton();
  WatchAndEarnManager::InitSingleton();
  DialogQueueManager::InitSingleton();
  GdprManager::InitSingleton();
  UserMetricsManager::InitSingleton();
  AppAnalyticsManager::InitSingleton();
  GameplayAnalyticsManager::InitSingleton();
  VexoAnalyticsManager::InitSingleton();
  AdNetworkAnalyticsManager::InitSingleton();
  AnalyticsSdkManager::InitSingleton();
  AnalyticsUIEventManager::InitSingleton();
  AnalyticsGameEventManager::InitSingleton();
  AnalyticsRevenueEventManager::InitSingleton();
  AnalyticsInventoryEventManager::InitSingleton();
  ExceptionManager::InitSingleton();
  AttributionManager::InitSingleton();
  AdManager::InitSingleton();
  MatchRecordManager::InitSingleton();
  RemoteConfigManager::InitSingleton();
  RateManager::InitSingleton();
  BannerAdManager::InitSingleton();
}

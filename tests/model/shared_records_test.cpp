#include <gtest/gtest.h>

#include <set>

#include "model/analytics_records.h"
#include "model/bundle_records.h"
#include "model/chat_records.h"
#include "model/club_records.h"
#include "model/community_records.h"
#include "model/config_records.h"
#include "model/event_records.h"
#include "model/friend_records.h"
#include "model/hero_records.h"
#include "model/item_records.h"
#include "model/league_records.h"
#include "model/local_cached_data.h"
#include "model/match_history_records.h"
#include "model/match_record_snapshot.h"
#include "model/notification_records.h"
#include "model/pass_records.h"
#include "model/pick_the_winner_records.h"
#include "model/record_table.h"
#include "model/reward_records.h"
#include "model/room_records.h"
#include "model/settings_records.h"
#include "model/shop_records.h"
#include "model/skin_records.h"
#include "model/trophy_road_records.h"
#include "model/user_records.h"

namespace {

// The records that no other record holds. The walk finds the rest below them.
#define TYPE_OF(Record_) &Record_::sType,
const RecordType* const ROOTS[] = {FOR_EACH(
    TYPE_OF, ABTestConfig, AdConfig, AdWatchPrefs, AssetServer, Box, Bundle, BundlePurchasePayload,
    ChatMessage, ClubBadge, ClubInvitation, ClubMail, ClubRequestAnswerPush, CommunityMail, CommunityMember,
    ConditionData, Config, DailyEvent, DailyLeagueEvent, DailyLeagueEventLeaderboard, DifferentTargetEvent,
    FriendRequest, GameEvent, GameEventLeaderboard, GiftHistory, GiftReceivedPush, GlobalEventParams,
    GoalLeaderboard, HeroEvent, HeroLevel, IAPProduct, InitConfig, LevelUpReward, LiveStream, Lobby,
    LocalCachedData, LobbyInvitation, LobbyInvitationPush, LobbyListItem, Match, MatchHistoryItem,
    MatchRecordData, MatchRecordSnapshotList, News, Offer, Pack, PackSlot, Party, PartyInvitation,
    PartyInvitationPush, PartyListItem, Pass, PassProduct, PassRoadPoint, PickTheWinnerEvent,
    PickTheWinnerEventLeaderboard, PlayerPowerConfig, PlayerWinStreak, PublicRoom, PublicRoomListItem,
    RankedLobby, SelectableHeroUpgradeBundleProperty, SingleTargetEvent, Skin, SkinExport, StoreItem,
    SystemNotification, TrophyRoadBadge, TrophyRoadReward, UserChatPush, UserDailyEvent, UserDailyLeagueEvent,
    UserDifferentTargetEvent, UserGemBank, UserLeague, UserMetrics, UserPass, UserPickTheWinnerEvent,
    UserPrefs, UserSettings, UserToken, UserWatchAndEarn, UserWeeklyReward, VexoAnalyticsEvent, VisualProduct,
    WatchAndEarnLevel)};

void AddTypes(const RecordType& type, std::set<const RecordType*>& types) {
  if (!types.insert(&type).second) return;
  for (const Field& field : type.fields) {
    const ValueType* value = field.type;
    while (value->item) value = value->item;
    if (value->record) AddTypes(*value->record, types);
  }
}

// Gives every field a value of its own, so that one that lands in another's place shows.
class Filler {
 public:
  void Fill(Record& record, int depth) {
    for (const Field& field : record.Type().fields)
      Fill(reinterpret_cast<std::byte*>(&record) + field.offset, *field.type, depth);
  }

 private:
  template <class T>
  void Set(void* value) {
    *static_cast<T*>(value) = T(++mNext);
  }

  void Fill(void* value, const ValueType& type, int depth) {
    switch (type.kind) {
      case Kind::BOOL:
        *static_cast<bool*>(value) = ++mNext % 2;
        break;
      case Kind::INT8:
      case Kind::UINT8:
        return Set<uint8_t>(value);
      case Kind::INT16:
      case Kind::UINT16:
        return Set<int16_t>(value);
      case Kind::INT32:
      case Kind::UINT32:
        return Set<int>(value);
      case Kind::INT64:
        return Set<int64_t>(value);
      case Kind::FLOAT:
        return Set<float>(value);
      case Kind::DOUBLE:
        return Set<double>(value);
      case Kind::TEXT:
        *static_cast<Text*>(value) = std::to_string(++mNext);
        break;
      case Kind::PIVOT:
        *static_cast<Pivot*>(value) = {float(++mNext), 0.5};
        break;
      case Kind::REF:
        if (depth > 0) Fill(*type.make(value), depth - 1);
        break;
      case Kind::OPTIONAL:
        return Fill(type.add(value), *type.item, depth);
      case Kind::LIST:
        type.clear(value, false);
        for (int i = 0; i < 2 && (depth > 0 || type.item->kind != Kind::REF); i++)
          Fill(type.add(value), *type.item, depth);
        break;
      case Kind::MAP:
        for (const char* key : {"1", "2"}) Fill(type.addKey(value, key), *type.item, depth);
        break;
    }
  }

  int mNext = 1;
};

TEST(SharedRecordsTest, EveryRecordSurvivesItsWayOverTheWire) {
  std::set<const RecordType*> types;
  for (const RecordType* root : ROOTS) AddTypes(*root, types);
  EXPECT_GT(types.size(), 130U);
  for (const RecordType* type : types) {
    SCOPED_TRACE(type->name);
    std::set<std::string_view> names;
    for (const Field& field : type->fields) EXPECT_TRUE(names.insert(field.name).second) << field.name;

    Ref<Record> record = type->make();
    Ref<Record> read = FromJson("{}", *type);
    ASSERT_TRUE(read);
    EXPECT_TRUE(EqualsJson(*read, *record));

    Filler().Fill(*record, 2);
    EXPECT_FALSE(!type->fields.empty() && EqualsJson(*read, *record));
    read = CloneRecord(*record);
    ASSERT_TRUE(read);
    EXPECT_TRUE(EqualsJson(*read, *record));
  }
}

TEST(SharedRecordsTest, RecordedTicksKeepTheFormOfTheGameSocket) {
  MatchRecordSnapshotList list;
  Filler().Fill(list, 3);
  Ref<MatchRecordSnapshotList> read = FromBytes<MatchRecordSnapshotList>(ToBytes(list));
  ASSERT_TRUE(read);
  EXPECT_EQ(ToJson(*read), ToJson(list));
  EXPECT_EQ(ToBytes(MatchRecordPlayerState()).size(), 23U);
}

// What a server or a device has stored stays readable, and what is made here is what they expect.
TEST(SharedRecordsTest, NewRecordsAreWrittenAsTheirReadersExpect) {
  const std::string layout =
      R"({"buttonProperties":[],"joystickStickSize":1,"joystickStickRange":90,"joystickHideOnRelease":false,)"
      R"("joystickFollowFinger":false,"joystickSnapsToFinger":false})";
  const std::string slots = R"({"center":-1,"up":-1,"down":-1,"left":-1,"right":-1})";
  EXPECT_EQ(ToJson(UserSettings()),
            R"({"inputButtonSettings3":)" + layout + R"(,"inputButtonSettingsForEqualMode":)" + layout +
                R"(,"appSettings":{"fps":60,"vibration":true,"pushNotification":true,"musicVolume":50,)"
                R"("soundEffectsVolume":100,"gameEffect":true,"resolution":3,"inputDelay":true,)"
                R"("directionIndicator":true,"fans":true},"emojiSlotSettings2":)" +
                slots + R"(,"goalEmojiSlotSettings2":)" + slots + R"(,"cameraZoom":17,"cameraOffset":5})");
  EXPECT_EQ(ToJson(Skin()),
            R"({"colors":{},"iconVariant":1,"iconAngle":0,"patternAngle":0,"iconSize":50,"patternSize":50,)"
            R"("iconPivot":{"x":0,"y":0},"patternPivot":{"x":0,"y":0}})");
  EXPECT_EQ(ToJson(*Club().GetClubBadge()),
            R"({"border":{"key":"club_badge_shape_1"},"pattern":{"key":"club_badge_pattern_1"},"icon":{},)"
            R"("borderColor1":"#BBBBBB","patternColor1":"#333333","patternColor2":"#DDDDDD",)"
            R"("iconColor1":"#FFFFFF","iconAngle":0,"patternAngle":0,"patternSize":50,"iconSize":50,)"
            R"("iconPivot":{"x":0,"y":0},"patternPivot":{"x":0,"y":0}})");
  ChatMessage message;
  message.text = "hi";
  EXPECT_EQ(ToJson(message), R"({"t":"hi","d":0,"is":false,"type":0,"viewHeight":0})");
}

TEST(SharedRecordsTest, TheConfigurationsOwnTextsAreReadable) {
  Config config;
  EXPECT_EQ(FromJson<List<int>>(config.lobbyTimes).size(), 8U);
  Ref<AdConfig> ads = FromJson<AdConfig>(config.adConfig);
  ASSERT_TRUE(ads);
  EXPECT_EQ(ToJson(*ads),
            R"({"minMatchCount":25,"maxMatchCount":200,"minPeriod":1,"maxPeriod":3,)"
            R"("reloadDelayAfterLoadFail":0,"minTimeInterval":60,"isAdBlockerDetectionAlertEnabled":false,)"
            R"("isInterstitialEnabled":false})");
}

}  // namespace

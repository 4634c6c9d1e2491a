/*
 * Holds the serialised form of the record types steady. One test walks through all types it can
 * collect and sends a blank and a filled record of each through reading and writing, so a new type
 * is covered once it can be reached. The others fix exact texts and sizes: the byte form of
 * recorded ticks, the JSON of freshly made records, and the defaults that Config keeps as JSON
 * inside strings. A changed default, field name or field order shows up here as a failed
 * comparison.
 */
#include <gtest/gtest.h>

#include <set>

#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/chat/records.h"
#include "model/clubs/records.h"
#include "model/collection/skin_records.h"
#include "model/leagues/records.h"
#include "model/local_cached_data.h"
#include "model/match/history_records.h"
#include "model/match/record_snapshot.h"
#include "model/notices/records.h"
#include "model/passes/records.h"
#include "model/record_table.h"
#include "model/shop/bundle_records.h"
#include "model/shop/records.h"
#include "model/start/config_records.h"
#include "tests/model/record_samples.h"

namespace {

// What the device stores, or finds as a text within another record.
#define TYPE_OF(Record_) &Record_::sType,
// FOR_EACH applies TYPE_OF to each name, and the comma at the end of that macro separates the
// elements of the array. A stored type that no other collected record leads to has to be added
// here, or the walk below misses it.
const RecordType* const STORED[] = {FOR_EACH(
    TYPE_OF, ABTestConfig, AdConfig, AdWatchPrefs, BundlePurchasePayload, ClubBadge, ClubRequestAnswerPush,
    ConditionData, GiftReceivedPush, GlobalEventParams, LocalCachedData, LobbyInvitationPush, MatchRecordData,
    MatchRecordSnapshotList, News, PartyInvitationPush, PlayerWinStreak, SelectableHeroUpgradeBundleProperty,
    Skin, SkinExport, UserChatPush, UserLeague, UserPrefs, UserSettings, UserWeeklyReward, VisualProduct)};

TEST(SharedRecordsTest, EveryRecordSurvivesItsWayOverTheWire) {
  std::vector<const RecordType*> types = AllRecordTypes(STORED);
  // A guard for the loop, which would pass without checking anything if the collection came back
  // empty.
  EXPECT_GT(types.size(), 550U);
  for (const RecordType* type : types) {
    SCOPED_TRACE(type->name);
    std::set<std::string_view> names;
    // insert reports false for a name already seen. Two fields of one name in a record couldn't be
    // told apart in JSON.
    for (const Field& field : type->fields) EXPECT_TRUE(names.insert(field.name).second) << field.name;

    Ref<Record> record = type->make();
    // Fields missing from the JSON must keep the defaults of a new record, so reading an empty
    // object has to equal make().
    Ref<Record> read = FromJson("{}", *type);
    ASSERT_TRUE(read);
    EXPECT_TRUE(EqualsJson(*read, *record));

    record = MakeSample(*type);
    // The sample must differ from the blank record, or the comparison after cloning would also
    // pass if the values got lost. Types without fields can't differ and are excepted.
    EXPECT_FALSE(!type->fields.empty() && EqualsJson(*read, *record));
    read = CloneRecord(*record);
    ASSERT_TRUE(read);
    EXPECT_TRUE(EqualsJson(*read, *record));
  }
}

TEST(SharedRecordsTest, RecordedTicksKeepTheFormOfTheGameSocket) {
  MatchRecordSnapshotList list;
  RecordFiller().Fill(list, 3);
  Ref<MatchRecordSnapshotList> read = FromBytes<MatchRecordSnapshotList>(ToBytes(list));
  ASSERT_TRUE(read);
  // The records are compared through their JSON, so a field that the byte form loses or shifts
  // shows up as a difference in text.
  EXPECT_EQ(ToJson(*read), ToJson(list));
  // The byte form carries no field names, so its length is part of the format: a field added to or
  // taken from the player state changes the 23.
  EXPECT_EQ(ToBytes(MatchRecordPlayerState()).size(), 23U);
}

// What a server or a device has stored stays readable, and what is made here is what they expect.
TEST(SharedRecordsTest, NewRecordsAreWrittenAsTheirReadersExpect) {
  // Layout and slots each appear twice in the settings, so their defaults are written once here
  // and joined in.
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
  // The pieces that aren't set, border, pattern and icon, are left out, while the empty colours
  // are still written as an object.
  EXPECT_EQ(ToJson(Skin()),
            R"({"colors":{},"iconVariant":1,"iconAngle":0,"patternAngle":0,"iconSize":50,"patternSize":50,)"
            R"("iconPivot":{"x":0,"y":0},"patternPivot":{"x":0,"y":0}})");
  // A club without a badge of its own gets a default one, with shape and pattern but an icon that
  // has no key.
  EXPECT_EQ(ToJson(*Club().GetClubBadge()),
            R"({"border":{"key":"club_badge_shape_1"},"pattern":{"key":"club_badge_pattern_1"},"icon":{},)"
            R"("borderColor1":"#BBBBBB","patternColor1":"#333333","patternColor2":"#DDDDDD",)"
            R"("iconColor1":"#FFFFFF","iconAngle":0,"patternAngle":0,"patternSize":50,"iconSize":50,)"
            R"("iconPivot":{"x":0,"y":0},"patternPivot":{"x":0,"y":0}})");
  // Chat messages use short keys such as "t" for the text. The id and the sender aren't set and
  // don't appear.
  ChatMessage message;
  message.text = "hi";
  EXPECT_EQ(ToJson(message), R"({"t":"hi","d":0,"is":false,"type":0})");
}

TEST(SharedRecordsTest, TheConfigurationsOwnTextsAreReadable) {
  Config config;
  // Config holds these defaults as JSON texts, so a typing error in them compiles and is first
  // noticed when they are parsed, as here.
  EXPECT_EQ(FromJson<List<int>>(config.lobbyTimes).size(), 8U);
  Ref<AdConfig> ads = FromJson<AdConfig>(config.adConfig);
  ASSERT_TRUE(ads);
  EXPECT_EQ(ToJson(*ads),
            R"({"minMatchCount":25,"maxMatchCount":200,"minPeriod":1,"maxPeriod":3,)"
            R"("reloadDelayAfterLoadFail":0,"minTimeInterval":60,"isAdBlockerDetectionAlertEnabled":false,)"
            R"("isInterstitialEnabled":false})");
}

}  // namespace

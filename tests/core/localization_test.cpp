#include <gtest/gtest.h>

#include <algorithm>
#include <regex>
#include <set>

#include "core/device/localization_manager.h"
#include "core/tools/string_key.h"
#include "core/tools/texts.h"
#include "engine/assets.h"
#include "engine/characters.h"
#include "engine/font.h"
#include "engine/preferences.h"
#include "model/value_type.h"

namespace {

struct LocalizationTest : testing::Test {
  ~LocalizationTest() override {
    LocalizationManager::SetLanguage("en");
    Preferences::Close();
  }
};

TEST_F(LocalizationTest, ParametersAreSetInOneAfterTheOther) {
  const std::string parameters[] = {"{1}", "3"};
  EXPECT_EQ(LocalizationManager::Get("TIME_D_H", parameters), "3d 3h");
  EXPECT_EQ(LocalizationManager::Get("TIME_D_H", std::span(parameters, 1)), "{1}d {1}h");
  EXPECT_TRUE(LocalizationManager::Get("NO_SUCH_KEY").IsNull());
  EXPECT_EQ(ToParameter(Text()), "null");
  EXPECT_EQ(ToParameter(2.5f), "2.5");
}

TEST_F(LocalizationTest, TheDevicesLanguageIsTakenOnceThenThePlayers) {
  setenv("LANG", "ar_EG", 1), setenv("LANGUAGE", "ar_EG", 1);
  LocalizationManager::RefreshLanguage();
  unsetenv("LANG"), unsetenv("LANGUAGE");
  EXPECT_EQ(LocalizationManager::GetCurrentLanguage(), "ar");
  EXPECT_EQ(LocalizationManager::GetSelectedLanguageDisplayName(), "English");
  EXPECT_EQ(LocalizationManager::Get("GLOBAL_BUTTON_OK"), "OK");  // there are no Arabic texts
  LocalizationManager::RefreshLanguage();
  EXPECT_EQ(LocalizationManager::GetCurrentLanguage(), "ar");
  LocalizationManager::SetLanguage("tr");
  EXPECT_EQ(LocalizationManager::GetSelectedLanguageEnglishName(), "turkish");
}

// A group is the screen or vocabulary that its keys begin with. Add yours here when its texts are written.
const char* const FINISHED_GROUPS[] = {
    "AD_MANAGER_",
    "API_",
    "ATT_",
    "GLOBAL_",
    "PRICE_LAYOUT_",
    "TIME_",
    "NETWORK_ERROR_DIALOG_",
    "MAINTENANCE_MANAGER_",
    "PROGRESS_DIALOG_",
    "SPLASH_ACTIVITY_",
    "ADDRESSABLE_MANAGER_",
    "LOGIN_",
    "TERMS_AND_CONDITIONS_",
    "SELECT_COUNTRY_DIALOG_",
    "CHANGE_USERNAME_DIALOG_",
    "MAIN_FRAGMENT_",
    "SETTINGS_FRAGMENT_",
    "SYSTEM_NOTIFICATION_",
    "MATCH_STARTING_LAYOUT_",
    "VERSUS_DIALOG_",
    "CREATE_ROOM_DIALOG_",
    "LOBBY_FRAGMENT_",
    "ROOM_PASSWORD_DIALOG_",
    "ROOM_SETTINGS_DIALOG_",
    "SERVER_SELECTION_DIALOG_",
    "PARTY_MANAGER_",
    "LOBBY_MANAGER_",
    "PUBLIC_ROOM_MANAGER_",
    "INVITATION_DIALOG_",
    "INVITE_DIALOG_",
    "GAME_ACTIVITY_",
    "BUNDLE_DIALOG_",
    "CHAT_",
    "QUICK_CHAT_",
    "VOICE_CHAT_",
    "GAME_MODE_",
    "GAMEPAD_",
    "SCOREBOARD_LAYOUT_",
    "SCORE_BOARD_LAYOUT_",
    "SHOUT_",
    "MATCH_END_DIALOG_",
    "MATCH_REPLAY_ACTIVITY_",
    "INVENTORY_FRAGMENT_",
    "TUTORIAL_DIALOG_",
    "RARITY_",
    "RATE_DIALOG_",
    "CURRENCY_REWARD_DIALOG_",
    "BALL_REWARD_DIALOG_",
    "EMOJI_REWARD_DIALOG_",
    "GOAL_CELEBRATION_REWARD_DIALOG_",
    "SHOP_FRAGMENT_",
    "PACK_INFO_DIALOG_",
    "LEADERBOARD_FRAGMENT_",
    "LEAGUE_",
    "LEVEL_UP_DIALOG_",
    "SEASON_OVER_DIALOG_",
    "PASS_ENDED_DIALOG_",
    "PASS_FRAGMENT_",
    "TROPHY_",
    "GEM_BANK_DIALOG_",
    "BUNDLE_DIALOG_",
    "PROMO_CODE_DIALOG_",
    "SOCIAL_MEDIA_DIALOG_",
    "WATCH_AND_EARN_",
    "SKIN_FRAGMENT_",
    "EXPORT_SKIN_DIALOG_",
    "IMPORT_SKIN_DIALOG_",
    "SET_SKIN_AVATAR_DIALOG_",
    "CLUB_",
    "CREATE_CLUB_DIALOG_",
    "SEARCH_CLUB_FRAGMENT_",
    "SEND_CLUB_MAIL_DIALOG_",
    "FRIENDS_FRAGMENT_",
    "SEARCH_FRIEND_DIALOG_",
    "SHARE_DIALOG_",
    "PROFILE_",
    "GM_POPUP_",
    "SET_BAN_DIALOG_",
    "SET_MUTE_DIALOG_",
    "COMMUNITY_",
    "CREATE_COMMUNITY_",
    "SEARCH_COMMUNITY_",
    "SEND_COMMUNITY_",
    "GAME_EVENT_DIALOG_",
    "DAILY_LEAGUE_EVENT_DIALOG_",
    "PICK_THE_WINNER_EVENT_",
    "DAILY_LEAGUE_EVENT_DIALOG_",
};

TEST_F(LocalizationTest, EveryKeyOfAFinishedGroupHasAText) {
  for (const char* key : StringKey::ALL) {
    for (const char* group : FINISHED_GROUPS) {
      if (!std::string_view(key).starts_with(group)) continue;
      EXPECT_FALSE(LocalizationManager::Get(key).IsNull()) << key << " has no text in assets/texts/en.json";
    }
  }
  for (const auto& [key, text] : FromJson<Map<std::string, Text>>(Assets::Read("texts/en.json"))) {
    auto isKey = [&key = key](const char* other) { return key == other; };
    EXPECT_TRUE(std::any_of(StringKey::ALL.begin(), StringKey::ALL.end(), isKey)) << key << " is no key";
    EXPECT_FALSE(text.empty()) << key;
  }
}

std::set<std::string> GetParameters(const std::string& text) {
  static const std::regex PARAMETER(R"(\{\d\})");
  return {std::sregex_token_iterator(text.begin(), text.end(), PARAMETER), std::sregex_token_iterator()};
}

TEST_F(LocalizationTest, EveryLanguageHasAllTextsInLettersThatExist) {
  using Texts = Map<std::string, Text>;
  const auto english = FromJson<Texts>(Assets::Read("texts/en.json"));
  const Font &heading = Font::Get("heading"), &body = Font::Get("body");
  for (const auto& language : LocalizationManager::LANGUAGES) {
    SCOPED_TRACE(language.code);
    const auto texts = FromJson<Texts>(Assets::Read(std::string("texts/") + language.code + ".json"));
    for (const auto& [key, text] : texts) {
      const auto original = english.find(key);
      ASSERT_NE(original, english.end()) << key;
      EXPECT_EQ(GetParameters(text), GetParameters(original->second)) << key;
      for (char32_t letter : ToUtf32(text)) {
        EXPECT_TRUE(heading.Choose(letter, false)->GetGlyph(letter)) << key << ": " << uint32_t(letter);
        EXPECT_TRUE(body.Choose(letter, false)->GetGlyph(letter)) << key << ": " << uint32_t(letter);
      }
    }
    for (const auto& [key, text] : english) EXPECT_TRUE(texts.contains(key)) << key;
  }
}

}  // namespace

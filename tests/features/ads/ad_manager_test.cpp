#include "features/ads/ad_manager.h"

#include <sstream>

#include "core/device/audio_manager.h"
#include "core/tools/string_key.h"
#include "engine/sound.h"
#include "features/account/login_manager.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/events/requests.h"
#include "model/hooks.h"
#include "model/known.h"
#include "net/servers.h"
#include "tests/features/ads/fake_ad_service.h"
#include "tests/support/event_ear.h"
#include "ui/alert_dialog.h"

namespace {

AdManager& GetAds() { return *AdManager::GetInstance(); }

struct AdManagerTest : AdTest {
  // Words of AdNews, and "wait" for longer than the game does.
  void Play(AdType adType, const std::string& story) {
    std::istringstream words(story);
    for (std::string word; words >> word;) {
      if (word == "wait")
        for (float time = 0; time <= FullScreenAd::LONGEST_AD + 1; time += 0.2F) Loop::Frame(0.2F);
      else
        GetService().Say(adType, GetByName<AdNews>(word).value());
    }
  }
  void Ask(AdType adType, const std::string& name = "") {
    const Action done = [=, this] { mHeard += name + "done "; },
                 failed = [=, this] { mHeard += name + "failed "; };
    adType == AdType::REWARDED ? GetAds().ShowRewarded(done, failed, AdTag::BUNDLE)
                               : GetAds().ShowInterstitial(done, failed, AdTag::JOIN_LOBBY, true);
  }
  std::string TakeHeard() { return std::exchange(mHeard, ""); }

  std::string mHeard;
};

TEST_F(AdManagerTest, WhoeverAsksGetsOnWhateverTheServiceSays) {
  const AdType PAYS = AdType::REWARDED, COMES_BETWEEN = AdType::INTERSTITIAL;
  const struct {
    AdType adType;
    const char* story;
    const char* heard;
  } stories[] = {
      {PAYS, "SHOWN PAID EARNED CLOSED", "done "},
      {PAYS, "SHOWN CLOSED EARNED", "done "},
      {PAYS, "EARNED SHOWN CLOSED EARNED", "done "},
      {PAYS, "SHOWN CLOSED", ""},  // too early
      {PAYS, "SHOW_FAILED", "failed "},
      {PAYS, "SHOW_FAILED CLOSED", "failed "},
      {PAYS, "wait", "failed "},
      {PAYS, "wait SHOWN EARNED CLOSED", "failed done "},
      {PAYS, "SHOWN wait", ""},
      {PAYS, "SHOWN wait EARNED", "done "},
      {COMES_BETWEEN, "SHOWN PAID CLOSED", "done "},
      {COMES_BETWEEN, "CLOSED SHOWN CLOSED", "done "},
      {COMES_BETWEEN, "SHOW_FAILED", "failed "},
      {COMES_BETWEEN, "wait", "failed "},
      {COMES_BETWEEN, "wait SHOWN CLOSED", "failed "},
      {COMES_BETWEEN, "SHOWN wait CLOSED", "done "},
  };
  for (const auto& [adType, story, heard] : stories) {
    SCOPED_TRACE(std::string(GetDescription(adType)) + " " + story);
    GetService().Say(adType, AdNews::LOADED);
    Ask(adType);
    Ask(adType, "second ");  // by a second tap
    EXPECT_EQ(TakeHeard(), "second failed ");
    GetService().TakeAsked();
    Play(adType, story);
    EXPECT_EQ(TakeHeard(), heard);
    Play(adType, "wait");  // whatever was left open
    TakeHeard();
    EXPECT_NE(GetService().TakeAsked().find("load " + std::string(GetDescription(adType))), std::string::npos)
        << "the next one";
    Ask(adType);
    EXPECT_EQ(TakeHeard(), "failed ") << "there is none yet";
  }
}

TEST_F(AdManagerTest, TheMusicIsSilentUnderAnAd) {
  auto isMuted = [] {
    return AudioManager::GetInstance()->GetVexoAudioSource(AudioType::GAME_LOOP)->audioSource->IsMuted();
  };
  for (const AdType adType : {AdType::REWARDED, AdType::INTERSTITIAL}) {
    for (const char* end : {"CLOSED", "SHOW_FAILED", "wait"}) {
      SCOPED_TRACE(std::string(GetDescription(adType)) + " " + end);
      GetService().Say(adType, AdNews::LOADED);
      Ask(adType);
      EXPECT_FALSE(isMuted());
      Play(adType, "SHOWN");
      EXPECT_TRUE(isMuted());
      Play(adType, end);
      EXPECT_FALSE(isMuted());
    }
  }
}

TEST_F(AdManagerTest, NoAdIsWatchedInVain) {
  auto watch = [this] {
    GetAds().ShowRewarded([] { SendApiRequest(std::make_shared<GuessMatchPickTheWinnerEventRequest>()); },
                          [this] { mHeard += "another ad "; }, AdTag::PICK_THE_WINNER);
  };
  const std::string GUESS = "pickTheWinnerEvent/guessMatch ";
  const struct {
    const char* name;
    RestStandIn::Answer answer;
    std::function<void()> meanwhile;
    std::string asked, askedByNextTap;
  } ENDS[] = {
      {"all went well", {R"({"success": true, "isSaved": true})"}, {}, GUESS, "another ad "},
      {"no connection", {"", 0}, {}, GUESS + GUESS, GUESS},
      {"refused", {R"({"success": false})", 400}, {}, GUESS, GUESS},
      {"saved nothing", {R"({"success": true})"}, {}, GUESS, GUESS},
      {"the game begins anew", {}, [] { EmptyActivity::Open(ActivityType::SPLASH); }, "", GUESS},
      {"somebody else plays", {}, [] { SendEvent(LoginManager::EVENT_LOGGED_OUT); }, "", "another ad "},
  };
  for (const auto& end : ENDS) {
    SCOPED_TRACE(end.name);
    server.answers["pickTheWinnerEvent/guessMatch"] = end.answer;
    GetService().Say(AdType::REWARDED, AdNews::LOADED);
    watch();
    if (end.meanwhile) end.meanwhile();
    TakeAsked();
    Play(AdType::REWARDED, "SHOWN EARNED CLOSED");
    Pass(0.1f);
    EXPECT_EQ(TakeAsked(), end.asked);
    if (auto* alert = Get<AlertDialog>()) alert->Hide();
    EmptyActivity::Open(ActivityType::MAIN);
    server.answers["pickTheWinnerEvent/guessMatch"] = {R"({"success": true, "isSaved": true})"};
    Pass(0.1f);
    TakeAsked();
    watch();
    Pass(0.1f);
    EXPECT_EQ(TakeAsked() + TakeHeard(), end.askedByNextTap);
  }
}

TEST_F(AdManagerTest, AnActionMayAskForTheNextAd) {
  GetService().Say(AdType::INTERSTITIAL, AdNews::LOADED);
  GetService().Say(AdType::REWARDED, AdNews::LOADED);
  GetAds().ShowInterstitial([this] { Ask(AdType::REWARDED); }, {}, AdTag::JOIN_LOBBY, false);
  Play(AdType::INTERSTITIAL, "SHOWN CLOSED");
  Play(AdType::REWARDED, "SHOWN EARNED CLOSED");
  EXPECT_EQ(TakeHeard(), "done ");
}

TEST_F(AdManagerTest, BannersShowThemselvesWhenTheyAreThere) {
  const struct {
    const char* story;  // "+" asks for one, "-" hides it
    const char* asked;
  } stories[] = {
      {"+ LOADED", "BOTTOM_LEFT, load, show, "}, {"LOADED - + -", "hide, show, hide, "},
      {"+ LOAD_FAILED", "show, hide, "},         {"LOADED", "show, "},
      {"- LOAD_FAILED LOADED", "hide, "},        {"LOAD_FAILED + - LOADED", "load, "},
  };
  for (AdType adType : {AdType::BANNER, AdType::MREC}) {
    GetService().TakeAsked();
    for (const auto& [story, expected] : stories) {
      std::istringstream words(story);
      for (std::string word; words >> word;) {
        const bool isBanner = adType == AdType::BANNER;
        if (word == "+")
          isBanner ? GetAds().ShowBanner(AdPosition::BOTTOM_LEFT, AdTag::CHAT)
                   : GetAds().ShowMRec(AdPosition::BOTTOM_LEFT, AdTag::CHAT);
        else if (word == "-")
          isBanner ? GetAds().HideBanner() : GetAds().HideMRec();
        else
          Play(adType, word);
      }
      std::string asked = GetService().TakeAsked();
      const std::string name = " " + std::string(GetDescription(adType));
      for (size_t at; (at = asked.find(name)) != std::string::npos;) asked.erase(at, name.size());
      EXPECT_EQ(asked, expected) << story;
    }
  }
}

TEST_F(AdManagerTest, FiveFailedLoadsTellOfAnAdBlocker) {
  known.config = std::make_shared<Config>();
  known.config->adConfig = R"({"isAdBlockerDetectionAlertEnabled": true})";
  GetService().TakeAsked();
  auto fail = [this](int times) {
    for (int i = 0; i < times; i++) {
      Play(AdType::INTERSTITIAL, "LOAD_FAILED");
      Pass(4);
      EXPECT_EQ(GetService().TakeAsked(), "") << "that was quick";
      Pass(1.1F);
      EXPECT_EQ(GetService().TakeAsked(), "load Interstitial, ");
    }
  };
  fail(4);
  EXPECT_FALSE(Get<AlertDialog>());
  fail(1);
  ASSERT_TRUE(Get<AlertDialog>());
  Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  fail(4);
  EXPECT_FALSE(Get<AlertDialog>());
  fail(1);
  EXPECT_TRUE(Get<AlertDialog>());
}

TEST_F(AdManagerTest, TheServiceIsToldWhatThePlayerThinksOfTheUseOfData) {
  for (const char* consent : {"0", "1"}) {
    PreferenceHelper::SetUserConsent(consent);
    const Ref<User> user = known.user;
    Restart();
    known.user = user;
    EmptyActivity::Open(ActivityType::MAIN);
    Pass(0.1f);
    EXPECT_EQ(GetService().settings.isConsentGiven, *consent == '1');
  }
}

TEST_F(AdManagerTest, AfterTheFirstAdBetweenMatchesThereIsASecondWhenItsTimeHasCome) {
  auto endMatch = [&](int seconds) {
    ModelHooks::sTrialShift += seconds;
    known.userMetrics->totalMatch++;
    GetService().Say(AdType::INTERSTITIAL, AdNews::LOADED);
    GetService().TakeAsked();
    GetAds().ShowInterstitial({}, {}, AdTag::RANKED_MATCH_END, false);
    const bool isShown = GetService().TakeAsked().starts_with("show");
    if (isShown) Play(AdType::INTERSTITIAL, "SHOWN CLOSED");
    return isShown;
  };
  EXPECT_TRUE(endMatch(600));
  EXPECT_FALSE(endMatch(30));
  EXPECT_TRUE(endMatch(600));
  ModelHooks::sTrialShift = 0;
}

TEST_F(AdManagerTest, WhoOwnsTheRemovalSeesOnlyAdsThatPay) {
  for (AdType adType : {AdType::INTERSTITIAL, AdType::REWARDED, AdType::BANNER})
    GetService().Say(adType, AdNews::LOADED);
  EXPECT_TRUE(AdManager::IsBannerAdActive(true));
  auto item = std::make_shared<Item>();
  item->id = 9000;
  item->type = ItemType::NO_ADS;
  known.items.AddUnlisted(item);
  auto removal = std::make_shared<InventoryItem>();
  removal->itemId = item->id;
  GetInventory()->inventoryItems.push_back(removal);
  EXPECT_FALSE(AdManager::IsBannerAdActive(false));
  GetAds().ShowInterstitial([this] { mHeard += "on "; }, {}, AdTag::RANKED_MATCH_END, false);
  Ask(AdType::REWARDED);
  EXPECT_EQ(TakeHeard(), "on ");
  Play(AdType::REWARDED, "SHOWN EARNED CLOSED");
  EXPECT_EQ(TakeHeard(), "done ");

  const EventEar& ear = EventEar::Listen({{AdManager::EVENT_INTERSTITIAL_STATE_CHANGED, "state"}});
  GetService().Say(AdType::INTERSTITIAL, AdNews::LOADED);
  const auto [state, adTag, ad] = ear.GetLast<AdState, AdTag, std::optional<AdInfo>>();
  EXPECT_EQ(adTag, AdTag::RANKED_MATCH_END) << "the last request, though it showed nothing";
}

}  // namespace

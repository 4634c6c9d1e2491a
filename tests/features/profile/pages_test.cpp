/*
 * Gives the test server a prepared answer, opens the page that asks for it and compares the page's
 * labels with the figures in that answer. The answer has to be in place before the page starts.
 * Afterwards the tests tap the page's buttons and look at the requests the server got or at the
 * dialog or page that opens. The fixture supplies the sample world and the main activity in which
 * the pages live.
 */
#include "features/clubs/club_fragment.h"
#include "features/communities/community_fragment.h"
#include "features/communities/community_mails_dialog.h"
#include "features/match/replay/match_history_dialog.h"
#include "features/profile/profile_fragment.h"
#include "features/samples/sample_rewards.h"
#include "features/samples/sample_world.h"
#include "model/clubs/records.h"
#include "model/communities/records.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/widgets/default_button.h"

namespace {

// Pages that are read from one answer, in which no two figures are alike: each stands where it belongs.
struct PagesTest : GameTest {
  PagesTest() {
    FillWorldWithSamples();
    BaseController::StartActivity(ActivityType::MAIN);
    Pass(1);
  }

  // The page must be open and have a Label at the path, as neither is checked here.
  template <class Page>
  static std::string Read(const char* path) {
    return Get<Page>()->template Find<Label>(path).GetText();
  }
  template <class Page>
  static void Expect(std::initializer_list<std::pair<const char*, const char*>> texts) {
    // The path is added to the message, since all failures come from this one line.
    for (const auto& [path, text] : texts) EXPECT_EQ(Read<Page>(path), text) << path;
  }
};

TEST_F(PagesTest, AClub) {
  // The answer says userCount 3 but lists two members, so that the two can be told apart: the
  // page's "Members (2)" counts the list. Likewise the rank shown is 89 and not the regional 12.
  server.answers["v1/club"] = {
      R"({"success": true, "club": {"id": 77, "name": "Night Owls", "description": "After ten",
      "type": 0, "requiredTrophies": 1200, "clubRank": {"totalTrophy": 34567, "userCount": 3}, "isRequestExists": false,
      "clubLeaderboard": {"rank": 89, "regionRank": "12"}, "clubMembers": [
        {"id": 501, "type": 0, "user": {"id": 501, "username": "Ada", "rankedTrophy": 2100, "level": 31}},
        {"id": 502, "type": 2, "user": {"id": 502, "username": "Bo", "rankedTrophy": 640, "level": 9}}]}})"};
  // Nothing but the id is known beforehand, so the texts below can come from the answer alone.
  auto club = std::make_shared<Club>();
  club->id = 77;
  ClubFragment::Start(club);
  Pass(1);
  Expect<ClubFragment>({{"Name", "Night Owls"},
                        {"Description", "After ten"},
                        {"Facts/Trophy/Text", "34,567"},
                        {"Facts/Rank/Text", "89"},
                        {"Facts/RequiredTrophy/Text", "1,200"},
                        {"MemberCount", "Members (2)"}});
  // Whether the club is full goes by userCount, not by the two listed members: with 3 places it is
  // full, with 4 there is room. Exactly the 1,200 required trophies are enough, 1,199 are not.
  const struct {
    int mostMembers, trophies;
    const char* asked;
  } ATTEMPTS[] = {{3, 1200, ""}, {4, 1199, ""}, {4, 1200, "club/join "}};  // full, a trophy too few
  for (const auto& attempt : ATTEMPTS) {
    // Empties the record of requests, so that the comparison below sees those of this attempt
    // alone.
    TakeAsked();
    known.config->clubMaxMember = attempt.mostMembers;
    GetUser()->rankedTrophy = attempt.trophies;
    Tap(Get<ClubFragment>()->Find<Node>("JoinButton"));
    Pass(0.5f);
    EXPECT_EQ(TakeAsked(), attempt.asked);
  }
}

TEST_F(PagesTest, ACommunity) {
  server.answers["community/getById"] = {R"({"success": true, "community": {"id": 78, "name": "Trick shots",
      "description": "Show yours", "userCount": 321, "unreadNoticeCount": 4, "memberType": 0},
      "lastNotice": {"id": 3, "message": "Cup on Sunday", "user": {"id": 501, "username": "Ada"}}})"};
  auto community = std::make_shared<Community>();
  community->id = 78;
  CommunityFragment::Start(community);
  Pass(1);
  Expect<CommunityFragment>({{"Name", "Trick shots"},
                             {"Description", "Show yours"},
                             {"MemberCount", "Members (321)"},
                             {"NoticesButton/BadgeView/Text", "4"},
                             {"LastMail/Row/Message", "Cup on Sunday"}});
  // The player's count covers all their communities. Opening the notices of this one takes off its
  // own 4 unread, and 9 - 4 = 5 remain.
  GetUser()->unreadCommunityNoticeCount = 9;
  Tap(Get<CommunityFragment>()->Find<Node>("NoticesButton"));
  Pass(0.5f);
  EXPECT_EQ(GetUser()->unreadCommunityNoticeCount, 5) << "there are other communities";
  Get<CommunityMailsDialog>()->Hide();
  Pass(0.5f);
  // Forgets what the page and the notices have asked for so far; what is found below comes from
  // the tap on JoinButton.
  TakeAsked();
  Tap(Get<CommunityFragment>()->Find<Node>("JoinButton"));
  Pass(0.5f);
  // Looks for the request among others, where the club's test demands that it be the sole one.
  EXPECT_NE(TakeAsked().find("community/join "), std::string::npos);
}

TEST_F(PagesTest, AProfile) {
  FillSampleCatalogue();  // where 1102 is a hero
  // The hero's level comes from this answer, but his strength, agility and flair are not in it:
  // they are worked out from item 1102 of the catalogue, which must therefore be filled first.
  server.answers["user/getProfile"] = {
      R"({"success": true, "user": {"id": 501, "username": "Ada", "tag": "ADA1",
      "level": 31, "rankedTrophy": 2345, "maxTrophyRoadTrophy": 3456, "countryId": 3, "leaderboard": {"rank": 4567, "regionRank": "567"},
      "userStatistic": {"totalMatch": 1001, "totalWin": 501, "winRate": 50, "maxWinStreak": 17, "totalGoal": 2002, "totalAssist": 303},
      "inventory": {"inventoryItems": [{"itemId": 1102, "level": 3, "isEquipped": true}]},
      "clubMember": {"club": {"id": 77, "name": "Night Owls"}}}})"};
  ProfileFragment::Show(*BaseController::GetCurrentActivity(), 501);
  Pass(1);
  Expect<ProfileFragment>({{"Header/Username", "Ada"},
                           {"Header/Level/Text", "31"},
                           {"ID/Text", "#ADA1"},
                           {"League/Trophy/Text", "2,345"},
                           {"TrophyRoad/Trophy/Text", "3,456"},
                           {"Hero/Power/Level/Text", "L3"},
                           {"Hero/Power/Strength/Text", "144"},
                           {"Hero/Power/Agility/Text", "118"},
                           {"Hero/Power/Flair/Text", "124"},
                           {"Ranking/Local/Value/Text", "567"},
                           {"Ranking/Global/Value/Text", "4,567"},
                           {"Stats/Matches/Value", "1,001"},
                           {"Stats/WinRate/Value", "50"},
                           {"Stats/Streak/Value", "17"},
                           {"Stats/Goals/Value", "2,002"},
                           {"Stats/Assists/Value", "303"}});
  // The labels would look the same whoever was asked about, since the answer is fixed; the body of
  // the request shows that it was this player.
  EXPECT_NE(server.bodies["user/getProfile"].find("501"), std::string::npos);
  Tap(Get<ProfileFragment>()->Find<Node>("MatchHistoryButton"));
  Pass(1);
  ASSERT_TRUE(Get<MatchHistoryDialog>());
  // The dialog has to be out of the way before the page below it is tapped again.
  Get<MatchHistoryDialog>()->Hide();
  Pass(1);
  Tap(Get<ProfileFragment>()->Find<Node>("Club"));
  Pass(1);
  EXPECT_TRUE(Get<ClubFragment>());
}

}  // namespace

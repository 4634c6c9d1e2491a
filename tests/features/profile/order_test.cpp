/*
 * Holds one table of role rights against two things: the menus the client shows and the requests
 * the servers accept. FindDeeds turns a pair of roles into a string of deeds; the menu test builds
 * the same string from the active buttons, while the server test looks up single deeds in it to
 * know whether a request must get through. The small static functions of the fixture build those
 * requests. The last test lets a mute and a ban run out.
 */
#include "engine/template.h"
#include "features/profile/gm_popup.h"
#include "features/profile/profile_options_popup.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "tests/support/other_account.h"
#include "tests/support/room_servers_test.h"
#include "ui/base_activity.h"

namespace {

constexpr RoleType USER = RoleType::USER, MODERATOR = RoleType::GAME_MODERATOR, ADMIN = RoleType::GAME_ADMIN,
                   DEVELOPER = RoleType::DEVELOPER;

// Who may do what to whom, in the order of the menu. What isn't listed is nothing.
const struct {
  RoleType mine, theirs;
  // The menu test compares whole strings, so the order of the deeds and the space after each of
  // them count.
  const char* deeds;
} RIGHTS[] = {
    {DEVELOPER, USER, "SetAsAdmin SetAsModerator Mute Ban "},
    {DEVELOPER, ADMIN, "RemoveAdmin "},
    {DEVELOPER, MODERATOR, "RemoveModerator "},
    {ADMIN, USER, "SetAsModerator Mute Ban "},
    {ADMIN, MODERATOR, "RemoveModerator "},
    {MODERATOR, USER, "Mute Ban "},
};
const RoleType ROLES[] = {USER, MODERATOR, ADMIN, DEVELOPER};

// An unlisted pair, such as ADMIN to ADMIN, gives the empty string, which is also what the menu
// test gets where no administration button is offered.
std::string FindDeeds(RoleType mine, RoleType theirs) {
  for (const auto& right : RIGHTS)
    if (right.mine == mine && right.theirs == theirs) return right.deeds;
  return "";
}

Ref<Role> MakeRole(RoleType type) {
  auto role = std::make_shared<Role>();
  role->type = type;
  return role;
}

struct OrderTest : RoomServersTest {
  OrderTest() {
    activity = BaseController::CreatePrefab("SceneRoot", nullptr)
                   ->FindChild("Activity")
                   ->AddComponent<BaseActivity>();
    Wait(0.1f);
  }
  // There is no request for a dismissal: to remove an admin or a moderator is to appoint them
  // USER.
  static Ref<SetUserRoleRequest> Appoint(int userId, RoleType role) {
    auto request = std::make_shared<SetUserRoleRequest>();
    request->targetUserId = userId;
    request->roleType = role;
    return request;
  }
  static Ref<ChangeUserMuteTypeRequest> Mute(int userId, bool isMuted) {
    auto request = std::make_shared<ChangeUserMuteTypeRequest>();
    request->targetUserId = userId;
    request->isMuted = isMuted;
    // In seconds. This and the 240 of a ban must stay below the six minutes that the last test
    // lets pass.
    request->muteTime = 300;
    return request;
  }
  static Ref<BanUserFromPublicRoomRequest> Ban(int userId, bool isBanned) {
    auto request = std::make_shared<BanUserFromPublicRoomRequest>();
    request->targetUserId = userId;
    request->isBanned = isBanned;
    request->banTime = 240;
    return request;
  }
  static Ref<GetProfileRequest> Look(int userId) {
    auto request = std::make_shared<GetProfileRequest>();
    request->userId = userId;
    return request;
  }

  Handle<BaseActivity> activity;
};

TEST_F(OrderTest, TheMenusOfferWhatTheRoleAllows) {
  for (RoleType mine : ROLES) {
    for (RoleType theirs : ROLES) {
      SCOPED_TRACE(std::to_string(int(mine)) + " to " + std::to_string(int(theirs)));
      GetUser()->role = MakeRole(mine);
      auto user = std::make_shared<User>();
      user->id = 5;
      user->role = MakeRole(theirs);
      ProfileOptionsPopup::Show(user, false, activity->GetNode(), activity->GetNode());
      Wait(0.1f);
      const bool isOffered = Get<ProfileOptionsPopup>()->Find<Node>("AdministrationButton").IsActive();
      std::string deeds;
      if (isOffered) {
        GmPopup::Show(user, activity->GetNode(), activity->GetNode());
        Wait(0.1f);
        // In the order of RIGHTS. Unmute and RemoveBan are in no row there, so for this user, who
        // is neither muted nor banned, a visible one fails the comparison.
        for (const char* deed : {"SetAsAdmin", "RemoveAdmin", "SetAsModerator", "RemoveModerator", "Mute",
                                 "Unmute", "Ban", "RemoveBan"})
          if (Get<GmPopup>()->Find<Node>(std::string(deed) + "Button").IsActive())
            deeds += std::string(deed) + " ";
        Get<GmPopup>()->Destroy();
      }
      EXPECT_EQ(deeds, FindDeeds(mine, theirs));
      // Both popups are gone before the next pair, or Get could find the old one.
      Get<ProfileOptionsPopup>()->Destroy();
      Wait(0.1f);
    }
  }
}

TEST_F(OrderTest, TheServersAllowNothingElse) {
  std::map<RoleType, OtherAccount*> judges;
  std::map<RoleType, int> people;
  const auto testUsers = Ask<GetTestUsersRequest>()->userTokenList;
  for (const Ref<UserToken>& each : testUsers) {
    // Of several accounts with one role the last is kept.
    if (each->user->role) judges[each->user->role->type] = &OtherAccount::Of(each->token);
    if (each->user->role) people[each->user->role->type] = each->user->id;
  }
  judges[USER] = &OtherAccount::Of(token);
  OtherAccount& developer = *judges.at(DEVELOPER);
  // The targets for these three roles replace those from the list, so a moderator or an admin is
  // not tried on themselves. For DEVELOPER the listed account stays both judge and target.
  people[USER] = GetMyPlayerId();
  people[MODERATOR] = GetMyPlayerId() - 1;
  people[ADMIN] = GetMyPlayerId() - 2;
  for (RoleType role : {MODERATOR, ADMIN}) ASSERT_TRUE(developer.Ask(Appoint(people[role], role)));

  for (RoleType mine : ROLES) {
    for (RoleType theirs : ROLES) {
      SCOPED_TRACE(std::to_string(int(mine)) + " to " + std::to_string(int(theirs)));
      if (mine == USER && theirs == USER) continue;  // there they are the same
      const int id = people[theirs];
      OtherAccount& judge = *judges[mine];
      const std::string deeds = FindDeeds(mine, theirs);
      // A part of a name will do: "Remove" finds RemoveAdmin as well as RemoveModerator.
      auto isIn = [&](const char* deed) { return deeds.find(deed) != std::string::npos; };
      // An appointment that succeeds changes the target, and the next check counts on the old
      // role. The way back leads through USER, since by the table a developer can appoint nobody
      // else: an admin can't become a moderator in one step.
      auto restore = [&] {
        developer.Ask(Appoint(id, USER));
        if (theirs != USER) developer.Ask(Appoint(id, theirs));
      };
      EXPECT_EQ(judge.Ask(Appoint(id, ADMIN)) != nullptr, isIn("SetAsAdmin"));
      restore();
      EXPECT_EQ(judge.Ask(Appoint(id, MODERATOR)) != nullptr, isIn("SetAsModerator"));
      restore();
      EXPECT_EQ(judge.Ask(Appoint(id, USER)) != nullptr, isIn("Remove"));
      restore();
      // Lifting needs the same right as imposing, and coming second it leaves the target neither
      // muted nor banned.
      for (bool isGuilty : {true, false}) {
        EXPECT_EQ(judge.Ask(Mute(id, isGuilty)) != nullptr, isIn("Mute"));
        EXPECT_EQ(judge.Ask(Ban(id, isGuilty)) != nullptr, isIn("Ban"));
      }
    }
  }
}

TEST_F(OrderTest, AMuteAndABanEndByThemselves) {
  Ref<UserToken> moderator;
  const auto testUsers = Ask<GetTestUsersRequest>()->userTokenList;
  for (const Ref<UserToken>& each : testUsers)
    if (each->user->role && each->user->role->type == MODERATOR) moderator = each;
  OtherAccount& judge = OtherAccount::Of(moderator->token);
  const int id = GetMyPlayerId();
  judge.Ask(Mute(id, true));
  judge.Ask(Ban(id, true));
  EXPECT_TRUE(judge.Ask(Look(id))->user->isMuted && judge.Ask(Look(id))->user->isBanned);
  Try(R"({"inhabitants": false, "later": {"minutes": 6}})");
  // The message tells of the ban alone, so the end of the mute is read from the profile
  // afterwards.
  const auto change = Await<PlayerBanTypeChangedData>(Type::PLAYER_BAN_TYPE_CHANGED);
  EXPECT_TRUE(change->userId == id && !change->isBanned);
  EXPECT_FALSE(judge.Ask(Look(id))->user->isMuted);
}

}  // namespace

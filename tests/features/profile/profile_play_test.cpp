/*
 * Lets one player befriend another and invite them to a club from their profile, against the local
 * servers. The account that is signed in first becomes the listener; a second one, on a device of
 * its own, founds the club and does the tapping.
 */
#include "api/api_manager.h"
#include "features/clubs/club_fragment.h"
#include "features/clubs/club_manager.h"
#include "features/friends/friends_fragment.h"
#include "features/profile/profile_fragment.h"
#include "features/profile/profile_options_popup.h"
#include "model/account/messages.h"
#include "model/account/responses.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "net/servers.h"
#include "tests/support/friend.h"
#include "tests/support/game_on_main_screen.h"
#include "ui/base_activity.h"

namespace {

using Type = MediatorSocketDataType;

// Somebody else is at the servers, too, and hears what is done about them.
struct ProfilePlayTest : GameOnMainScreen {};

TEST_F(ProfilePlayTest, FromAProfileItIsOneTapToAFriendAndIntoTheClub) {
  Try(R"({"inhabitants": false})");
  // Both must be read before Become, after which the token and the id are those of the new player.
  const std::string token = ApiManager::GetInstance()->GetAuthorizationToken();
  const int id = GetMyPlayerId();
  TemporaryFolder otherDevice;
  Become(otherDevice);
  ChooseFirstCountry();
  Await("the main screen", IsOnMainScreen);
  auto found = std::make_shared<CreateClubRequest>();
  found->name = "Sunday Foxes";
  found->description = "Come in!";
  found->clubBadgeProperty = ToJson(*ClubBadge::CreateDefault());
  SendApiRequest(found, Progress::SHOWN);
  // The invitation further down needs a club, and the request for it is answered later.
  Await("my club", [] { return GetClub() != nullptr; });

  // Listens from before the first tap, so that no message is missed.
  Friend other(token);
  ProfileFragment::Show(*BaseController::GetCurrentActivity(), id);
  Press<ProfileFragment>("OptionsButton");
  Press<ProfileOptionsPopup>("AddFriendButton");
  EXPECT_EQ(other.Await<PlayerSentFriendRequestData>(Type::PLAYER_SENT_FRIEND_REQUEST)->receiverUserId, id);
  // Opened anew, the popup has to show that the request is already on its way.
  Press<ProfileFragment>("OptionsButton");
  EXPECT_TRUE(Get<ProfileOptionsPopup>()->Find<Node>("FriendRequestSent").IsActive());
  Press<ProfileOptionsPopup>("InviteToClubButton");
  other.Await(Type::PLAYER_SENT_CLUB_INVITATION);
}

}  // namespace

/*
 * Plays the backend for the screens about people: a controller on the running activity answers
 * requests for friends, suggestions, friend requests, searches, profiles, badges and the last
 * match. Each handler fills a new response and hands it to HearFromBackend together with its
 * request. The people come from MakeSampleUser, so an id has the same name, level and club status
 * in one answer as in another, except where a profile takes something away. The season starts
 * first, because these users take over my userSeason when they are made.
 */
#include "features/samples/sample_people.h"

#include "core/controller/ears.h"
#include "features/samples/sample_match.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/friends/records.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "model/match/map_types.h"
#include "model/match/requests.h"
#include "model/match/responses.h"
#include "model/match/types.h"
#include "model/passes/trophy_road_records.h"
#include "ui/base_activity.h"

namespace {

// Two ids with a profile of their own: of all players only 3 gets streamer badges, and 7 has
// neither statistics nor a last match.
constexpr int STREAMER = 3, NEWCOMER = 7;

List<Ref<StreamingBadge>> MakeBadges() {
  List<Ref<StreamingBadge>> badges;
  for (const char* key : {"youtube", "twitch", "tiktok", "instagram", "discord"}) {
    badges.push_back(std::make_shared<StreamingBadge>());
    // The badge is already in the list when the size is read, so ids run from 1 to 5 and
    // MakeProfile can pick the first two by id.
    badges.back()->id = int(badges.size());
    badges.back()->displayKey = key;
    badges.back()->isActive = true;
  }
  return badges;
}

// Both ends count: 2 and 12 give eleven users, with player 3 at index 1. The handlers below set
// states by index, so another first id would move those states to other players.
List<Ref<User>> MakeUsers(int firstId, int lastId) {
  List<Ref<User>> users;
  for (int id = firstId; id <= lastId; id++) users.push_back(MakeSampleUser(id));
  return users;
}

// The newcomer has none of it.
Ref<User> MakeProfile(int id) {
  const Ref<User> user = MakeSampleUser(id);
  user->tag = "3fa91c";
  user->role = std::make_shared<Role>();
  user->role->type = RoleType::USER;
  if (id == NEWCOMER) {
    // MakeSampleUser gave player 7 trophies, a country and a club, as 7 is not divisible by 3, so
    // they have to be taken away again.
    user->rankedTrophy = user->countryId = 0;
    user->clubMember = nullptr;
    return user;
  }
  user->maxTrophyRoadTrophy = 4380;
  user->leaderboard = std::make_shared<UserLeaderboard>();
  user->leaderboard->rank = 118;
  user->leaderboard->regionRank = "4";
  user->userStatistic = std::make_shared<UserStatistics>();
  user->userStatistic->totalMatch = 1204;
  user->userStatistic->totalWin = 746;
  user->userStatistic->winRate = 62;
  user->userStatistic->maxWinStreak = 14;
  user->userStatistic->totalGoal = 2318;
  user->userStatistic->totalAssist = 1046;
  if (id != STREAMER) return user;
  for (const Ref<StreamingBadge>& badge : MakeBadges()) {
    if (badge->id > 2) continue;
    user->userStreamerBadges.push_back(std::make_shared<UserStreamerBadge>());
    user->userStreamerBadges.back()->badge = badge;
    user->userStreamerBadges.back()->isActive = true;
    user->userStreamerBadges.back()->socialMediaUrl = "stream.example/mirela";
  }
  return user;
}

// The caller names Response and Request, and Fill is deduced. The handler keeps its own copy of
// fill, because the parameter is gone once this call returns.
template <class Response, class Request, class Fill>
void Answer(Ears& on, Fill fill) {
  on([fill](const Ref<Request>& request) {
    auto response = std::make_shared<Response>();
    fill(*request, *response);
    HearFromBackend(response, request);
  });
}

struct SamplePeople : BaseController {
  void Hear(Ears& on) override {
    Answer<GetFriendsResponse, GetFriendsRequest>(on, [](const auto& request, auto& response) {
      response.totalCount = 11;
      // Everyone is on the first page. A later offset gets no friends, but the total of 11 still
      // goes out with it.
      if (request.offset > 0) return;
      response.friends = MakeUsers(2, 12);
      response.friends[1]->isPartyInvitationSent = true;
    });
    Answer<GetFriendSuggestionsResponse, GetFriendSuggestionsRequest>(on, [](const auto&, auto& response) {
      response.suggestedFriends = MakeUsers(3, 12);
      // Index 1 is player 4 and index 2 is player 5; the rest keep the status that MakeSampleUser
      // left them.
      response.suggestedFriends[1]->friendshipStatus = UserFriendshipStatus::REQUEST_SENT;
      response.suggestedFriends[2]->friendshipStatus = UserFriendshipStatus::FRIEND;
    });
    Answer<GetFriendRequestsResponse, GetFriendRequestsRequest>(on, [](const auto&, auto& response) {
      for (int id = 4; id <= 6; id++) {
        response.friendRequestList.push_back(std::make_shared<FriendRequest>());
        response.friendRequestList.back()->id = 600 + id;
        response.friendRequestList.back()->senderUser = MakeSampleUser(id);
      }
      // Requests 605 and 606 are answered already, while 604 from player 4 keeps the status it was
      // made with.
      response.friendRequestList[1]->answerStatus = AnswerStatus::ACCEPT;
      response.friendRequestList[2]->answerStatus = AnswerStatus::REJECT;
    });
    Answer<SearchForFriendResponse, SearchForFriendRequest>(on, [](const auto&, auto& response) {
      // What was searched for plays no part: the answer is players 2 to 5, with 3 as a friend and
      // 4 already asked.
      response.users = MakeUsers(2, 5);
      response.users[1]->friendshipStatus = UserFriendshipStatus::FRIEND;
      response.users[2]->friendshipStatus = UserFriendshipStatus::REQUEST_SENT;
    });
    Answer<GetProfileResponse, GetProfileRequest>(
        on, [](const auto& request, auto& response) { response.user = MakeProfile(request.userId); });
    Answer<GetAllStreamingBadgesResponse, GetAllStreamingBadgesRequest>(
        on, [](const auto&, auto& response) { response.badges = MakeBadges(); });
    Answer<GetLastMatchResponse, GetLastMatchRequest>(on, [](const auto& request, auto& response) {
      // For player 7 the response still goes out, with its match left unfilled.
      if (request.userId != NEWCOMER)
        response.match = MakeSamplePastMatch(1, *MapType::STREETBALL_CLASSIC_3V3, RoomType::RANKED);
    });
  }
};
REGISTER(SamplePeople, BaseController);

}  // namespace

void BringSamplePeople() {
  StartSampleSeason();
  List<Ref<TrophyRoadBadge>> badges = EMPTY;
  for (const TrophyBadgeType* type : TrophyBadgeType::ALL) {
    if (type == TrophyBadgeType::NONE) continue;
    badges.push_back(std::make_shared<TrophyRoadBadge>());
    badges.back()->id = type->id;
    // Id 1 needs no trophies and each next id 300 more, so id 5 stands at 1200.
    badges.back()->trophy = 300 * (type->id - 1);
  }
  known.trophyRoadBadges = badges;
  // This comes last, so that season and badges are in place before a request can be answered.
  BaseController::GetCurrentActivity()->GetNode().AddComponent<SamplePeople>();
}

/*
 * Makes up a User for a bot, so that the profile page can show it like a player. Invent draws the
 * tag, places and statistics once, around those of the logged-in user, who must exist;
 * GetBotProfile keeps the result by bot id and renews the rest from the Player on each call.
 */
#include "features/profile/bot_profile.h"

#include <algorithm>
#include <map>

#include "common/random.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/records.h"

namespace {

// From `low` to just below `high`, and `low` where nothing lies between.
int Draw(int low, int high) { return Random::ForSpreading().Int(low, std::max(low + 1, high)); }

// From 40 with 10 below and 5 above comes 30 to 44; from 3 it starts at 0, not at -7.
int DrawNear(int mine, int below, int above) { return Draw(std::max(0, mine - below), mine + above); }

std::string DrawTag() {
  std::string tag;
  for (int i = 0; i < 6; i++) tag += "0123456789abcdef"[Draw(0, 16)];
  return tag;
}

// A bot with more trophies than I have stands before me in the ranking. Where I have no place, it has none.
int DrawRank(const Player& bot, int mine) {
  if (mine < 1) return -1;
  const bool isBetter = bot.trophy > GetUser()->rankedTrophy;
  // From place 300, a better bot gets 50 to 298 and any other 301 to 549.
  return isBetter ? Draw(std::max(mine - 250, 1), mine - 1) : Draw(mine + 1, mine + 250);
}

Ref<User> Invent(const Player& bot) {
  const User& me = *GetUser();
  const UserStatistics mine = me.userStatistic ? *me.userStatistic : UserStatistics();
  const UserLeaderboard places = me.leaderboard ? *me.leaderboard : UserLeaderboard();
  auto user = std::make_shared<User>();
  user->id = bot.id;
  user->tag = DrawTag();
  user->leaderboard = std::make_shared<UserLeaderboard>();
  user->leaderboard->rank = DrawRank(bot, places.GetRank(false));
  user->leaderboard->regionRank = std::to_string(DrawRank(bot, places.GetRank(true)));
  user->userStatistic = std::make_shared<UserStatistics>();
  // From 98 the draw can reach 102, which is no percentage, hence the cap.
  user->userStatistic->winRate = std::min(100, DrawNear(mine.winRate, 10, 5));
  user->userStatistic->maxWinStreak = DrawNear(mine.winStreak, 10, 5);
  user->userStatistic->totalMatch = DrawNear(mine.totalMatch, 10, 5);
  user->userStatistic->totalGoal = DrawNear(mine.totalGoal, 50, 25);
  user->userStatistic->totalAssist = DrawNear(mine.totalAssist, 50, 25);
  return user;
}

}  // namespace

Ref<User> GetBotProfile(const Player& bot) {
  static std::map<int, Ref<User>> sProfiles;
  // A new id gets a null entry here, which Invent fills. Callers share the stored object, so a
  // change to it is seen at the next look.
  Ref<User>& user = sProfiles[bot.id];
  if (!user) user = Invent(bot);
  user->username = bot.username;
  user->level = bot.level;
  user->countryId = bot.countryId;
  user->leagueId = bot.leagueId;
  user->userSeason = GetUser()->userSeason;
  user->rankedTrophy = user->maxTrophyRoadTrophy = bot.trophy;
  return user;
}

#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "features/leagues/leaderboard_fragment.h"
#include "features/leagues/leaderboard_lists.h"
#include "features/leagues/league_fragment.h"
#include "features/leagues/league_rewards_dialog.h"
#include "features/leagues/league_up_dialog.h"
#include "features/leagues/level_up_dialog.h"
#include "features/leagues/season_over_dialog.h"
#include "features/main_screen/main_fragment.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/rewards/records.h"
#include "model/rewards/responses.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

constexpr int GEM_ID = 9101, COIN_ID = 9102, PACK_ID = 9103;

Ref<Reward> MakeReward(int id, int count) {
  auto reward = std::make_shared<Reward>();
  (id == PACK_ID ? reward->offerId : reward->itemId) = id;
  auto entry = std::make_shared<InventoryItem>();
  entry->itemId = id;
  entry->count = count;
  reward->inventoryItems.push_back(entry);
  return reward;
}

// The ladder with what it pays, and the player somewhere on it.
void StartSeason(const LeagueType* league, int trophy) {
  StartSampleSeason();
  for (const auto& [id, type] : {std::pair(GEM_ID, ItemType::GEM), {COIN_ID, ItemType::COIN}}) {
    auto item = std::make_shared<Item>();
    item->id = id;
    item->type = type;
    known.items.AddUnlisted(item);
  }
  auto pack = std::make_shared<Offer>();
  pack->id = PACK_ID;
  pack->type = OfferType(101);
  known.offers.AddUnlisted(pack);
  for (const Ref<League>& other : known.leagues.GetAll()) {
    const int step = other->id - 1;
    const std::pair<int, int> counts[] = {
        {COIN_ID, 200 * step - 100}, {GEM_ID, 10 * (step - 2)}, {PACK_ID, (step - 1) / 3}};
    for (const auto& [id, count] : counts) {
      if (count <= 0) continue;
      auto reward = std::make_shared<LeagueSeasonReward>();
      reward->count = count;
      (id == PACK_ID ? reward->offerId : reward->itemId) = id;
      other->leagueSeasonRewards.push_back(reward);
    }
  }
  GetUser()->leagueId = league->id;
  GetUser()->rankedTrophy = trophy;
}

std::function<void()> OpenLevelUp(int rewards) {
  return [rewards] {
    StartSeason(LeagueType::NO_LEAGUE, 0);
    auto match = std::make_shared<RankedMatchEndData>();
    match->newLevel = 25;
    match->levelReward = std::make_shared<LevelUpReward>();
    const Ref<Reward> all[] = {MakeReward(COIN_ID, 250), MakeReward(GEM_ID, 10), MakeReward(PACK_ID, 1),
                               MakeReward(COIN_ID, 1250), MakeReward(PACK_ID, 1)};
    match->levelReward->rewards.assign(all, all + rewards);
    LevelUpDialog::Show(*BaseController::GetCurrentActivity(), match);
  };
}

std::function<void()> OpenLeagueUp(const LeagueType* league) {
  return [league] {
    StartSeason(league, 0);
    LeagueUpDialog::Show(*BaseController::GetCurrentActivity(), known.leagues.GetById(league->id));
  };
}

std::function<void()> OpenLadder(const LeagueType* league, int trophy) {
  return [=] {
    StartSeason(league, trophy);
    BaseController::GetCurrentActivity()->StartFragment<LeagueFragment>();
  };
}

void OpenRewards() {
  StartSeason(LeagueType::SUPER_2, 3300);
  LeagueRewardsDialog::Show(*BaseController::GetCurrentActivity());
}

std::function<void()> EndSeason(const LeagueType* from, const LeagueType* to, int trophy) {
  return [=] {
    StartSeason(from, trophy);
    SeasonOverData data;
    data.oldLeague = known.leagues.GetById(from->id);
    data.newLeague = known.leagues.GetById(to->id);
    data.oldTrophy = trophy;
    data.newTrophy = trophy * 7 / 10;
    data.checkSeasonResponse = std::make_shared<CheckSeasonResponse>();
    data.checkSeasonResponse->rewards = {MakeReward(COIN_ID, 1500), MakeReward(GEM_ID, 60),
                                         MakeReward(PACK_ID, 2)};
    SeasonOverDialog::Show(*BaseController::GetCurrentActivity(), data);
  };
}

void OpenMainScreenOnLastDay() {
  StartSeason(LeagueType::PROFESSIONAL_2, 2300);
  known.season->endDate = DateUtils::GetEpochTimeSec() + 5 * 3600;
  GetUser()->leaderboard = std::make_shared<UserLeaderboard>();
  GetUser()->leaderboard->regionRank = "12";
  BaseController::GetCurrentActivity()->StartFragment<MainFragment>();
}

// ---- The boards

// A thousand players, the best first; Lena is the 812th, and the 14th of her country. Some are guests.
Ref<User> MakeUser(int rank) {
  const bool isMine = rank == 812;
  const Ref<User> user = MakeSampleUser(isMine ? 1 : 2 + rank % 11);
  user->id = isMine ? GetUser()->id : 5000 + rank;
  if (rank % 7 == 5) user->countryId = 0;
  user->rankedTrophy = 4210 - 2 * rank;
  user->leagueId = std::max(2, 16 - rank / 60);
  if (rank % 7 != 5) {
    user->userStatistic = std::make_shared<UserStatistics>();
    user->userStatistic->seasonTotalGoal = 400 - rank / 3;
  }
  return user;
}

// Mine is the 812th, too.
Ref<Club> MakeClub(int rank) {
  const char* const NAMES[] = {"Spark United", "Foundry 1912", "Comets", "Forest FC", "North Lions"};
  auto club = std::make_shared<Club>();
  club->id = rank;
  club->name = rank == 812 ? "Harbour FC" : NAMES[rank % 5];
  club->countryId = rank % 7 == 5 ? 0 : 1 + rank % 20;
  club->clubRank = std::make_shared<ClubRank>();
  club->clubRank->totalTrophy = 64210 - 70 * rank;
  const Ref<ClubBadge> badge = ClubBadge::CreateDefault();
  badge->border->key = "club_badge_shape_" + std::to_string(1 + rank % 10);
  badge->pattern->key = "club_badge_pattern_" + std::to_string(1 + rank % 12);
  badge->icon->key = "club_badge_icon_" + std::to_string(1 + rank % 30);
  badge->borderColor1 = rank % 2 ? "#FFC629" : "#FFFFFF";
  badge->patternColor1 = rank % 3 ? "#1E56D8" : "#B3202D";
  badge->patternColor2 = rank % 3 ? "#7AC4FF" : "#FF7A5C";
  club->clubBadge = std::make_shared<InventoryItem>();
  club->clubBadge->property = ToJson(*badge);
  return club;
}

// Answers what the lists ask, as if there were servers.
class BoardServer final : public BaseController {
 public:
  void Hear(Ears& on) override {
    on([this](const Ref<GetMyUserLeaderboardRequest>& request) { Answer<PlayersBoard>(request, 812, 1); });
    on([this](const Ref<GetAllRegionsUserLeaderboardRequest>& request) {
      Answer<PlayersBoard>(request, request->offset + 1, request->limit);
    });
    on([this](const Ref<GetMyRegionUserLeaderboardRequest>& request) {
      Answer<PlayersBoard>(request, request->offset + 1, request->limit, COUNTRIES);
    });
    on([this](const Ref<GetMyClubLeaderboardRequest>& request) { Answer<ClubsBoard>(request, 812, 1); });
    on([this](const Ref<GetAllRegionsClubLeaderboardRequest>& request) {
      Answer<ClubsBoard>(request, request->offset + 1, request->limit);
    });
    on([this](const Ref<GetMyRegionClubLeaderboardRequest>& request) {
      Answer<ClubsBoard>(request, request->offset + 1, request->limit, COUNTRIES);
    });
    on([this](const Ref<GetMyGoalLeaderboardRequest>& request) { Answer<GoalsBoard>(request, 812, 1); });
    on([this](const Ref<GetAllRegionsGoalLeaderboardRequest>& request) {
      Answer<GoalsBoard>(request, request->offset + 1, request->limit);
    });
    on([this](const Ref<GetMyRegionGoalLeaderboardRequest>& request) {
      Answer<GoalsBoard>(request, request->offset + 1, request->limit, COUNTRIES);
    });
  }

 private:
  static constexpr int COUNTRIES = 58;  // each has one of so many places
  static int GetRegionRank(int rank) { return 1 + (rank - 1) / COUNTRIES; }

  static void SetPlace(UserLeaderboard& place, int rank) {
    place.user = MakeUser(rank);
    place.rank = rank;
    place.regionRank = std::to_string(GetRegionRank(rank));
  }
  static void SetPlace(ClubLeaderboard& place, int rank) {
    place.club = MakeClub(rank);
    place.rank = rank;
    place.regionRank = std::to_string(GetRegionRank(rank));
  }
  static void SetPlace(GoalLeaderboard& place, int rank) {
    place.user = MakeUser(rank);
    place.goalRank = rank;
    place.regionGoalRank = std::to_string(GetRegionRank(rank));
  }

  template <class Board>
  void Answer(const Ref<ApiRequest>& request, int first, int count, int step = 1) {
    auto response = std::make_shared<typename Board::Response>();
    response->success = true;
    response->SetRequest(request);
    for (int i = 0, rank = first * step; i < count && rank <= 1000; i++, rank += step) {
      auto place = std::make_shared<typename Board::Place>();
      SetPlace(*place, rank);
      if (first == 812)
        (*response).*Board::MY_PLACE = place;
      else
        ((*response).*Board::PLACES).push_back(place);
    }
    InvokeActionInNextFrame([response] { TellAnswer(response); });
  }
};
REGISTER(BoardServer, BaseController);

// Perhaps after a tap on a tab, and scrolled down for a while.
std::function<void()> OpenBoard(int tab, float scrolledSeconds) {
  return [=] {
    SignInSamplePlayer();
    StartSeason(LeagueType::PROFESSIONAL_2, 2865);
    GetUser()->countryId = 11;
    known.club = std::make_shared<Club>();
    known.club->id = 812;
    known.club->name = "Harbour FC";
    BaseActivity& activity = *BaseController::GetCurrentActivity();
    Node::Create("Server", &activity.GetNode()).AddComponent<BoardServer>();
    auto& page = activity.StartFragment<LeaderboardFragment>();
    Tween::After(page, 0.5f, [&page, tab] { page.Find<TabView>("Tab").SetSelectedIndex(tab); });
    auto* list = page.FindOptional<EndlessRecyclerView>("UserListLayout/List");
    if (scrolledSeconds > 0)
      Tween::Number(page, 0, 1, scrolledSeconds, [list](float) {
        list->SetScrollPosition(list->GetScrollPosition() + 300);
      }).Delay(1);
  };
}

const Sample SAMPLES[] = {
    {"LevelUpDialog", OpenLevelUp(3)},
    {"LevelUpDialogBare", OpenLevelUp(0)},
    {"LevelUpDialogFive", OpenLevelUp(5)},
    {"LeagueUpDialog", OpenLeagueUp(LeagueType::AMATEUR_1)},
    {"LeagueUpDialogChampions", OpenLeagueUp(LeagueType::CHAMPIONS_2)},
    {"LeagueFragment", OpenLadder(LeagueType::PROFESSIONAL_2, 2300)},
    {"LeagueFragmentNone", OpenLadder(LeagueType::NO_LEAGUE, 40)},
    {"LeagueFragmentTop", OpenLadder(LeagueType::CHAMPIONS_3, 5000)},
    {"LeagueRewardsDialog", OpenRewards},
    {"MainFragmentLastDay", OpenMainScreenOnLastDay},
    {"SeasonOverDialog", EndSeason(LeagueType::PROFESSIONAL_2, LeagueType::PROFESSIONAL_1, 2865)},
    {"SeasonOverDialogChampions", EndSeason(LeagueType::CHAMPIONS_1, LeagueType::PROFESSIONAL_3, 3800)},
    {"LeaderboardFragment", OpenBoard(0, 0)},
    {"LeaderboardFragmentScrolled", OpenBoard(0, 2)},
    {"LeaderboardFragmentClubs", OpenBoard(1, 0)},
    {"LeaderboardFragmentGoals", OpenBoard(2, 0)},
};

}  // namespace

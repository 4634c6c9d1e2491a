#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "features/account/login_manager.h"
#include "features/collection/character_manager.h"
#include "features/events/boards/leaderboard_rows.h"
#include "features/events/game_event_dialog.h"
#include "features/events/game_event_manager.h"
#include "features/events/keep_streak_dialog.h"
#include "features/main_screen/main_fragment.h"
#include "features/samples/sample_roads.h"
#include "features/samples/sample_world.h"
#include "model/account/messages.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/events/pick_the_winner_records.h"
#include "model/events/records.h"
#include "model/events/requests.h"
#include "model/events/responses.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "ui/base_activity.h"
#include "ui/sample.h"
#include "ui/widgets/tab_view.h"

namespace {

// Gold, silver, bronze, one of many, mine, unranked; with money, with a thing, without a present.
void ShowRows(Node& screen) {
  SignInSamplePlayer();
  const ItemType types[] = {ItemType::GEM, ItemType::COIN, ItemType::CASH, ItemType::HERO};
  for (int i = 0; i < 4; i++) {
    auto item = std::make_shared<Item>();
    item->id = 9200 + i;
    item->type = types[i];
    known.items.AddUnlisted(item);
  }
  Node& list = *screen.FindBelow("Content");
  const int ranks[] = {1, 2, 3, 4, 812, -1};
  for (int i = 0; i < 6; i++) {
    const int rank = ranks[i];
    const bool isMine = rank == 812;
    auto place = std::make_shared<GameEventLeaderboard>();
    place->rank = rank;
    place->userHeroEvent = std::make_shared<UserHeroEvent>();
    place->userHeroEvent->user = MakeSampleUser(isMine ? 1 : i + 2);
    place->userHeroEvent->totalProgress = 12345 / (i + 1);
    if (i < 4) {
      place->reward = std::make_shared<GameEventLeaderboard::Reward>();
      place->reward->itemId = 9200 + i;
      place->reward->count = 12000 / (i + 1);
    }
    GameEventLeaderboardListItemLayout::Create(*list.FindChild("Event" + std::to_string(i + 1)), place,
                                               isMine);

    auto guesser = std::make_shared<PickTheWinnerEventLeaderboard>();
    guesser->rank = rank;
    guesser->score = 12345 / (i + 1);
    guesser->user = place->userHeroEvent->user;
    PickTheWinnerEventLeaderboardListItemLayout::Create(*list.FindChild("Guess" + std::to_string(i + 1)),
                                                        guesser, isMine);
  }
}

// ---- The pages

constexpr int EVENT_ID = 7, ENTRY_ID = 4007, FIRST_REWARD = 500;

// How far the player is in the one event that there is.
struct Stage {
  const char* key;
  const GameEventType* type;
  int done = 2, collected = 1, progress = 2;
  int steps = 6;
  bool isEnded = false, isJoined = true;
};
Stage stage;

Ref<GameEventStep> MakeStep(int index) {
  const struct {
    int id;
    bool isOffer;
    int count;
  } PRESENTS[] = {{7000, false, 200}, {7001, false, 10},  {7002, true, 1},
                  {7005, false, 1},   {7000, false, 600}, {7006, true, 1}};
  const auto& present = PRESENTS[index % 6];
  auto step = std::make_shared<GameEventStep>();
  step->id = index + 1;
  const bool isMixed = stage.type == GameEventType::DIFFERENT_TARGET;
  step->targetType = isMixed ? 1 + index % 4 : GameEventTargetType::GOAL->id;
  step->targetCount = isMixed ? 5 : 10 * (index + 1);
  auto reward = std::make_shared<GameEventReward>();
  reward->id = FIRST_REWARD + index;
  reward->count = present.count;
  (present.isOffer ? reward->offerId : reward->itemId) = present.id;
  step->rewards = {reward};
  return step;
}

List<Ref<GameEventLeaderboard::Reward>> MakeRankRewards() {
  List<Ref<GameEventLeaderboard::Reward>> rewards;
  for (int rank = 1; rank <= 5; rank++) {
    auto reward = std::make_shared<GameEventLeaderboard::Reward>();
    reward->userRank = rank;
    reward->itemId = 7001;
    reward->count = 120 / rank;
    rewards.push_back(reward);
  }
  return rewards;
}

template <class Definition>
Ref<Definition> Define(const char* stringKey) {
  auto event = std::make_shared<Definition>();
  event->id = EVENT_ID;
  event->stringKey = stringKey;
  if constexpr (requires { event->steps; }) {
    for (int i = 0; i < stage.steps; i++) event->steps.push_back(MakeStep(i));
  }
  if constexpr (std::is_same_v<Definition, HeroEvent> || std::is_same_v<Definition, SingleTargetEvent>)
    event->rewards = MakeRankRewards();
  return event;
}

void Receive() {
  auto data = std::make_shared<GetInitDataResponse>();
  auto entry = std::make_shared<GameEvent>();
  const int now = int(DateUtils::GetEpochTimeSec());
  entry->id = ENTRY_ID;
  entry->eventId = EVENT_ID;
  entry->type = stage.type->id;
  entry->prefabKey = stage.key;
  entry->stringKey = "WEEKEND_TASKMIX";
  entry->endDate = stage.isEnded ? now - 60 : now + 27'100;
  entry->isJoined = stage.isJoined;
  entry->isClaimableRewardAvailable = stage.done > stage.collected;
  data->userEvents = {entry};
  data->differentTargetEvents = {Define<DifferentTargetEvent>("WEEKEND_TASKMIX")};
  data->singleTargetEvents = {Define<SingleTargetEvent>("NUE_SCORE_GOALS")};
  data->dailyEvents = {Define<DailyEvent>("TRAINING_WEEKLY")};
  data->dailyEvents[0]->stepDuration = 72'000;
  data->heroEvents = {Define<HeroEvent>("WIN_W_P1R7")};
  for (const Ref<Item>& item : known.items.GetAll())
    if (item->key == "hero_sola") data->heroEvents[0]->boosterHeroItemId = item->id;
  const Ref<DailyLeagueEvent> league = Define<DailyLeagueEvent>("DAILY_LEAGUE");
  league->keepStreakPriceType = PriceType::GEM;
  league->keepStreakPrice = 30;
  for (int multiplier : {1, 2, 3, 5}) {
    league->multipliers.push_back(std::make_shared<DailyLeagueEvent::Multiplier>());
    league->multipliers.back()->multiplier = multiplier;
  }
  for (int rank = 1; rank <= 10; rank++) {
    auto box = std::make_shared<Box>();
    box->id = 7100 + rank;
    box->type = 105 - (rank + 1) / 2;
    known.boxes.AddUnlisted(box);
    league->rewards.push_back(std::make_shared<DailyLeagueEvent::Reward>());
    league->rewards.back()->userRank = rank;
    league->rewards.back()->boxId = box->id;
  }
  data->dailyLeagueEvents = {league};
  HearFromBackend<GetInitDataRequest>(data);
}

// Answers what the pages ask, as if there were servers.
class EventServer final : public BaseController {
 public:
  void Hear(Ears& on) override {
    on([this](const Ref<GetDailyEventDetailsRequest>& request) {
      auto details = MakeDetails<GetDailyEventDetailsResponse>();
      details->userDailyEvent = std::make_shared<UserDailyEvent>();
      details->userDailyEvent->dailyEventId = EVENT_ID;
      details->userDailyEvent->currentStepIndex = stage.done;
      if (stage.progress > 0)
        details->userDailyEvent->lastStepCompleteDate = DateUtils::GetEpochTimeSec() - 3600;
      Answer(request, details);
    });
    on([this](const Ref<GetDifferentTargetEventDetailsRequest>& request) {
      auto details = MakeDetails<GetDifferentTargetEventDetailsResponse>();
      auto user = details->userDifferentTargetEvent = std::make_shared<UserDifferentTargetEvent>();
      user->differentTargetEventId = EVENT_ID;
      user->currentStepIndex = stage.done;
      user->stepProgress = stage.progress;
      user->isFinished = stage.done == stage.steps;
      Answer(request, details);
    });
    on([this](const Ref<GetHeroEventDetailsRequest>& request) {
      auto details = MakeDetails<GetHeroEventDetailsResponse>();
      details->userHeroEvent = Count<UserHeroEvent>();
      details->userHeroEvent->heroEventId = EVENT_ID;
      details->leaderboardReward = MakeRankRewards()[1];
      Answer(request, details);
    });
    on([this](const Ref<GetSingleTargetEventDetailsRequest>& request) {
      auto details = MakeDetails<GetSingleTargetEventDetailsResponse>();
      details->userSingleTargetEvent = Count<UserSingleTargetEvent>();
      details->userSingleTargetEvent->singleTargetEventId = EVENT_ID;
      details->leaderboardReward = MakeRankRewards()[1];
      Answer(request, details);
    });
    on([this](const Ref<GetHeroEventLeaderboardRequest>& request) { AnswerBoard(request); });
    on([this](const Ref<GetSingleTargetEventLeaderboardRequest>& request) { AnswerBoard(request); });
    on([this](const Ref<GetMyUserHeroEventLeaderboardRequest>& request) { AnswerMyPlace(request); });
    on([this](const Ref<GetMyUserSingleTargetEventLeaderboardRequest>& request) { AnswerMyPlace(request); });
    on([this](const Ref<GetDailyLeagueEventDetailsRequest>& request) {
      auto details = std::make_shared<GetDailyLeagueEventDetailsResponse>();
      if (stage.isJoined) {
        details->userDailyLeagueEvent = std::make_shared<UserDailyLeagueEvent>();
        details->userDailyLeagueEvent->multiplierIndex = 2;
        details->userDailyLeagueEvent->lastLostMultiplierIndex = 3;
        for (int rank = 1; rank <= 30; rank++) {
          auto place = std::make_shared<DailyLeagueEventLeaderboard>();
          place->rank = rank;
          place->score = 62 - 2 * rank;
          place->user = MakeUser(rank);
          details->leaderboards.push_back(place);
        }
      }
      Answer(request, details);
    });
    on([this](const Ref<GetPickTheWinnerEventDetailsRequest>& request) { AnswerMatches(request); });
    on([this](const Ref<GetPickTheWinnerEventLeaderboardRequest>& request) {
      auto board = std::make_shared<GetPickTheWinnerEventLeaderboardResponse>();
      for (int rank = request->offset + 1; rank <= request->offset + 20; rank++) {
        auto place = std::make_shared<PickTheWinnerEventLeaderboard>();
        place->rank = rank;
        place->score = 1000 / rank;
        place->user = MakeUser(rank);
        board->leaderboards.push_back(place);
        if (rank == MY_RANK) board->mineLeaderboard = place;
      }
      Answer(request, board);
    });
  }

 private:
  static constexpr int MY_RANK = 9;

  static Ref<User> MakeUser(int rank) {
    const Ref<User> user = MakeSampleUser(rank == MY_RANK ? 1 : 2 + rank % 11);
    user->id = rank == MY_RANK ? GetUser()->id : 5000 + rank;
    return user;
  }
  template <class Details>
  static Ref<Details> MakeDetails() {
    auto details = std::make_shared<Details>();
    for (int i = 0; i < stage.collected; i++) details->collectedRewardIds.push_back(FIRST_REWARD + i);
    return details;
  }
  template <class UserEvent>
  static Ref<UserEvent> Count() {
    auto user = std::make_shared<UserEvent>();
    user->currentStepIndex = stage.done - 1;
    user->progress = 10 * stage.done + stage.progress;
    user->totalProgress = user->progress + 3;
    user->isFinished = stage.done == stage.steps;
    return user;
  }
  static Ref<GameEventLeaderboard> MakePlace(int rank) {
    auto place = std::make_shared<GameEventLeaderboard>();
    place->rank = rank;
    place->userHeroEvent = std::make_shared<UserHeroEvent>();
    place->userHeroEvent->user = MakeUser(rank);
    place->userHeroEvent->totalProgress = 400 / rank;
    return place;
  }
  template <class Request, class Response>
  void Answer(const Ref<Request>& request, const Ref<Response>& response) {
    InvokeActionInNextFrame([=] { HearFromBackend<Request>(response, request); });
  }
  template <class Request>
  void AnswerBoard(const Ref<Request>& request) {
    auto board = std::make_shared<GetGameEventLeaderboardResponse>();
    for (int rank = 1; rank <= 20; rank++) board->leaderboards.push_back(MakePlace(rank));
    Answer(request, board);
  }
  template <class Request>
  void AnswerMyPlace(const Ref<Request>& request) {
    auto mine = std::make_shared<GetMyUserEventLeaderboardResponse>();
    mine->leaderboard = MakePlace(MY_RANK);
    Answer(request, mine);
  }

  // Still to come, won, running, lost; the last two without a guess.
  void AnswerMatches(const Ref<GetPickTheWinnerEventDetailsRequest>& request) {
    using Result = PickTheWinnerMatchResult;
    const struct {
      const char *home, *away;
      int start;  // in seconds from now
      Result result, guess;
    } MATCHES[] = {{"Harbour", "Lions", 8000, Result::NONE, Result::NONE},
                   {"Comets", "Sparks", -900, Result::HOME_TEAM, Result::HOME_TEAM},
                   {"Forest", "Foundry", -200, Result::NONE, Result::DRAW},
                   {"Lions", "Comets", -1500, Result::DRAW, Result::AWAY_TEAM},
                   {"Sparks", "Forest", 600, Result::NONE, Result::AWAY_TEAM}};
    auto details = std::make_shared<GetPickTheWinnerEventDetailsResponse>();
    details->pickTheWinnerEvent = std::make_shared<PickTheWinnerEvent>();
    details->pickTheWinnerEvent->id = EVENT_ID;
    details->pickTheWinnerEvent->stringKey = "PICK_THE_WINNER";
    auto makeTeam = [](std::string name) {
      auto team = std::make_shared<PickTheWinnerTeam>();
      team->name = name;
      name[0] = char(std::tolower(name[0]));
      team->prefabKey = "team_" + name;
      return team;
    };
    for (const auto& [home, away, start, result, guess] : MATCHES) {
      auto match = std::make_shared<PickTheWinnerMatch>();
      match->id = int(details->pickTheWinnerEvent->pickTheWinnerMatches.size()) + 1;
      match->homeTeam = makeTeam(home);
      match->awayTeam = makeTeam(away);
      match->startDate = int(DateUtils::GetEpochTimeSec()) + start;
      match->result = result;
      match->isFinished = result != Result::NONE;
      match->homeTeamScore = result == Result::DRAW ? 1 : 3;
      match->awayTeamScore = 1;
      match->homeReward = 12, match->drawReward = 20, match->awayReward = 15;
      if (guess != Result::NONE) match->SetUserGuess(guess);
      if (match->userPickTheWinnerMatch) match->userPickTheWinnerMatch->isWinner = guess == result;
      details->pickTheWinnerEvent->pickTheWinnerMatches.push_back(match);
    }
    Answer(request, details);
  }
};
REGISTER(EventServer, BaseController);

void Begin(const Stage& wanted) {
  stage = wanted;
  FillSampleRoads();
  Receive();
  Node::Create("Server", &BaseController::GetCurrentActivity()->GetNode()).AddComponent<EventServer>();
}

std::function<void()> OpenPage(const Stage& wanted, bool isBoard = false) {
  return [=] {
    Begin(wanted);
    GameEventDialog& dialog =
        BaseController::CreateDialog<GameEventDialog>(BaseController::GetCurrentActivity());
    if (isBoard)
      Tween::After(dialog, 0.8f, [&dialog] {
        ViewUtils::FindComponentInChildrenRecursively<TabView>(dialog.GetNode())->SetSelectedIndex(1);
      });
  };
}

// ---- The main screen

void OpenStreak() {
  Begin({"daily_league", GameEventType::DAILY_LEAGUE});
  BaseController::CreateDialog<KeepStreakDialog>(BaseController::GetCurrentActivity());
}

// The screens of the stadium, and the button: locked, or with what calls for the player.
std::function<void()> OpenMainScreen(int level, const Stage& wanted) {
  return [=] {
    Begin(wanted);
    GetUser()->level = level;
    known.config = std::make_shared<Config>(GetConfig());
    known.config->gameEventActivationLevel = 4;
    SendEvent(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED);
    auto best = std::make_shared<GetDailyLeaderboardsResponse>();
    best->goalKingPlayer = MakeSamplePlayer(3);
    best->goalKingGoals = 31;
    best->topPlayer1 = MakeSamplePlayer(3), best->topPlayer1Trophy = 4210;
    best->topPlayer2 = MakeSamplePlayer(4), best->topPlayer2Trophy = 3985;
    best->topPlayer3 = MakeSamplePlayer(5), best->topPlayer3Trophy = 3760;
    known.dailyLeaderboardResponse = best;
    auto& page = BaseController::GetCurrentActivity()->StartFragment<MainFragment>();
    Tween::After(page, 1, [] { SendEvent(GameEventManager::EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER, 2); });
  };
}

using Type = GameEventType;
const Sample SAMPLES[] = {
    {"EventRankRows", ShowRows},
    {"GameEventDialogTasks", OpenPage({"tasks", Type::DIFFERENT_TARGET})},
    {"GameEventDialogTasksEnded",
     OpenPage({.key = "tasks", .type = Type::DIFFERENT_TARGET, .done = 6, .collected = 4, .isEnded = true})},
    {"GameEventDialogTasksOne",
     OpenPage({.key = "tasks", .type = Type::DIFFERENT_TARGET, .done = 0, .collected = 0, .steps = 1})},
    {"GameEventDialogTasksThirty",
     OpenPage({.key = "tasks", .type = Type::DIFFERENT_TARGET, .done = 17, .collected = 17, .steps = 30})},
    {"GameEventDialogDaily", OpenPage({"daily", Type::DAILY, 2, 2})},
    {"GameEventDialogDailyClaimable", OpenPage({"daily", Type::DAILY, 2, 2, 0})},
    {"GameEventDialogGoals", OpenPage({"goals", Type::SINGLE_TARGET, 2, 1, 4})},
    {"GameEventDialogGoalsThirty", OpenPage({"goals", Type::SINGLE_TARGET, 17, 17, 4, 30})},
    {"GameEventDialogHero", OpenPage({"hero_sola", Type::HERO, 2, 1, 4})},
    {"GameEventDialogHeroEnded", OpenPage({"hero_sola", Type::HERO, 6, 3, 4, 6, true})},
    {"GameEventDialogRush", OpenPage({"trophy_rush", Type::SINGLE_TARGET, 2, 1, 4, 4})},
    {"GameEventDialogRushEnded", OpenPage({"trophy_rush", Type::SINGLE_TARGET, 4, 4, 4, 4, true})},
    {"GameEventDialogRushBoard", OpenPage({"trophy_rush", Type::SINGLE_TARGET, 2, 1, 4, 4}, true)},
    {"GameEventDialogHeroRush", OpenPage({"hero_axi", Type::HERO, 2, 1, 4, 4})},
    {"GameEventDialogHeroBoard", OpenPage({"hero_axi", Type::HERO, 2, 1, 4, 4}, true)},
    {"GameEventDialogLeagueDoor",
     OpenPage({.key = "daily_league", .type = Type::DAILY_LEAGUE, .isJoined = false})},
    {"GameEventDialogLeague", OpenPage({"daily_league", Type::DAILY_LEAGUE})},
    {"GameEventDialogLeagueEnded",
     OpenPage({.key = "daily_league", .type = Type::DAILY_LEAGUE, .isEnded = true})},
    {"GameEventDialogGuesses", OpenPage({"pick_the_winner", Type::PICK_THE_WINNER})},
    {"GameEventDialogGuessers", OpenPage({"pick_the_winner", Type::PICK_THE_WINNER}, true)},
    {"KeepStreakDialog", OpenStreak},
    {"MainFragmentEventsLocked", OpenMainScreen(1, {"tasks", Type::DIFFERENT_TARGET})},
    {"MainFragmentEvents", OpenMainScreen(9, {"daily_league", Type::DAILY_LEAGUE})},
    {"MainFragmentEventsJoinable",
     OpenMainScreen(
         9,
         {.key = "daily_league", .type = Type::DAILY_LEAGUE, .done = 0, .collected = 0, .isJoined = false})},
};

}  // namespace

#pragma once

#include <optional>

#include "model/catalogue.h"
#include "model/record.h"

struct Item;
struct User;
struct UserHeroEvent;
struct UserSingleTargetEvent;
enum class PriceType : int;

// The live events: the player's list, the definition of each kind, the player's progress and the
// leaderboards. Dates are Unix seconds. See pick_the_winner_records.h for the sixth kind.

// An entry of the player's list.
struct GameEvent : Record {
  RECORD(GameEvent)
  FIELD(int, id)
  FIELD(int, eventId)  // the definition's
  FIELD(Text, stringKey)
  FIELD(int, type)        // a GameEventType
  FIELD(Text, prefabKey)  // of the event's tab and page
  FIELD(std::optional<int>, sortOrder)
  FIELD(std::optional<int>, endDate)
  FIELD(std::optional<int>, displayEndDate)  // the event is still shown until then
  FIELD(bool, isClaimableRewardAvailable)
  FIELD(bool, isJoined)
};

struct GameEventReward : Record {
  RECORD(GameEventReward)
  FIELD(int, id)
  FIELD(int, count)
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)
};

struct GameEventStep : Record {
  RECORD(GameEventStep)
  FIELD(int, id)
  FIELD(int, targetType)  // a GameEventTargetType
  FIELD(int, targetCount)
  FIELD(int, index)
  FIELD(List<Ref<GameEventReward>>, rewards)
};

struct DailyEventStep : Record {
  RECORD(DailyEventStep)
  FIELD(int, id)
  FIELD(int, targetType)  // a GameEventTargetType
  FIELD(int, targetCount)
  FIELD(int, index)
  FIELD(List<Ref<GameEventReward>>, rewards)
};

struct DailyEvent : Record {
  RECORD(DailyEvent)
  FIELD(int, id)
  FIELD(Text, stringKey)
  FIELD(List<Ref<DailyEventStep>>, steps)
  FIELD(int, stepDuration)  // seconds from the end of a step to the next one
};

struct DailyLeagueEvent : Record {
  struct Multiplier : Record {
    RECORD(Multiplier)
    FIELD(int, multiplier)
    FIELD(int, index)
  };
  struct Reward : Record {
    RECORD(Reward)
    FIELD(int, count)
    FIELD(int, userRank)
    FIELD(int, boxId)
  };

  RECORD(DailyLeagueEvent)
  FIELD(int, id)
  FIELD(std::optional<int>, endDate)
  FIELD(Text, stringKey)
  FIELD(PriceType, keepStreakPriceType)
  FIELD(float, keepStreakPrice)
  FIELD(List<Ref<Multiplier>>, multipliers)
  FIELD(List<Ref<Reward>>, rewards)
};

struct DifferentTargetEvent : Record {
  RECORD(DifferentTargetEvent)
  FIELD(int, id)
  FIELD(Text, stringKey)
  FIELD(List<Ref<GameEventStep>>, steps)
};

struct HeroEvent : Record {
  struct Reward : Record {
    RECORD(Reward)
    FIELD(int, id)
    FIELD(int, count)
    FIELD(int, userRank)
    FIELD(int, itemId)
  };

  RECORD(HeroEvent)
  FIELD(int, id)
  FIELD(Text, stringKey)
  FIELD(List<Ref<GameEventStep>>, steps)
  FIELD(std::optional<int>, relatedBundleId)
  FIELD(int, boosterHeroItemId)
  FIELD(List<Ref<Reward>>, rewards)  // of the leaderboard
};

// A row of a hero or a single-target event.
struct GameEventLeaderboard : Record {
  struct Reward : Record {
    RECORD(Reward)
    FIELD(int, id)
    FIELD(int, count)
    FIELD(int, userRank)
    FIELD(int, itemId)

    Ref<Item> GetItem() const { return mItem.Get(itemId); }

   private:
    CatalogueEntry<Item> mItem;
  };

  RECORD(GameEventLeaderboard)
  FIELD(Ref<UserSingleTargetEvent>, userSingleTargetEvent)  // this or the next
  FIELD(Ref<UserHeroEvent>, userHeroEvent)
  FIELD(int, rank)  // -1 without one
  FIELD(Ref<Reward>, reward)

  // By the one entry that there is; null and 0 without any.
  Ref<User> GetUser() const;
  int GetTotalProgress() const;
};

struct SingleTargetEvent : Record {
  RECORD(SingleTargetEvent)
  FIELD(int, id)
  FIELD(Text, stringKey)
  FIELD(List<Ref<GameEventStep>>, steps)
  FIELD(List<Ref<GameEventLeaderboard::Reward>>, rewards)  // of the leaderboard
};

struct DailyLeagueEventLeaderboard : Record {
  RECORD(DailyLeagueEventLeaderboard)
  FIELD(Ref<User>, user)
  FIELD(int, score)
  FIELD(int, rank)
  FIELD(Ref<DailyLeagueEvent::Reward>, reward)
};

struct UserDailyEvent : Record {
  RECORD(UserDailyEvent)
  FIELD(int, dailyEventId)
  FIELD(int, currentStepIndex)
  FIELD(std::optional<int64_t>, lastStepCompleteDate)
};

struct UserDailyLeagueEvent : Record {
  RECORD(UserDailyLeagueEvent)
  FIELD(int, dailyLeagueEventId)
  FIELD(int, multiplierIndex)
  FIELD(int, lastLostMultiplierIndex)
};

struct UserDifferentTargetEvent : Record {
  RECORD(UserDifferentTargetEvent)
  FIELD(int, differentTargetEventId)
  FIELD(int, currentStepIndex)
  FIELD(int, stepProgress)
  FIELD(bool, isFinished)
};

struct UserHeroEvent : Record {
  RECORD(UserHeroEvent)
  FIELD(Ref<User>, user)
  FIELD(int, heroEventId)
  FIELD(int, currentStepIndex)
  FIELD(int, progress)       // within the step
  FIELD(int, totalProgress)  // the score of the leaderboard
  FIELD(bool, isFinished)
  FIELD(bool, isLeaderboardRewardCollected)
};

struct UserSingleTargetEvent : Record {
  RECORD(UserSingleTargetEvent)
  FIELD(Ref<User>, user)
  FIELD(int, singleTargetEventId)
  FIELD(int, currentStepIndex)
  FIELD(int, progress)       // within the step
  FIELD(int, totalProgress)  // the score of the leaderboard
  FIELD(bool, isFinished)
  FIELD(bool, isLeaderboardRewardCollected)
};

#pragma once

#include <optional>

#include "model/catalogue.h"
#include "model/record.h"

struct Box;
struct GameEventType;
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

  const GameEventType* GetGameEventType() const;  // null for one that this device doesn't know
  std::string GetName() const;
  bool IsEnded() const;
  bool IsCompletelyEnded() const;  // it isn't shown any more
};

// What each kind of event has. Its texts are empty when it has none.
struct GameEventDefinition : Record {
  RECORD(GameEventDefinition)
  FIELD(int, id)
  FIELD(Text, stringKey)

  std::string GetName() const;
  std::string GetTitle() const;
  std::string GetDescription() const;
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

using DailyEventStep = GameEventStep;

struct DailyEvent : GameEventDefinition {
  RECORD(DailyEvent)
  FIELD(List<Ref<DailyEventStep>>, steps)
  FIELD(int, stepDuration)  // seconds from the end of a step to the next one
};

struct DailyLeagueEvent : GameEventDefinition {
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

    Ref<Box> GetBox() const { return FindInCatalogue<Box>(boxId); }
  };

  RECORD(DailyLeagueEvent)
  FIELD(std::optional<int>, endDate)
  FIELD(PriceType, keepStreakPriceType)
  FIELD(float, keepStreakPrice)
  FIELD(List<Ref<Multiplier>>, multipliers)
  FIELD(List<Ref<Reward>>, rewards)

  Ref<Reward> GetRewardForRank(int rank) const;  // null without one
};

struct DifferentTargetEvent : GameEventDefinition {
  RECORD(DifferentTargetEvent)
  FIELD(List<Ref<GameEventStep>>, steps)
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

struct HeroEvent : GameEventDefinition {
  using Reward = GameEventLeaderboard::Reward;

  RECORD(HeroEvent)
  FIELD(List<Ref<GameEventStep>>, steps)
  FIELD(std::optional<int>, relatedBundleId)
  FIELD(int, boosterHeroItemId)
  FIELD(List<Ref<Reward>>, rewards)  // of the leaderboard
};

struct SingleTargetEvent : GameEventDefinition {
  RECORD(SingleTargetEvent)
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
  FIELD(int, currentStepIndex)  // the one under way
  FIELD(std::optional<int64_t>, lastStepCompleteDate)

  // When the step under way can be claimed, with the event's duration of a step. 0: at once.
  int64_t GetNextStepDate(int stepDuration) const {
    return lastStepCompleteDate ? *lastStepCompleteDate + stepDuration : 0;
  }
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
  FIELD(int, currentStepIndex)  // the one under way
  FIELD(int, stepProgress)
  FIELD(bool, isFinished)
};

struct UserHeroEvent : Record {
  RECORD(UserHeroEvent)
  FIELD(Ref<User>, user)
  FIELD(int, heroEventId)
  FIELD(int, currentStepIndex)  // the last one reached; -1 before the first
  FIELD(int, progress)          // since the event began
  FIELD(int, totalProgress)     // the score of the leaderboard
  FIELD(bool, isFinished)
  FIELD(bool, isLeaderboardRewardCollected)
};

struct UserSingleTargetEvent : Record {
  RECORD(UserSingleTargetEvent)
  FIELD(Ref<User>, user)
  FIELD(int, singleTargetEventId)
  FIELD(int, currentStepIndex)  // the last one reached; -1 before the first
  FIELD(int, progress)          // since the event began
  FIELD(int, totalProgress)     // the score of the leaderboard
  FIELD(bool, isFinished)
  FIELD(bool, isLeaderboardRewardCollected)
};

#include <nlohmann/json.hpp>
#include <optional>

#include "model/record_table.h"
#include "tests/support/bench.h"

namespace {

struct Reward : Record {
  RECORD(Reward)
  FIELD(int, id)
  FIELD(int, amount)
  FIELD(Text, title)
  FIELD(bool, isClaimed)
};

struct Account : Record {
  RECORD(Account)
  FIELD(int, id)
  FIELD(Text, username)
  FIELD(int, level)
  FIELD(int64_t, createdTime)
  FIELD(float, winRate)
  FIELD(bool, isPremium)
  FIELD(std::optional<int>, clubId)
  FIELD(Text, countryCode)
  FIELD(List<int>, badges)
  FIELD(List<Ref<Reward>>, rewards)
};

struct Leaderboard : Record {
  RECORD(Leaderboard)
  FIELD(List<Ref<Account>>, accounts)
};

RECORD_TABLE(Reward, Account, Leaderboard)

// One megabyte of the sort of records that a leaderboard or a profile brings.
std::string MakeText() {
  Leaderboard board;
  for (int i = 0; ToJson(board).size() < 1'000'000; i++) {
    // Measuring the text is slow: a hundred at a time.
    for (int j = 0; j < 100; j++) {
      auto account = std::make_shared<Account>();
      account->id = 100'000 + i * 100 + j;
      account->username = "Player \"" + std::to_string(account->id * 7919LL) + "\"";
      account->level = j;
      account->createdTime = 1'700'000'000 + i * j;
      account->winRate = float(j) / 101;
      account->isPremium = j % 2;
      if (j % 3) account->clubId = j;
      account->countryCode = "tr";
      account->badges = {1, 22, 333};
      for (int k = 0; k < 3; k++) {
        auto reward = std::make_shared<Reward>();
        reward->id = k;
        reward->amount = 50 * j;
        reward->title = "Season reward";
        account->rewards.push_back(reward);
      }
      board.accounts.push_back(account);
    }
  }
  return ToJson(board);
}

// The reference only builds and prints its own tree; filling records from that would come on top.
BENCH("model/json") {
  std::string text = MakeText();
  Ref<Leaderboard> board = FromJson<Leaderboard>(text);
  auto tree = nlohmann::json::parse(text);

  Samples read = Measure([&] { Keep(FromJson<Leaderboard>(text)); });
  Samples readTree = Measure([&] { Keep(nlohmann::json::parse(text)); });
  Report("model/json/read-1MB", read, Unit::MILLISECONDS, &readTree);

  Samples write = Measure([&] { Keep(ToJson(*board)); });
  Samples writeTree = Measure([&] { Keep(tree.dump()); });
  Report("model/json/write-1MB", write, Unit::MILLISECONDS, &writeTree);
}

}  // namespace

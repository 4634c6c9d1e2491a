/*
 * Declares the rows for three event rankings and the helper that draws a box in them. Each class
 * names the same two node paths for its score, is made through a static Create and filled by
 * SetData, which takes it for an ordinary row unless told that it is the player's own. The two
 * that show a reward hold on to their record and override Refresh.
 */
#pragma once

#include "ui/widgets/price_layout.h"
#include "ui/widgets/rank_row.h"

struct Box;
struct DailyLeagueEventLeaderboard;
struct GameEventLeaderboard;
struct PickTheWinnerEventLeaderboard;

// The places of those who take part in an event.

void ShowBox(Image& image, const Box& box);  // closed; no picture of a kind that this build doesn't know

// Its reward is an amount of an item, written by a price layout.
class GameEventLeaderboardListItemLayout final : public RankRow {
 public:
  GameEventLeaderboardListItemLayout() : RankRow("Score/Text", "Score/Divider") {}

  // The parameters fit the call in EventBoard::ShowMyPlace, which passes true for the player's own
  // row.
  static GameEventLeaderboardListItemLayout& Create(Node& parent,
                                                    const Ref<GameEventLeaderboard>& leaderboard,
                                                    bool isMyListItemLayout);
  void SetData(const Ref<GameEventLeaderboard>& leaderboard, bool isMyListItemLayout = false);

 protected:
  void Refresh() override;

 private:
  Child<Node> trReward{this, "Reward"};
  Child<PriceLayout> priceLayout{this, "Reward/PriceLayout"};

  // Null until SetData. Refresh reads it without a check, so the row must be filled before it is
  // refreshed.
  Ref<GameEventLeaderboard> mLeaderboard;
};

// Low ones, without hero: with the box that the place brings, and without.
class DailyLeagueEventLeaderboardListItemLayout final : public RankRow {
 public:
  DailyLeagueEventLeaderboardListItemLayout() : RankRow("Score/Text", "Score/Divider") {}

  static DailyLeagueEventLeaderboardListItemLayout& Create(
      Node& parent, const Ref<DailyLeagueEventLeaderboard>& leaderboard, bool isMyListItemLayout);
  void SetData(const Ref<DailyLeagueEventLeaderboard>& leaderboard, bool isMyListItemLayout = false);

 protected:
  void Refresh() override;

 private:
  Child<Node> trReward{this, "Reward"};
  Child<Image> imgReward{this, "Reward/Image"};

  Ref<DailyLeagueEventLeaderboard> mLeaderboard;
};

// Has no reward, and so neither a record to keep nor a Refresh of its own.
class PickTheWinnerEventLeaderboardListItemLayout final : public RankRow {
 public:
  PickTheWinnerEventLeaderboardListItemLayout() : RankRow("Score/Text", "Score/Divider") {}

  static PickTheWinnerEventLeaderboardListItemLayout& Create(
      Node& parent, const Ref<PickTheWinnerEventLeaderboard>& leaderboard, bool isMyListItemLayout);
  void SetData(const Ref<PickTheWinnerEventLeaderboard>& leaderboard, bool isMyListItemLayout = false);
};

#pragma once

#include "ui/widgets/price_layout.h"
#include "ui/widgets/rank_row.h"

struct GameEventLeaderboard;
struct PickTheWinnerEventLeaderboard;

// The places of those who take part in an event.

class GameEventLeaderboardListItemLayout final : public RankRow {
 public:
  GameEventLeaderboardListItemLayout() : RankRow("Score/Text", "Score/Divider") {}

  static GameEventLeaderboardListItemLayout& Create(Node& parent,
                                                    const Ref<GameEventLeaderboard>& leaderboard,
                                                    bool isMyListItemLayout);
  void SetData(const Ref<GameEventLeaderboard>& leaderboard, bool isMyListItemLayout = false);

 protected:
  void Refresh() override;

 private:
  Child<Node> trReward{this, "Reward"};
  Child<PriceLayout> priceLayout{this, "Reward/PriceLayout"};

  Ref<GameEventLeaderboard> mLeaderboard;
};

// A low one, without hero and reward.
class PickTheWinnerEventLeaderboardListItemLayout final : public RankRow {
 public:
  PickTheWinnerEventLeaderboardListItemLayout() : RankRow("Score/Text", "Score/Divider") {}

  static PickTheWinnerEventLeaderboardListItemLayout& Create(
      Node& parent, const Ref<PickTheWinnerEventLeaderboard>& leaderboard, bool isMyListItemLayout);
  void SetData(const Ref<PickTheWinnerEventLeaderboard>& leaderboard, bool isMyListItemLayout = false);
};

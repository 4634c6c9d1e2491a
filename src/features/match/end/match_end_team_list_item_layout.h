#pragma once

#include "ui/widgets/player_card_layout.h"

struct ScoresData;
enum class Team : int;

// A player after a match: goals and assists in a team, or rank and points where everybody plays for themselves.
class MatchEndTeamListItemLayout final : public PlayerCardLayout {
 public:
  static MatchEndTeamListItemLayout& Create(Node& parent, Team team, bool isFFA);
  void SetData(const Ref<Player>& player, const Ref<ScoresData>& scoresData);

 private:
  void RefreshScores(const Player& player, const ScoresData& scoresData);
  static void ShowCount(Node& block, TextView& text, int count, bool isVisible);

  Child<Node> trGoal{this, "Goal"}, trAssist{this, "Assist"}, trScore{this, "Score"};
  Child<TextView> tvGoal{this, "Goal/Count"}, tvAssist{this, "Assist/Count"}, tvScore{this, "Score/Count"};
  Child<TextView> tvRank{this, "Rank"};
};

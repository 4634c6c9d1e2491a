#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/image.h"
#include "engine/label.h"

// One score on the scoreboard, on the colour of its team.
class ScoreBoardScoreLayout final : public BaseController, public GameListener {
 public:
  // `id` is the team's, or the goal's where everybody is a team: a goal may change hands.
  static ScoreBoardScoreLayout& Create(Node& parent, int id, Team team);

  Team GetTeam() const { return mTeam; }
  void SetScore(int score) { tvScore->SetText(std::to_string(score)); }

  void PrepareUi() override;
  void OnGameMeJoined(const Ref<Match>& match) override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;
  void OnGameGoal(const Ref<Score>& score) override;
  void OnGameWinStreaksUpdated(Team winStreakTeam, int winStreakCount) override;
  void OnGameGoalTeamChanged(int goalId, Team team) override;

 private:
  void Refresh();

  Child<Image> imgBg{this, "Bg"};
  Child<Label> tvScore{this, "Score"};
  Child<Label> tvWinStreak{this, "WinStreak"};
  int mId = 0;
  Team mTeam{};
};

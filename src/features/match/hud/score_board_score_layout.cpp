#include "features/match/hud/score_board_score_layout.h"

#include "features/match/team_colors.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/match/types.h"

REGISTER(ScoreBoardScoreLayout, BaseController);

namespace {

// The darkest tones of the tiles.
constexpr TeamColors OUTLINES({0x54233C, 0x15366E, 0x544F37, 0x225A37, 0x50246E, 0x1D546E, 0x543D37,
                               0x4D556C});

}  // namespace

ScoreBoardScoreLayout& ScoreBoardScoreLayout::Create(Node& parent, int id, Team team) {
  auto& tile = CreatePrefab<ScoreBoardScoreLayout>(&parent);
  tile.mId = id;
  tile.mTeam = team;
  return tile;
}

void ScoreBoardScoreLayout::PrepareUi() {
  BaseController::PrepareUi();
  Refresh();
}

void ScoreBoardScoreLayout::Refresh() {
  imgBg->SetSprite(GetSpriteFromAtlas("scoreboard_score_" + std::to_string(int(mTeam)), AtlasType::GAME));
  tvScore->SetOutline(OUTLINES.Of(mTeam));
  const Ref<Match> match = GetMatch();
  SetScore(match ? match->GetTeamScore(mTeam) : 0);
  const bool hasStreak = match && match->winStreakTeam == mTeam && match->winStreakCount > 0;
  tvWinStreak->GetNode().SetActive(hasStreak);
  if (hasStreak) tvWinStreak->SetText(std::to_string(match->winStreakCount));
}

void ScoreBoardScoreLayout::OnGameMeJoined(const Ref<Match>& match) { Refresh(); }

void ScoreBoardScoreLayout::OnGameStateChanged(const GameState* previousGameState,
                                               const GameState* newGameState, Team relatedTeam) {
  Refresh();
}

void ScoreBoardScoreLayout::OnGameGoal(const Ref<Score>& score) { Refresh(); }

void ScoreBoardScoreLayout::OnGameWinStreaksUpdated(Team winStreakTeam, int winStreakCount) { Refresh(); }

void ScoreBoardScoreLayout::OnGameGoalTeamChanged(int goalId, Team team) {
  if (goalId != mId) return;
  mTeam = team;
  Refresh();
}

#include "features/match/end/auto_match_score_table_dialog.h"

#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/match/cosmetics.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "ui/base_activity.h"
#include "ui/shown_username.h"

REGISTER(AutoMatchScoreTableDialog, BaseDialog);
REGISTER(ScoreListItemLayout, BaseController);

namespace {

const float ABOVE = 1440;  // the screen
const float OVERSHOOT = 0.5f;

}  // namespace

// ---- The table

void AutoMatchScoreTableDialog::Show(const Ref<ScoresData>& scoresData) {
  CreateDialog<AutoMatchScoreTableDialog>(GetCurrentActivity()).mScoresData = scoresData;
}

void AutoMatchScoreTableDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnClose->SetOnClickAction({this, &AutoMatchScoreTableDialog::Close});
}

void AutoMatchScoreTableDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  CreateScoreItems();
  SetAnchoredPositionY(*rtContent, ABOVE);
  Tween::AnchoredY(*rtContent, 0, 1).Ease(Ease::OutBack(OVERSHOOT));
}

void AutoMatchScoreTableDialog::CreateScoreItems() {
  tvScoreless->SetVisible(mScoresData->scores.empty());
  const MapMode* mapMode = mScoresData->matchOptions->GetMapMode();
  for (const Ref<Score>& score : mScoresData->scores)
    ScoreListItemLayout::Create(*trListContent, score, mapMode && mapMode->isFFA,
                                IsMyUserId(score->scorePlayerId));
}

bool AutoMatchScoreTableDialog::OnBackPress() {
  Close();
  return true;
}

void AutoMatchScoreTableDialog::OnGameStateChanged(const GameState*, const GameState* newGameState, Team) {
  if (newGameState == GameState::STARTING) Close();
}

void AutoMatchScoreTableDialog::Close() {
  if (std::exchange(mIsClosing, true)) return;
  Tween::Kill(*rtContent);
  Tween::AnchoredY(*rtContent, ABOVE, 1).Ease(Ease::InBack(OVERSHOOT));
  InvokeDelayedAction(1, {this, &AutoMatchScoreTableDialog::Hide});
}

// ---- A goal

ScoreListItemLayout& ScoreListItemLayout::Create(Node& parent, const Ref<Score>& score, bool isFFA,
                                                 bool isMyPlayer) {
  const bool isRed = isFFA ? isMyPlayer && score->scoreTeam != Team::NONE : score->scoreTeam == Team::RED;
  auto& row = CreatePrefab<ScoreListItemLayout>(isRed ? "RedScoreListItemLayout" : "BlueScoreListItemLayout",
                                                &parent);
  row.mScore = score;
  row.Post({&row, &ScoreListItemLayout::Refresh});
  return row;
}

void ScoreListItemLayout::Refresh() {
  const Score& score = *mScore;
  const std::string name = GetShownUsername(score.scorePlayerId, score.scorePlayerUsername);
  tvScorePlayer->SetText(score.isOwnGoal ? GetString(StringKey::MATCH_END_DIALOG_OWN_GOAL, name) : name);
  const bool hasAssist = score.assistPlayerId != -1;
  tvAssistPlayer->SetVisible(hasAssist);
  if (hasAssist) tvAssistPlayer->SetText(GetShownUsername(score.assistPlayerId, score.assistPlayerUsername));
  SetAnchoredPositionY(*tvScorePlayer, hasAssist ? 35 : 20);
  tvTime->SetText(score.GetTimeDisplayText());

  const Ref<Player> scorer = GetPlayerById(score.scorePlayerId);  // who may have left
  ShowScoreBanner(*ivBg, scorer.get(), score.isOwnGoal ? score.scorePlayerTeam : score.scoreTeam);
  const Ref<Character> character = scorer ? scorer->GetCharacter() : nullptr;
  characterLayout->GetNode().SetActive(character != nullptr);
  if (character) characterLayout->SetCharacter(*character, false);
}

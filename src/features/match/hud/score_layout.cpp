#include "features/match/hud/score_layout.h"

#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "features/collection/item_manager.h"
#include "features/match/bots/bot_emoji_controller.h"
#include "features/match/cosmetics.h"
#include "features/match/match_events.h"
#include "features/match/pad/game_pad_emoji_layout.h"
#include "features/match/team_colors.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "ui/pitch_screen.h"
#include "ui/shown_username.h"

REGISTER(ScoreLayout, BaseController);

Handle<ScoreLayout> ScoreLayout::instance;

namespace {

const float FAR = 2000;  // off the screen
constexpr TeamColors LIGHTS({0xFF4757, 0x2E86FF, 0xFFC629, 0x43D95B, 0xC04BFF, 0x19D5FE, 0xFF9F1A, 0xFF5BB5});

}  // namespace

void ScoreLayout::Hear(Ears& on) {
  on([this](const GoalEmojiData& emoji) { ShowGoalEmoji(emoji.itemId); });
  on(GamePadGoalEmojiLayout::EVENT_GOAL_EMOJI_SELECTED, &ScoreLayout::ShowGoalEmoji);
  on(BotEmojiController::EVENT_SEND_GOAL_EMOJI, [this](int, int itemId) { ShowGoalEmoji(itemId); });
  on(MatchReplayEvents::EVENT_SHOW_GOAL_EMOJI,
     [this](const Ref<GoalEmojiData>& emoji) { ShowGoalEmoji(emoji->itemId); });
}

void ScoreLayout::AssignObjects() {
  BaseController::AssignObjects();
  instance = *this;
  Hide();
}

void ScoreLayout::OnGameGoal(const Ref<Score>& score) { Show(score, GetPlayerById(score->scorePlayerId)); }

void ScoreLayout::Show(const Ref<Score>& score, const Ref<Player>& scorePlayer) {
  mScore = score;
  mScorePlayer = scorePlayer;
  Post({this, &ScoreLayout::Refresh});
}

void ScoreLayout::Refresh() {
  const bool isEqual = GetGameMode() == GameMode::EQUAL;
  const Ref<Skin> skin = mScorePlayer && isEqual ? mScorePlayer->GetSkin() : nullptr;
  skinLayout->SetVisible(skin != nullptr);
  skinLayout->SetData(skin);
  characterLayout->GetNode().SetActive(mScorePlayer && !skin);
  if (mScorePlayer && !skin) characterLayout->SetPlayer(*mScorePlayer);
  ShowScoreBanner(*imgBanner, mScorePlayer.get(), mScore->scorePlayerTeam);
  RefreshTexts();
  // An own goal where everybody is a team counts for nobody.
  const Team team = mScore->scoreTeam == Team::NONE ? mScore->scorePlayerTeam : mScore->scoreTeam;
  const char* const letters[] = {"g", "o", "a", "l", "!"};
  for (size_t i = 0; i < mLetters.size(); i++) {
    const std::string name = "goal_text_" + std::string(letters[i]) + "_" + std::to_string(int(team));
    mLetters[i]->SetSprite(GetSpriteFromAtlas(name, AtlasType::GAME));
  }
  const Color light = LIGHTS.Of(team);
  // A dark ground of the same colour, or it would mix with the grass.
  imgShade->SetColor({light.r * 0.3f, light.g * 0.3f, light.b * 0.3f, 0.72f});
  imgRays->SetColor({light.r, light.g, light.b, 0.7f});
  imgGlow->SetColor({light.r, light.g, light.b, 0.5f});
  psConfetti->SetColor(light);
  Animate();
}

void ScoreLayout::RefreshTexts() {
  const std::string scorer = GetShownUsername(mScore->scorePlayerId, mScore->scorePlayerUsername);
  tvScorePlayer->SetText(mScore->isOwnGoal ? GetString(StringKey::MATCH_END_DIALOG_OWN_GOAL, scorer)
                                           : scorer);
  const bool hasAssist = mScore->assistPlayerId != -1;
  tvAssistPlayer->GetNode().SetActive(hasAssist);
  if (hasAssist)
    tvAssistPlayer->SetText(GetShownUsername(mScore->assistPlayerId, mScore->assistPlayerUsername));
  SetAnchoredPositionY(tvScorePlayer, hasAssist ? 35 : 10);
}

void ScoreLayout::Animate() {
  mAnimation.Kill();  // that of a goal just before
  mIsScoreAnimationActive = true;
  trScore->SetActive(true);
  trGoalLetters->SetActive(true);
  SetAnchoredPositionX(trScore, -FAR);
  cgScore->alpha = cgLight->alpha = 0;
  psConfetti->Restart();

  const float STAY = 2;  // seconds, from the beginning
  mAnimation = CreateSequence();
  mAnimation.Insert(0, Tween::AnchoredX(*trScore, 0, 0.3f).Ease(Ease::OUT_BACK))
      .Insert(0, Tween::Alpha(*cgScore, 1, 0.3f).Ease(Ease::OUT_QUAD))
      .Insert(0, Tween::Alpha(*cgLight, 1, 0.2f))
      .Insert(0.9f, Tween::Alpha(*cgLight, 0, 0.4f))  // the celebrations on the pitch are worth seeing, too
      .Insert(STAY, Tween::AnchoredX(*trScore, FAR, 0.3f).Ease(Ease::OUT_QUAD))
      .Insert(STAY, Tween::Alpha(*cgScore, 0, 0.3f).Ease(Ease::OUT_QUAD));
  for (size_t i = 0; i < mLetters.size(); i++) {
    Node& letter = mLetters[i]->GetNode();
    letter.SetScale(0);
    const float delay = 0.04f * float(i);
    mAnimation.Insert(delay, Tween::Scale(letter, 1, 0.25f).Ease(Ease::OUT_BACK))
        .Insert(STAY + delay, Tween::Scale(letter, 0, 0.25f).Ease(Ease::OUT_QUAD));
  }
  mAnimation.Insert(STAY, Tween::After(*this, 1, {this, &ScoreLayout::Hide}));
}

void ScoreLayout::Hide() {
  mIsScoreAnimationActive = false;
  cgLight->alpha = 0;
  trScore->SetActive(false);
  trGoalLetters->SetActive(false);
}

// ---- What the scorer has to say

void ScoreLayout::ShowGoalEmoji(int itemId) {
  const Ref<Item> item = known.items.GetById(itemId);
  if (!item) return;
  apvGoalEmoji->SetVisible(true);
  apvGoalEmoji->SetPrefab(item->key + "_prefab");
}

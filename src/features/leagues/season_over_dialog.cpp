#include "features/leagues/season_over_dialog.h"

#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "core/tools/ui_utils.h"
#include "engine/canvas.h"
#include "engine/shine.h"
#include "features/leagues/league_nodes.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"
#include "ui/fx.h"

REGISTER(SeasonOverDialog, BaseDialog);

namespace {

// Seconds at which the timeline comes to them.
constexpr float SEASON = 0.5f, OLD_LEAGUE = 2.7f, REWARDS = 3.7f, NEW_LEAGUE = 7.3f;

}  // namespace

void SeasonOverDialog::Show(BaseActivity& activity, const SeasonOverData& seasonOverData) {
  DialogQueueManager::GetInstance()->AddDialog<SeasonOverDialog>(activity,
                                                                 [seasonOverData](SeasonOverDialog& dialog) {
                                                                   dialog.SetCancelable(false, true);
                                                                   dialog.mSeasonOverData = seasonOverData;
                                                                 });
}

void SeasonOverDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnContinue->SetOnClickAction({this, &SeasonOverDialog::Hide});
}

void SeasonOverDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  const League &oldLeague = *mSeasonOverData.oldLeague, &newLeague = *mSeasonOverData.newLeague;
  ShowLeague("OldLeague", oldLeague);
  ShowLeague("NewLeague", newLeague);
  Find<TextView>("Trophy/Count1").SetText(ToStringFormatted(mSeasonOverData.oldTrophy));
  Find<TextView>("Trophy/Count2").SetText(ToStringFormatted(mSeasonOverData.newTrophy));
  Find<TextView>("Trophy/Percentage/Text")
      .SetText("-%" + std::to_string(known.season ? known.season->decreaseTrophyRatio : 0));
  skStory->Play("story");
  PlaySounds();
  InvokeDelayedAction(SEASON, [this] { Find<Shine>("SeasonOver/Icon").PlayOnce(); });
  InvokeDelayedAction(OLD_LEAGUE, [this] { ShowGround(*mSeasonOverData.oldLeague); });
  InvokeDelayedAction(REWARDS, {this, &SeasonOverDialog::ShowRewards});
  InvokeDelayedAction(NEW_LEAGUE, [this] { ShowGround(*mSeasonOverData.newLeague); });
  InvokeDelayedAction(NEW_LEAGUE + 0.2f, [this] { Find<Shine>("NewLeague/Icon").PlayOnce(); });
}

// Light surrounds a shield from the second league on.
void SeasonOverDialog::ShowLeague(const char* block, const League& league) {
  Node& whole = Find<Node>(block);
  const LeagueType* main = league.GetMainLeagueType();
  ViewUtils::Find<Image>(whole, "Icon")->SetSpriteName(league.GetIconName(true));
  whole.FindBelow("IconCenter")->SetActive(main == LeagueType::CHAMPIONS);
  whole.FindBelow("Light")->SetActive(main != LeagueType::AMATEUR);
  ViewUtils::Find<Image>(whole, "Light")
      ->SetColor(UIUtils::HexToColor(league.GetNameColor()).WithAlpha(0.5f));
  ViewUtils::Find<LeagueNameLayout>(whole, "Name")->SetLeague(league);
}

void SeasonOverDialog::ShowGround(const League& league) {
  const std::string name = LEAGUE_NODES[league.GetMainLeagueType()->mainLeagueIndex];
  Node& ground = Find<Node>("Bg/" + name);
  if (ground.IsActive()) return;  // the same as before
  ground.SetActive(true);
  ground.SetSiblingIndex(999);
  auto& fader = *ground.GetComponent<GroupFader>();
  fader.alpha = 0;
  Tween::Alpha(fader, 1, 0.5f).Ease(Ease::OUT_QUAD);
}

// The catalogue says how much, the answer says what there is.
void SeasonOverDialog::ShowRewards() {
  const League& league = *mSeasonOverData.oldLeague;
  const struct {
    const char* name;
    int granted, shown;
  } rewards[] = {{"Rewards/Coin", mSeasonOverData.GetCoinRewardCount(), league.GetCoinRewardCount()},
                 {"Rewards/Gem", mSeasonOverData.GetGemRewardCount(), league.GetGemRewardCount()},
                 {"Rewards/CardPack", mSeasonOverData.GetPackRewardCount(), league.GetCardPackRewardCount()}};
  float delay = 0;
  for (const auto& [name, granted, shown] : rewards) {
    Node& item = Find<Node>(name);
    ViewUtils::Find<TextView>(item, "Text")->SetText(ToStringFormatted(shown));
    if (granted > 0) {
      InvokeDelayedAction(delay, [&item] {
        AudioManager::Play(AudioType::CLAIM);
        item.SetActive(true);
        Fx::PopIn(item);
      });
    }
    delay += 0.2f;
  }
}

void SeasonOverDialog::PlaySounds() {
  const float LEAD = 0.2f;  // a shield is there sooner than the fanfares strike
  const std::pair<float, const AudioType*> sounds[] = {
      {SEASON, AudioType::SEASON_OVER}, {OLD_LEAGUE - LEAD, AudioType::LEVEL_UP},
      {4.7f, AudioType::CARD_COUNTER},  {5.7f, AudioType::CARD_COUNTER},
      {6.2f, AudioType::CARD_COUNTER},  {NEW_LEAGUE - LEAD, AudioType::LEAGUE_UP}};
  for (const auto& [seconds, sound] : sounds)
    InvokeDelayedAction(seconds, [sound = sound] { AudioManager::Play(sound); });
}

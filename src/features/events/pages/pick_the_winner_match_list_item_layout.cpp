#include "features/events/pages/pick_the_winner_match_list_item_layout.h"

#include "core/tools/date_utils.h"
#include "features/ads/ad_manager.h"
#include "model/known.h"

REGISTER(PickTheWinnerOutcomeLayout, BaseController);
REGISTER(PickTheWinnerMatchListItemLayout, BaseListItemLayout);

using Result = PickTheWinnerMatchResult;
using Status = PickTheWinnerMatchStatus;

// ---- An outcome

void PickTheWinnerOutcomeLayout::SetTeam(const PickTheWinnerTeam* team) {
  if (!team) return;
  ivIcon->SetImage(team->prefabKey);
  tvName->SetText(team->name);
}

void PickTheWinnerOutcomeLayout::SetActions(const Action& onWatch, const Action& onClaim) {
  btnWatch->SetOnClickAction(onWatch);
  btnClaim->SetOnClickAction(onClaim);
}

// Before the guess all three can be chosen. Then only what was guessed keeps its colours, as long as it can still pay.
void PickTheWinnerOutcomeLayout::Refresh(const PickTheWinnerMatch& match, Result outcome, int gems) {
  const bool isGuess = outcome == match.GetGuessResult();
  const bool isClaimable = isGuess && match.IsClaimable();
  const bool isBright = match.IsGuessable() || isClaimable || (isGuess && !match.IsDecided());
  if (tvScore) {
    tvScore->SetVisible(match.IsStarted() && outcome != Result::DRAW);
    tvScore->SetText(
        std::to_string(outcome == Result::HOME_TEAM ? match.homeTeamScore : match.awayTeamScore));
  }
  trCrown->SetActive(match.IsDecided() && outcome == match.result);
  trTick->SetActive(isGuess);
  btnWatch->SetVisible(match.IsGuessable());
  btnWatch->SetText(GetString(match.GetClaimButtonTextKey(outcome)));
  btnClaim->SetVisible(!match.IsGuessable());
  btnClaim->SetText(GetString(match.GetClaimButtonTextKey(outcome)));
  btnClaim->SetOnlyInteractionEnabled(isClaimable);
  isBright ? btnClaim->SetEnabledBg() : btnClaim->SetDisabledBg();
  priceLayout->SetData(PriceType::GEM, std::to_string(gems));
  priceLayout->SetIconGrey(!isBright);
}

// ---- The match

void PickTheWinnerMatchListItemLayout::SetData(const Ref<PickTheWinnerMatch>& match) {
  mMatch = match;
  Post({this, &PickTheWinnerMatchListItemLayout::Refresh});
}

void PickTheWinnerMatchListItemLayout::Refresh() {
  mMatchStatus = mMatch->GetMatchStatus();
  const struct {
    PickTheWinnerOutcomeLayout& layout;
    Result result;
    const PickTheWinnerTeam* team;
    int gems;
  } outcomes[] = {{*home, Result::HOME_TEAM, mMatch->homeTeam.get(), mMatch->homeReward},
                  {*draw, Result::DRAW, nullptr, mMatch->drawReward},
                  {*away, Result::AWAY_TEAM, mMatch->awayTeam.get(), mMatch->awayReward}};
  for (const auto& outcome : outcomes) {
    outcome.layout.SetTeam(outcome.team);
    outcome.layout.Refresh(*mMatch, outcome.result, outcome.gems);
    // The ad may outlive the row.
    auto watch = [match = mMatch, result = outcome.result] {
      AdManager::GetInstance()->ShowRewarded([=] { SendEvent(EVENT_GUESS_MATCH, match, result); },
                                             AdTag::PICK_THE_WINNER);
    };
    outcome.layout.SetActions(watch, [match = mMatch] { SendEvent(EVENT_CLAIM_REWARD, match); });
  }

  const bool isOver = mMatch->IsDecided() && mMatch->IsGuessed();
  ivWinStatusBg->SetVisible(isOver);
  if (isOver)
    ivWinStatusBg->SetImage(
        mMatch->IsWinner() ? "event_pick_the_winner_item_win_bg" : "event_pick_the_winner_item_lose_bg",
        AtlasType::EVENT);
  static const char* const ICONS[] = {"bundle_remaining_time_icon",
                                      "AaEventAtlas/event_pick_the_winner_match_started_icon",
                                      "AaEventAtlas/event_pick_the_winner_match_finished_icon"};
  imgStatus->SetSpriteName(ICONS[int(mMatchStatus)]);
  InvokeRepeatingAction(1, {this, &PickTheWinnerMatchListItemLayout::RefreshStatus}, true);
}

void PickTheWinnerMatchListItemLayout::RefreshStatus() {
  if (mMatch->GetMatchStatus() != mMatchStatus) return Refresh();
  tvStatus->SetText(mMatchStatus == Status::WAITING ? DateUtils::GetRemainingTimeStringByDuration(
                                                          int(mMatch->startDate - GetCurrentServerTime()))
                    : mMatchStatus == Status::STARTED ? "Live"
                                                      : "Finished");
}

/*
 * Runs the reveal as a chain of steps in which touches, timers and the ends of animations lead on.
 * mStep decides what a touch does and makes late callbacks harmless. Rewards are made one at a
 * time by mShownCount, while the list's rows are built ahead and later played in order by
 * mPlayedRowCount, the end of one starting the next. What sets the pack or box has to run after
 * BindViews, which finds the container, and a start with the list must be chosen before PrepareUi,
 * which reads mStep.
 */
#include "features/rewards/reveal/reveal_dialog.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/layout_extension.h"
#include "engine/layout_group.h"
#include "model/collection/item_types.h"
#include "model/shop/product_types.h"
#include "ui/fx.h"

REGISTER(RevealDialog, BaseDialog);

namespace {

const float FIRST_HELD_DELAY = 0.21f, LEAST_HELD_DELAY = 0.1f, HELD_DELAY_STEP = 0.01f;  // seconds

void FadeOut(GroupFader& fader) {
  Tween::Kill(fader);
  // Touches are off at once, not when the fade ends, so what is fading can't catch a tap.
  fader.isInteractable = fader.blocksTouches = false;
  Tween::Alpha(fader, 0, 0.2f).Ease(Ease::OUT_QUART);
}

}  // namespace

void RevealDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(RewardRow::EVENT_INCREASE_ANIM_FINISHED, &RevealDialog::HandleRowFinished);
  on(RewardRow::EVENT_CLICKED, &RevealDialog::ScrollTo);
}

void RevealDialog::BindViews() {
  BaseDialog::BindViews();
  mContainer = ViewUtils::FindComponentInChildrenRecursively<RevealContainer>(GetNode());
}

void RevealDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnClaim->SetOnClickAction([this] { Claim(); });
  if (tvSkip) tvSkip->SetOnClickAction({this, &RevealDialog::Skip});
}

void RevealDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  AudioManager::Play(AudioType::DIALOG_OPEN);
  cgCount->alpha = cgFx->alpha = 0;
  SetVisibility(cgRewardList, false);
  btnClaim->SetVisible(false);
  SetActive(rtHand, false);
  if (tvTitle) tvTitle->GetNode().SetScale(0);

  // Few rows stand in the middle.
  Node& content = srRewardList->GetContent();
  if (auto* fitter = content.GetComponent<SizeFitter>()) fitter->min.x = srRewardList->GetViewportSize();

  if (mStep == Step::INITIAL) {
    ShowCount();
    HideHand(true);
    mContainer->Breathe();
  } else {
    // Even a dialog that begins with its list needs a container in its layout.
    SetVisibility(*mContainer, false);
    ShowAllRewards();
  }
}

void RevealDialog::SetTitle(const char* one, const char* many) {
  tvTitle->SetString(GetRewardCount() == 1 ? one : many);
}

// The list fills while nobody sees it, a row a frame.
void RevealDialog::OnUpdate() {
  BaseDialog::OnUpdate();
  AddRow();
}

bool RevealDialog::AddRow() {
  // This tests for equality, so GetRowCount must not fall below the number of rows already made.
  if (int(mRows.size()) == GetRowCount()) return false;
  mRows.emplace_back(CreateRow(srRewardList->GetContent(), int(mRows.size())));
  return true;
}

// ---- Its looks

void RevealDialog::SetPack(const PackType& type) {
  // The cast is unchecked: this is only for layouts whose container is a TornPack.
  static_cast<TornPack&>(*mContainer).SetPack(type);
  light->SetRarity(type.rarityType);
  imgCountFace->SetColor(light->GetColor());
}

void RevealDialog::SetBox(const BoxType& type) {
  static_cast<SprungBox&>(*mContainer).SetBox(type);
  // COMMON gives shade 0 and an id one higher gives shade 1, so ids and shades must run in the
  // same order.
  light->SetShade(RewardLight::Shade(type.id - BoxType::COMMON->id));
  imgCountFace->SetColor(light->GetColor());
}

void RevealDialog::BeginWithList() {
  mStep = Step::ALL_REWARDS;
  light->SetShade(RewardLight::BLUE);
}

void RevealDialog::ShowCount() { tvCount->SetText(std::to_string(GetRewardCount() - mShownCount)); }

// ---- The hand

void RevealDialog::ShowHand() {
  rtHand->SetActive(true);
  Tween::Alpha(*cgHand, 1, 0.2f).From(0.f);
  Fx::TapAgain(*rtHand, {350, -150});
}

void RevealDialog::HideHand(bool isShowAfterDelay) {
  Tween::Kill(*rtHand);
  Tween::Kill(*cgHand);
  rtHand->SetActive(false);
  CancelDelayedAction({this, &RevealDialog::ShowHand});
  if (isShowAfterDelay) InvokeDelayedAction(SHOW_HAND_DELAY, {this, &RevealDialog::ShowHand});
}

// ---- Touches

void RevealDialog::OnPointerDown(const PointerEvent&) {
  mIsPointerDown = true;
  HideHand(mStep < Step::ALL_REWARDS);
  // Open moves the step to OPENING, so the same touch doesn't pass the next test as well.
  if (mStep == Step::INITIAL) Open();
  if (mStep == Step::OPENED) {
    mNextRewardDelay = FIRST_HELD_DELAY;
    ShowNextReward();
  }
}

void RevealDialog::OnPointerUp(const PointerEvent&) {
  mIsPointerDown = false;
  CancelDelayedAction({this, &RevealDialog::ShowNextReward});
}

void RevealDialog::Skip() {
  if (mStep < Step::ALL_REWARDS) return ShowAllRewards();
  for (const Handle<RewardRow>& row : mRows) row->FinishIncreaseAnimImmediately();
  ShowClaimState();
}

// ---- Step by step

void RevealDialog::Open() {
  mStep = Step::OPENING;
  // OnPointerDown has just started the hand's delay again; this takes it back, as taps do nothing
  // during the opening.
  HideHand(false);
  const RevealContainer::Opening& times = mContainer->GetOpening();
  AudioManager::Play(times.sound);
  mContainer->BeStill();
  mOpening = CreateSequence();
  mContainer->Open(mOpening);
  mOpening.Insert(times.light, Tween::Alpha(*cgFx, 1, 0.2f));
  mOpening.Insert(times.count, Tween::Alpha(*cgCount, 1, 0.2f));
  if (tvTitle) mOpening.Insert(times.title, Tween::Scale(tvTitle->GetNode(), 1, 0.2f).Ease(Ease::OUT_BACK));
  mOpening.Insert(times.drop, Tween::AnchoredY(mContainer->GetNode(), times.y, 0.25f).Ease(Ease::OUT_QUART));
  mOpening.OnComplete({this, &RevealDialog::HandleOpened});
}

void RevealDialog::HandleOpened() {
  mStep = Step::OPENED;
  ShowNextReward();
}

void RevealDialog::ShowNextReward() {
  CancelDelayedAction({this, &RevealDialog::ShowNextReward});
  if (mShownCount == GetRewardCount()) return ShowAllRewards();
  HideHand(true);
  AudioManager::Play(AudioType::CARD_OPEN);
  mContainer->Shake();
  RetireReward();

  Node& reward = CreateReward(*trCardContainer, mShownCount++);
  mShownReward = reward;
  ShowCount();
  auto& fader = reward.EnsureComponent<GroupFader>();
  fader.alpha = 0;
  reward.SetScale({0.5f, 1});
  Tween::Scale(reward, 1, 0.25f).Ease(Ease::OUT_BACK);
  Tween::AnchoredY(reward, mWays.rise, 0.25f).Ease(Ease::OUT_BACK);
  Tween::Alpha(fader, 1, 0.25f);

  if (!mIsPointerDown || !mWays.isHurried) return;
  InvokeDelayedAction(mNextRewardDelay, {this, &RevealDialog::ShowNextReward});
  // A press in OPENED starts with 0.21, so the waits are 0.21, 0.2 and so on, until the twelfth
  // and later ones are 0.1.
  mNextRewardDelay = std::max(LEAST_HELD_DELAY, mNextRewardDelay - HELD_DELAY_STEP);
}

// The one that is shown makes room.
void RevealDialog::RetireReward() {
  if (!mShownReward) return;
  auto& fader = *mShownReward->GetComponent<GroupFader>();
  Tween::Kill(fader);
  // The lambda holds its own handle, so mShownReward can be cleared now and take the next reward
  // while this one still fades.
  Tween::Alpha(fader, 0, 0.1f).OnComplete([node = mShownReward] { node->Destroy(); });
  mShownReward = nullptr;
}

void RevealDialog::ShowAllRewards() {
  mStep = Step::ALL_REWARDS;
  AudioManager::Play(AudioType::REWARD_CLAIM);
  HideHand(false);
  CancelDelayedAction({this, &RevealDialog::ShowNextReward});
  // Skip may come during the opening. If the sequence ran on, its end would call HandleOpened and
  // set the step back to OPENED.
  mOpening.Kill();
  mContainer->BeStill();
  RetireReward();
  for (GroupFader* gone : {mContainer->GetNode().GetComponent<GroupFader>(), cgCount.Get(), cgFx.Get()})
    FadeOut(*gone);

  while (AddRow()) continue;
  cgRewardList->isInteractable = cgRewardList->blocksTouches = true;
  Tween::Alpha(*cgRewardList, 1, 0.2f).Delay(0.2f).Ease(Ease::OUT_QUART);
  if (mWays.isClaimableWithList) ShowClaimButton();
  InvokeDelayedAction(1, {this, &RevealDialog::PlayNextRow});
}

void RevealDialog::PlayNextRow() {
  // Skip doesn't cancel the delayed call from ShowAllRewards, and a row may report its end late,
  // so both come to nothing once the step is CLAIM.
  if (mStep != Step::ALL_REWARDS) return;
  if (mPlayedRowCount == mRows.size()) return ShowClaimState();
  // The count moves on before the row plays, so that HandleRowFinished finds the playing row at
  // the count minus one.
  RewardRow& row = *mRows[mPlayedRowCount++];
  row.PlayIncreaseAnim();
  ScrollTo(&row);
}

// Every dialog hears of every row.
void RevealDialog::HandleRowFinished(RewardRow* row) {
  if (mPlayedRowCount > 0 && mRows[mPlayedRowCount - 1] == row) PlayNextRow();
}

void RevealDialog::ScrollTo(RewardRow* row) {
  if (!row->GetNode().IsBelow(GetNode())) return;
  const Rect list = srRewardList->GetContent().GetRectangle()->GetRect();
  // A row at 900 and 200 wide, in a list whose rectangle starts at 0, gives 700, which leaves a
  // row's width before it. If the list can scroll by only 500, Scroll clamps that to its end.
  const float place = row->GetNode().GetLocalPosition().x - list.x - row->GetRectTransform()->GetSize().x;
  Scroll(place);
}

void RevealDialog::Scroll(float place) {
  const float size = srRewardList->GetScrollSize();
  // A list that fits has nowhere to go, and a size of 0 must not become a divisor.
  if (size <= 0) return;
  mScrolling.Kill();
  mScrolling = Tween::Scroll(*srRewardList, std::clamp(place / size, 0.f, 1.f), 0.6f).Ease(Ease::OUT_QUART);
}

void RevealDialog::ShowClaimState() {
  mStep = Step::CLAIM;
  HideHand(false);
  AudioManager::Play(AudioType::BUTTON_CLICK);
  ShowClaimButton();
  Scroll(srRewardList->GetScrollSize());
}

void RevealDialog::ShowClaimButton() {
  btnClaim->SetVisible(true);
  if (tvSkip) tvSkip->SetVisible(false);
}

/*
 * Offers the lost place in the daily league for a price and plays the fall from it. PrepareUi
 * finds the league and its definition, OnLayoutReady asks the servers for the player's details,
 * and their answer lets FillContent load the event's own prefab, whose layout gets the data. That
 * layout plans each next round of its animation itself. KeepStreak only sends the request; closing
 * waits for the answer.
 */
#include "features/events/keep_streak_dialog.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/asset.h"
#include "core/device/exception_manager.h"
#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "features/events/game_event_manager.h"
#include "model/events/requests.h"
#include "model/events/responses.h"
#include "model/known.h"
#include "net/servers.h"
#include "ui/base_fragment.h"
#include "ui/dialog_queue_manager.h"
#include "ui/fx.h"

REGISTER(KeepStreakDialog, BaseDialog);
REGISTER(KeepStreakDialogDailyLeagueContentLayout, BaseLayout);

void KeepStreakDialog::Show(BaseFragment& page) {
  DialogQueueManager::GetInstance()->AddDialog<KeepStreakDialog>(page);
}

void KeepStreakDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on([this](const GetDailyLeagueEventDetailsRequest& request,
            const GetDailyLeagueEventDetailsResponse& response) {
    // The answer may belong to a request for another event, so the ids are compared. mGameEvent is
    // null if no league was found.
    if (mGameEvent && request.eventId == mGameEvent->eventId && response.userDailyLeagueEvent)
      FillContent(response.userDailyLeagueEvent);
  });
  on([this](const DailyLeagueEventKeepStreakResponse& response) {
    // Without enough balance the dialog stays, and the button can be pressed again.
    if (!response.isNotEnoughBalance) Hide();
  });
}

void KeepStreakDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnKeepStreak->SetOnClickAction({this, &KeepStreakDialog::KeepStreak});
}

void KeepStreakDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  SetCancelable(true, false);
  // Hidden until FillContent has the prefab, so that the message doesn't stand there without the
  // ladder.
  trContent->SetActive(false);
  const GameEventManager& manager = *GameEventManager::GetInstance();
  mGameEvent = manager.GetDailyLeague();
  mDailyLeagueEvent = mGameEvent ? known.dailyLeagueEvents.GetById(mGameEvent->eventId) : nullptr;
  if (!mDailyLeagueEvent) return Hide();  // it has ended meanwhile
  priceLayout->SetData(mDailyLeagueEvent->keepStreakPriceType,
                       ToStringFormatted(int(mDailyLeagueEvent->keepStreakPrice)));
  btnKeepStreak->StartFlashAnimation();
  InvokeRepeatingAction(2, {this, &KeepStreakDialog::PulseMessage}, true);
}

void KeepStreakDialog::OnLayoutReady() {
  BaseDialog::OnLayoutReady();
  // Null when PrepareUi has given up. mGameEvent may then be null as well, and there is no id to
  // ask for.
  if (!mDailyLeagueEvent) return;
  auto request = std::make_shared<Quiet<GetDailyLeagueEventDetailsRequest>>();
  request->eventId = mGameEvent->eventId;
  SendApiRequest(request);
}

void KeepStreakDialog::PulseMessage() { Fx::Punch(*trMessage).Loops(2); }

void KeepStreakDialog::FillContent(const Ref<UserDailyLeagueEvent>& user) {
  // The lambda holds its own Ref to user, because the prefab may arrive when the response has
  // gone.
  auto fill = [this, user](const std::shared_ptr<Prefab>& prefab) {
    trContent->SetActive(true);
    Node& content = prefab->Instantiate(trEventContainer.Get());
    if (auto* layout = content.GetComponent<KeepStreakDialogDailyLeagueContentLayout>())
      layout->SetData(mDailyLeagueEvent, user);
  };
  GetAssetAsync<Prefab>("event_keep_streak_dialog_content_" + mGameEvent->prefabKey, false, fill,
                        [this] { Hide(); });
}

void KeepStreakDialog::KeepStreak() {
  auto request = std::make_shared<DailyLeagueEventKeepStreakRequest>();
  // GameEventManager reads price and type back from this request when the answer comes, and pays
  // by them.
  request->priceType = mDailyLeagueEvent->keepStreakPriceType;
  request->price = int(mDailyLeagueEvent->keepStreakPrice);
  SendApiRequest(request, Progress::SHOWN);
}

// ---- The way down

void KeepStreakDialogDailyLeagueContentLayout::SetData(
    const Ref<DailyLeagueEvent>& dailyLeagueEvent, const Ref<UserDailyLeagueEvent>& userDailyLeagueEvent) {
  mDailyLeagueEvent = dailyLeagueEvent;
  mUserDailyLeagueEvent = userDailyLeagueEvent;
  // FillContent calls this right after making the prefab. Posting puts Refresh, which reads the
  // positions of the steps, after that call.
  Post({this, &KeepStreakDialogDailyLeagueContentLayout::Refresh});
}

void KeepStreakDialogDailyLeagueContentLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  if (imgAlertBg) Tween::Alpha(*imgAlertBg, 1, 0.5f).From(0.f).Loops(Tween::ENDLESS, Tween::YOYO);
}

void KeepStreakDialogDailyLeagueContentLayout::Refresh() {
  const List<Ref<DailyLeagueEvent::Multiplier>>& ladder = mDailyLeagueEvent->multipliers;
  if (ladder.empty())
    return ExceptionManager::SendDebug(
        "KeepStreakDialogDailyLeagueContentLayout.Refresh error: "
        "mDailyLeagueEvent.multipliers is null");
  // With 5 steps, 7 becomes 4 and -1 becomes 0, so mLost can be used as an index. An empty ladder
  // has to return before this: the upper bound would be -1, below the lower one, which std::clamp
  // doesn't allow.
  mLost = std::clamp(mUserDailyLeagueEvent->lastLostMultiplierIndex, 0, int(ladder.size()) - 1);
  multipliers->Show(ladder, mLost);
  PlayMultiplierAnim();
}

void KeepStreakDialogDailyLeagueContentLayout::PlayMultiplierAnim() {
  using Look = DailyLeagueMultiplierLayout::Look;
  const float START = 1, STEP = 0.25f, REST = 0.5f;  // seconds
  // The round before has left the steps on the way LOST and step 0 SELECTED, so each round starts
  // by setting them all.
  for (int i = 0; i < multipliers->GetCount(); i++)
    multipliers->Get(i).SetLook(i == mLost ? Look::SELECTED : Look::PLAIN);
  Tween::Kill(*trIndicator);
  auto getX = [this](int index) { return multipliers->Get(index).GetNode().GetPosition().x; };
  SetPositionX(*trIndicator, getX(mLost));
  const float way = STEP * float(mLost);
  const Vec2 end{getX(0), trIndicator->GetPosition().y};
  Tween::Position(*trIndicator, end, way).Ease(Ease::LINEAR).Delay(START);
  // For mLost = 3 the slide starts at 1 s and takes 0.75 s. StepDown gets 3 at 1.25 s, 2 at 1.5 s
  // and 1 at 1.75 s, the moment the indicator reaches step 0. The linear ease keeps the two
  // together on evenly spaced steps.
  for (int i = 0; i < mLost; i++)
    Tween::After(*this, START + STEP * float(i + 1), [this, from = mLost - i] { StepDown(from); });
  // Plans the next round, 2.5 s after this one began or later. For mLost = 3 the sum is 2.25 and
  // 2.5 wins; for 6 it is 3, which keeps the rest of half a second after a long way.
  Tween::After(*this, std::max(2.5f, START + way + REST),
               {this, &KeepStreakDialogDailyLeagueContentLayout::PlayMultiplierAnim});
}

void KeepStreakDialogDailyLeagueContentLayout::StepDown(int from) {
  using Look = DailyLeagueMultiplierLayout::Look;
  multipliers->Get(from).SetLook(Look::LOST);
  // The loop in PlayMultiplierAnim ends with from = 1, so from - 1 doesn't fall below 0.
  multipliers->Get(from - 1).SetLook(Look::SELECTED);
}

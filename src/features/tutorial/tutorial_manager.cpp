#include "features/tutorial/tutorial_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/preference_helper.h"
#include "core/device/project_settings.h"
#include "features/account/change_username_dialog.h"
#include "features/account/login_manager.h"
#include "features/collection/character_manager.h"
#include "features/match/end/match_end_manager.h"
#include "features/party/party_manager.h"
#include "features/tutorial/tutorial_guide.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/passes/records.h"
#include "model/shop/records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(TutorialManager);

namespace {

TutorialState GetNextTutorialState(TutorialState state) {
  static constexpr TutorialState STATES[] = {
      TutorialState::CHARACTER, TutorialState::CONTROLS,         TutorialState::KICK_1,
      TutorialState::KICK_2,    TutorialState::END_OF_GAME_PLAY, TutorialState::START_FIRST_MATCH,
      TutorialState::DONE};
  const auto* next = std::ranges::upper_bound(STATES, state);
  return next == std::end(STATES) ? TutorialState::DONE : *next;
}

}  // namespace

void TutorialManager::AssignObjects() {
  BaseManager::AssignObjects();
  mTutorialState = PreferenceHelper::GetTutorialState();
  RestartPractice();
  if (ProjectSettings::TUTORIAL_DISABLED) mTutorialState = TutorialState::DONE;
  GetNode().AddComponent<TutorialGuide>();
}

void TutorialManager::Hear(Ears& on) {
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED, [this] {
    if (GetUser()->trophyRoadTrophy != 0) mTutorialState = TutorialState::DONE;
  });
  on(MatchEndManager::EVENT_REWARDS_FINISHED, &TutorialManager::AskForNameIfNeeded);
}

// ---- The practice

// A practice that was interrupted begins anew.
void TutorialManager::RestartPractice() {
  if (mTutorialState < TutorialState::END_OF_GAME_PLAY) mTutorialState = TutorialState::CHARACTER;
}

TutorialState TutorialManager::GetCurrentTutorialState() {
  const bool isNew = GetUser() && GetUser()->trophyRoadTrophy == 0;
  return isNew ? GetInstance()->mTutorialState : TutorialState::DONE;
}

void TutorialManager::SetStateDone() {
  if (mTutorialState == TutorialState::END_OF_GAME_PLAY) PartyManager::GetInstance()->Play();
  Advance();
}

void TutorialManager::Advance() {
  SendEvent(EVENT_STATE_DONE, mTutorialState);
  mTutorialState = GetNextTutorialState(mTutorialState);
  PreferenceHelper::SetTutorialState(mTutorialState);
  SendEvent(EVENT_STATE_START, mTutorialState);
}

void TutorialManager::OnAControllerStart(BaseController& baseController) {
  const ActivityType* activity = BaseActivity::TypeOf(baseController);
  if (activity == ActivityType::SPLASH) RestartPractice();  // the connection was lost
  // A player who is in a match has found the way there, by whatever button: these steps are done.
  if (activity != ActivityType::GAME) return;
  while (mTutorialState == TutorialState::END_OF_GAME_PLAY ||
         mTutorialState == TutorialState::START_FIRST_MATCH)
    Advance();
}

// ---- The first matches

bool TutorialManager::IsUITutorialAvailable() {
  const int MATCHES = 2, LATER_HEROES = 3;  // by their order
  if (ProjectSettings::TUTORIAL_DISABLED || !GetUser()) return false;
  const Ref<UserStatistics>& statistics = GetUser()->userStatistic;
  const Ref<UserPass>& pass = known.userPass;
  const auto& packs = known.packSlots;
  if (!statistics || !pass || packs.IsNull()) return false;
  if (pass->experience > 0 || statistics->totalMatch >= MATCHES) return false;
  if (!std::ranges::all_of(packs, &PackSlot::isFirstSlotPacket)) return false;
  return std::ranges::none_of(CharacterManager::GetInstance()->GetHeroListItems(), [](const auto& item) {
    return item->hero->sortOrder >= LATER_HEROES && (item->isClaimable || item->isClaimed);
  });
}

bool TutorialManager::IsTutorialCompleted() {
  return !IsUITutorialAvailable() && GetCurrentTutorialState() == TutorialState::DONE;
}

void TutorialManager::AskForNameIfNeeded() {
  const int MATCHES = 10;
  const Ref<UserStatistics> statistics = GetUser() ? GetUser()->userStatistic : nullptr;
  if (!statistics || statistics->totalMatch != MATCHES || GetInventory()->isFreeUsernameChangeUsed) return;
  ChangeUsernameDialog::Show(*GetCurrentActivity(), true, false);
}

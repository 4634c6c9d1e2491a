#pragma once

#include "core/controller/listeners.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/view.h"

// The screen of a match, whichever room it belongs to.
class GameActivity final : public BaseActivity,
                           public LifecycleListener,
                           public GameListener,
                           public View::OnClickListener {
 public:
  const ActivityType* GetActivityType() const override { return ActivityType::GAME; }

  static inline const Event<> EVENT_RANKED_MATCH_STARTED;

  void SetListeners() override;
  void PrepareUi() override;
  void OnStart() override;
  void OnDestroyed() override;
  bool OnBackPress() override;
  void OnClick(View& view) override;
  void OnAControllerAwake(BaseController& baseController) override;
  void OnAControllerDestroy(BaseController& baseController) override;
  void OnGameMeJoined(const Ref<Match>& match) override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;
  void OnGameLobbyMatchEnd(const Ref<LobbyMatchEndData>& lobbyMatchEndData,
                           const Ref<ScoresData>& scoresData) override;

 private:
  void ShowLeaveAlert();
  void CountFragments(const BaseController& controller, int change);

  Child<Node> trActivityBg{this, "ActivityBg"};  // hides the match behind pages
  Child<Node> trRefereeLayoutContainer{this, "RefereeLayoutContainer"};
  Child<View> btnQuitMatch{this, "QuitMatchButton"};
  Child<Node> trQuickChat{this, "QuickChatLayout"};
  Child<View> btnEditControls{this, "EditControlsButton"};
  int mFragmentCount = 0;
};

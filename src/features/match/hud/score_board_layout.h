#pragma once

#include <optional>
#include <vector>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/canvas.h"
#include "engine/image.h"
#include "engine/label.h"
#include "features/match/hud/score_board_score_layout.h"
#include "model/match/records.h"
#include "ui/widgets/club_badge_layout.h"

// The top of the match: its clock and scores, the clubs that play, and what is to be said between the plays.
class ScoreBoardLayout final : public BaseController, public GameListener {
 public:
  static constexpr int PULSE_TIME = 30;  // seconds before the end

  void CreateScoreLayouts();
  // Of a match that is shown again.
  void SetCurrentTime(int currentTime, const MatchOptions& matchOptions);
  void SetScores(const IntByTeam& scores);

  void PrepareUi() override;
  void OnUpdate() override;
  void OnGameMeJoined(const Ref<Match>& match) override;
  void OnGamePlayStateChanged(GamePlayState gamePlayState) override;
  void OnGamePlayerShownCard(const Ref<MatchPlayer>& matchPlayer, bool isRedCard) override;
  void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;
  void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGameMapSizeChanged(const MapSize* mapSize) override;

 private:
  void Refresh();
  void ShowWhatIsBehind();
  void ShowRemainingTime(int seconds);
  void ShowStartCountdown(int seconds);
  void ShowCountdownDigit(int digit);
  void HideCountdownDigit();
  void CountDownToResume();
  void RefreshPause();
  void RefreshClubs();

  Child<Node> trLeftScores{this, "LeftScores"};
  Child<Node> trRightScores{this, "RightScores"};
  Child<Node> trYellowCardContainer{this, "YellowCards"};
  Child<Node> trRedClub{this, "RedClub"};
  Child<Node> trBlueClub{this, "BlueClub"};
  Child<ClubBadgeLayout> cblRed{this, "RedClub/ClubBadgeLayout"}, cblBlue{this, "BlueClub/ClubBadgeLayout"};
  Child<Label> tvRedClub{this, "RedClub/Text"};
  Child<Label> tvBlueClub{this, "BlueClub/Text"};
  Child<Label> tvPause{this, "PauseText"};
  Child<Label> tvMatchStarting{this, "MatchStartingText"};
  Child<Node> trWaiting{this, "WaitingText"};
  Child<Label> tvTime{this, "Time/Text"};
  Child<GroupFader> cgTime{this, "Time"}, cgLeftScores{this, "LeftScores"},
      cgRightScores{this, "RightScores"};
  Child<Image> imgCountdown{this, "Countdown/Bg"};
  Child<Node> trCountdown{this, "Countdown"};

  std::vector<Handle<ScoreBoardScoreLayout>> mScoreLayouts;
  std::optional<int> mRemainingTime;  // as shown
  Tween mPulse;                       // of the clock
  bool mIsPulseAllowed = true;
  int mStartCountdown = 0;  // as shown
  int mResumingCountdown = 0;
};

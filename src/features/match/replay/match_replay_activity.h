#pragma once

#include <map>
#include <optional>

#include "engine/canvas.h"
#include "engine/pointer.h"
#include "features/match/hud/score_board_layout.h"
#include "features/match/hud/score_layout.h"
#include "features/match/match_events.h"
#include "match_sim/record/match_playback.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"
#include "ui/view.h"
#include "ui/widgets/slider_view.h"
#include "ui/widgets/switch.h"

class MapController;
class PlayerController;
struct GetMatchRecordRequest;
struct GetMatchRecordResponse;

// A recorded match, played again: one snapshot in each step, or the one to which the player drags the timeline.
//
//   1. The record is fetched, or handed over by the watching screen, and checked (RecordedMatch).
//   2. The pitch is built and stands for a moment.
//   3. Each step shows a snapshot: MatchPlayback moves the run, and what the record tells besides is shown here.
//   4. At the end the pitch stands until the player leaves. The watching screen shows the result and goes by itself.
class MatchReplayActivity final : public BaseActivity,
                                  public PitchScreen,
                                  public MatchReplayEvents,
                                  public View::OnClickListener,
                                  public SliderView::Listener,
                                  public Switch::StatusChangeListener,
                                  public PressHandler {
 public:
  static constexpr float START_DELAY = 3;     // seconds, in which the pitch stands
  static constexpr float TIMELINE_DELAY = 2;  // until it fades when nobody touches it
  static constexpr float END_DELAY = 3;       // until the watching screen shows the result

  // What to show: a match, or the answer that the watching screen has got.
  static inline int sMatchId = 0;
  static Ref<GetMatchRecordResponse> sGetMatchRecordResponse;

  const ActivityType* GetActivityType() const override { return ActivityType::MATCH_REPLAY; }
  const MapSize* GetMapSize() const override;
  const MapMode* GetMapMode() const override;
  const GameMode* GetGameMode() const override;
  const GameState* GetGameState() const override;
  Team GetGameStateTeam() const override;

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  void OnFixedUpdate() override;
  void OnDestroyed() override;
  void OnClick(View& view) override;
  void OnSliderValueChange(SliderView& view, float value) override;
  void OnStatusChange(Switch& view, bool isOn) override;
  void OnPointerDown(const PointerEvent& event) override;

 private:
  void SendGetMatchRecordRequest();
  void HandleGetMatchRecordResponse(const GetMatchRecordResponse* response);
  void GiveUp();
  void HideProgress();

  void BuildPitch();
  void Simulate(bool isSimulatedByTimeline);
  void ShowSnapshot(size_t index);
  void RefreshPlayers(const MatchRecordSnapshot& snapshot);
  void ShowGoal(const MatchRecordSnapshot& snapshot);
  void ShowEnd(const GameState* state);
  void CloseWhenOver();

  void SetPaused(bool isPaused);
  void ShowSlider();
  void HideSlider();
  void SetTimelineVisible(bool isVisible);

  Child<View> btnBack{this, "BackButton"};
  Child<SliderView> slTimeline{this, "Timeline/Slider"};
  Child<GroupFader> cgTimeline{this, "Timeline"};
  Child<Switch> swHud{this, "Timeline/HudSwitch"};
  Child<View> btnResume{this, "Timeline/ResumeButton"}, btnPause{this, "Timeline/PauseButton"};
  Child<ScoreBoardLayout> scoreBoardLayout{this, "ScoreBoardLayout"};
  Child<ScoreLayout> scoreLayout{this, "ScoreLayout"};

  Ref<GetMatchRecordRequest> mRequest;
  std::optional<RecordedMatch> mMatch;  // once the record is accepted, like the next two
  std::optional<MatchRun> mRun;
  std::optional<MatchPlayback> mPlayback;
  Handle<MapController> mMapController;
  std::map<int, Handle<PlayerController>> mPlayers;  // by their ids
  size_t mSnapshotIndex = 0;                         // the next one
  bool mIsProgressShown = false;
  bool mIsSimulationReadyToRun = false;
  bool mIsPaused = false, mIsHeld = false;  // by the button; by the finger on the timeline
  bool mIsTimelineVisible = true;
};

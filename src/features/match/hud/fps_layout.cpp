#include "features/match/hud/fps_layout.h"

#include <algorithm>

#include "engine/clock.h"
#include "model/known.h"
#include "model/start/config_records.h"

REGISTER(FpsLayout, BaseController);

namespace {

constexpr int MOST_BAD_SECONDS = 5;

// What displays show, and how many frames more or less are a small and a large difference there.
struct DisplayRate {
  int from;  // the least count that is nearest to it
  int rate;
  int lowDeviation, highDeviation;
};
constexpr DisplayRate DISPLAY_RATES[] = {
    {131, 144, 10, 20}, {101, 120, 10, 20}, {71, 90, 8, 15}, {41, 60, 5, 10}, {0, 30, 3, 6}};

const Color& GetColor(int fps) {
  const DisplayRate& display =
      *std::ranges::find_if(DISPLAY_RATES, [=](const DisplayRate& rate) { return fps >= rate.from; });
  // A whole part of the rate looks as even as the rate itself.
  const int deviation = std::max(fps, display.rate) % std::min(fps, display.rate);
  if (deviation > display.highDeviation) return FpsLayout::HIGH_DEVIATION_COLOR;
  return deviation > display.lowDeviation ? FpsLayout::LOW_DEVIATION_COLOR
                                          : FpsLayout::NORMAL_DEVIATION_COLOR;
}

}  // namespace

void FpsLayout::AssignObjects() {
  BaseController::AssignObjects();
  mTime = Clock::GetTime();
}

void FpsLayout::PrepareUi() {
  BaseController::PrepareUi();
  txtValue->SetText("-");
}

void FpsLayout::OnUpdate() {
  BaseController::OnUpdate();
  mCurrentFps++;
  if (Clock::GetTime() - mTime < 1) return;
  AddFps(std::exchange(mCurrentFps, 0));
  mTime = Clock::GetTime();
}

void FpsLayout::AddFps(int fps) {
  txtValue->SetText(std::to_string(fps));
  txtTitle->SetColor(GetColor(fps));
  txtValue->SetColor(GetColor(fps));
  mFpsHistory.push_back(fps);
  CountBadFps(fps);
}

void FpsLayout::CountBadFps(int fps) {
  const bool isBad = fps < GetConfig().badFpsLimit;
  mBadFpsCount = std::clamp(mBadFpsCount + (isBad ? 1 : -1), 0, MOST_BAD_SECONDS);
  if (isBad && mBadFpsCount == MOST_BAD_SECONDS) SendEvent(EVENT_BAD_FPS);
}

void FpsLayout::OnGameMatchStarting() { mFpsHistory.clear(); }

void FpsLayout::OnGameMatchFinished(const GameState*, Team, const List<Ref<Score>>&) {
  SendEvent(EVENT_FPS_HISTORY_IS_READY, mFpsHistory);
}

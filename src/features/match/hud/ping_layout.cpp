#include "features/match/hud/ping_layout.h"

#include "model/known.h"
#include "net/servers.h"

REGISTER(PingLayout, BaseController);

void PingLayout::PrepareUi() {
  BaseController::PrepareUi();
  txtValue->SetText("0");
}

void PingLayout::OnStart() {
  BaseController::OnStart();
  if (IsPlayingInGameServer()) InvokeRepeatingAction(1, {this, &PingLayout::UpdatePing});
}

void PingLayout::UpdatePing() {
  AddPing(GetPing());
  // A dead line measures nothing any more: its ping would stay what it was.
  if (GetSilence() > LONGEST_SILENCE) Show(GetSilence());
}

void PingLayout::AddPing(int ping) {
  mPingHistory.push_back(ping);
  Show(ping);
}

void PingLayout::Show(int ping) {
  txtValue->SetText(std::to_string(ping));
  const Color& color = ping < LOW_PING_MAX_VALUE      ? LOW_PING_COLOR
                       : ping < MEDIUM_PING_MAX_VALUE ? MEDIUM_PING_COLOR
                                                      : HIGH_PING_COLOR;
  txtTitle->SetColor(color);
  txtValue->SetColor(color);
}

void PingLayout::OnGameMatchStarting() { mPingHistory.clear(); }

void PingLayout::OnGameMatchFinished(const GameState*, Team, const List<Ref<Score>>&) {
  if (IsPlayingInGameServer()) SendEvent(EVENT_PING_HISTORY_IS_READY, mPingHistory);
}

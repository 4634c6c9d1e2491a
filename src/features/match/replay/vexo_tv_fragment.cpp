/*
 * Runs an endless loop of requests and delays. The answer with a match opens the versus dialog and
 * leads to the request for its record, whose answer is put into the replay's static before that
 * activity starts. An empty answer or a failed request leads to Retry, and OnResume starts the
 * next round after a replay.
 */
#include "features/match/replay/vexo_tv_fragment.h"

#include "core/controller/ears.h"
#include "features/match/replay/match_replay_activity.h"
#include "features/party/versus_dialog.h"
#include "model/match/history_records.h"
#include "model/match/requests.h"
#include "model/match/responses.h"
#include "net/servers.h"

REGISTER(VexoTvFragment, BaseFragment);

void VexoTvFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(&VexoTvFragment::HandleGetVexoTvMatchResponse);
  on([this](const Failed<GetVexoTvMatchRequest>&) { Retry(); });
  on(mRequest, [](const Ref<GetMatchRecordResponse>& response) {
    MatchReplayActivity::sGetMatchRecordResponse = response;
    StartActivity(ActivityType::MATCH_REPLAY);
  });
  on(mRequest, [this](const Failed<GetMatchRecordRequest>&) {
    if (VersusDialog::instance) VersusDialog::instance->Close();  // the next match has one, too
    Retry();
  });
}

void VexoTvFragment::OnResume() {
  BaseFragment::OnResume();
  InvokeDelayedAction(RESUME_DELAY, {this, &VexoTvFragment::SendGetVexoTvMatchRequest}, true);
}

void VexoTvFragment::Retry() {
  InvokeDelayedAction(RETRY_DELAY, {this, &VexoTvFragment::SendGetVexoTvMatchRequest});
}

void VexoTvFragment::SendGetVexoTvMatchRequest() {
  auto request = std::make_shared<GetVexoTvMatchRequest>();
  request->watchedMatchIds = mWatchedMatchIds;
  SendApiRequest(request);
}

void VexoTvFragment::HandleGetVexoTvMatchResponse(const GetVexoTvMatchResponse& response) {
  if (!response.match) return Retry();
  VersusDialog::Show(response.match);
  // Only the id is captured, since the response is a reference that may be gone a second later.
  InvokeDelayedAction(1, [this, id = response.match->id] {
    // The id is noted before the record is fetched, so a match whose record fails is also named as
    // watched in the next request.
    mWatchedMatchIds.push_back(id);
    // The eleventh id pushes out the oldest.
    if (mWatchedMatchIds.size() > REMEMBERED_MATCHES) mWatchedMatchIds.erase(mWatchedMatchIds.begin());
    SendGetMatchRecordRequest(id);
  });
}

void VexoTvFragment::SendGetMatchRecordRequest(int matchId) {
  mRequest = std::make_shared<GetMatchRecordRequest>();
  mRequest->matchId = matchId;
  mRequest->isErrorShown = false;
  SendApiRequest(mRequest);
}

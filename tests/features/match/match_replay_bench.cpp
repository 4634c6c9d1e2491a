/*
 * Times two costs of a finished match record with one simulated match as the source of both. Its
 * JSON goes out in twenty save requests and then serves as the ready answer for five openings of
 * the replay screen, so playing the match and writing the record to JSON stay out of the times.
 * The runner has to be open before the first frame, and the loop is shut down last.
 */
#include "app/runner.h"
#include "bots/exhibition.h"
#include "core/device/project_settings.h"
#include "engine/clock.h"
#include "engine/loop.h"
#include "engine/screen.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/replay/match_replay_activity.h"
#include "features/samples/sample_match.h"
#include "model/account/user_records.h"
#include "model/match/map_types.h"
#include "model/match/requests.h"
#include "model/match/responses.h"
#include "net/servers.h"
#include "tests/support/bench.h"
#include "tests/support/rest_stand_in.h"

// What the player feels of a record of some three minutes, 4 against 4: the frame in which it is sent, and the wait from
// the answer to the first picture.
BENCH("record/screen") {
  ProjectSettings::Load("settings/local.conf");
  ProjectSettings::API_URL = "http://game/api/v1";
  Options options;
  options.scene = "InputSettingsScene";  // any screen to come back to
  Runner::Open(options, true);
  Runner::Step();
  const MapType& map = *MapType::STREETBALL_CLASSIC_4V4;
  const Ref<MatchRecordData> record =
      PlayExhibition(map, MakeSamplePlayers(map.GetPlayerSize(), map.GetTeamCount()), 170, 3);
  record->version = ProjectSettings::MATCH_RECORD_VERSION;
  auto answer = std::make_shared<GetMatchRecordResponse>();
  answer->data = ToJson(*record);

  RestStandIn server;
  const Samples sending = Measure(
      [&] {
        auto request = std::make_shared<SaveMatchRecordRequest>();
        request->matchData = answer->data;
        SendApiRequest(request);
        Loop::Frame(1 / 60.f);
      },
      20);
  Report("record/frame in which it is sent", sending, Unit::MILLISECONDS);

  Samples first;
  for (int i = 0; i < 5; i++) {
    MatchReplayActivity::sGetMatchRecordResponse = answer;
    BaseController::StartActivity(ActivityType::MATCH_REPLAY);
    const double start = Clock::GetRealTime();
    while (!MapController::instance) Loop::Frame(1 / 60.f);
    // The controller exists before its scene has been through a whole frame, so one more frame
    // runs before the picture is taken.
    Loop::Frame(1 / 60.f);
    Screen::GetPicture();
    first.push_back(Clock::GetRealTime() - start);
    // The old controller has to be gone before the next round, or its waiting loop would end at
    // once on this one.
    BaseController::FinishActivity();
    while (MapController::instance) Loop::Frame(1 / 60.f);
  }
  Report("record/from the answer to the first picture", first, Unit::MILLISECONDS);
  Loop::Shutdown();
}

/*
 * Opens the history, replay, match end and versus screens with made-up matches. MakeRecord has
 * sample players play a match and returns its record for the replay and the end dialog, while
 * MakeSamplePastMatch supplies the items for the history and the versus dialog. The sample player
 * or world is put in place before a screen is filled.
 */
#include "bots/exhibition.h"
#include "core/device/project_settings.h"
#include "engine/tween.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/replay/match_history_dialog.h"
#include "features/match/replay/match_replay_activity.h"
#include "features/party/versus_dialog.h"
#include "features/samples/sample_match.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/history_records.h"
#include "model/match/map_types.h"
#include "model/match/responses.h"
#include "model/rooms/records.h"
#include "model/value_type.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

Ref<MatchRecordData> MakeRecord(const MapType& map) {
  const auto players = MakeSamplePlayers(map.GetPlayerSize(), map.GetTeamCount());
  const Ref<MatchRecordData> record = PlayExhibition(map, players, 30, 4);
  record->version = ProjectSettings::MATCH_RECORD_VERSION;
  return record;
}

void OpenReplay() {
  SignInSamplePlayer();
  auto answer = std::make_shared<GetMatchRecordResponse>();
  answer->data = ToJson(*MakeRecord(*MapType::LEAGUE_CLASSIC_3V3));
  // The replay reads its record from this static, so it has to be set before the activity starts.
  MatchReplayActivity::sGetMatchRecordResponse = answer;
  BaseController::StartActivity(ActivityType::MATCH_REPLAY);
}

// Won, lost, drawn, for everybody alone, of all sizes; one is old, and somebody's name is long.
List<Ref<MatchHistoryItem>> MakeMatches() {
  const MapType* const maps[] = {MapType::STREETBALL_CLASSIC_3V3, MapType::STREETBALL_CLASSIC_4V4,
                                 MapType::JAPAN_CLASSIC_V8, MapType::FUTSAL_CLASSIC_1V1};
  List<Ref<MatchHistoryItem>> matches;
  // Maps go round in fours while the room type alternates: ids 1, 5, 9 are ranked on the first
  // map, ids 2, 6, 10 lobby matches on the second.
  for (int id = 1; id <= 20; id++)
    matches.push_back(
        MakeSamplePastMatch(id, *maps[(id - 1) % 4], id % 2 ? RoomType::RANKED : RoomType::LOBBY));
  matches[1]->matchUsers[2]->username = "Wolfeschlegelste";
  // Id 4, a 1v1 match: the list of goals is empty, and the result of 12 to 10 stands in the totals
  // alone.
  matches[3]->scores = {};
  matches[3]->redTeamScore = 12, matches[3]->blueTeamScore = 10;
  return matches;
}

void FillHistory(Node& screen, const List<Ref<MatchHistoryItem>>& matches) {
  FillWorldWithSamples();
  // The list is copied into the lambda, because the caller's temporary is gone when the tween
  // fires.
  Tween::After(screen, 0.1f,
               [matches, &screen] { screen.GetComponent<MatchHistoryDialog>()->ShowMatches(1, matches); });
}

void OpenEnd() {
  SignInSamplePlayer();
  MatchEndDialog::Show(MakeRecord(*MapType::STREETBALL_CLASSIC_2V2));
}

const Sample SAMPLES[] = {
    {"MatchHistoryDialog", [](Node& screen) { FillHistory(screen, MakeMatches()); }},
    {"MatchHistoryDialogEmpty",
     [] {
       FillHistory(
           BaseController::CreateDialog<MatchHistoryDialog>(BaseController::GetCurrentActivity()).GetNode(),
           {});
     }},
    {"MatchReplay", OpenReplay},
    {"MatchEndDialogRecord", OpenEnd},
    {"VersusDialogRecord",
     [] {
       FillWorldWithSamples();
       VersusDialog::Show(MakeSamplePastMatch(1, *MapType::STREETBALL_CLASSIC_3V3, RoomType::RANKED));
     }},
};

}  // namespace

#include "engine/tween.h"
#include "features/party/party_match_starting_layout.h"
#include "features/party/versus_dialog.h"
#include "features/samples/sample_match.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/rooms/records.h"
#include "ui/sample.h"

namespace {

void OpenVersus(int count, const MapMode* mapMode, const GameMode* gameMode = GameMode::CLASSIC) {
  auto room = std::make_shared<RankedLobby>();
  room->matchOptions = std::make_shared<MatchOptions>();
  room->matchOptions->mapModeId = mapMode->id;
  room->matchOptions->gameModeId = gameMode->id;
  room->players = MakeSamplePlayers(count, mapMode->isFFA ? count : 2);
  room->gameServerZone = "Europe";
  StartSampleSeason();
  VersusDialog::Show(room);
}

void OpenQuickMatch() {
  auto room = std::make_shared<PublicRoom>();
  room->matchOptions = std::make_shared<MatchOptions>();
  room->gameServerZone = "Europe";
  VersusDialog::Show(room);
}

// The whole road to a game server, a step each second. It hides first, as on the main screen.
void OpenSearch(Node& screen) {
  using Layout = PartyMatchStartingLayout;
  auto& layout = *screen.GetComponent<Layout>();
  for (int step = Layout::STEP_FINDING_MATCH; step <= Layout::STEP_ALL_PLAYERS_CONNECTED; step++) {
    Tween::After(*screen.GetParent(), float(step) - 0.9f, [&layout, step] {
      layout.SetStep(Layout::Step(step));
      layout.Show();
    });
  }
}

const Sample SAMPLES[] = {
    {"PartyMatchStartingLayout", OpenSearch},
    {"VersusDialog", [] { OpenVersus(6, MapMode::FUTSAL); }},
    {"VersusDialog1", [] { OpenVersus(2, MapMode::FUTSAL); }},
    {"VersusDialog2", [] { OpenVersus(4, MapMode::FUTSAL); }},
    {"VersusDialog6", [] { OpenVersus(12, MapMode::FUTSAL); }},
    {"VersusDialog8", [] { OpenVersus(16, MapMode::FUTSAL); }},
    {"VersusDialogPublic", OpenQuickMatch},
    {"VersusDialogEqual", [] { OpenVersus(6, MapMode::FUTSAL, GameMode::EQUAL); }},
    {"VersusDialogAll", [] { OpenVersus(5, MapMode::JAPAN); }},
};

}  // namespace

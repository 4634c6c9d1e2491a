#include <cstdio>
#include <fstream>
#include <nlohmann/json.hpp>

#include "bots/exhibition.h"
#include "model/account/user_records.h"
#include "model/match/map_types.h"
#include "model/match/types.h"

// Lets bots play for those who only watch, and records it: record_matches FILE. The matches are more than the watching
// screen remembers.
//
//   [{"teams": {"17": 1, ...}, "record": MatchRecordData}, ...]
//
// The players' ids are those of local people, who lend them their names and heroes.

using Json = nlohmann::ordered_json;

static const MapType* const MAPS[] = {MapType::STREETBALL_CLASSIC_2V2, MapType::FUTSAL_CLASSIC_2V2,
                                      MapType::STREETBALL_CLASSIC_3V3, MapType::STREETBALL_CLASSIC_1V1,
                                      MapType::LEAGUE_CLASSIC_3V3,     MapType::HEAVY_BALL_CLASSIC_2V2};
static constexpr int COUNT = 14, SECONDS = 60;

static Json Play(const MapType& map, int number) {
  List<Ref<Player>> players;
  Json teams;
  for (int i = 0; i < map.GetPlayerSize(); i++) {
    players.push_back(std::make_shared<Player>());
    players.back()->id = 1 + 10 * number + i;
    players.back()->team = Team(1 + i / map.GetTeamSize());
    teams[std::to_string(players.back()->id)] = int(players.back()->team);
  }
  const Ref<MatchRecordData> record = PlayExhibition(map, players, SECONDS, uint64_t(number));
  return {{"teams", teams}, {"record", Json::parse(ToJson(*record))}};
}

int main(int count, char** arguments) {
  if (count != 2) {
    std::fprintf(stderr, "usage: record_matches FILE\n");
    return 2;
  }
  Json matches = Json::array();
  for (int i = 0; i < COUNT; i++) matches.push_back(Play(*MAPS[size_t(i) % std::size(MAPS)], i));
  std::ofstream file(arguments[1]);
  file << matches.dump() << "\n";
  return file.good() ? 0 : 1;
}

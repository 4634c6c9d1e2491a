#include <gtest/gtest.h>

#include <set>

#include "match_sim/record/match_playback.h"
#include "model/base64.h"
#include "model/match/tick_records.h"
#include "tests/bots/recorded_bots.h"

namespace {

size_t CountHits(const std::vector<MatchEvent>& events) {
  return size_t(std::ranges::count_if(events, [](const MatchEvent& event) {
    return event.type == MatchEvent::Type::TOUCHED && event.part &&
           (event.part->tag == GameObjectTag::GOAL_POST || event.part->tag == GameObjectTag::BALL_AREA_WALL);
  }));
}

// The ticks with one, or with one of each kind of kick: of several at once only one is seen and heard.
size_t CountTicks(const std::vector<MatchEvent>& events, MatchEvent::Type type, int from, int until) {
  std::set<std::pair<int, KickState>> ticks;
  for (const MatchEvent& event : events) {
    if (event.type == type && event.frame >= from && event.frame < until)
      ticks.emplace(event.frame, type == MatchEvent::Type::KICKED ? event.input.kick : KickState::UP);
  }
  return ticks.size();
}

// What is seen of a match at a moment.
struct Moment {
  explicit Moment(const MatchRun& run) : state(run.world.GetGameState()) {
    run.world.Save(&bodies);
    for (const SimPlayer& player : run.world.players) lights.push_back(player.kickLightStrength);
  }
  MatchState bodies;
  const GameState* state;
  std::vector<int> lights;
};

TEST(MatchRecordTest, IsPlayedAgainAsTheMatchWas) {
  for (const MapType* map : {MapType::STREETBALL_CLASSIC_2V2, MapType::REAL_SOCCER_CLASSIC_4V4}) {
    SCOPED_TRACE(map->name);
    RecordedBots bots({.map = map, .time = 40, .scoreLimit = 2});
    std::vector<Moment> moments;
    bool isGoingOn = true;
    while (isGoingOn) {
      isGoingOn = bots.TickAndRecord();
      if (bots.count > moments.size()) moments.emplace_back(bots);
    }
    const Ref<MatchRecordData> data = FromJson<MatchRecordData>(ToJson(*bots.Finish()));
    const auto record = RecordedMatch::Read(data);
    ASSERT_TRUE(record);
    ASSERT_EQ(record->snapshots.size(), moments.size());

    MatchRun run(data->matchOptions->GetMapType());
    MatchPlayback playback(run, *record);
    int goals = 0;
    for (size_t i = 0; i + 1 < moments.size(); i++) {
      playback.Show(i);
      const Moment now(run), &then = moments[i];
      ASSERT_EQ(now.state, then.state) << i;
      ASSERT_EQ(now.lights, then.lights) << i;
      ASSERT_EQ(now.bodies.ball.position, then.bodies.ball.position) << i;
      ASSERT_EQ(now.bodies.ball.velocity, then.bodies.ball.velocity) << i;
      ASSERT_EQ(now.bodies.players.size(), then.bodies.players.size());
      for (size_t p = 0; p < now.bodies.players.size(); p++) {
        const Vec2 way = now.bodies.players[p].position - then.bodies.players[p].position;
        ASSERT_LT(way.Length(), 0.001f) << i;
      }
      goals += record->snapshots[i]->isScored;
    }
    EXPECT_EQ(size_t(goals), bots.match.scores.size());
    EXPECT_EQ(data->GetScores(*record->snapshots.back()), bots.match.teamPoints);
    const int end = bots.world.frame - 1, start = end - int(moments.size()) + 1;
    for (auto type : {MatchEvent::Type::KICKED, MatchEvent::Type::SPRINTED})
      EXPECT_EQ(CountTicks(run.events, type, 0, end), CountTicks(bots.told, type, start, end)) << int(type);
    const double hits = double(CountHits(bots.told));
    EXPECT_NEAR(double(CountHits(run.events)), hits, 2 + hits / 10) << "on posts and walls";
  }
}

TEST(MatchRecordTest, PlayersComeGoAndChangeSides) {
  MatchWorld world(MapType::STREETBALL_CLASSIC_2V2);
  RecordedBots bots({.hasBots = false});
  auto record = [&](std::vector<std::pair<int, Team>> players) {
    world.players.clear();
    for (auto [id, team] : players) world.AddPlayer(id, team, {}).position = {float(10 * id), 0.0025f};
    bots.recorder.OnTick(world, bots.match);
  };
  bots.recorder.AddEmoji(std::make_shared<EmojiData>());
  record({{0, Team::RED}, {1, Team::RED}, {2, Team::BLUE}});
  record({{0, Team::RED}, {2, Team::BLUE}, {3, Team::BLUE}});
  record({{0, Team::BLUE}, {2, Team::BLUE}, {3, Team::BLUE}, {77, Team::RED}});
  const auto match = RecordedMatch::Read(bots.Finish());
  ASSERT_TRUE(match);
  MatchRun run(MapType::STREETBALL_CLASSIC_2V2);
  MatchPlayback playback(run, *match);
  auto show = [&](size_t index) {
    playback.Show(index);
    std::map<int, Team> players;
    for (const SimPlayer& player : run.world.players) players[player.id] = player.team;
    return players;
  };
  using Players = std::map<int, Team>;
  EXPECT_EQ(show(0), (Players{{0, Team::RED}, {1, Team::RED}, {2, Team::BLUE}}));
  EXPECT_EQ(run.world.FindPlayer(2)->position, Vec2(20, 0.002f)) << "halves go to the even thousandth";
  EXPECT_EQ(show(1), (Players{{0, Team::RED}, {2, Team::BLUE}, {3, Team::BLUE}}));
  EXPECT_EQ(show(2), (Players{{0, Team::BLUE}, {2, Team::BLUE}, {3, Team::BLUE}})) << "nobody knows 77";
  EXPECT_EQ(show(0).size(), 3u) << "back again";
  EXPECT_EQ(match->snapshots[0]->emojiDatas.size(), 1u);
  EXPECT_TRUE(match->snapshots[1]->emojiDatas.empty()) << "it was shown once";
}

TEST(MatchRecordTest, EverybodyForThemselvesGetsPointsForOthersGoals) {
  MatchRecordData data;
  data.matchOptions = std::make_shared<MatchOptions>();
  data.matchOptions->mapSizeId = 3;
  data.matchOptions->mapModeId = MapMode::JAPAN->id;
  data.scores = {std::make_shared<Score>()};
  data.scores[0]->scoreTeam = Team::RED;
  data.scores[0]->goalTeam = Team::BLUE;
  MatchRecordSnapshot snapshot;
  snapshot.scoreIndex = -1;
  auto get = [&](Team team) { return data.GetScores(snapshot)[team]; };
  EXPECT_EQ(get(Team::RED), 0);
  snapshot.scoreIndex = 0;
  EXPECT_EQ(get(Team::RED), 2);
  EXPECT_EQ(get(Team::BLUE), 0);
  EXPECT_EQ(get(Team::TEAM_3), 1);
}

TEST(MatchRecordTest, ASmallParcelMayNotHoldAnything) {
  const std::string zeros(50 << 20, '\0');
  const Text parcel = Compress(zeros);
  EXPECT_LT(parcel.size(), 100'000u);
  EXPECT_TRUE(Decompress(parcel, RecordedMatch::MAX_SIZE).IsNull());
  EXPECT_EQ(Decompress(Compress("a match"), 7), "a match");
  EXPECT_TRUE(Decompress(Compress("a match"), 6).IsNull());
}

// ---- A thousand ways to spoil a record

struct Spoiler {
  explicit Spoiler(const MatchRecordData& good)
      : json(ToJson(good)), bytes(Decompress(good.snapshotsBase64, RecordedMatch::MAX_SIZE)) {}

  // Numbers and texts of the record, its snapshots in any byte, or an end where none should be.
  std::string Spoil() {
    static const char* const NONSENSE[] = {"-1",   "2147483647", "-2147483648", "1e30",
                                           "null", "0",          "99",          "\"\""};
    std::string text = json;
    auto place = [&](size_t size) { return size_t(dice.Int(int(size))); };
    const int way = dice.Int(4);
    if (way == 0) {
      const size_t start = text.find(':', place(text.find("snapshotsBase64")));
      const size_t end = text.find_first_of(",}]", start);
      text.replace(start + 1, end - start - 1, NONSENSE[place(std::size(NONSENSE))]);
    } else if (way == 1) {
      text.resize(place(text.size()));
    } else {
      std::string spoiled = bytes;
      for (int i = dice.Int(1, 5); i > 0; i--) {
        static const unsigned char VALUES[] = {0, 1, 0x7F, 0x80, 0xFF};
        spoiled[place(spoiled.size())] = char(VALUES[place(5)]);
      }
      if (way == 3) spoiled.resize(place(spoiled.size()));
      auto data = FromJson<MatchRecordData>(json);
      data->snapshotsBase64 = Compress(spoiled);
      text = ToJson(*data);
    }
    return text;
  }

  const std::string json, bytes;
  Random dice;
};

TEST(MatchRecordTest, ASpoiledOneIsRefusedOrPlayed) {
  RecordedBots bots({.map = MapType::STREETBALL_CLASSIC_1V1, .time = 30, .scoreLimit = 1});
  while (bots.TickAndRecord() && bots.count < 200) continue;
  bots.match.scores.push_back(std::make_shared<Score>());
  Spoiler spoiler(*bots.Finish());
  int played = 0;
  for (int i = 0; i < 1000; i++) {
    const auto match = RecordedMatch::Read(FromJson<MatchRecordData>(spoiler.Spoil()));
    if (!match) continue;
    played++;
    MatchRun run(match->data->matchOptions->GetMapType());
    MatchPlayback playback(run, *match);
    for (size_t index = 0; index + 1 < match->snapshots.size(); index++) {
      playback.Show(index);
      match->data->GetScores(*match->snapshots[index]);
      ASSERT_TRUE(std::isfinite(run.world.ball.position.x));
    }
  }
  EXPECT_GT(played, 100) << "a wrong bit in a kick light does no harm";
  EXPECT_LT(played, 900);
}

}  // namespace

#include "features/match/replay/match_replay_activity.h"

#include "bots/exhibition.h"
#include "core/device/audio_manager.h"
#include "core/device/preference_helper.h"
#include "engine/scene.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/match/replay/match_history_dialog.h"
#include "features/match/replay/match_record_manager.h"
#include "features/match/replay/vexo_tv_fragment.h"
#include "features/party/versus_dialog.h"
#include "features/samples/sample_match.h"
#include "features/samples/sample_world.h"
#include "match_sim/record/recorded_match.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/gzip.h"
#include "model/known.h"
#include "model/match/messages.h"
#include "model/match/record_snapshot.h"
#include "model/match/records.h"
#include "model/match/responses.h"
#include "model/match/types.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "model/value_type.h"
#include "tests/support/game_test.h"
#include "tests/support/wait.h"
#include "ui/alert_dialog.h"
#include "ui/base_fragment.h"
#include "ui/progress_dialog.h"

namespace {

// Ten seconds that end with a draw.
const MatchRecordData& GetRecord() {
  // Played on the first call and then shared by the tests of the process, hence const. Whoever
  // wants a different record has to work on a Clone, or later tests would see the change.
  static const Ref<MatchRecordData> record = [] {
    const MapType& map = *MapType::STREETBALL_CLASSIC_1V1;
    const Ref<MatchRecordData> data = PlayExhibition(map, MakeSamplePlayers(2, 2), 10, 3);
    // Without the current version the screen would turn the record away, as the case "another
    // version" below shows.
    data->version = ProjectSettings::MATCH_RECORD_VERSION;
    return data;
  }();
  return *record;
}

// The record is turned into JSON twice: first into a text of its own, which becomes the data
// field, then as part of the answer around it.
std::string ToAnswer(const MatchRecordData& record) {
  GetMatchRecordResponse answer;
  answer.success = true;
  answer.data = ToJson(record);
  return ToJson(answer);
}

// Prepares a signed-in player, a screen to return to and an answer with the shared record. The
// answer can be replaced until Open is called, since that is when it is asked for.
struct ReplayTest : GameTest {
  ReplayTest() {
    SignInSamplePlayer();
    Scenes::Load("InputSettingsScene", SceneMode::SINGLE);  // any screen to come from
    Pass(0.5f);
    server.answers["matchHistory/getByMatchId"] = {ToAnswer(GetRecord())};
  }
  // The flag is static and outlives the test. WatchingTest sets it, so it is cleared here for
  // whatever runs next.
  ~ReplayTest() override { ProjectSettings::IS_VEXO_TV_INSTANCE = false; }

  // The answer is stored by path, so the id 12 doesn't choose the record; it just has to turn up
  // in the request. After these 0.3 seconds a good record already has its world on the pitch,
  // while the progress dialog still covers it.
  void Open() {
    MatchReplayActivity::sMatchId = 12;
    BaseController::StartActivity(ActivityType::MATCH_REPLAY);
    Pass(0.3f);
  }
  static MatchReplayActivity& Replay() { return *Get<MatchReplayActivity>(); }
  static bool IsOpen() { return BaseController::IsCurrentActivity(ActivityType::MATCH_REPLAY); }
  // Needs a map on the screen, so it is of use only after Open has succeeded.
  static MatchWorld& World() { return MapController::instance->GetWorld(); }
  static std::string GetTime() { return Replay().Find<Label>("ScoreBoardLayout/Time/Text").GetText(); }
  static const Node& Find(const char* path) { return Replay().Find<Node>(path); }
  static float GetProgress() { return Replay().Find<SliderView>("Timeline/Slider").GetValue(); }
  // The timeline fades instead of being switched off, so its node being active would say nothing.
  // It counts as there while its fader takes touches.
  static bool IsTimelineThere() { return Find("Timeline").GetComponent<GroupFader>()->blocksTouches; }
  // Share 0 is the left end of the slider and 1 the right end, taken from two opposite corners. On
  // a slider from x = 100 to x = 900, a share of 0.3 gives 340.
  static Vec2 OnTimeline(float share) {
    const auto corners = Find("Timeline/Slider").GetRectangle()->GetWorldCorners();
    const Vec2 middle = MiddleOf(Find("Timeline/Slider"));
    return {std::lerp(corners[0].x, corners[2].x, share), middle.y};
  }
};

TEST_F(ReplayTest, ItRunsByItselfToTheEndAndStandsThere) {
  Open();
  EXPECT_NE(server.bodies["matchHistory/getByMatchId"].find(R"("matchId":12)"), std::string::npos);
  EXPECT_EQ(World().players.size(), 2u);
  EXPECT_TRUE(ProgressDialog::IsProgressDialogActive());
  Pass(1.2f);
  EXPECT_FALSE(ProgressDialog::IsProgressDialogActive());
  // 1.5 seconds after the start the dialog is gone, but the start delay still holds the replay at
  // its first moment.
  EXPECT_EQ(GetProgress(), 0);
  Pass(MatchReplayActivity::START_DELAY);
  EXPECT_GT(GetProgress(), 0);
  // Far longer than the record, so the replay has surely come to its end, whatever pauses it has
  // on the way.
  Pass(90);
  const float end = GetProgress();
  EXPECT_GT(end, 0.99f);
  EXPECT_TRUE(GetShownGameState()->IsEndOfMatch());
  Pass(2);
  EXPECT_TRUE(IsOpen());
  // Compared exactly: at the end the replay neither goes on, starts over nor closes itself. It
  // takes the back button to leave.
  EXPECT_EQ(GetProgress(), end);
  PressBack();
  Pass(0.5f);
  EXPECT_FALSE(IsOpen());
}

TEST_F(ReplayTest, TheTimelineFollowsTheFingerAndFades) {
  Open();
  Pass(4);
  // Nobody has touched the screen so far, so the timeline has to be hidden before the tap can
  // prove that it brings it up.
  ASSERT_FALSE(IsTimelineThere());
  finger.Tap({1280, 700});
  Pass(0.1f);
  ASSERT_TRUE(IsTimelineThere());

  finger.Press(OnTimeline(0.1f));
  finger.MoveTo(OnTimeline(0.8f), 20);
  // The bound is lower than the 0.8 of the finger to leave room for the handle; what counts is the
  // exact comparison after three seconds, in which neither playback nor fading may go on.
  const float held = GetProgress();
  EXPECT_GT(held, 0.6f);
  Pass(3);
  EXPECT_EQ(GetProgress(), held) << "it stands under the finger";
  EXPECT_TRUE(IsTimelineThere());
  finger.MoveTo(OnTimeline(0.3f), 20);
  finger.Release();
  Pass(0.5f);
  // The finger lets go at 0.3. The bounds on both sides leave room for half a second of playback,
  // but rule out a return to the place before the drag or to 0.8.
  EXPECT_GT(GetProgress(), 0.2f) << "and goes on from there";
  EXPECT_LT(GetProgress(), 0.5f);

  Tap(Find("Timeline/PauseButton"));
  const Vec2 ball = World().ball.position;
  const float place = GetProgress();
  Pass(1);
  // Both the world and the slider have to stand still; one of them alone could hide that the other
  // runs on.
  EXPECT_EQ(World().ball.position, ball);
  EXPECT_EQ(GetProgress(), place);
  // Dragging while paused has to move the replay without resuming it. The value is therefore read
  // after the release and compared exactly half a second later.
  finger.Drag(OnTimeline(place), OnTimeline(0.6f), 10);
  Pass(0.5f);
  const float dragged = GetProgress();
  EXPECT_GT(dragged, place);
  Pass(0.5f);
  EXPECT_EQ(GetProgress(), dragged) << "still paused";
  Tap(Find("Timeline/ResumeButton"));
  Pass(0.5f);
  EXPECT_GT(GetProgress(), dragged);

  Tap(Find("Timeline/HudSwitch"));
  EXPECT_FALSE(Find("ScoreBoardLayout").IsActive());
  EXPECT_FALSE(Find("BackButton").IsActive());
  // The same tap that brought up the timeline now hides it, as it is still there after the switch.
  finger.Tap({1280, 700});
  EXPECT_FALSE(IsTimelineThere());
}

// Snapshots come 60 times a second. Between two of them everybody is on the way.
TEST_F(ReplayTest, OnAFastScreenPlayersMoveInEverySingleFrame) {
  // At 144 frames a second, 60 snapshots leave at least 84 frames without a new one. A player who
  // moved with the snapshots alone would stand still in those. The upper limit per frame is 30 /
  // 144 * 1.2 = 0.25, which catches the opposite, a jump.
  const float FRAME = 1 / 144.f, HIGHEST_SPEED = 30;
  Open();
  Pass(MatchReplayActivity::START_DELAY + 1);
  PlayerController& player = *PlayerController::GetById(2);
  int moves = 0;
  for (int i = 0; i < 3 * 144; i++) {
    const Vec2 place = player.GetNode().GetPosition().XY();
    const float speed = player.GetSpeed();
    Loop::Frame(FRAME);
    const float way = (player.GetNode().GetPosition().XY() - place).Length();
    ASSERT_LT(way, HIGHEST_SPEED * FRAME * 1.2f) << i;
    // Who is slow before or after the frame may rightly stay in place, so such frames are checked
    // just for jumps.
    if (speed < 5 || player.GetSpeed() < 5) continue;
    ASSERT_GT(way, 0) << i;
    moves++;
  }
  // Makes sure that the check for movement has really been made: more than 100 of the 432 frames
  // must have had a fast player.
  EXPECT_GT(moves, 100);
}

TEST_F(ReplayTest, ABadRecordOrNoneLeadsBackWithAnAlert) {
  // Each change is made to a fresh clone, so the cases don't add up and the shared record stays
  // whole.
  auto change = [](auto change) {
    const Ref<MatchRecordData> record = Clone(GetRecord());
    change(*record);
    return RestStandIn::Answer{ToAnswer(*record)};
  };
  // The number after the body is the HTTP status; 0 stands for no connection at all. The first
  // cases fail before there is a record, the later ones have a readable record with one thing
  // wrong in it.
  const std::pair<const char*, RestStandIn::Answer> answers[] = {
      {"nothing", {R"({"success": true})"}},
      {"nonsense", {R"({"success": true, "data": "[[["})"}},
      {"refused", {R"({"success": false, "message": "gone"})", 500}},
      {"no network", {"", 0}},
      {"another version", change([](MatchRecordData& record) { record.version = 3; })},
      {"cut off", change([](MatchRecordData& record) { record.snapshotsBase64.resize(4000); })},
      {"zeros", change([](MatchRecordData& record) {
         // 50 << 20 is 52,428,800 zero bytes. They compress to a small text, so the answer looks
         // harmless in size and its content shows itself only when unpacked.
         record.snapshotsBase64 = Compress(std::string(50 << 20, '\0'));
       })},
      {"an unknown map", change([](MatchRecordData& record) { record.matchOptions->mapModeId = 99; })},
  };
  for (const auto& [what, answer] : answers) {
    SCOPED_TRACE(what);
    // The rounds share one running game. Each has to end on the screen it came from, or the next
    // Open would start from a wrong place.
    server.answers["matchHistory/getByMatchId"] = answer;
    Open();
    Pass(1);
    EXPECT_FALSE(IsOpen());
    EXPECT_FALSE(ProgressDialog::IsProgressDialogActive());
    ASSERT_TRUE(Get<AlertDialog>());
    // Back closes one dialog. If the failure had been reported twice, the second alert would still
    // be there afterwards.
    PressBack();
    Pass(0.5f);
    EXPECT_FALSE(Get<AlertDialog>()) << "one is enough";
  }
}

TEST_F(ReplayTest, AGoalWithoutAScorerAndAPlayerWithoutAHeroAreShownAsFarAsTheyGo) {
  const Ref<MatchRecordData> record = Clone(GetRecord());
  // The players are a JSON text inside the record, so they have to be read, changed and written
  // back.
  auto players = FromJson<List<Ref<Player>>>(std::string_view(record->playersJson));
  players[0]->items = {};
  record->playersJson = ToJson(players);
  // Two kinds of gap: an entry that is null, and a score that exists but has none of its fields
  // set.
  record->scores = {nullptr, std::make_shared<Score>()};
  server.answers["matchHistory/getByMatchId"] = {ToAnswer(*record)};
  Open();
  Pass(30);
  EXPECT_TRUE(IsOpen());
  // Being open isn't enough, since the replay could hang at the first gap. The progress shows that
  // it has gone on.
  EXPECT_GT(GetProgress(), 0.3f);
}

TEST_F(ReplayTest, WhatPlayersHaveShownIsSeenAgain) {
  auto emojiItem = std::make_shared<Item>();
  emojiItem->id = 5;
  emojiItem->key = "emoji_lol_2";
  // The snapshot carries just the id of the item, so the item has to be known under that id for
  // the bubble to find its key.
  known.items.Set({emojiItem});
  const Ref<MatchRecordData> record = Clone(GetRecord());
  const int lena = record->GetPlayers()[0]->id, otto = record->GetPlayers()[1]->id;
  MatchRecordSnapshotList list;
  // The snapshots are packed in the record. They are unpacked here, changed, and packed again
  // below with ToBytes and Compress, the form in which the replay expects them.
  list.snapshots = RecordedMatch::Read(record)->snapshots;
  const auto emoji = std::make_shared<EmojiData>();
  emoji->playerId = lena, emoji->itemId = emojiItem->id;
  // At 60 snapshots a second, number 30 is half a second into the match and number 90 one and a
  // half, so the emoji comes a full second before the shout.
  list.snapshots[30]->emojiDatas = {emoji};
  const auto shout = std::make_shared<ShoutData>();
  shout->playerId = otto, shout->shoutType = ShoutType::LEFT->id;
  list.snapshots[90]->shoutDatas = {shout};
  record->snapshotsBase64 = Compress(ToBytes(list));
  server.answers["matchHistory/getByMatchId"] = {ToAnswer(*record)};
  Open();
  std::string seen;
  // Goes frame by frame for at most ten seconds, because a bubble that comes and goes could be
  // missed between longer steps.
  for (int i = 0; i < 600 && seen.size() < 2; i++) {
    Pass(1 / 60.f);
    const auto isThere = [](int playerId, const char* bubble) {
      const PlayerController* player = PlayerController::GetById(playerId);
      return player && player->Find<Node>(bubble).IsActive();
    };
    // The E is added only to an empty text. If the shout came first, the text would start with S
    // and could never become "ES", so the result proves the order as well.
    if (seen.empty() && isThere(lena, "EmojiLayout/Bubble")) seen = "E";
    if (isThere(otto, "ShoutLayout/Bubble")) seen += "S";
    EXPECT_FALSE(isThere(otto, "EmojiLayout/Bubble"));
  }
  EXPECT_EQ(seen, "ES");
}

// I am one of those who have played, and the ball is in the net.
TEST_F(ReplayTest, NobodySteersInItAndTheNetIsAsQuietAsItWas) {
  const Ref<MatchRecordData> record = Clone(GetRecord());
  GetUser()->id = record->GetPlayers()[0]->id;
  MatchRecordSnapshotList list;
  list.snapshots = RecordedMatch::Read(record)->snapshots;
  // Every snapshot gets the goal state, so it doesn't matter at which moment of the replay the
  // ball touches the net below.
  for (const auto& snapshot : list.snapshots) snapshot->gameState = GameState::GOAL->id;
  record->snapshotsBase64 = Compress(ToBytes(list));
  server.answers["matchHistory/getByMatchId"] = {ToAnswer(*record)};
  Open();
  Pass(1);
  // The last one is of the replay; the screen before it has its own.
  const auto me = std::ranges::find_if(PlayerController::ALL.rbegin(), PlayerController::ALL.rend(),
                                       &PlayerController::IsMe);
  EXPECT_FALSE((*me)->Find<Node>("Background/Arrow").IsActive());

  // The hook is a plain function pointer, so the lambda can't capture anything and writes to a
  // static text instead.
  static std::string sHeard;
  auto* const play = std::exchange(AudioManager::sOnPlay, [](const AudioType* audioType) {
    sHeard += std::string(audioType->name) + " ";
  });
  const PitchPart net{.tag = GameObjectTag::GOAL_WALL};
  // The touch is handed directly to the effects, with the ball at a speed of 40, so the test needs
  // no real shot that hits the net.
  BallFxController::instance->OnMatchEvent({.type = MatchEvent::Type::TOUCHED,
                                            .frame = 0,
                                            .part = &net,
                                            .point = {1, 0},
                                            .ball = {.velocity = {40, 0}}});
  // The hook is static too. It is put back before the check, so later tests don't go on writing to
  // this text.
  AudioManager::sOnPlay = play;
  EXPECT_EQ(sHeard, "");
}

// ---- The watching screen

struct WatchingTest : ReplayTest {
  // ID is a placeholder that Offer fills in. The search is case-sensitive, so it doesn't stop at
  // the "Id" in userId.
  static constexpr const char* MATCH = R"({"success": true, "match": {"id": ID, "mapType": 0, "matchUsers": [
    {"userId": 1, "username": "Lena", "teamType": 1}, {"userId": 2, "username": "Otto", "teamType": 2}]}})";

  WatchingTest() {
    ProjectSettings::IS_VEXO_TV_INSTANCE = true;
    BaseController::GetCurrentActivity()->StartFragment<VexoTvFragment>();
    Offer(1);
  }
  // Replaces the answer to be given from now on. A match that is already being watched isn't
  // touched by it.
  void Offer(int id) {
    std::string match = MATCH;
    match.replace(match.find("ID"), 2, std::to_string(id));
    server.answers["match/getStreamMatch"] = {match};
  }
  // Until the match has been asked for again.
  void WatchOne() {
    // Forgets the requests so far, so the loop waits for a new one. It gives up after 2000 steps
    // of 0.1 seconds, that is 200 seconds of game time.
    TakeAsked();
    for (int i = 0; i < 2000 && server.asked.find("getStreamMatch") == std::string::npos; i++) Pass(0.1f);
  }
  // The body of the latest request, so after WatchOne it tells which matches had been watched
  // before the one just offered.
  std::string GetWatched() { return server.bodies["match/getStreamMatch"]; }
};

TEST_F(WatchingTest, OneMatchFollowsTheOther) {
  WatchOne();
  EXPECT_NE(GetWatched().find(R"("watchedMatchIds":[])"), std::string::npos) << GetWatched();
  EXPECT_TRUE(Get<VersusDialog>());
  Offer(2);
  WatchOne();
  // Counted when one match has already followed another, so what is made once and kept is
  // included. Ten more matches may not add to it.
  const size_t controllerCount = BaseController::sAllControllers.GetCount();
  for (int id = 3; id <= 12; id++) {
    Offer(id);
    WatchOne();
  }
  EXPECT_EQ(BaseController::sAllControllers.GetCount(), controllerCount) << "it doesn't grow";
  // The request that brings match 12 could name the eleven matches from 1 to 11, but number 1 has
  // dropped out: the list keeps the latest ten.
  EXPECT_NE(GetWatched().find("[2,3,4,5,6,7,8,9,10,11]"), std::string::npos) << GetWatched();
}

TEST_F(WatchingTest, ItShowsTheResultAndGoes) {
  WatchOne();
  bool wasResultThere = false, wasReplayThere = false;
  for (int i = 0; i < 1000 && !wasResultThere; i++) {
    Pass(0.1f);
    wasReplayThere |= IsOpen();
    wasResultThere = Get<MatchEndDialog>() != nullptr;
    // For two bools this means "if the result is there, the replay has been there", so a result
    // without a replay before it fails.
    EXPECT_LE(wasResultThere, wasReplayThere);
  }
  EXPECT_TRUE(wasResultThere);
  EXPECT_FALSE(Get<MatchEndDialog>()->Find<Node>("QuickChatLayout").IsActive());
  Pass(1.5f);
  // The replay goes first and the result stays over the screen beneath it; the dialog has five
  // more seconds to close by itself.
  EXPECT_FALSE(IsOpen());
  Pass(5);
  EXPECT_FALSE(Get<MatchEndDialog>()) << "nobody closes it";
}

TEST_F(WatchingTest, WhateverFailsTheNextMatchComes) {
  const std::pair<const char*, RestStandIn::Answer> records[] = {{"refused", {R"({"success": false})", 500}},
                                                                 {"no network", {"", 0}},
                                                                 {"broken", {R"({"success": true})"}}};
  for (const auto& [what, answer] : records) {
    SCOPED_TRACE(what);
    server.answers["matchHistory/getByMatchId"] = answer;
    WatchOne();
    // The first wait brings the match whose record can't be had, the second lasts until the next
    // match is asked for.
    WatchOne();
    EXPECT_FALSE(Get<AlertDialog>()) << "who should press its button?";
  }
  // Now the question for a match fails itself: once with an answer that names no match, once
  // without a connection. Asking has to go on here too.
  for (const RestStandIn::Answer& answer : {RestStandIn::Answer{R"({"success": true})"}, {"", 0}}) {
    server.answers["match/getStreamMatch"] = answer;
    WatchOne();
    WatchOne();
    EXPECT_FALSE(Get<AlertDialog>());
  }
}

// ---- Recording

TEST_F(ReplayTest, ABrokenOffMatchIsNotSentAsTheNextOne) {
  known.config = std::make_shared<Config>();
  known.config->isLocalMatchRecordEnabled = true;
  known.rankedLobby = MakeSampleRankedLobby(*MapType::STREETBALL_CLASSIC_2V2);
  known.match = std::make_shared<Match>();
  known.match->options = known.rankedLobby->matchOptions;
  MatchRecordManager& records = *MatchRecordManager::GetInstance();
  // Joins and starts a match as the game would announce it. The flag says whether it is played on
  // the server or on this device.
  const auto begin = [&](bool isOnServer) {
    known.rankedLobby->isPlayingInGameServer = isOnServer;
    records.OnGameMeJoined(nullptr);
    records.OnGameMatchStarting();
  };
  // This local match starts recording but never gets an end, so its snapshots are left over when
  // the next one begins.
  begin(false);
  for (const int id : {1, 2}) {
    // Match 1 runs on the server and match 2 on the device. Both end properly, but only the second
    // has a recording of its own to send.
    begin(id == 1);
    auto end = std::make_shared<RankedMatchEndData>();
    end->matchId = id;
    records.OnGameRankedMatchEnd(end, std::make_shared<ScoresData>());
    Pass(2.5f);
  }
  const auto isSecondSent = [&] {
    return server.bodies["matchHistory/setReplayExist"].find('2') != std::string::npos;
  };
  ASSERT_TRUE(WaitFor(isSecondSent, [&] { Pass(TestFinger::FRAME); }));
  // One save and one mark, in this order, are all the requests of the test. Had the leftover been
  // sent under the id of match 1, there would be a second pair.
  EXPECT_EQ(TakeAsked(), "matchHistory/saveMatchRecord matchHistory/setReplayExist ");
}

// ---- The history

TEST_F(ReplayTest, TheHistorySaysHowItEndedAndLeadsToTheReplay) {
  // Three matches for three ways to tell the outcome: two teams with points, three teams with
  // ranks, and a match with separate score fields and no users.
  server.answers["match/getUserMatchHistory"] = {R"({"success": true, "matches": [
    {"id": 5, "type": 1, "mapType": 1, "isReplayExist": true, "scores": [], "teamPoints": {"RED": 3, "BLUE": 2},
     "matchUsers": [{"userId": 1, "username": "Lena", "result": 0, "teamType": 1},
                    {"userId": 7, "username": "Mia", "result": 0, "teamType": 1},
                    {"userId": 8, "username": "Otto", "result": 1, "teamType": 2}]},
    {"id": 4, "type": 2, "mapType": 22, "scores": [], "teamRanks": {"RED": 3, "BLUE": 1, "TEAM_3": 2},
     "matchUsers": [{"userId": 1, "username": "Lena", "teamType": 1}, {"userId": 7, "username": "Mia", "teamType": 2},
                    {"userId": 8, "username": "Otto", "teamType": 3}, {"userId": 9, "username": "Kim"}]},
    {"id": 3, "type": 1, "mapType": 0, "redTeamScore": 4, "blueTeamScore": 5, "matchUsers": []}]})"};
  BaseFragment& page = BaseController::GetCurrentActivity()->StartFragment<VexoTvFragment>();
  MatchHistoryDialog::Show(page, 1, true);
  Pass(0.5f);
  std::vector<MatchHistoryListItemLayout*> rows;
  // The rows are found by their type among the controllers that exist, and are expected in the
  // order of the answer.
  BaseController::sAllControllers.ForEach([&](BaseUtilityController& controller) {
    if (auto* row = dynamic_cast<MatchHistoryListItemLayout*>(&controller)) rows.push_back(row);
  });
  ASSERT_EQ(rows.size(), 3u);
  auto read = [&](size_t row, const char* path) { return rows[row]->Find<TextView>(path).GetText(); };
  // Looks at the parents too, since a row may hide a whole group without switching off the nodes
  // in it.
  auto isThere = [&](size_t row, const char* path) {
    return rows[row]->Find<Node>(path).IsActiveInHierarchy();
  };
  EXPECT_EQ(read(0, "Head/ResultText"), "Won");
  // The two texts are joined, so 3 and 2 read as "32".
  EXPECT_EQ(read(0, "Scores/Red/Text") + read(0, "Scores/Blue/Text"), "32");
  EXPECT_EQ(read(0, "RedTeam/User2/Username"), "Mia");
  EXPECT_FALSE(isThere(0, "RedTeam/User3"));
  // User 1 plays in team RED, which has rank 3. Mia's team BLUE has rank 1 and leads the list; Kim
  // has no team and isn't listed.
  EXPECT_EQ(read(1, "Head/ResultText"), "3.");
  EXPECT_EQ(read(1, "FFATeam/User1/Username"), "Mia") << "the best first";
  EXPECT_FALSE(isThere(1, "FFATeam/User4")) << "who only watched";
  EXPECT_FALSE(isThere(1, "ReplayButton"));
  // User 1 isn't among the players, so there is neither a win nor a loss to show, although the
  // score is 4 to 5.
  EXPECT_EQ(read(2, "Head/ResultText"), "Draw") << "who wasn't there";
  EXPECT_EQ(read(2, "Scores/Red/Text") + read(2, "Scores/Blue/Text"), "45");

  Tap(rows[0]->Find<Node>("ReplayButton"));
  Pass(0.5f);
  EXPECT_TRUE(IsOpen());
  // The id has to be that of the tapped row, which shows that the button passes on its own match.
  EXPECT_NE(server.bodies["matchHistory/getByMatchId"].find(R"("matchId":5)"), std::string::npos);
}

}  // namespace

/*
 * Puts a made-up match behind parts of the match screen and plays short scripted scenes on them.
 * PutMatchBehind creates the match that GetMatch then returns; the scenes change it, or the shared
 * state in known, and tell the part under show by a direct call, an event or a fed key or finger.
 * Later steps hang on tweens, so what their lambdas hold must outlive the function that started
 * them. The end of the code adds samples for the maps themselves.
 */
#include "core/tools/string_key.h"
#include "engine/keyboard.h"
#include "engine/label.h"
#include "engine/pointer.h"
#include "engine/tween.h"
#include "features/match/bots/bot_emoji_controller.h"
#include "features/match/hud/fps_layout.h"
#include "features/match/hud/ping_layout.h"
#include "features/match/hud/red_card_layout.h"
#include "features/match/hud/score_board_layout.h"
#include "features/match/hud/score_layout.h"
#include "features/match/network_test_panel.h"
#include "features/match/pad/small_joystick.h"
#include "features/match/pitch/player_controller.h"
#include "features/samples/sample_match.h"
#include "features/samples/sample_rewards.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/item_records.h"
#include "model/game_socket_types.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/match/tick_records.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

// What lies over a running match.

namespace {

// Two minutes and 35 seconds into a match of three minutes.
Match& PutMatchBehind() {
  // The match has to exist before GetMatch is dereferenced on the next line.
  CreateSampleMatch(*MapType::LEAGUE_CLASSIC_3V3);
  Match& match = *GetMatch();
  match.options->time = 180;
  // 180 - 155 leaves 25 seconds on the clock.
  match.currentTime = 155;
  match.teamPoints = {{Team::RED, 1}, {Team::BLUE, 2}};
  match.SetGameState(GameState::PLAYING, Team::NONE);
  return match;
}

// The end of a match between two clubs, with two yellow cards; from the fifth second on the countdown to the next.
void FillScoreBoardLayout(Node& screen) {
  Match& match = PutMatchBehind();
  for (const Ref<MatchPlayer>& player : match.matchPlayers) {
    const bool isRed = player->team == Team::RED;
    // Each player gets a club object of his own, but team mates share its id and name: 1 for red,
    // 2 for the others.
    player->player->club = std::make_shared<Club>();
    player->player->club->id = isRed ? 1 : 2;
    player->player->club->name = isRed ? "Harbour FC" : "<color=#FF7AC8>Sakura</color> 桜";
  }
  known.lobby = std::make_shared<Lobby>();
  auto& scoreBoard = *screen.GetComponent<ScoreBoardLayout>();
  scoreBoard.OnGameMeJoined(GetMatch());
  // match and scoreBoard are references, so capturing them by reference reaches the objects
  // themselves and stays valid after this function returns. A local value captured this way would
  // dangle.
  Tween::After(scoreBoard, 0.5f, [&] {
    scoreBoard.OnGamePlayerShownCard(match.matchPlayers[0], false);
    scoreBoard.OnGamePlayerShownCard(match.matchPlayers[1], false);
  });
  Tween::After(scoreBoard, 5, [&] {
    match.Reset();
    match.startCountdown = 5;
    match.SetGameState(GameState::COUNTDOWN, Team::NONE);
    scoreBoard.CreateScoreLayouts();
  });
  // The delay lets the step above set the countdown to 5 first. Five rounds of one second then
  // take it from 5 to 0; without the delay the early rounds would be overwritten.
  Tween::After(scoreBoard, 1, [&] { match.startCountdown--; }).Delay(5).Loops(5);
}

// One goal after the other: with an assist, an own goal.
void FillScoreLayout(Node& screen) {
  Match& match = PutMatchBehind();
  auto& banner = *screen.GetComponent<ScoreLayout>();
  const auto& players = match.matchPlayers;
  // AddScore returns the goal that the banner shows. Its last argument is the player who gave the
  // assist, null when there was none.
  banner.Show(match.AddScore(Team::BLUE, Team::RED, *players[1], players[3].get()), players[1]->player);
  Tween::After(banner, 4, [&] {
    banner.Show(match.AddScore(Team::BLUE, Team::RED, *players[2], nullptr), players[2]->player);
  });
}

void FillRedCardLayout(Node& screen) {
  Match& match = PutMatchBehind();
  for (int i : {0, 1, 2}) {
    // The times are 155, 148 and 141, so the three penalties lie seven seconds apart. Each is set
    // before the layout is told of the player.
    match.matchPlayers[size_t(i)]->penalizedTime = match.currentTime - 7 * i;
    screen.GetComponent<RedCardLayout>()->OnGamePlayerPenalized(match.matchPlayers[size_t(i)]);
  }
}

void FillMatchEventText(Node& screen) {
  PutMatchBehind();
  GetPart<Label>(screen, "Text").SetText(GetString(StringKey::GAME_ACTIVITY_MATCH_IS_OVER));
}

// Good for two seconds, then slow, then bad.
void FillMatchReadouts(Node& screen) {
  PutMatchBehind();
  auto& ping = GetPart<PingLayout>(screen, "Ping");
  auto& fps = GetPart<FpsLayout>(screen, "Fps");
  const struct {
    float time;
    int ping, fps;
  } moments[] = {{0.1f, 32, 60}, {2.2f, 128, 53}, {3.3f, 240, 41}};
  for (const auto& moment : moments) {
    // moment is copied because the array is a local of this function and is gone when the tweens
    // fire; ping and fps refer to parts of the screen.
    Tween::After(ping, moment.time, [&ping, &fps, moment] {
      ping.AddPing(moment.ping);
      fps.AddFps(moment.fps);
    });
  }
}

// In full; from the second second on its figures alone.
void FillNetworkTestPanel(Node& screen) {
  PutMatchBehind();
  // One full press of the key, down and up. It is fed twice, at 0.1 and at 2 seconds, and the
  // figures arrive in between, at 0.2.
  const auto step = [] {
    Keyboard::FeedDown({.letter = 't'});
    Keyboard::FeedUp({.letter = 't'});
  };
  Tween::After(screen, 0.1f, step);
  Tween::After(screen, 2, step);
  Tween::After(screen, 0.2f, [] {
    NetworkTestPanel::SetSnapshotBuffer(2);
    NetworkTestPanel::SetInputBuffer(4);
    NetworkTestPanel::SetInputDelay(3);
    // Eight rounds of two lines, one coloured and one plain, make sixteen; the red line after them
    // is the seventeenth.
    for (int i = 0; i < 8; i++) {
      NetworkTestPanel::AddLog("Same snapshot 2", "#00FF00");
      NetworkTestPanel::AddLog("rewind: 4 | le: 3");
    }
    NetworkTestPanel::AddLog("pstSnp max: 5", "#ff0000");
    for (int i = 0; i < 480; i++) NetworkTestPanel::AddAllocatedObject(typeid(PlayerInput));
  });
}

// Everybody has something to say, again and again.
void ShowBubbles() {
  FillWorldWithSamples();
  FillSampleCatalogue();
  PutMatchBehind();
  // The counter starts at 0 in each round, so a player says the same thing every time. The match
  // is looked up anew instead of being captured.
  const auto speak = [] {
    int number = 0;
    for (const Ref<MatchPlayer>& player : GetMatch()->matchPlayers) {
      // The test raises number, so the code below sees it one higher. The first player has 1 and
      // shouts type 2, the second has 2 and sends emoji 3002, the third has 3 and sends 3003, the
      // fourth has 4 and shouts type 5.
      if (number++ % 3 == 0) {
        auto shout = std::make_shared<ShoutData>();
        shout->playerId = player->id;
        // The remainder keeps the type between 1 and 5, however many players there are.
        shout->shoutType = 1 + number % 5;
        // The shout goes in as a message of the game socket, the emoji below as an event of the
        // bots' controller.
        TellMessage(GameSocketDataType::SHOUT.type, Ref<BaseGameSocketData>(shout));
      } else {
        SendEvent(BotEmojiController::EVENT_SEND_EMOJI, player->id, 3000 + number);
      }
    }
  };
  // Hangs on the player's own controller, which is why the match has to be put up before this
  // line.
  Tween::After(*PlayerController::GetMe(), 1, speak).Loops(Tween::ENDLESS);
}

// The wheels in turn, each held for two seconds: emojis, words, what there is to say after a goal.
void HoldWheels() {
  FillWorldWithSamples();
  FillSampleCatalogue();
  auto& emojis = *GetUserSettings()->emojiSlotSettings2;
  emojis.center = 3000, emojis.up = 3001, emojis.left = 3002, emojis.right = 3003;
  // The four ids in the slots are also put into the inventory, with entry id and item id alike.
  // Whoever changes one range has to change the other.
  for (int id = 3000; id < 3004; id++) {
    auto entry = std::make_shared<InventoryItem>();
    entry->id = id, entry->itemId = id;
    GetInventory()->inventoryItems.push_back(entry);
  }
  PutMatchBehind();
  known.rankedLobby = MakeSampleRankedLobby(*MapType::LEAGUE_CLASSIC_3V3);
  // The pad is created here, after the slots, the inventory and the match are filled, because this
  // sample is not handed a screen.
  Node& screen =
      *BaseController::CreatePrefab("GamePadLayout", &BaseController::GetCurrentActivity()->GetNode());
  // The wheels are pressed at 2.5, 5 and 7.5 seconds and let go two seconds later, at 4.5, 7 and
  // 9.5. The half second between them matters, as the same finger, number 1, is used for each.
  float time = 2.5f;
  for (const char* wheel : {"Emoji/SmallJoystick", "Shout/SmallJoystick", "GoalEmoji/SmallJoystick"}) {
    Tween::After(screen, time, [&screen, wheel] {
      Node& stick = GetPart<SmallJoystick>(screen, wheel).GetNode();
      // The stick is switched on before the finger lands on its middle and is dragged by 100 along
      // x.
      stick.SetActive(true);
      const Vec2 place = stick.GetPosition().XY();
      Pointer::Feed(TouchPhase::BEGAN, place, 1);
      Pointer::Feed(TouchPhase::MOVED, place - Vec2{100, 0}, 1);
    });
    Tween::After(screen, time + 2, [&screen, wheel] {
      // The finger is lifted where it was dragged to, so the stick stays pushed to that side up to
      // the end.
      Pointer::Feed(TouchPhase::ENDED,
                    GetPart<SmallJoystick>(screen, wheel).GetNode().GetPosition().XY() - Vec2{100, 0}, 1);
    });
    time += 2.5f;
  }
}

void ShowCelebration() {
  Match& match = PutMatchBehind();
  const auto& players = match.matchPlayers;
  const Ref<Score> score = match.AddScore(Team::RED, Team::BLUE, *players[0], nullptr);
  // The goal already counts in the match; the listeners hear of it a second later. The captured
  // Ref keeps the score alive until then.
  Tween::After(*PlayerController::GetMe(), 1, [score] { Tell(&GameListener::OnGameGoal, score); });
}

// A public room in which nobody does anything: after 20 seconds of play they are asleep.
void ShowIdlePlayers() {
  // The room is set before the match is created, so the match finds it in place from the start.
  known.publicRoom = std::make_shared<PublicRoom>();
  PutMatchBehind();
}

void FillMatchTestPanel(Node& screen) {
  PutMatchBehind();
  Tween::After(screen, 0.2f, [&screen] { screen.FindBelow("Content")->SetActive(true); });
  // Sent at once, thus before the content is switched on at 0.2 seconds.
  SendEvent(PlayerController::EVENT_SELECTED, PlayerController::GetById(1));
}

// A function with a Node parameter fills the screen that it is handed; one without parameters puts
// up what it needs by itself.
const Sample SAMPLES[] = {
    {"Bubbles", ShowBubbles},
    {"Celebration", ShowCelebration},
    {"GamePadLayout", HoldWheels},
    {"IdlePlayers", ShowIdlePlayers},
    {"MatchEventTextAnimationLayout", FillMatchEventText},
    {"MatchTestPanel", FillMatchTestPanel},
    {"MatchReadouts", FillMatchReadouts},
    {"NetworkTestPanel", FillNetworkTestPanel},
    {"RedCardLayout", FillRedCardLayout},
    {"ScoreBoardLayout", FillScoreBoardLayout},
    {"ScoreLayout", FillScoreLayout},
};

// Each map by the name of its template, LeagueMapX5, and by that of its type, FUTSAL_EQUAL_1V1.
[[maybe_unused]] const bool ARE_MAPS_ADDED = [] {
  // The flag exists so that this loop runs while statics are initialised. It adds two samples for
  // each map, both opening the same match.
  for (const MapType* map : MapType::ALL) {
    for (const auto& name : {map->prefabName, map->name}) {
      Sample(std::string(name), [map] { CreateSampleMatch(*map); });
    }
  }
  return true;
}();

}  // namespace

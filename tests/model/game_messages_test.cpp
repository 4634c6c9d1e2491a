#include "model/match/messages.h"

#include <gtest/gtest.h>

#include "model/account/user_records.h"
#include "model/game_socket_types.h"
#include "model/match/tick_records.h"
#include "model/security_helper.h"

namespace {

std::string Bytes(std::initializer_list<int> values) { return {values.begin(), values.end()}; }

Ref<PlayerInput> MakeInput() {
  auto input = std::make_shared<PlayerInput>();
  input->id = 7;
  input->playerId = 3;
  input->applyCount = 1;
  input->SetKickState(KickState::KICK);
  input->SetJoystickState(JoystickState::GetById(4));
  input->SetSprintState(SprintState::DOWN);
  return input;
}

TEST(GameMessagesTest, FramesAreThoseOfTheGameServer) {
  Ping ping;
  ping.sequence = 5;
  EXPECT_EQ(ping.ToByteArray(nullptr), Bytes({1, 5, 0, 0, 0}));

  PlayerInputData inputs;
  EXPECT_EQ(inputs.ToByteArray(nullptr), Bytes({7, 0, 0, 0, 0}));
  inputs.inputs = {MakeInput()};
  std::string frame = Bytes({7, 17, 0, 0, 0, 13, 0, 0, 0, 7, 0, 0, 0, 3, 0, 0, 0, 1, 0, 2, 4, 1});
  EXPECT_EQ(inputs.ToByteArray(nullptr), frame);
  auto read = std::dynamic_pointer_cast<PlayerInputData>(ReadGameSocketData(frame, nullptr));
  ASSERT_TRUE(read);
  EXPECT_EQ(read->inputs.at(0)->GetJoystickState(), JoystickState::GetById(4));

  ShoutData shout;
  shout.shoutType = 2;
  shout.playerId = 9;
  EXPECT_EQ(shout.ToByteArray(nullptr), Bytes({21, 9, 0, 0, 0, 2, 0, 0, 0}));
}

TEST(GameMessagesTest, TextsAreEncipheredWhereThereIsACipher) {
  SecurityHelper cipher("0123456789ABCDEF"), other("another key 1234");
  SetPlayerAsFieldedData data;
  data.playerId = 12;
  EXPECT_EQ(data.ToByteArray(nullptr), "\x19{\"playerId\":12}");
  std::string secret = data.ToByteArray(&cipher);
  EXPECT_EQ(secret, "\x19" + cipher.Encrypt("{\"playerId\":12}"));
  auto read = std::dynamic_pointer_cast<SetPlayerAsFieldedData>(ReadGameSocketData(secret, &cipher));
  ASSERT_TRUE(read);
  EXPECT_EQ(read->playerId, 12);
  EXPECT_FALSE(ReadGameSocketData(secret, &other));
  EXPECT_FALSE(ReadGameSocketData(data.ToByteArray(nullptr), &cipher));
}

TEST(GameMessagesTest, RefusesWhatIsNoMessageOrLacksItsParts) {
  const std::string frames[] = {
      "",
      Bytes({0, 1, 2, 3, 4}),
      Bytes({37}),
      Bytes({1, 5, 0, 0}),
      Bytes({7, 0, 0, 0, 0}),                          // no input
      Bytes({7, 4, 0, 0, 0, 0, 0, 0, 0}),              // an input that is null
      Bytes({8, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}),  // no ball
      "\x04{\"timeScale\":1}",
      "\x05{}",
      "\x0b{\"currentTime\":3}",
      "\x0c{\"gameState\":8}",
  };
  for (const std::string& frame : frames) EXPECT_FALSE(ReadGameSocketData(frame, nullptr)) << frame;
}

TEST(GameMessagesTest, AnUnknownJoystickStateCountsAsReleased) {
  PlayerInput input;
  EXPECT_EQ(input.GetJoystickState(), JoystickState::UP);
  input.joystickStateId = 77;
  EXPECT_EQ(input.GetJoystickState(), JoystickState::UP);
}

TEST(GameMessagesTest, StatesAreTheSameWhenTheyPlayTheSame) {
  PlayerState state;
  state.vy = 1;
  EXPECT_FALSE(state.IsSamePlayerState(state)) << "without an input";
  state.input = MakeInput();
  PlayerState other = state;
  other.playerId = 5;
  other.input = MakeInput();
  other.input->id = 99;
  EXPECT_TRUE(state.IsSamePlayerState(other));
  other.input->SetSprintState(SprintState::UP);
  EXPECT_FALSE(state.IsSamePlayerState(other));
  other = state;
  other.vy = 2;
  EXPECT_FALSE(state.IsSamePlayerState(other));

  Snapshot snapshot, later;
  snapshot.ballState = later.ballState = std::make_shared<BallState>();
  snapshot.playerStates = {std::make_shared<PlayerState>(state)};
  later.playerStates = {std::make_shared<PlayerState>(other), std::make_shared<PlayerState>(state)};
  later.playerStates[0]->playerId = 8;
  later.frame = 1;
  EXPECT_TRUE(snapshot.IsSameSnapshot(later));
  EXPECT_FALSE(later.IsSameSnapshot(snapshot)) << "a player is missing";
  EXPECT_FALSE(snapshot == later);
}

TEST(GameMessagesTest, ScoresKnowTheWinner) {
  const struct {
    IntByTeam ranks;
    Team winner;
  } cases[] = {
      {{}, Team::NONE},
      {{{Team::RED, 2}, {Team::BLUE, 1}}, Team::BLUE},
      {{{Team::RED, 1}, {Team::BLUE, 1}}, Team::NONE},
      {{{Team::RED, 1}, {Team::BLUE, 1}, {Team::TEAM_3, 1}}, Team::NONE},
  };
  ScoresData data;
  for (const auto& [ranks, winner] : cases) {
    data.teamRanks = ranks;
    EXPECT_EQ(data.GetWinnerTeam(), winner);
  }
  EXPECT_EQ(data.GetTeamScore(Team::RED), 0);
  EXPECT_EQ(data.GetTeamRank(Team::TEAM_3), 1);

  auto goal = std::make_shared<Score>(), ownGoal = std::make_shared<Score>();
  goal->scorePlayerId = ownGoal->scorePlayerId = 4;
  goal->assistPlayerId = 5;
  ownGoal->isOwnGoal = true;
  data.scores = {ownGoal, goal};
  Player scorer, helper;
  scorer.id = 4;
  helper.id = 5;
  EXPECT_EQ(data.GetScoresOfPlayer(scorer), List<Ref<Score>>{goal});
  EXPECT_EQ(data.GetAssistsOfPlayer(helper), List<Ref<Score>>{goal});
  EXPECT_TRUE(data.GetAssistsOfPlayer(scorer).empty());
}

}  // namespace

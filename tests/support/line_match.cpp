#include "tests/support/line_match.h"

#include <cmath>
#include <fstream>
#include <regex>

#include "match_sim/tick_conversion.h"

// Those of the local servers, which stand there as `name: value,`.
Config LineMatch::GetConfig() {
  std::ifstream file("servers/config.mjs");
  const std::regex setting("^  ((?:csp|snapshot)\\w+): (\\d+),.*");
  std::string json = "{";
  std::smatch found;
  for (std::string line; std::getline(file, line);) {
    if (std::regex_match(line, found, setting)) json += "\"" + found.str(1) + "\":" + found.str(2) + ",";
  }
  json.back() = '}';
  Config config = *FromJson<Config>(json);
  config.matchStartCountdownForServerMatch = 3;
  return config;
}

LineMatch::Client::Client(int id, const Setup& setup)
    : id(id),
      run(setup.map, MatchSettings::Of(setup.config)),
      prediction(run, id, PredictionSettings::Of(setup.config)) {}

LineMatch::LineMatch(const Setup& setup)
    : line(setup.line),
      server(OrderMatch(setup.map, setup.time), setup.config,
             [this](const std::vector<int>& playerIds, const BaseGameSocketData& message) {
               for (int id : playerIds) {
                 Client& client = *clients[size_t(id - 1)];
                 Carry(message, mLastReliable[id], [&client](const std::string& bytes) {
                   Receive(client, *ReadGameSocketData(bytes, nullptr));
                 });
               }
             }),
      mSetup(setup),
      mDice(setup.seed) {
  for (int id = 1; id <= setup.map->GetPlayerSize(); id++)
    clients.push_back(std::make_unique<Client>(id, setup));
  for (auto& client : clients) {
    At(mDice.Float() * 17, [this, &client = *client] { TickClient(client); });
    server.Join(client->id);
  }
  TickServer();
}

void LineMatch::Run(float seconds) {
  const Time end = mNow + seconds * 1000;
  while (mAgenda.begin()->first <= end) {
    const auto next = mAgenda.extract(mAgenda.begin());
    mNow = next.key();
    next.mapped()();
  }
  mNow = end;
}

// What is reliable is sent again until it has arrived, and waits for what was sent before.
void LineMatch::Carry(const BaseGameSocketData& message, Time& lastReliable,
                      std::function<void(const std::string&)> receive) {
  const bool isReliable = message.GetDataType()->deliveryMethod == DeliveryMethod::RELIABLE_ORDERED ||
                          message.GetDataType()->deliveryMethod == DeliveryMethod::RELIABLE_UNORDERED;
  Time arrival = mNow + mDice.Float(line.delay - line.jitter, line.delay + line.jitter);
  while (mDice.Float() < line.loss || isCut) {
    if (!isReliable) return;
    arrival += 2 * line.delay + 100;
    if (isCut) break;
  }
  const Time sinceStop = std::fmod(arrival, STOP_INTERVAL);
  if (sinceStop < line.stop) arrival += line.stop - sinceStop;
  if (isReliable) arrival = lastReliable = std::max(arrival, lastReliable + 0.001);
  At(arrival, [receive, bytes = message.ToByteArray(nullptr)] { receive(bytes); });
}

void LineMatch::TickServer() {
  server.Tick();
  onServerTicked();
  At(mNow + 1000. / MatchWorld::FRAME_RATE, [this] { TickServer(); });
}

void LineMatch::TickClient(Client& client) {
  client.step++;
  ChaseBall(client);
  if (onControls) onControls(client);
  const bool isPlaying = client.GetMe() || client.isSentOff;
  runTick(client, [&] { client.prediction.Tick(isPlaying ? &client.controls : nullptr); });
  for (const MatchEvent& event : client.run.events) client.events[event.type]++;
  client.run.events.clear();
  if (onTicked) onTicked(client);

  PlayerInputData data;
  for (const SimInput& input : client.prediction.GetMyLastInputs())
    data.inputs.insert(data.inputs.begin(), ToPlayerInput(input, client.id));
  Time unused = 0;
  for (int i = 0; i < mSetup.config.cspDupInp && isPlaying && !data.inputs.empty(); i++) {
    Carry(data, unused, [this, id = client.id](const std::string& bytes) {
      server.Receive(id, *ReadGameSocketData(bytes, nullptr));
    });
  }
  At(mNow + 1000. / client.prediction.inputReserve.frameRate, [this, &client] { TickClient(client); });
}

void LineMatch::Receive(Client& client, const BaseGameSocketData& message) {
  const auto add = [&](const MatchPlayer& player) {
    client.run.world.AddPlayer(player.id, player.team, ToSimPower(*player.playerPower));
  };
  const auto remove = [&](int playerId) {
    if (const SimPlayer* player = client.run.world.FindPlayer(playerId)) client.bench[playerId] = *player;
    client.run.world.RemovePlayer(playerId);
  };
  const auto bringBack = [&](int playerId) {
    const auto player = client.bench.find(playerId);
    if (player != client.bench.end())
      client.run.world.AddPlayer(playerId, player->second.team, player->second.power);
  };
  if (const auto* snapshot = dynamic_cast<const Snapshot*>(&message)) {
    client.prediction.ReceiveSnapshot(*snapshot, client.step);
  } else if (const auto* inputs = dynamic_cast<const PlayerInputData*>(&message)) {
    for (const auto& input : inputs->inputs)
      client.prediction.ReceiveInput(input->playerId, ToSimInput(*input));
  } else if (const auto* stock = dynamic_cast<const PlayerInputBufferSizeData*>(&message)) {
    client.prediction.ReceiveInputBufferSize(stock->inputBufferSize);
  } else if (const auto* joined = dynamic_cast<const JoinToGameServerResponseData*>(&message)) {
    for (const auto& player : joined->match->matchPlayers) add(*player);
    client.run.SetGameState(joined->match->GetGameState(), Team::NONE);
  } else if (const auto* newcomer = dynamic_cast<const PlayerJoinedToGameServerData*>(&message)) {
    add(*newcomer->matchPlayer);
  } else if (const auto* leaver = dynamic_cast<const PlayerLeftFromGameServerData*>(&message)) {
    client.run.world.RemovePlayer(leaver->playerId);
    client.prediction.ForgetInputs(leaver->playerId);
  } else if (const auto* substitute = dynamic_cast<const PlayerSettedAsSubstituteData*>(&message)) {
    remove(substitute->playerId);
    client.prediction.ForgetInputs(substitute->playerId);
  } else if (const auto* fielded = dynamic_cast<const PlayerSettedAsFieldedData*>(&message)) {
    bringBack(fielded->playerId);
  } else if (const auto* penalized = dynamic_cast<const PlayerPenalizedData*>(&message)) {
    remove(penalized->playerId);
    client.isSentOff |= penalized->playerId == client.id;
  } else if (const auto* pardoned = dynamic_cast<const PlayerPenalizationFinishedData*>(&message)) {
    bringBack(pardoned->playerId);
    client.isSentOff &= pardoned->playerId != client.id;
  } else if (const auto* state = dynamic_cast<const GameStateChangedData*>(&message)) {
    client.run.SetGameState(state->GetGameState(), state->relatedTeam);
  } else if (const auto* goal = dynamic_cast<const GoalData*>(&message)) {
    client.run.SetGameState(GameState::GOAL, goal->score->scoreTeam);
  }
}

// As the player's own screen shows it. Who is at the ball taps the kick. At the line of an open field one gets behind the
// ball first, so as not to kick it out.
void LineMatch::ChaseBall(Client& client) {
  const SimPlayer* me = client.GetMe();
  if (!me) return;
  const MatchWorld& world = client.run.world;
  const Vec2 way = world.ball.position - me->position, half = world.GetPitch().ballAreaSize * 0.5f;
  const float side = world.ball.position.y > 0 ? 1 : -1;
  const bool isAtLine = world.GetPitch().isOpen && std::abs(world.ball.position.y) > half.y - 5;
  const bool isKickedOut = isAtLine && way.y * side > 0;
  const Vec2 goal = isKickedOut ? way + Vec2{way.x > 0 ? -3.f : 3.f, side * 4} : way;
  client.controls.joystick = JoystickState::GetByXYValues(goal.x, goal.y);
  const bool isNear = way.Length() < 6 && !isKickedOut;
  client.controls.kick = isNear && client.step / 8 % 2 ? KickState::KICK : KickState::UP;
  client.controls.sprint = way.Length() > 15 ? SprintState::DOWN : SprintState::UP;
}

#include "tests/support/rival.h"

#include "engine/clock.h"
#include "match_sim/tick_conversion.h"
#include "model/game_socket_types.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/party/messages.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"

using Type = MediatorSocketDataType;

void Rival::LookForMatch() {
  CreatePartyRequestData create;
  create.isQuickPlay = true;
  Say(create);
  Await(Type::CREATE_PARTY_RESPONSE);
  Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
  Await(Type::PARTY_MATCH_MAKING_STARTED);
}

void Rival::AwaitLobby() { mLobby = Await<PartyMatchFoundData>(Type::PARTY_MATCH_FOUND)->rankedLobby; }

void Rival::GoToServer() {
  const auto dedicated =
      Await<GameServerIsDedicatedForRankedLobbyData>(Type::GAME_SERVER_IS_DEDICATED_FOR_RANKED_LOBBY);
  Connect(*dedicated->gameServer);
  Say(Type::RANKED_LOBBY_PLAYER_CONNECTED_GAME_SERVER);
  Await(Type::RANKED_LOBBY_ALL_PLAYERS_CONNECTED_TO_GAME_SERVER);
  Join(dedicated->gameServer->joinToken);
}

void Rival::Connect(const GameServer& server) {
  mHost.reset();
  mIsConnected = false;
  mHost = UdpHost::Connect(server.publicIp, server.port, {.key = ProjectSettings::GetGameSocketSecretKey()},
                           *this);
  EXPECT_TRUE(WaitFor([this] { return mIsConnected.load(); }, [] { Loop::Frame(0.001F); }));
}

void Rival::Join(const std::string& token) {
  LineMatch::Setup setup;
  setup.map = mLobby->matchOptions->GetMapType();
  setup.config = GetConfig();
  mClient = std::make_unique<LineMatch::Client>(mId, setup);
  mNextTick = Clock::GetRealTime();
  JoinToGameServerRequestData request;
  request.playerId = mId;
  request.joinToken = token;
  mHost->SendToServer(request.ToByteArray(&mCipher), DeliveryMethod::RELIABLE_ORDERED);
}

void Rival::OnReceive(UdpHost::Peer, std::string_view message) {
  std::lock_guard lock(mLock);
  mReceived.push_back(ReadGameSocketData(message, &mCipher));
}

void Rival::Step() {
  std::deque<Ref<BaseGameSocketData>> received;
  {
    std::lock_guard lock(mLock);
    received.swap(mReceived);
  }
  for (const auto& message : received) LineMatch::Receive(*mClient, *message);
  for (; mNextTick <= Clock::GetRealTime(); mNextTick += 1. / MatchWorld::FRAME_RATE) {
    mClient->step++;
    Attack();
    mClient->prediction.Tick(mClient->GetMe() ? &mClient->controls : nullptr);
    PlayerInputData data;
    for (const SimInput& input : mClient->prediction.GetMyLastInputs())
      data.inputs.insert(data.inputs.begin(), ToPlayerInput(input, mId));
    if (!data.inputs.empty()) mHost->SendToServer(data.ToByteArray(&mCipher), DeliveryMethod::UNRELIABLE);
  }
}

// Gets behind the ball, then runs and kicks towards the goal.
void Rival::Attack() {
  const SimPlayer* me = mClient->GetMe();
  mClient->controls = SimInput();
  if (!me || !isAttacking) return;
  const float forward = me->team == Team::RED ? 1.f : -1.f;
  const Vec2 ball = mClient->run.world.ball.position;
  Vec2 way = ball - me->position;
  const bool isBehind = way.x * forward > 1;
  if (!isBehind) way += Vec2(-8 * forward, std::abs(way.y) < 5 ? 8.f : 0.f);
  mClient->controls.joystick = JoystickState::GetByXYValues(way.x, way.y);
  const bool isNear = isBehind && way.Length() < 6;
  mClient->controls.kick = isNear && mClient->step / 8 % 2 ? KickState::KICK : KickState::UP;
}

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

static Vec2 ToDirection(Vec2 way) { return way * (1 / std::max(way.Length(), 0.01f)); }

void Rival::LookForMatch() {
  CreatePartyRequestData create;
  create.isQuickPlay = true;
  Say(create);
  Await(Type::CREATE_PARTY_RESPONSE);
  Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
  Await(Type::PARTY_MATCH_MAKING_STARTED);
}

void Rival::JoinParty(const std::string& partyId) {
  JoinPartyRequestData join;
  join.partyId = partyId;
  Say(join);
  Await(Type::JOIN_PARTY_RESPONSE);
  Say(Type::PLAYER_SETTED_READY_FOR_PARTY);
}

void Rival::AwaitLobby() { mLobby = Await<PartyMatchFoundData>(Type::PARTY_MATCH_FOUND)->rankedLobby; }

void Rival::GoToServer() {
  const auto dedicated =
      Await<GameServerIsDedicatedForRankedLobbyData>(Type::GAME_SERVER_IS_DEDICATED_FOR_RANKED_LOBBY);
  Connect(*dedicated->gameServer);
  Say(Type::RANKED_LOBBY_PLAYER_CONNECTED_GAME_SERVER);
  Await(Type::RANKED_LOBBY_ALL_PLAYERS_CONNECTED_TO_GAME_SERVER);
  Join(dedicated->gameServer->joinToken, mLobby->matchOptions->GetMapType());
}

void Rival::GoToServer(const Lobby& lobby) {
  const auto dedicated = Await<GameServerIsDedicatedForLobbyData>(Type::GAME_SERVER_IS_DEDICATED_FOR_LOBBY);
  Connect(*dedicated->gameServer);
  Say(Type::LOBBY_PLAYER_CONNECTED_TO_GAME_SERVER);
  Await(Type::LOBBY_ALL_PLAYERS_CONNECTED_TO_GAME_SERVER);
  Join(dedicated->gameServer->joinToken, lobby.matchOptions->GetMapType());
}

void Rival::Connect(const GameServer& server) {
  mHost.reset();
  mIsConnected = false;
  mHost = UdpHost::Connect(server.publicIp, ownPort ? ownPort : server.port,
                           {.key = ProjectSettings::GetGameSocketSecretKey()}, *this);
  EXPECT_TRUE(WaitFor([this] { return mIsConnected.load(); }, [] { Loop::Frame(0.001F); }));
}

void Rival::Join(const std::string& token, const MapType* map) {
  LineMatch::Setup setup;
  setup.map = map;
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
  mNextTick = std::max(mNextTick, Clock::GetRealTime() - 0.1);  // the test may have done something else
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

void Rival::ShowEmoji(int itemId) {
  EmojiData data;
  data.playerId = mId;
  data.itemId = itemId;
  mHost->SendToServer(data.ToByteArray(&mCipher), DeliveryMethod::RELIABLE_ORDERED);
}

// Gets behind the ball, as seen from the goal, then runs and kicks.
void Rival::Attack() {
  const SimPlayer* me = mClient->GetMe();
  mClient->controls = SimInput();
  if (!me || !isAttacking) return;
  const Vec2 ball = mClient->run.world.ball.position;
  const Vec2 goal(me->team == Team::RED ? 60.f : -60.f, 0);
  const Vec2 aim = ToDirection(goal - ball);
  Vec2 way = ball - me->position;
  const float cosine = Dot(ToDirection(way), aim);
  if (cosine < 0.9f) way -= aim * 7;
  if (cosine < 0) way += Vec2(-aim.y, aim.x) * (way.y * aim.x > 0 ? -6.f : 6.f);  // round it
  mClient->controls.joystick = JoystickState::GetByXYValues(way.x, way.y);
  const bool isAtBall = cosine >= 0.9f && way.Length() < 6;
  mClient->controls.kick = isAtBall && mClient->step / 8 % 2 ? KickState::KICK : KickState::UP;
}

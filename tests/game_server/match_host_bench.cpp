#include <enet/enet.h>
#include <sched.h>

#include <algorithm>
#include <thread>

#include "match_sim/input_history.h"
#include "match_sim/tick_conversion.h"
#include "tests/support/bench.h"
#include "tests/support/socket_player.h"

// How many matches of four one core carries: the game server has one for itself, and all players are on the others.
// Only a machine with nothing else to do gives the true figure.

namespace {

using Clock = std::chrono::steady_clock;
using std::chrono::milliseconds;

constexpr int PLAYERS = 4, STEP = 10, MOST_MATCHES = 200;
constexpr double LATE = 0.002;  // seconds

// Of this thread and all that it starts.
void UseCores(bool isFirst) {
  cpu_set_t cores;
  CPU_ZERO(&cores);
  for (int core = isFirst ? 0 : 1; core < (isFirst ? 1 : int(std::thread::hardware_concurrency())); core++)
    CPU_SET(size_t(core), &cores);
  sched_setaffinity(0, sizeof cores, &cores);
}

// All players on one socket, which nobody sleeps at: waking so many threads of this machine would be the server's work,
// as it isn't elsewhere. They speak as UdpHost does, run about and kick, and hear nothing.
class Crowd {
 public:
  explicit Crowd(int port) : mServer{htonl(INADDR_LOOPBACK), uint16_t(port)} {}
  ~Crowd() { enet_host_destroy(mHost); }

  void Add(int id, const std::string& token) {
    Player* player = mPlayers.emplace_back(std::make_unique<Player>(Player{id, token})).get();
    player->peer = enet_host_connect(mHost, &mServer, 5, 0);
    player->peer->data = player;
  }

  // Everybody presses something 60 times a second, but not all at once.
  void Work(int millisecond) {
    ENetEvent event;
    while (enet_host_service(mHost, &event, 0) > 0) {
      auto* player = static_cast<Player*>(event.peer->data);
      if (event.type == ENET_EVENT_TYPE_CONNECT) Send(*player, 0, GetServerSetup().connectionKey);
      if (event.type != ENET_EVENT_TYPE_RECEIVE) continue;
      enet_packet_destroy(event.packet);
      if (!std::exchange(player->isWelcome, true)) Join(*player);
    }
    for (size_t i = size_t(millisecond % 17); i < mPlayers.size(); i += 17) {
      if (mPlayers[i]->isWelcome) Press(*mPlayers[i]);
    }
  }

 private:
  struct Player {
    int id;
    std::string token;
    ENetPeer* peer = nullptr;
    bool isWelcome = false;
    int step = 0;
    InputHistory inputs{5};
  };

  static void Send(Player& player, int channel, const std::string& message,
                   uint32_t flags = ENET_PACKET_FLAG_RELIABLE) {
    enet_peer_send(player.peer, uint8_t(channel), enet_packet_create(message.data(), message.size(), flags));
  }
  static void Join(Player& player) {
    static const SecurityHelper sCipher{GetServerSetup().cipherKey};
    JoinToGameServerRequestData request;
    request.playerId = player.id;
    request.joinToken = player.token;
    Send(player, 1 + int(DeliveryMethod::RELIABLE_ORDERED), request.ToByteArray(&sCipher));
  }
  static void Press(Player& player) {
    const int time = ++player.step / 20 + player.id;
    player.inputs.Add({.id = player.step,
                       .joystick = JoystickState::GetByXYValues(float(time % 3 - 1), float(time / 3 % 3 - 1)),
                       .kick = time % 4 ? KickState::UP : KickState::KICK});
    PlayerInputData data;
    for (const SimInput& input : player.inputs.GetTold())
      data.inputs.push_back(ToPlayerInput(input, player.id));
    Send(player, 1 + int(DeliveryMethod::UNRELIABLE), data.ToByteArray(nullptr),
         ENET_PACKET_FLAG_UNSEQUENCED);
  }

  const ENetAddress mServer;
  ENetHost* const mHost = enet_host_create(nullptr, MOST_MATCHES* PLAYERS, 5, 0, 0);
  std::vector<std::unique_ptr<Player>> mPlayers;
};

// The game server on its core.
struct Server {
  Server() {
    std::atomic<int> port{0};
    thread = std::thread([&] {
      UseCores(true);
      MatchHost server(GetServerSetup(), [this](const GameServerReport& report) {
        joined += report.event == GameServerReport::JOINED;
      });
      server.onTick = [this](std::chrono::nanoseconds late) {
        ticks++;
        lateTicks += std::chrono::duration<double>(late).count() > LATE;
      };
      host = &server;
      port = server.GetPort();
      while (!isEnding) server.Work();
    });
    while (!port) std::this_thread::yield();
  }
  ~Server() {
    isEnding = true;
    thread.join();
  }

  MatchHost* host = nullptr;
  std::atomic<int> joined{0}, ticks{0}, lateTicks{0};
  std::atomic<bool> isEnding{false};
  std::thread thread;
};

}  // namespace

BENCH("server") {
  UseCores(false);
  Server server;
  Crowd players(server.host->GetPort());
  std::mutex lock;
  std::atomic<bool> isEnding{false};
  std::thread playing([&] {
    const auto start = Clock::now();
    for (int time = 0; !isEnding; time++) {
      std::this_thread::sleep_until(start + time * milliseconds(1));
      std::lock_guard guard(lock);
      players.Work(time);
    }
  });

  int carried = 0;
  for (int count = STEP; count <= MOST_MATCHES; count += STEP) {
    for (int match = count - STEP; match < count; match++) {
      const std::string name = std::to_string(match) + "-";
      MatchOrder order = OrderOnServer(name, MapType::STREETBALL_CLASSIC_2V2);
      order.config->snapshotInterval = 3;
      server.host->Post([&host = *server.host, order] { host.Obey(order); });
      std::lock_guard guard(lock);
      for (int id = 1; id <= PLAYERS; id++) players.Add(id, name + std::to_string(id));
    }
    while (server.joined < count * PLAYERS) std::this_thread::sleep_for(milliseconds(1));
    std::this_thread::sleep_for(milliseconds(500));
    server.ticks = server.lateTicks = 0;
    std::this_thread::sleep_for(milliseconds(3000));
    const double share = 100. * server.lateTicks / std::max<int>(server.ticks, 1);
    ReportValue("server/" + std::to_string(count) + " matches/ticks that are 2 ms late", share, "%");
    if (share > 1) break;
    carried = count;
  }
  ReportValue("server/matches on one core", carried, "");
  isEnding = true;
  playing.join();
}

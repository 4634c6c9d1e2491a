#include <sched.h>

#include <algorithm>
#include <thread>

#include "match_sim/input_history.h"
#include "match_sim/tick_conversion.h"
#include "tests/support/bench.h"
#include "tests/support/socket_player.h"

// How many matches of four one core carries: the game server has one for itself, and all players are on the others.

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

// Runs about, kicks, and hears nothing but that it is there.
struct Runner : UdpHost::Listener {
  Runner(int port, int id, const std::string& token)
      : id(id), host(UdpHost::Connect("127.0.0.1", port, {.key = GetServerSetup().connectionKey}, *this)) {
    while (!isConnected) std::this_thread::sleep_for(milliseconds(1));
    JoinToGameServerRequestData request;
    request.playerId = id;
    request.joinToken = token;
    Say(request);
  }
  void Say(const BaseGameSocketData& message) {
    static const SecurityHelper sCipher{GetServerSetup().cipherKey};
    host->SendToServer(message.ToByteArray(&sCipher), message.GetDataType()->deliveryMethod);
  }
  void Tick() {
    const int time = ++step / 20 + id;
    inputs.Add({.id = step,
                .joystick = JoystickState::GetByXYValues(float(time % 3 - 1), float(time / 3 % 3 - 1)),
                .kick = time % 4 ? KickState::UP : KickState::KICK});
    PlayerInputData data;
    for (const SimInput& input : inputs.GetTold()) data.inputs.push_back(ToPlayerInput(input, id));
    Say(data);
  }

  void OnPeerConnected(UdpHost::Peer) override { isConnected = true; }
  void OnPeerDisconnected(UdpHost::Peer, const GameSocketDisconnectInfo&) override {}
  void OnReceive(UdpHost::Peer, std::string_view) override {}

  const int id;
  int step = 0;
  InputHistory inputs{5};
  std::atomic<bool> isConnected{false};
  std::unique_ptr<UdpHost> host;
};

// The game server on its core.
struct Server {
  Server() {
    std::atomic<int> port{0};
    thread = std::thread([&] {
      UseCores(true);
      MatchHost server(GetServerSetup(), [](const GameServerReport&) {});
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
  std::atomic<int> ticks{0}, lateTicks{0};
  std::atomic<bool> isEnding{false};
  std::thread thread;
};

}  // namespace

BENCH("server") {
  UseCores(false);
  Server server;
  std::mutex lock;
  std::vector<std::unique_ptr<Runner>> players;
  std::atomic<bool> isEnding{false};
  std::thread playing([&] {
    for (auto next = Clock::now(); !isEnding; std::this_thread::sleep_until(next += milliseconds(1))) {
      std::lock_guard guard(lock);
      const auto turn = size_t(next.time_since_epoch() / milliseconds(1) % 16);  // not all at once
      for (size_t i = turn; i < players.size(); i += 16) players[i]->Tick();
    }
  });

  int carried = 0;
  for (int count = STEP; count <= MOST_MATCHES; count += STEP) {
    for (int match = count - STEP; match < count; match++) {
      const std::string name = std::to_string(match) + "-";
      MatchOrder order = OrderOnServer(name, MapType::STREETBALL_CLASSIC_2V2);
      order.config->snapshotInterval = 3;
      server.host->Post([&host = *server.host, order] { host.Obey(order); });
      for (int id = 1; id <= PLAYERS; id++) {
        auto player = std::make_unique<Runner>(server.host->GetPort(), id, name + std::to_string(id));
        std::lock_guard guard(lock);
        players.push_back(std::move(player));
      }
    }
    std::this_thread::sleep_for(milliseconds(1500));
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

/*
 * Runs the zone manager together with the ping managers and the mediator socket. What the test
 * sends comes back from a local echo server and so reaches the managers as if the mediator had
 * said it. Pings are faked, a witness component writes reports and zone events down as text, and
 * the test compares these texts and the order of the zones. Nothing moves unless frames run, so
 * the waits pass Frame along.
 */
#include "net/zone_manager.h"

#include <gtest/gtest.h>

#include "core/controller/ears.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/loop.h"
#include "model/account/messages.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/records.h"
#include "net/mediator_socket_manager.h"
#include "net/ping_manager.h"
#include "net/servers.h"
#include "net/zone_ping_manager.h"
#include "tests/support/local_servers.h"
#include "tests/support/wait.h"

namespace {

// Each zone's address is its ping; "0" never answers.
struct FakeEcho : EchoRequest {
  explicit FakeEcho(int time) : time(time) {}
  int GetTime() override { return time; }
  int time;
};

struct ZoneWitness : BaseController {
  void Hear(Ears& on) override {
    on(&ZoneWitness::HandlePings);
    on(ZoneManager::EVENT_NEW_ZONE_ACTIVATED,
       [this](const Ref<Zone>& zone) { events += " +" + std::to_string(zone->id); });
    on(ZoneManager::EVENT_ZONE_DEACTIVATED,
       [this](const Ref<Zone>& zone) { events += " -" + std::to_string(zone->id); });
  }
  void HandlePings(const SetPlayerZonePingResultsData& data) {
    std::string report;
    // One report becomes one text, such as " 1:50 2:20", in the order in which the pings were
    // sent.
    for (auto [id, ping] : data.zonePings) {
      report += " " + std::to_string(id) + ":" + std::to_string(ping);
    }
    reports.push_back(report);
  }
  std::vector<std::string> reports;
  std::string events;
};
REGISTER(ZoneWitness, BaseController);

void Frame() { Loop::Frame(0.05F); }

// The mediator says everything back, so that a test tells the zones as the mediator does, and hears the reports.
struct ZoneManagerTest : testing::Test {
  ZoneManagerTest() {
    ProjectSettings::MEDIATOR_SOCKET_URL = servers.addresses[0];
    MainThread::InitSingleton();
    zones = &ZoneManager::InitSingleton();
    PingManager::InitSingleton();
    ZonePingManager::InitSingleton();
    MediatorSocketManager::InitSingleton();
    witness = &Node::Create("ZoneWitness").AddComponent<ZoneWitness>();
    // The address "50" becomes an echo that took 50 ms, and "0" one that is still waiting for its
    // answer. This has to be in place before the first zones arrive.
    PingManager::sSendEcho = [](const std::string& ip) -> std::unique_ptr<EchoRequest> {
      return std::make_unique<FakeEcho>(std::stoi(ip));
    };
    Frame();
    MediatorSocketManager::GetInstance()->Connect("anybody");
    EXPECT_TRUE(
        WaitFor([] { return GetMediatorSocketConnectionState() == MediatorSocketConnectionState::CONNECTED; },
                Frame));
  }
  ~ZoneManagerTest() override {
    // sSendEcho is static and would stay replaced after this test, so the real function is put
    // back.
    PingManager::sSendEcho = EchoRequest::Send;
    Loop::Shutdown();
  }

  static Ref<Zone> MakeZone(int id, int distance, const std::string& ping) {
    auto zone = std::make_shared<Zone>();
    zone->id = id;
    zone->distance = distance;
    zone->machineIp = ping;
    return zone;
  }
  std::string GetOrder() const {
    std::string order;
    for (const Ref<Zone>& zone : zones->GetAllZones()) order += std::to_string(zone->id);
    return order;
  }
  void WaitForReports(size_t count) {
    EXPECT_TRUE(WaitFor([&] { return witness->reports.size() >= count; }, Frame));
  }

  LocalServers servers{"tests/net/echo_servers.mjs"};
  ZoneManager* zones;
  ZoneWitness* witness;
};

TEST_F(ZoneManagerTest, TheBestZoneComesFirst) {
  GetZonesResponseData response;
  response.zones = {MakeZone(4, 900, "10"), MakeZone(1, 100, "50"), MakeZone(3, 500, "0"),
                    MakeZone(2, 200, "20")};
  SendMediatorSocketData(response);
  WaitForReports(1);
  EXPECT_EQ(witness->reports[0], " 1:50 2:20 3:999 4:999") << "the nearest two are told of at once";
  // Zones 3 and 4 have no ping yet and stand at 999. They keep the third and fourth place that
  // their distances of 500 and 900 give them, while 2 with 20 goes before 1 with 50.
  EXPECT_EQ(GetOrder(), "2134");
  WaitForReports(2);
  EXPECT_EQ(witness->reports[1], " 1:50 2:20 3:999 4:10") << "a zone that never answers holds nobody up";
  // By distance the order is 1 2 3 4, so zone 3 stays third. The measured zones fill the other
  // places by ping: 4 with 10, 2 with 20 and, behind zone 3, 1 with 50.
  EXPECT_EQ(GetOrder(), "4231") << "and keeps the place that its distance gives it";

  NewZoneActivatedData activated;
  activated.zone = MakeZone(5, 50, "5");
  SendMediatorSocketData(activated);
  // The same zone is announced twice; the single "+5" in the events below shows that the second
  // time is ignored.
  SendMediatorSocketData(activated);
  WaitForReports(3);
  // Zone 5 has both the shortest distance and the lowest ping, so it leads by either measure.
  EXPECT_EQ(GetOrder()[0], '5');
  ZoneDeactivatedData deactivated;
  deactivated.zoneId = 5;
  SendMediatorSocketData(deactivated);
  EXPECT_TRUE(WaitFor([&] { return GetOrder() == "4231"; }, Frame));
  EXPECT_EQ(witness->events, " +5 -5");
  EXPECT_EQ(zones->GetZoneById(5), nullptr);
}

}  // namespace

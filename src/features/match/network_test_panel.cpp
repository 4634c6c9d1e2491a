/*
 * Shows how the client's prediction keeps up with a game server, and lets a developer turn its
 * settings, the time scales and a simulated bad line while the match runs. The match reports
 * through static functions that reach the panel by the shared instance. Each row to turn is a
 * Knob, a name with one closure to read and one to turn, built in AssignObjects, bound to its
 * buttons in SetListeners and written out by RefreshKnobs. Latency, loss and ping spikes all end
 * in SetLine. Allocations are counted under a lock and emptied into the text once a second.
 */
#include "features/match/network_test_panel.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <mutex>
#include <typeindex>

#include "core/controller/ears.h"
#include "core/device/object_pool_manager.h"
#include "engine/clock.h"
#include "engine/keyboard.h"
#include "features/match/client_controller.h"
#include "features/match/game_manager.h"
#include "model/known.h"
#include "model/match/messages.h"
#include "model/start/config_records.h"
#include "net/game_socket_manager.h"
#include "net/servers.h"

REGISTER(NetworkTestPanel, BaseController);

Handle<NetworkTestPanel> NetworkTestPanel::instance;

namespace {

constexpr size_t MOST_LOGS = 100;
constexpr float LEAST_TIME_SCALE = 0.1f;

// These settings are whole numbers, 1 for on and 0 for off. The name must match that of the row's
// node, as it serves both to find the switch and to recognise it in OnStatusChange.
const struct {
  const char* name;
  int Config::* value;
} SWITCHES[] = {
    {"SnapshotReducer", &Config::cspSnpReducerEnb},
    {"AutoSnapshotBuffer", &Config::cspAutoSnpBuffEnb},
    {"AutoInputBuffer", &Config::cspAutoInpBuffEnb},
    {"DifferentInputController", &Config::cspDiffInpCtrlEnb},
};

std::string Shorten(float number) {
  char text[32];
  std::snprintf(text, sizeof text, "%.1f", double(number));
  return text;
}

// The demangled name is allocated with malloc and so has to be freed here. If demangling fails the
// pointer is null, the raw name is used, and freeing null does nothing.
std::string GetReadableName(const std::type_index& type) {
  char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
  std::string text = name ? name : type.name();
  std::free(name);
  return text;
}

// Since the last time somebody looked. The network's thread counts too.
std::mutex sAllocationsLock;
// A type_info can't be copied into a map, so its type_index is the key. Touch the map only with
// the lock above held.
std::map<std::type_index, int> sAllocations;

}  // namespace

void NetworkTestPanel::Create(Node* parent) { CreatePrefab<NetworkTestPanel>(parent, true); }

void NetworkTestPanel::Hear(Ears& on) { on(&NetworkTestPanel::HandleJoined); }

void NetworkTestPanel::AssignObjects() {
  BaseController::AssignObjects();
  instance = this;
  // Both limits show the configured minimum until the match reports others through
  // SetMaxSnapshotBuffer and SetMaxInputBuffer.
  mMaxSnapshotBuffer = GetConfig().cspMinSnpBuff;
  mMaxInputBuffer = GetConfig().cspMinInpBuff;
  // The knobs have to be complete before SetListeners, which keeps references to them. Adding one
  // later could move the vector's contents and leave the buttons with dangling references.
  AddKnobs();
  ObjectPoolManager::sOnAllocated = AddAllocatedObject;
}

void NetworkTestPanel::SetListeners() {
  BaseController::SetListeners();
  btnShowHide->SetOnClickAction({this, &NetworkTestPanel::ShowNextFace});
  tvLogs->SetDoubleClickAction({this, &NetworkTestPanel::ClearLog});
  for (const Knob& knob : mKnobs) {
    for (const auto& [button, way] : {std::pair("/Increase", 1), std::pair("/Decrease", -1)}) {
      // A knob's name is also its row's node name, so "Pooling" leads to
      // Settings/Content/Pooling/Increase and to its Decrease.
      auto& view = Find<View>("Settings/Content/" + std::string(knob.name) + button);
      view.SetFastClickEnable(true);
      view.SetOnClickAction([this, &knob, way = way] { Turn(knob, way); });
    }
  }
}

void NetworkTestPanel::PrepareUi() {
  BaseController::PrepareUi();
  for (const auto& [name, value] : SWITCHES) {
    auto& view = Find<Switch>("Settings/Content/" + std::string(name) + "/Switch");
    // The status is set before the panel listens, so that filling in the switch is not taken for a
    // developer's change.
    view.SetStatus(GetConfig().*value == 1);
    view.SetListener(this);
  }
  RefreshKnobs();
  // The latencies and the loss start at zero here, so this also clears whatever line was set on
  // the socket manager before.
  RestoreLine();
  ApplyVisibility();
  InvokeRepeatingAction(1, {this, &NetworkTestPanel::RefreshAllocations});
}

// The time belongs to the whole game.
void NetworkTestPanel::OnDestroyed() {
  BaseController::OnDestroyed();
  // An empty function in place of the counter leaves the hook callable once the panel is gone.
  ObjectPoolManager::sOnAllocated = [](const std::type_info&) {};
  Clock::SetScale(1);
}

// ---- Its faces

void NetworkTestPanel::OnUpdate() {
  BaseController::OnUpdate();
  if (Keyboard::WentDown('t')) ShowNextFace();
  // The flag is read and cleared in one step, so many lines logged between two frames cost a
  // single rebuild of the text.
  if (std::exchange(mIsLogNew, false)) RefreshLog();
}

void NetworkTestPanel::ShowNextFace() {
  // The faces go 0, 1, 2 and back to 0. The panel starts hidden at 2, so the first press gives (2
  // + 1) % 3 = 0, the full face.
  mVisibilityType = (mVisibilityType + 1) % 3;
  ApplyVisibility();
}

void NetworkTestPanel::ApplyVisibility() {
  const bool isFull = mVisibilityType == VISIBILITY_TYPE_FULL_VISIBLE;
  trContent->SetActive(mVisibilityType != VISIBILITY_TYPE_NOT_VISIBLE);
  trSettings->SetActive(isFull);
  imgBackground->SetEnabled(isFull);
  cgContent->alpha = isFull ? 1 : 0.5f;
  // On the half visible face touches pass through the figures to the match below.
  cgContent->blocksTouches = isFull;
}

// ---- What the match tells

void NetworkTestPanel::SetSnapshotBuffer(int frames) {
  if (instance) instance->tvSnapshotBuffer->SetText(std::to_string(frames));
}
void NetworkTestPanel::SetInputBuffer(int inputs) {
  if (instance) instance->tvInputBuffer->SetText(std::to_string(inputs));
}
void NetworkTestPanel::SetInputDelay(int frames) {
  if (instance) instance->tvInputDelay->SetText(std::to_string(frames));
}
void NetworkTestPanel::SetMaxSnapshotBuffer(int frames) {
  // The exchange stores the new limit and returns the old one, so a report that changes nothing
  // does not rewrite the rows.
  if (!instance || std::exchange(instance->mMaxSnapshotBuffer, frames) == frames) return;
  instance->RefreshKnobs();
}
void NetworkTestPanel::SetMaxInputBuffer(int inputs) {
  if (!instance || std::exchange(instance->mMaxInputBuffer, inputs) == inputs) return;
  instance->RefreshKnobs();
}

void NetworkTestPanel::AddLog(const std::string& text, const std::string& color) {
  // What is told while the panel is hidden is dropped, not kept for later.
  if (!instance || instance->mVisibilityType == VISIBILITY_TYPE_NOT_VISIBLE) return;
  std::vector<std::string>& logs = instance->mLogs;
  logs.insert(logs.begin(), "<color=" + color + ">" + text + "</color>");
  // With 100 lines held, the insertion makes 101 and the oldest, at the end, is dropped.
  if (logs.size() > MOST_LOGS) logs.pop_back();
  instance->mIsLogNew = true;
}

void NetworkTestPanel::ClearLog() {
  mLogs.clear();
  RefreshLog();
}

void NetworkTestPanel::RefreshLog() {
  std::string text;
  for (const std::string& line : mLogs) text += line + "\n";
  tvLogs->SetText(text);
}

void NetworkTestPanel::AddAllocatedObject(const std::type_info& type) {
  // This may run for a great many objects, so it just counts; making the names readable is left to
  // RefreshAllocations.
  std::lock_guard lock(sAllocationsLock);
  sAllocations[type]++;
}

void NetworkTestPanel::RefreshAllocations() {
  constexpr int WORTH_A_LINE = 100;
  std::string text = "Allocations:\n";
  // Held from the reading to the clearing, so that an allocation on another thread falls into this
  // period or the next and is not lost between them.
  std::lock_guard lock(sAllocationsLock);
  for (const auto& [type, count] : sAllocations) {
    if (count > WORTH_A_LINE) text += GetReadableName(type) + " : " + std::to_string(count) + "\n";
  }
  sAllocations.clear();
  tvAllocations->SetText(text);
}

// ---- What can be turned

void NetworkTestPanel::AddConfigKnob(const char* name, int Config::* value) {
  // The pointer to member is copied into both closures, as they outlive this call. The
  // configuration itself is fetched anew at each use, so a replaced one is followed.
  mKnobs.push_back({name, [=] { return std::to_string(GetConfig().*value); },
                    [=](int way) { known.config.get()->*value = std::max(GetConfig().*value + way, 0); }});
}

void NetworkTestPanel::AddKnobs() {
  // Wraps a reader of whole numbers into one of text. The two time scales are pushed directly
  // because they need Shorten.
  const auto add = [this](const char* name, auto read, std::function<void(int)> turn) {
    mKnobs.push_back({name, [read] { return std::to_string(read()); }, std::move(turn)});
  };
  add(
      "Pooling", [] { return GetConfig().cspPoolingSize; },
      [](int way) {
        // A reference into the stored configuration, so the new size is kept there as well as
        // handed to the game manager.
        int& size = known.config->cspPoolingSize;
        size = std::max(size + way * 1000, 0);
        GameManager::GetInstance()->SetPoolingSize(size);
      });
  mKnobs.push_back({"ServerTimeScale", [this] { return Shorten(mServerTimeScale); },
                    [this](int way) { TurnServerTime(way); }});
  // The clock itself holds the value, in steps of 0.1. The floor of 0.1 keeps time from standing
  // still, or running backwards, after too many presses.
  mKnobs.push_back(
      {"ClientTimeScale", [] { return Shorten(Clock::GetScale()); },
       [](int way) { Clock::SetScale(std::max(Clock::GetScale() + float(way) / 10, LEAST_TIME_SCALE)); }});
  AddConfigKnob("PlayerPosIntpCoef", &Config::cspPlayerPosIntpCoef);
  add(
      "SnapshotBuffer", [this] { return mMaxSnapshotBuffer; },
      [this](int way) {
        if (!ClientController::instance) return;
        // The step starts from the client's present limit, not from the panel's copy. Without a
        // client nothing changes.
        mMaxSnapshotBuffer = std::max(ClientController::instance->GetMaxSnapshotBuffer() + way, 0);
        ClientController::instance->SetMaxSnapshotBuffer(mMaxSnapshotBuffer);
      });
  add(
      "InputDelay", [] { return GetConfig().cspMaxInputDelay; },
      [](int way) { known.config->cspMaxInputDelay += way; });
  add(
      "InputBuffer", [this] { return mMaxInputBuffer; },
      [this](int way) {
        if (!ClientController::instance) return;
        mMaxInputBuffer = std::max(ClientController::instance->GetMaxInputBuffer() + way, 0);
        ClientController::instance->SetMaxInputBuffer(mMaxInputBuffer);
      });
  add("MaxLatency", [this] { return mMaxLatency; }, [this](int way) { TurnMaxLatency(way); });
  add("MinLatency", [this] { return mMinLatency; }, [this](int way) { TurnMinLatency(way); });
  add(
      "PacketLoss", [this] { return mPacketLoss; },
      [this](int way) {
        // Kept in percent and turned by tens; SetLine divides it, so 30 goes out as 0.3.
        mPacketLoss = std::clamp(mPacketLoss + way * 10, 0, 100);
        RestoreLine();
      });
  AddConfigKnob("InputDuplicate", &Config::cspDupInp);
  AddConfigKnob("RedundantInput", &Config::cspRdnInp);
  add("Extrapolation", [] { return 0; }, [](int) {});
  add(
      "FrameRate", [] { return GameManager::GetInstance()->GetPhysicsFrameRate(); },
      [](int way) {
        GameManager& game = *GameManager::GetInstance();
        // The rate can't be turned below 1, so it stays positive.
        game.SetPhysicsFrameRate(std::max(game.GetPhysicsFrameRate() + way, 1));
      });
  add(
      "PingSpikeLatency", [this] { return mPingSpikeLatency; },
      [this](int way) {
        // A latency or an interval turned down to zero switches the spikes off in
        // RestartPingSpikes.
        mPingSpikeLatency = std::max(mPingSpikeLatency + way * 20, 0);
        RestartPingSpikes();
      });
  add(
      "PingSpikeInterval", [this] { return mPingSpikeInterval; },
      [this](int way) {
        mPingSpikeInterval = std::max(mPingSpikeInterval + way * 250, 0);
        RestartPingSpikes();
      });
  // This needs no restart, as StartPingSpike reads the duration when the next spike begins.
  add(
      "PingSpikeDuration", [this] { return mPingSpikeDuration; },
      [this](int way) { mPingSpikeDuration = std::max(mPingSpikeDuration + way * 10, 0); });
}

void NetworkTestPanel::Turn(const Knob& knob, int way) {
  // One turn can move a second value, as a raised MinLatency may lift MaxLatency, so all rows are
  // rewritten after it.
  knob.turn(way);
  RefreshKnobs();
}

void NetworkTestPanel::RefreshKnobs() {
  for (const Knob& knob : mKnobs)
    Find<TextView>("Settings/Content/" + std::string(knob.name) + "/Text").SetText(knob.read());
}

void NetworkTestPanel::OnStatusChange(Switch& view, bool isOn) {
  for (const auto& [name, value] : SWITCHES) {
    // The switch is a child of its row, and it is the row that bears the setting's name.
    if (view.GetNode().GetParent()->GetName() == name) known.config.get()->*value = isOn ? 1 : 0;
  }
}

void NetworkTestPanel::HandleJoined(const JoinToGameServerResponseData& data) {
  // The server's own scale is the starting point for later steps: if it reports 0.5, one press on
  // plus sends 0.6.
  mServerTimeScale = std::max(data.timeScale, LEAST_TIME_SCALE);
  RefreshKnobs();
}

void NetworkTestPanel::TurnServerTime(int way) {
  // This asks the server for another speed and leaves the client's clock alone, which has a knob
  // of its own.
  mServerTimeScale = std::max(mServerTimeScale + float(way) / 10, LEAST_TIME_SCALE);
  SetTimeScaleData data;
  data.timeScale = mServerTimeScale;
  SendGameSocketData(data);
}

// ---- The line

void NetworkTestPanel::TurnMaxLatency(int way) {
  mMaxLatency = std::max(mMaxLatency + way * 10, 0);
  // The minimum never stays above the maximum. With both at 50, a minus makes the maximum 40 and
  // draws the minimum down to 40.
  mMinLatency = std::min(mMinLatency, mMaxLatency);
  RestoreLine();
}

void NetworkTestPanel::TurnMinLatency(int way) {
  mMinLatency = std::max(mMinLatency + way * 10, 0);
  // The other way round, a minimum raised from 50 to 60 takes a maximum of 50 up with it.
  mMaxLatency = std::max(mMinLatency, mMaxLatency);
  RestoreLine();
}

// Half of it on each way, so that the ping rises by it.
void NetworkTestPanel::SetLine(int minLatency, int maxLatency) {
  // A latency of 50 becomes 25 each way. The knobs move in tens and twenties from zero, so halving
  // whole numbers loses nothing.
  GameSocketManager::GetInstance()->SetLine(
      {.minLatency = minLatency / 2, .maxLatency = maxLatency / 2, .loss = float(mPacketLoss) / 100});
}
void NetworkTestPanel::RestoreLine() { SetLine(mMinLatency, mMaxLatency); }

void NetworkTestPanel::RestartPingSpikes() {
  // Both timers go first, or an old spike could start or end in the middle of the new rhythm.
  CancelRepeatingAction({this, &NetworkTestPanel::StartPingSpike});
  CancelDelayedAction({this, &NetworkTestPanel::StopPingSpike});
  RestoreLine();  // one may be under way
  // The knob counts milliseconds and the timer seconds, so an interval of 250 is passed as 0.25.
  if (mPingSpikeLatency > 0 && mPingSpikeInterval > 0)
    InvokeRepeatingAction(float(mPingSpikeInterval) / 1000, {this, &NetworkTestPanel::StartPingSpike});
}

void NetworkTestPanel::StartPingSpike() {
  AddLog("PingSpike started: " + ToParameter(Clock::GetTime()));
  // Equal limits make the latency constant during the spike. The packet loss stays as set, since
  // SetLine reads it itself.
  SetLine(mPingSpikeLatency, mPingSpikeLatency);
  InvokeDelayedAction(float(mPingSpikeDuration) / 1000, {this, &NetworkTestPanel::StopPingSpike}, true);
}

void NetworkTestPanel::StopPingSpike() {
  AddLog("PingSpike stopped: " + ToParameter(Clock::GetTime()));
  // Returns to what the knobs say now, not to values remembered from the start of the spike.
  RestoreLine();
}

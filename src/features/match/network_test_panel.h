#pragma once

#include <functional>
#include <string>
#include <typeinfo>
#include <vector>

#include "core/controller/base_controller.h"
#include "engine/canvas.h"
#include "engine/image.h"
#include "ui/widgets/switch.h"
#include "ui/widgets/text_view.h"

struct Config;
struct JoinToGameServerResponseData;

// Over a running match on a game server, for developers: how the prediction does, and all that can be turned about it,
// the line and the time. The key T steps through its three faces. Everything acts on this match at once, and nothing
// is kept: the next configuration from the server undoes the settings. `./play --switch NETWORK_TEST_PANEL_ENABLED`.
class NetworkTestPanel final : public BaseController, public Switch::StatusChangeListener {
 public:
  static constexpr int VISIBILITY_TYPE_FULL_VISIBLE = 0;
  static constexpr int VISIBILITY_TYPE_HALF_VISIBLE = 1;  // the figures alone, and the match can be played
  static constexpr int VISIBILITY_TYPE_NOT_VISIBLE = 2;
  static Handle<NetworkTestPanel> instance;

  static void Create(Node* parent);

  // What the match has to tell. Without a panel they do nothing.
  static void SetSnapshotBuffer(int frames);     // that the last snapshot was ahead
  static void SetInputBuffer(int inputs);        // of mine that the server has in stock
  static void SetInputDelay(int frames);         //
  static void SetMaxSnapshotBuffer(int frames);  // the limits of both buffers
  static void SetMaxInputBuffer(int inputs);
  static void AddAllocatedObject(const std::type_info& type);  // from any thread
  static void AddLog(const std::string& text, const std::string& color = "#ffffff");

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnUpdate() override;
  void OnDestroyed() override;
  void OnStatusChange(Switch& view, bool isOn) override;

 private:
  // A row with a minus and a plus.
  struct Knob {
    const char* name;
    std::function<std::string()> read;
    std::function<void(int way)> turn;  // -1 or 1
  };
  void AddKnobs();
  void AddConfigKnob(const char* name, int Config::* value);
  void RefreshKnobs();
  void Turn(const Knob& knob, int way);

  void ShowNextFace();
  void ApplyVisibility();
  void ClearLog();
  void RefreshLog();
  void RefreshAllocations();

  void HandleJoined(const JoinToGameServerResponseData& data);
  void TurnServerTime(int way);
  void TurnMaxLatency(int way);
  void TurnMinLatency(int way);
  void SetLine(int minLatency, int maxLatency);
  void RestoreLine();
  void RestartPingSpikes();
  void StartPingSpike();
  void StopPingSpike();

  Child<Node> trContent{this, "Content"}, trSettings{this, "Settings"};
  Child<Image> imgBackground{this, "Content"};
  Child<GroupFader> cgContent{this, "Content"};
  Child<View> btnShowHide{this, "ShowHideButton"};
  Child<TextView> tvLogs{this, "Logs"}, tvAllocations{this, "Allocations"};
  Child<TextView> tvSnapshotBuffer{this, "CurrentSnapshotBuffer/Text"};
  Child<TextView> tvInputBuffer{this, "CurrentInputBuffer/Text"};
  Child<TextView> tvInputDelay{this, "CurrentInputDelay/Text"};

  std::vector<Knob> mKnobs;
  std::vector<std::string> mLogs;  // the newest first
  bool mIsLogNew = false;
  int mVisibilityType = VISIBILITY_TYPE_NOT_VISIBLE;
  int mMaxSnapshotBuffer = 0, mMaxInputBuffer = 0;
  float mServerTimeScale = 1;
  int mMinLatency = 0, mMaxLatency = 0;  // ms, as are those below
  int mPacketLoss = 0;                   // percent
  int mPingSpikeLatency = 0, mPingSpikeInterval = 0, mPingSpikeDuration = 20;
};

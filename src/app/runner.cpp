#include "app/runner.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>
#include <thread>

#include "api/api_manager.h"
#include "app/app.h"
#include "common/random.h"
#include "core/device/addressable_manager.h"
#include "core/device/project_settings.h"
#include "engine/clock.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/picture.h"
#include "engine/pointer.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/voice_stream.h"
#include "engine/window_events.h"
#include "features/match/game_manager.h"
#include "features/match/replay/vexo_tv_fragment.h"
#include "features/samples/sample_match.h"
#include "features/test_pitch/game_play_test_activity.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/rooms/records.h"
#include "net/game_socket_manager.h"
#include "net/json_socket.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/progress_dialog.h"
#include "ui/sample.h"

namespace {

const float STEP = 1 / 60.f;  // of a shot's clock
const float LONGEST_DELAY = 0.25f;

bool IsSearching() {
  const Ref<Party> party = GetParty();
  return party && party->GetMyPlayer() && party->GetMyPlayer()->isReady;
}

bool IsResultAwaited() {
  const Ref<Match> match = GetMatch();
  return match && match->IsFinished() && !GameManager::GetInstance()->GetRankedMatchEndData();
}

// What only time can bring: an answer, a connection, and from the mediator the leave to come in, a match and what it
// has brought.
bool IsAnswerAwaited() {
  auto mediator = GetMediatorSocketConnectionState();
  // The watching screen stays on the splash screen, and asks the mediator nothing there.
  const bool isStarting = BaseController::IsCurrentActivity(ActivityType::SPLASH) &&
                          !dynamic_cast<VexoTvFragment*>(BaseController::GetCurrentFragment());
  bool isMediatorAsked =
      mediator == SocketConnectionState::CONNECTED &&
      (isStarting || ProgressDialog::IsProgressDialogActive() || IsSearching() || IsResultAwaited());
  return isMediatorAsked || mediator == SocketConnectionState::CONNECTING ||
         GetChatSocketConnectionState() == SocketConnectionState::CONNECTING ||
         ApiManager::GetInstance()->IsWaiting() || AddressableManager::GetInstance()->IsInitializing();
}

// A screen that is opened alone has no servers: what its sample doesn't answer stays unanswered.
struct NobodyToAsk final : BaseController, ApiListener {
  void OnAwake() override {
    BaseController::OnAwake();
    ApiManager::GetInstance()->AddListener(*this);
  }
  void OnApiRequestSend(ApiMethodType, const Ref<ApiRequest>& request) override { CancelApiRequest(request); }
  void OnDestroyed() override {
    ApiManager::GetInstance()->RemoveListener(*this);
    BaseController::OnDestroyed();
  }
};
REGISTER(NobodyToAsk, BaseController);

// However the game ends, its threads have to end before the program does.
struct Ending {
  ~Ending() {
    Loop::Shutdown();
    Screen::Close();
  }
};

}  // namespace

void Runner::OpenTemplate(const std::string& name) {
  BaseController::CreateController<NobodyToAsk>(true);
  BaseController::CreatePrefab("SceneRoot", nullptr)->FindChild("Activity")->AddComponent<BaseActivity>();
  Sample::Show(name);
}

void Runner::Open(const Options& options, bool isForPicture) {
  // Nobody asks a picture's window to close: Ctrl+C ends the program itself.
  if (isForPicture) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  Platform::SetDevice(options.device);
  Screen::Open("Vexokick", options.width, options.height);
  if (!isForPicture && !Screen::IsWatched()) {
    throw std::runtime_error(
        "There is no display to play on. ./play --shot FILE.png takes a picture of the game without one.");
  }
  Microphone::TakeFrom(options.microphone);
  VoiceStream::KeepIn(options.speaker);
  for (const Options::Tap& tap : options.taps) {
    Pointer::Tap({tap.place.x, float(options.height) - tap.place.y}, tap.time);
  }
  bool isFromStart = options.scene.empty() && options.screen.empty();
  // A screen that is opened by itself is a developer's; else the game begins where it should.
  ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = ProjectSettings::GAMEPLAY_TEST_ENABLED = !isFromStart;
  for (bool* isOn : options.switches) *isOn = true;
  App::Launch(isForPicture && !isFromStart);
  if (isFromStart) return;
  SignInSamplePlayer();
  const bool isPitchShown = options.scene == ActivityType::GAMEPLAY_TEST->sceneName;
  if (isForPicture && isPitchShown && options.taps.empty()) GamePlayTestActivity::LetBotsPlay();
  if (options.scene == ActivityType::GAME->sceneName) {
    if (isForPicture) Random::ForSpreading() = Random();  // the bots play the same match each time
    Loop::AtEndOfFrame([] {                               // when everybody listens
      FindSampleMatch(MakeSampleRankedLobby(*MapType::STREETBALL_CLASSIC_3V3));
    });
  } else if (!options.scene.empty()) {
    Scenes::Load(options.scene, SceneMode::SINGLE, [](Scene scene) {
      if (!scene.IsValid()) Loop::Quit();
    });
  } else {
    OpenTemplate(options.screen);
  }
}

void Runner::Play(const Options& options) {
  const Ending ending;
  Open(options, false);
  // Not for shots, which are the same everywhere.
  Random::ForLooks() = Random(SDL_GetPerformanceCounter());
  double before = Clock::GetRealTime(), next = before;
  while (!Loop::IsQuitting()) {
    WindowEvents::Poll();
    double now = Clock::GetRealTime();
    Loop::Frame(float(now - before));
    before = now;
    // A slow frame isn't made up for. SDL_Delay only knows whole milliseconds.
    const double end = Clock::GetRealTime();
    next = std::max(next + 1.0 / Clock::GetTargetFrameRate(), end);
    std::this_thread::sleep_for(std::chrono::duration<double>(next - end));
  }
}

void Runner::Step() {
  static float sDelay = 0;  // of the last frame; a match on a game server doesn't wait for it
  const double before = Clock::GetRealTime();
  Loop::Frame(STEP + std::exchange(sDelay, 0.f));
  const float left = float(before + STEP - Clock::GetRealTime());
  const bool isOnServer = GameSocketManager::GetInstance()->IsConnected();
  if (left < 0 && isOnServer) sDelay = std::min(-left, LONGEST_DELAY);
  if (left <= 0) return;
  if (isOnServer || IsAnswerAwaited()) {
    SDL_Delay(Uint32(left * 1000));
  } else if (BaseController::IsCurrentActivity(ActivityType::MAIN)) {
    SDL_Delay(1);  // where the servers have a word at any time
  }
}

Picture Runner::TakeShot(const Options& options) {
  const Ending ending;
  Open(options, true);
  int count = std::max(1, int(options.seconds / STEP + 0.5f));
  for (int i = 0; i < count && !Loop::IsQuitting(); i++) {
    Step();
  }
  if (Loop::IsQuitting()) throw std::runtime_error("the game ended before the picture was taken");
  return Screen::GetPicture();
}

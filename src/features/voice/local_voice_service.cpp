#include <map>
#include <nlohmann/json.hpp>

#include "api/api_manager.h"
#include "core/device/project_settings.h"
#include "engine/log.h"
#include "engine/voice_stream.h"
#include "features/voice/voice_service.h"
#include "model/base64.h"
#include "net/json_socket.h"

namespace {

using Json = nlohmann::json;

// Our own service stands beside the chat, and is asked as servers/voice.mjs says. It needs no host and no account of its
// own: the player's token is enough.
class LocalVoiceService final : public VoiceService, JsonSocket {
 public:
  LocalVoiceService() : JsonSocket(10000) {}

  bool IsCoreInitialized() const override { return true; }
  void InitializeCore(Done done) override { done(""); }
  bool IsSignedIn() const override { return true; }
  void SignInAnonymously(Done done) override { done(""); }
  void Initialize(Done done) override { done(""); }

  bool IsLoggedIn() const override { return GetConnectionState() == SocketConnectionState::CONNECTED; }
  void LogIn(const std::string&, const std::string&, Done done) override {
    mAsked = std::move(done);
    Connect(ApiManager::GetInstance()->GetAuthorizationToken());
  }
  void LogOut(Done done) override {
    Disconnect();
    done("");
  }

  void JoinGroupChannel(const std::string& name, Done done) override {
    Ask({{"join", name}}, std::move(done));
  }
  void LeaveAllChannels(Done done) override { Ask({{"leave", true}}, std::move(done)); }

  void SetInputMuted(bool isMuted) override { mMicrophone = isMuted ? nullptr : Microphone::Open(); }
  void SetOutputMuted(bool isMuted) override {
    mIsOutputMuted = isMuted;
    mVoices.clear();
  }

  // Small pieces would cost more on their way than they hold.
  void Update() override {
    if (!mMicrophone) return;
    const SoundSamples heard = mMicrophone->Read();
    mRecorded.insert(mRecorded.end(), heard.begin(), heard.end());
    if (mRecorded.size() < VoiceStream::RATE / 25) return;
    if (mIsInChannel) {
      const std::string bytes(reinterpret_cast<const char*>(mRecorded.data()),
                              mRecorded.size() * sizeof(int16_t));
      SendJson(Json{{"sound", ToBase64(bytes)}}.dump());
    }
    mRecorded.clear();
  }

 private:
  void Play(int speaker, const std::string& bytes) {
    if (mIsOutputMuted) return;
    SoundSamples samples(bytes.size() / sizeof(int16_t));
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(int16_t));
    mVoices[speaker].Write(samples);
  }

  void Ask(const Json& question, Done done) {
    if (!IsLoggedIn()) return done("not logged in");
    mAsked = std::move(done);
    SendJson(question.dump());
  }
  // One question is asked at a time.
  void Answer(const std::string& error) {
    if (const Done done = std::exchange(mAsked, nullptr)) done(error);
  }

  void Handle(const Json& message) {
    if (message.contains("sound"))
      return Play(message.value("from", 0), FromBase64(message.value("sound", "")));
    mIsInChannel = message.contains("joined");
    if (!mIsInChannel) mVoices.clear();
    Answer(message.contains("refused") ? "the channel is another room's" : "");
  }

  const std::string& GetUrl() const override {
    mUrl = ProjectSettings::CHAT_SOCKET_URL + "/voice/";
    return mUrl;
  }
  void OnSocketConnect() override {
    onLoggedIn();
    Answer("");
  }
  void OnSocketConnectFail(const std::string& error) override { Answer(error); }
  void OnSocketDisconnect(bool) override {
    mIsInChannel = false;
    mVoices.clear();
    mMicrophone = nullptr;
    onLoggedOut();
    Answer("the connection was lost");
  }
  void OnReceive(const std::string& json) override {
    InvokeForThisConnection([this, message = Json::parse(json)] { Handle(message); });
  }
  void LogConnecting() override { Log(".Connect"); }
  void Log(const std::string& text) override { ::Log::Write(LogType::INFO, "VoiceService" + text); }

  Done mAsked;  // who waits for the answer
  bool mIsInChannel = false, mIsOutputMuted = true;
  std::unique_ptr<Microphone> mMicrophone;  // null while it is muted
  SoundSamples mRecorded;
  std::map<int, VoiceStream> mVoices;  // by who speaks
  mutable std::string mUrl;
};

}  // namespace

std::unique_ptr<VoiceService> VoiceService::Create() { return std::make_unique<LocalVoiceService>(); }

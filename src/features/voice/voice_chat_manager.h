#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "features/voice/microphone_permission.h"

// The player's two switches, to hear the others and to be heard, and the channel that goes with their room. Whenever
// either may have changed, VoiceServiceManager is asked for the channel, or to leave all when there is none, nobody is
// there, or both are off. Each start of the game begins with both off, and so does each account.
class VoiceChatManager final : public BaseManager<VoiceChatManager>,
                               public LifecycleListener,
                               public MediatorSocketListener,
                               public LobbyListener,
                               public PartyListener,
                               public PublicRoomListener,
                               public GameListener {
 public:
  static inline const Event<bool> EVENT_MIC_STATE_CHANGED, EVENT_AUDIO_STATE_CHANGED;

  bool IsAudioEnabled() const { return mIsAudioEnabled; }
  bool IsMicEnabled() const { return mIsMicEnabled; }
  void SetAudioEnabled(bool isEnabled);
  void SetMicEnabled(bool isEnabled);  // asks for the permission first, where there is none yet
  void ToggleAudioEnabled() { SetAudioEnabled(!mIsAudioEnabled); }
  void ToggleMicEnabled() { SetMicEnabled(!mIsMicEnabled); }

  // A party has one, a lobby until its match begins; in a match each side has its own. Empty: none.
  static std::string GetChannelNameForCurrentRoom();
  // Without anybody to talk to there are no buttons, so that nothing may be on either.
  static bool IsAnybodyThere();

  void Hear(Ears& on) override;
  void OnStart() override;
  void OnAControllerStart(BaseController& baseController) override;
  void OnMediatorSocketDisconnect(bool isManuelDisconnect) override;
  void OnLobbyCreated(const Ref<Lobby>&) override { RefreshVoiceConnection(); }
  void OnLobbyMeJoined(const Ref<Lobby>&) override { RefreshVoiceConnection(); }
  void OnLobbyMeLeft() override { RefreshVoiceConnection(); }
  void OnLobbyPlayerKicked(const Ref<Player>& player) override;
  void OnPartyCreated(const Ref<Party>&) override { RefreshVoiceConnection(); }
  void OnPartyMeJoined(const Ref<Party>&) override { RefreshVoiceConnection(); }
  void OnPartyMeLeft() override { RefreshVoiceConnection(); }
  void OnPartyPlayerJoined(const Ref<Player>&) override { RefreshVoiceConnection(); }
  void OnPartyPlayerLeft(const Ref<Party>&, const Ref<Player>&) override { RefreshVoiceConnection(); }
  void OnPartyPlayerKicked(const Ref<Player>&) override { RefreshVoiceConnection(); }
  void OnPublicRoomMeJoined(const Ref<PublicRoom>&) override { RefreshVoiceConnection(); }
  void OnPublicRoomMeLeft() override { RefreshVoiceConnection(); }
  void OnPublicRoomClosed() override { RefreshVoiceConnection(); }
  void OnGameMeJoined(const Ref<Match>&) override { RefreshVoiceConnection(); }  // only now my side is known
  void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) override;

 private:
  void RefreshVoiceConnection();
  void ApplyMic();

  void RequestPermission();
  void HandlePermission(MicrophonePermission::Answer answer);
  static void ShowPermissionDeniedAlert();
  static void ShowPermissionDeniedForGoodAlert();
  static void OpenAppSettings();

  bool mIsAudioEnabled = false, mIsMicEnabled = false;
  bool mIsPermissionAwaited = false;
};

#include "features/voice/voice_chat_manager.h"

#include "core/controller/ears.h"
#include "core/device/main_thread.h"
#include "core/tools/string_key.h"
#include "features/account/login_manager.h"
#include "features/start/config_manager.h"
#include "features/voice/voice_service_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(VoiceChatManager);

using Answer = MicrophonePermission::Answer;

void VoiceChatManager::Hear(Ears& on) {
  on(LoginManager::EVENT_LOGGED_OUT, [this] {
    SetMicEnabled(false);
    SetAudioEnabled(false);
  });
  // The servers may have switched voice off, or on again: its channel goes with the buttons.
  on(ConfigManager::EVENT_CONFIG_RECEIVED, [this] { SetAudioEnabled(mIsAudioEnabled); });
}

void VoiceChatManager::OnStart() {
  BaseManager::OnStart();
  SetAudioEnabled(mIsAudioEnabled);
  SetMicEnabled(mIsMicEnabled);
}

// ---- The switches

void VoiceChatManager::SetAudioEnabled(bool isEnabled) {
  mIsAudioEnabled = isEnabled;
  SendEvent(EVENT_AUDIO_STATE_CHANGED, isEnabled);
  VoiceServiceManager::GetInstance()->SetAudioEnabled(isEnabled);
  RefreshVoiceConnection();
}

void VoiceChatManager::SetMicEnabled(bool isEnabled) {
  mIsMicEnabled = isEnabled;
  if (isEnabled && !MicrophonePermission::sInstance->IsGranted()) return RequestPermission();
  ApplyMic();
}

void VoiceChatManager::ApplyMic() {
  SendEvent(EVENT_MIC_STATE_CHANGED, mIsMicEnabled);
  VoiceServiceManager::GetInstance()->SetMicEnabled(mIsMicEnabled);
  RefreshVoiceConnection();
}

// ---- The channel

std::string VoiceChatManager::GetChannelNameForCurrentRoom() {
  const std::string team = "_" + std::string(GetName(GetMyTeam()));
  switch (GetRoomType()) {
    case RoomType::PUBLIC:
      return "public_" + GetPublicRoom()->id + team;
    case RoomType::RANKED:
      return GetRankedLobby() ? "rankedlobby_" + GetRankedLobby()->id + team : "party_" + GetParty()->id;
    case RoomType::LOBBY:
      return "lobby_" + GetLobby()->id + (GetLobby()->gameServer ? team : "");
    case RoomType::NONE:
      return "";
  }
  return "";
}

bool VoiceChatManager::IsAnybodyThere() {
  const RoomType room = GetRoomType();
  if (room != RoomType::RANKED) return room != RoomType::NONE;
  if (GetParty() && GetParty()->players.size() > 1) return true;
  const Ref<Player> me = GetMyPlayer();
  return me && GetTeamPlayers(me->team).size() > 1;
}

void VoiceChatManager::RefreshVoiceConnection() {
  const std::string channelName = GetChannelNameForCurrentRoom();
  if (!channelName.empty() && IsAnybodyThere() && (mIsAudioEnabled || mIsMicEnabled))
    VoiceServiceManager::GetInstance()->Join(channelName);
  else
    VoiceServiceManager::GetInstance()->Close();
  if (mIsMicEnabled && !MicrophonePermission::sInstance->IsGranted()) RequestPermission();
}

void VoiceChatManager::OnAControllerStart(BaseController& baseController) {
  const ActivityType* type = BaseActivity::TypeOf(baseController);
  if (type == ActivityType::MAIN || type == ActivityType::GAME) RefreshVoiceConnection();
}

// The room may still be known.
void VoiceChatManager::OnMediatorSocketDisconnect(bool) { VoiceServiceManager::GetInstance()->Close(); }

void VoiceChatManager::OnLobbyPlayerKicked(const Ref<Player>& player) {
  if (player->IsMe()) RefreshVoiceConnection();
}

void VoiceChatManager::OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) {
  if (matchPlayer->IsMe()) RefreshVoiceConnection();
}

// ---- The permission

void VoiceChatManager::RequestPermission() {
  if (std::exchange(mIsPermissionAwaited, true)) return;
  L::E("VoiceChatManager.RequestPermission Started");
  MicrophonePermission::sInstance->Request([self = Handle<VoiceChatManager>(this)](Answer answer) {
    MainThread::Invoke([=] {
      if (self) self->HandlePermission(answer);
    });
  });
}

void VoiceChatManager::HandlePermission(Answer answer) {
  L::E("VoiceChatManager.RequestPermission Finished");
  mIsPermissionAwaited = false;
  if (answer == Answer::DENIED) ShowPermissionDeniedAlert();
  if (answer == Answer::DENIED_FOR_GOOD) ShowPermissionDeniedForGoodAlert();
  if (!mIsMicEnabled) return;  // the player has thought better of it meanwhile
  mIsMicEnabled = answer == Answer::GRANTED;
  ApplyMic();
}

void VoiceChatManager::ShowPermissionDeniedAlert() {
  AlertDialog::Show(GetString(StringKey::VOICE_CHAT_MANAGER_DONT_ASK_AGAIN_ALERT_TITLE),
                    GetString(StringKey::VOICE_CHAT_MANAGER_PERMISSION_DENIED_MESSAGE))
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK));
}

void VoiceChatManager::ShowPermissionDeniedForGoodAlert() {
  AlertDialog::Show(GetString(StringKey::VOICE_CHAT_MANAGER_DONT_ASK_AGAIN_ALERT_TITLE),
                    GetString(StringKey::VOICE_CHAT_MANAGER_DONT_ASK_AGAIN_ALERT_MESSAGE))
      .SetPositiveButton(GetString(StringKey::VOICE_CHAT_MANAGER_DONT_ASK_AGAIN_ALERT_BUTTON),
                         [] { OpenAppSettings(); })
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_CANCEL));
}

void VoiceChatManager::OpenAppSettings() {
  try {
    MicrophonePermission::sInstance->OpenAppSettings();
  } catch (const std::exception& error) {
    L::E("OpenSettings Error: ", error.what());
  }
}

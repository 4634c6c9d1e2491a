#pragma once

#include "core/controller/listeners.h"
#include "engine/image.h"
#include "ui/view.h"

// The two switches of VoiceChatManager, on every screen of a room; hidden where there is nobody to talk to.
class VoiceChatLayout final : public BaseController,
                              public LobbyListener,
                              public PartyListener,
                              public PublicRoomListener {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

  void OnPartyCreated(const Ref<Party>&) override { RefreshVisibility(); }
  void OnPartyMeJoined(const Ref<Party>&) override { RefreshVisibility(); }
  void OnPartyMeLeft() override { RefreshVisibility(); }
  void OnPartyPlayerJoined(const Ref<Player>&) override { RefreshVisibility(); }
  void OnPartyPlayerLeft(const Ref<Party>&, const Ref<Player>&) override { RefreshVisibility(); }
  void OnPartyPlayerKicked(const Ref<Player>&) override { RefreshVisibility(); }
  void OnPartyMatchMakingStarted() override { RefreshVisibility(); }
  void OnPartyMatchMakingCanceled() override { RefreshVisibility(); }
  void OnPublicRoomMeJoined(const Ref<PublicRoom>&) override { RefreshVisibility(); }
  void OnPublicRoomMeLeft() override { RefreshVisibility(); }
  void OnPublicRoomClosed() override { RefreshVisibility(); }
  void OnLobbyCreated(const Ref<Lobby>&) override { RefreshVisibility(); }
  void OnLobbyMeJoined(const Ref<Lobby>&) override { RefreshVisibility(); }
  void OnLobbyMeLeft() override { RefreshVisibility(); }
  void OnLobbyPlayerKicked(const Ref<Player>&) override { RefreshVisibility(); }

 private:
  void RefreshVisibility();

  Child<View> vMic{this, "Mic"}, vAudio{this, "Audio"};
  Child<Image> imgMic{this, "Mic"}, imgAudio{this, "Audio"};
};

#pragma once

#include "core/controller/listeners.h"
#include "features/party/main_fragment_character_layout.h"
#include "ui/tap_guard.h"
#include "ui/widgets/default_button.h"

// The players' own part of the main screen: who plays along, and the buttons that start a match and call it off.
// There are three places beside mine, numbered from left to right; the third is mine.
class MainFragmentPartyLayout final : public BaseLayout, public LifecycleListener, public PartyListener {
 public:
  void Refresh();

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnResume() override;
  bool OnBackPress() override;
  void OnPartyCreated(const Ref<Party>& party) override;
  void OnPartyMeJoined(const Ref<Party>& party) override;
  void OnPartyMeLeft() override;
  void OnPartyPlayerJoined(const Ref<Player>& player) override;
  void OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) override;
  void OnPartyPlayerKicked(const Ref<Player>& player) override;
  void OnPartyPlayerReady(const Ref<Player>& player) override;
  void OnPartyPlayerUnready(const Ref<Player>& player) override;
  void OnPartyMatchMakingStarted() override;
  void OnPartyMatchMakingCanceled() override;
  void OnRankedLobbySomePlayersCouldNotConnectToGameServer() override;
  void OnRankedLobbyMatchFailed() override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  void SetSearching(bool isSearching);
  void CallOff();
  void ShowLeaveAlert();
  static void OpenRooms();
  static bool IsWithOthers();

  Child<MainFragmentCharacterLayout> characterLayout1{this, "Character1"};
  Child<MainFragmentCharacterLayout> characterLayout2{this, "Character2"};
  Child<MainFragmentCharacterLayout> characterLayoutMe{this, "Me"};
  Child<MainFragmentCharacterLayout> characterLayout4{this, "Character4"};
  Child<View> vSlot1{this, "Slot1"}, vSlot2{this, "Slot2"}, vSlot4{this, "Slot4"};
  Child<Node> trPlay{this, "Play"};
  Child<DefaultButton> btnPlay{this, "PlayButton"};
  Child<DefaultButton> btnReady{this, "ReadyButton"};
  Child<DefaultButton> btnUnready{this, "UnreadyButton"};
  Child<DefaultButton> btnCancel{this, "CancelButton"};
  Child<DefaultButton> btnRooms{this, "Rooms"};
  Child<DefaultButton> btnLeaveTeam{this, "LeaveTeamButton"};

  bool mIsSearching = false;
  TapGuard mTapGuard;
};

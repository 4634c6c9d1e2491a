#pragma once

#include "model/rooms/records.h"
#include "ui/base_dialog.h"
#include "ui/widgets/check_box.h"
#include "ui/widgets/player_card_layout.h"

class BaseActivity;

// The invitations that I have got, one after the other, those into parties first. Accepting one drops the
// others; who rejects may also have peace for a while.
class InvitationDialog final : public BaseDialog, public CheckBox::Listener {
 public:
  // They join the queue of the dialog that is open, if there is one.
  static void Show(BaseActivity& activity, const List<Ref<PartyInvitation>>& partyInvitations);
  static void Show(BaseActivity& activity, const List<Ref<LobbyInvitation>>& lobbyInvitations);

  void SetListeners() override;
  void PrepareUi() override;
  void StartShowAnimation() override {}  // each invitation has its own
  void OnCheckboxCheckedChange(CheckBox& checkBox, bool isChecked) override {
    btnAccept->SetEnable(!isChecked);
  }

 private:
  static InvitationDialog& Get(BaseActivity& activity);
  void ShowNext();
  void ShowSender(const char* titleKey, const Ref<Player>& sender);
  void Accept();
  void Reject();

  Child<TextView> tvTitle{this, "Title/Text"}, tvClub{this, "Club"};
  Child<Node> trPanel{this, "Panel"};
  Child<PlayerCardLayout> playerCard{this, "UserInfo"};
  Child<CheckBox> cbMute{this, "MuteCheckbox"};
  Child<View> btnAccept{this, "AcceptButton"}, btnReject{this, "RejectButton"};

  static inline Handle<InvitationDialog> sInstance;

  std::vector<Ref<PartyInvitation>> mPartyInvitations;
  std::vector<Ref<LobbyInvitation>> mLobbyInvitations;
  Ref<PartyInvitation> mCurrentPartyInvitation;  // one of the two is shown
  Ref<LobbyInvitation> mCurrentLobbyInvitation;
};

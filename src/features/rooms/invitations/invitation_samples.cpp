/*
 * Opens the invitation dialog with one invitation, for a party or a lobby, and the invite dialog
 * after BringSamplePeople has prepared its people.
 */
#include "features/rooms/invitations/invitation_dialog.h"
#include "features/rooms/invitations/invite_dialog.h"
#include "features/samples/sample_people.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

BaseActivity& GetActivity() { return *BaseController::GetCurrentActivity(); }

template <class Invitation>
void ShowInvitation() {
  StartSampleSeason();
  auto invitation = std::make_shared<Invitation>();
  // Needed for more than looks: the dialog's queue leaves out an invitation without a sender, and
  // with nothing in it the dialog would hide itself.
  invitation->senderPlayer = MakeSamplePlayer(3);
  invitation->senderPlayer->club = std::make_shared<Club>();
  invitation->senderPlayer->club->name = "Harbour FC";
  InvitationDialog::Show(GetActivity(), List<Ref<Invitation>>{invitation});
}

const Sample SAMPLES[] = {
    {"InvitationDialog", ShowInvitation<PartyInvitation>},
    {"InvitationDialogLobby", ShowInvitation<LobbyInvitation>},
    {"InviteDialog",
     [] {
       BringSamplePeople();
       InviteDialog::Show(GetActivity());
     }},
};

}  // namespace

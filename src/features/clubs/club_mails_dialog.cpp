/*
 * Lists the mails of the player's club and sends new ones. The list loads when its layout is ready
 * and again on a push or a mediator notice, and each answer replaces what it held. The sending
 * dialog supplies the club's requests and checks to a shared base, and hands the outcome back to
 * it. A mail that was sent joins an open list straight from its request, without another load.
 */
#include "features/clubs/club_mails_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "core/tools/layout_extension.h"
#include "core/tools/string_extension.h"
#include "core/tools/string_key.h"
#include "core/tools/validation_utils.h"
#include "engine/characters.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/notices/records.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/groups/group_mail_row.h"

REGISTER(ClubMailsDialog, BaseDialog);
REGISTER(SendClubMailDialog, SendGroupMailDialog);

// ---- The list

void ClubMailsDialog::Show(BaseActivity& activity) {
  CreateDialog<ClubMailsDialog>(&activity).SetCancelable(true);
}

void ClubMailsDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  // Heard by type, so the answer to the sending dialog's own check refreshes this list as well.
  on([this](const GetClubMailsResponse& response) {
    mClubMails = response.clubNotices;
    ShowMails();
  });
  on(&ClubMailsDialog::HandleSent);
  on(PushDataType::CLUB_MAIL, &ClubMailsDialog::Load);
  on(MediatorSocketDataType::CLUB_OWNER_SENT_MAIL, &ClubMailsDialog::Load);
}

void ClubMailsDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnNewMail->SetOnClickAction([this] { SendClubMailDialog::Show(*GetActivity()); });
}

void ClubMailsDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  btnNewMail->SetVisible(GetClub() && GetClub()->IsMeOwnerOrAdmin());
  // Hidden until ShowMails runs: before the first answer an empty list doesn't yet mean that there
  // are no mails.
  tvEmptyListMessage->SetActive(false);
}

void ClubMailsDialog::OnLayoutReady() {
  BaseDialog::OnLayoutReady();
  Load();
}

void ClubMailsDialog::Load() { SendApiRequest(std::make_shared<GetClubMailsRequest>()); }

// The mail is put together from the request, with the player as its sender and the present time.
// It goes to the front to keep the newest first, and stays until the next answer replaces the
// list.
void ClubMailsDialog::HandleSent(const SendClubMailRequest& request, const SendClubMailResponse&) {
  auto mail = std::make_shared<ClubMail>();
  mail->user = known.user;
  mail->createDate = DateUtils::GetEpochTimeSec();
  mail->message = request.message;
  mail->isRead = true;
  mClubMails.insert(mClubMails.begin(), mail);
  ShowMails();
}

void ClubMailsDialog::ShowMails() {
  tvEmptyListMessage->SetActive(mClubMails.empty());
  GroupMailRow::Fill(*trListContent, mClubMails);
}

// ---- A new one

void SendClubMailDialog::Show(BaseActivity& activity) {
  auto& dialog = CreateDialog<SendClubMailDialog>(&activity);
  dialog.SetCancelable(true);
  // Fixed at opening, so the mail still goes to this club if the player's club changes while they
  // write. Without a club the id stays 0.
  if (GetClub()) dialog.mClubId = GetClub()->id;
}

void SendClubMailDialog::Hear(Ears& on) {
  SendGroupMailDialog::Hear(on);
  // These are tied to the dialog's own requests, mSent and mCheck, which Send and AskForMails
  // replace each time.
  on(mSent, [this](const SendClubMailResponse&) { Finish(); });
  // When the outcome isn't known the mail may have gone out all the same, so the base is told
  // which case it is.
  on(mSent,
     [this](const Failed<SendClubMailRequest>& failed) { NotifyFailure(failed.response.IsOutcomeKnown()); });
  on(mCheck, [this](const GetClubMailsResponse& response) { NotifyMails(response.clubNotices); });
  on(mCheck, [this](const Failed<GetClubMailsRequest>&) { NotifyNoMails(); });
}

std::string SendClubMailDialog::Clean(const std::string& message) const {
  return Trim(ValidationUtils::ClearHtmlTags(message, true));
}

std::string SendClubMailDialog::FindFault(const std::string& message) const {
  // Counted in UTF-16 units, where many emoji take two: three of those make 6 and pass the minimum
  // of 5, four plain letters don't.
  const int length = int(CountUtf16(message));
  if (length < MIN_MESSAGE_LENGTH || length > MAX_MESSAGE_LENGTH)
    return GetString(StringKey::SEND_CLUB_MAIL_DIALOG_MESSAGE_LENGTH_VALIDATION_MESSAGE, MIN_MESSAGE_LENGTH,
                     MAX_MESSAGE_LENGTH);
  if (ValidationUtils::IsContainsBadword(message))
    return GetString(StringKey::SEND_CLUB_MAIL_DIALOG_MESSAGE_BADWORD_VALIDATION_MESSAGE);
  return "";
}

void SendClubMailDialog::Send(const std::string& message) {
  mSent = std::make_shared<SendClubMailRequest>();
  mSent->clubId = mClubId;
  mSent->message = message;
  SendApiRequest(mSent, Progress::SHOWN);
}

void SendClubMailDialog::AskForMails() {
  mCheck = std::make_shared<Quiet<GetClubMailsRequest>>();
  SendApiRequest(mCheck, Progress::SHOWN);
}

void SendClubMailDialog::Finish() {
  // Whoever receives this counts one more unread mail in ClubManager, and an open list loads
  // again.
  SendMediatorSocketData(MediatorSocketDataType::CLUB_OWNER_SENT_MAIL);
  Hide();
}

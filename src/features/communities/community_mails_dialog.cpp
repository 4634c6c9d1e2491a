#include "features/communities/community_mails_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "model/communities/records.h"
#include "model/communities/requests.h"
#include "model/communities/responses.h"
#include "model/notices/records.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/groups/group_mail_row.h"

REGISTER(CommunityMailsDialog, BaseDialog);
REGISTER(SendCommunityMailDialog, SendGroupMailDialog);

// ---- The list

void CommunityMailsDialog::Show(BaseActivity& activity, const Ref<Community>& community) {
  auto& dialog = CreateDialog<CommunityMailsDialog>(&activity);
  dialog.SetCancelable(true);
  dialog.mCommunity = community;
}

void CommunityMailsDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(&CommunityMailsDialog::ShowMails);
  on([this](const SendCommunityMailRequest&, const BaseResponse&) { Load(); });
  on(PushDataType::COMMUNITY_MAIL, &CommunityMailsDialog::Load);
}

void CommunityMailsDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnNewMail->SetOnClickAction([this] { SendCommunityMailDialog::Show(*GetActivity(), mCommunity); });
}

void CommunityMailsDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  btnNewMail->SetVisible(mCommunity->IsMeOwnerOrAdmin());
  tvEmpty->SetActive(false);
}

void CommunityMailsDialog::OnLayoutReady() {
  BaseDialog::OnLayoutReady();
  Load();
}

void CommunityMailsDialog::Load() {
  auto request = std::make_shared<GetCommunityMailsRequest>();
  request->communityId = mCommunity->id;
  SendApiRequest(request);
}

void CommunityMailsDialog::ShowMails(const GetCommunityMailsRequest& request,
                                     const GetCommunityMailsResponse& response) {
  if (request.communityId != mCommunity->id) return;
  tvEmpty->SetActive(response.communityNotices.empty());
  GroupMailRow::Fill(*trListContent, response.communityNotices);
}

// ---- A new one

void SendCommunityMailDialog::Show(BaseActivity& activity, const Ref<Community>& community) {
  auto& dialog = CreateDialog<SendCommunityMailDialog>(&activity);
  dialog.SetCancelable(true);
  dialog.mCommunity = community;
}

void SendCommunityMailDialog::Hear(Ears& on) {
  SendGroupMailDialog::Hear(on);
  on(mSent, [this](const SendCommunityMailRequest&, const BaseResponse&) { Finish(); });
  on(mSent, [this](const Failed<SendCommunityMailRequest>& failed) {
    NotifyFailure(failed.response.IsOutcomeKnown());
  });
  on(mCheck, [this](const GetCommunityMailsResponse& response) { NotifyMails(response.communityNotices); });
  on(mCheck, [this](const Failed<GetCommunityMailsRequest>&) { NotifyNoMails(); });
}

std::string SendCommunityMailDialog::FindFault(const std::string& message) const {
  return message.empty() ? GetString(StringKey::SEND_COMMUNITY_MAIL_DIALOG_VALIDATION_MESSAGE) : "";
}

void SendCommunityMailDialog::Send(const std::string& message) {
  mSent = std::make_shared<SendCommunityMailRequest>();
  mSent->communityId = mCommunity->id;
  mSent->message = message;
  SendApiRequest(mSent, Progress::SHOWN);
}

void SendCommunityMailDialog::AskForMails() {
  mCheck = std::make_shared<Quiet<GetCommunityMailsRequest>>();
  mCheck->communityId = mCommunity->id;
  SendApiRequest(mCheck, Progress::SHOWN);
}

#pragma once

#include "ui/groups/send_group_mail_dialog.h"

class BaseActivity;
struct ClubMail;
struct GetClubMailsRequest;
struct GetClubMailsResponse;
struct SendClubMailRequest;
struct SendClubMailResponse;

// What those who run my club have written to all, the newest first. To open it is to read them.
class ClubMailsDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  void Load();
  void HandleSent(const SendClubMailRequest& request, const SendClubMailResponse& response);
  void ShowMails();

  Child<Node> trListContent{this, "List/Content"}, tvEmptyListMessage{this, "Empty"};
  Child<View> btnNewMail{this, "NewMailButton"};

  List<Ref<ClubMail>> mClubMails;
};

// Writes one.
class SendClubMailDialog final : public SendGroupMailDialog {
 public:
  static constexpr int MIN_MESSAGE_LENGTH = 5, MAX_MESSAGE_LENGTH = 300;  // UTF-16 units

  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;

 private:
  std::string Clean(const std::string& message) const override;
  std::string FindFault(const std::string& message) const override;
  void Send(const std::string& message) override;
  void AskForMails() override;
  void Finish() override;

  int mClubId = 0;  // the servers refuse who is out of it by now, and the text stays
  Ref<SendClubMailRequest> mSent;
  Ref<GetClubMailsRequest> mCheck;
};

#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/text_area.h"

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

// Writes one. It stays open until the mail has been sent. When the answer is lost, it looks among the mails for what has become of
// this one: nobody gets it twice.
class SendClubMailDialog final : public BaseDialog {
 public:
  static constexpr int MIN_MESSAGE_LENGTH = 5, MAX_MESSAGE_LENGTH = 300;  // UTF-16 units

  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void SetListeners() override;

 private:
  void Send();
  void Check();
  void HandleMails(const GetClubMailsRequest& request, const GetClubMailsResponse& response);
  void Finish();

  Child<DefaultButton> btnSend{this, "SendButton"};
  Child<TextArea> taMessage{this, "Message"};

  Ref<SendClubMailRequest> mSent;   // until it is known what has become of it
  Ref<GetClubMailsRequest> mCheck;  // which asks for that
  int64_t mSentTime = 0;
};

#pragma once

#include "ui/groups/send_group_mail_dialog.h"

class BaseActivity;
struct Community;
struct GetCommunityMailsRequest;
struct GetCommunityMailsResponse;
struct SendCommunityMailRequest;

// What is new in a community, the newest first. To open it is to read them.
class CommunityMailsDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity, const Ref<Community>& community);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  void Load();
  void ShowMails(const GetCommunityMailsRequest& request, const GetCommunityMailsResponse& response);

  Child<Node> trListContent{this, "List/Content"}, tvEmpty{this, "Empty"};
  Child<View> btnNewMail{this, "NewMailButton"};

  Ref<Community> mCommunity;
};

// Writes something new.
class SendCommunityMailDialog final : public SendGroupMailDialog {
 public:
  static void Show(BaseActivity& activity, const Ref<Community>& community);

  void Hear(Ears& on) override;

 private:
  std::string FindFault(const std::string& message) const override;
  void Send(const std::string& message) override;
  void AskForMails() override;

  Ref<Community> mCommunity;
  Ref<SendCommunityMailRequest> mSent;
  Ref<GetCommunityMailsRequest> mCheck;
};

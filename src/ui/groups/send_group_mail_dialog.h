#pragma once

#include "model/account/user_records.h"
#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/text_area.h"

// Writes to everybody in a group. It stays open until the mail has been sent. When the answer is lost, it looks among the mails for
// what has become of this one: nobody gets it twice.
class SendGroupMailDialog : public BaseDialog {
 public:
  void SetListeners() override;

 protected:
  virtual std::string Clean(const std::string& message) const { return message; }  // as it is sent
  virtual std::string FindFault(
      const std::string& message) const = 0;  // what the player is told; empty if there is none
  virtual void Send(const std::string& message) = 0;
  virtual void AskForMails() = 0;
  virtual void Finish() { Hide(); }

  // What comes of the two.
  void NotifyFailure(bool isOutcomeKnown);
  void NotifyNoMails() { btnSend->SetEnable(true); }
  template <class Mail>
  void NotifyMails(const std::vector<Ref<Mail>>& mails) {
    for (const Ref<Mail>& mail : mails) {
      if (mail->user && mail->user->IsMe() && IsMine(mail->message, mail->createDate)) return Finish();
    }
    NotifyFailure(true);
  }

 private:
  void SendOrCheck();
  void Check();
  bool IsMine(const std::string& message, int64_t createDate) const;

  Child<DefaultButton> btnSend{this, "SendButton"};
  Child<TextArea> taMessage{this, "Message"};

  std::string mMessage;  // until it is known what has become of it
  int64_t mSentTime = 0;
};

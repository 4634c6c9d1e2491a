#pragma once

#include "engine/image.h"
#include "ui/widgets/text_view.h"

// A mail to everybody in a group; an unread one is brighter. It is as high as its words.
class GroupMailRow final : public BaseController {
 public:
  // The mail of a club or a community.
  template <class Mail>
  void SetData(const Mail& mail) {
    SetMail(mail.user ? mail.user->username : Text(), mail.message, mail.createDate, mail.isRead);
  }
  template <class Mail>
  static void Fill(Node& list, const std::vector<Ref<Mail>>& mails) {
    for (Node* row : list.GetChildren()) row->Destroy();
    for (const Ref<Mail>& mail : mails) CreatePrefab<GroupMailRow>(&list).SetData(*mail);
  }

 private:
  void SetMail(const Text& username, const Text& message, int64_t createDate, bool isRead);

  Child<TextView> tvUsername{this, "Head/Username"}, tvMessage{this, "Message"}, tvTime{this, "Head/Time"};
  Child<Image> imgBackground{this, "Bg"};
};

#include "ui/groups/group_mail_row.h"

#include "common/markup_text.h"
#include "core/tools/date_utils.h"

REGISTER(GroupMailRow, BaseController);

void GroupMailRow::SetMail(const Text& username, const Text& message, int64_t createDate, bool isRead) {
  Post([=, this] {
    tvUsername->SetText(EscapeMarkup(username));
    tvMessage->SetText(EscapeAllButColors(message));
    tvTime->SetText(DateUtils::GetPastTimeString(createDate));
    imgBackground->SetSpriteName(isRead ? "mail_list_item_bg" : "mail_list_item_bg_unread");
  });
}

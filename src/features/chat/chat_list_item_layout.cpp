#include "features/chat/chat_list_item_layout.h"

#include <algorithm>
#include <cmath>

#include "core/controller/ears.h"
#include "core/device/web_links.h"
#include "core/tools/date_utils.h"
#include "core/tools/layout_extension.h"
#include "engine/platform.h"
#include "features/chat/chat_item_popup.h"
#include "features/chat/chat_layout.h"
#include "model/account/user_records.h"
#include "model/chat/records.h"
#include "model/friends/types.h"

REGISTER(ChatListItemLayout, BaseListItemLayout);
REGISTER(ChatNoticeListItemLayout, BaseListItemLayout);

namespace {

// In canvas units, like all sizes here.
const float BESIDE_TEXT = 362;   // the bubble's edges, and "il y a 11 minutes"
const Vec2 AROUND_TEXT{64, 46};  // as wide as the layout's margins: a wider text may have fewer lines
const float BETWEEN_ROWS = 22, BEFORE_TIME = 34;

}  // namespace

void ChatListItemLayout::Hear(Ears& on) {
  on(ChatItemPopup::EVENT_CLOSED, [this] {
    if (!mMenu || mMenu->IsGone()) trChosen->SetActive(false);
  });
}

void ChatListItemLayout::SetData(ChatType chatType, const Ref<ChatMessage>& chatMessage) {
  mChatType = chatType;
  mChatMessage = chatMessage;
  Post({this, &ChatListItemLayout::RefreshUI});
}

float ChatListItemLayout::Measure(const ChatMessage& chatMessage) {
  SetMessageText(chatMessage);
  return GetSize(*vChatBubble).y + BETWEEN_ROWS;
}

void ChatListItemLayout::RefreshUI() {
  const ChatMessage& message = *mChatMessage;
  const bool isMine = message.player && message.player->IsMe();
  const bool isSystem = message.isSystemMessage;
  trChosen->SetActive(false);
  SetMessageText(message);
  tvTime->SetText(DateUtils::GetPastTimeString(message.dateTime));
  SetAnchoredPositionX(*tvTime, GetSize(*vChatBubble).x + BEFORE_TIME);
  const bool isDark = isSystem || message.GetTeam();  // colours of teams aren't read on blue
  imgChatBubble->SetSpriteName(isDark ? "panel_flat_dark" : isMine ? "row_mine" : "row");
  vChatBubble->SetOnClickAction(
      isSystem || isMine || !message.player ? Action() : Action(this, &ChatListItemLayout::ShowActions));
  tvMessage->SetOnLinkClickAction(
      isSystem ? TextView::LinkAction([](const TextLink& link) { Platform::OpenUrl(link.target); })
               : nullptr);
}

void ChatListItemLayout::SetMessageText(const ChatMessage& message) {
  const bool isByPlayer = message.player && !message.isSystemMessage;
  const std::string flag = isByPlayer ? message.GetFlagName() : "";
  ivFlag->SetVisible(!flag.empty());
  if (!flag.empty()) ivFlag->SetLocalImage(flag, AtlasType::FLAG);
  goLevel->SetActive(isByPlayer);
  if (isByPlayer) tvLevel->SetText(std::to_string(message.player->level));
  RefreshStreamerBadges(message);
  RebuildLayout(*trIcons);

  std::string text = message.GetQuickChatText();
  if (isByPlayer)
    text = "<space=" + std::to_string(std::lround(GetSize(*trIcons).x) + 20) + ">" + text;
  else
    text = ConvertUrlsToLinks(text, ChatMessage::MESSAGE_LINK_COLOR);
  Label& label = tvMessage->GetLabel();
  label.SetText(text);
  const float widest =  // rounded up, or a line that just fits counts as two
      std::min(std::ceil(label.GetPreferredWidth()) + 1,
               std::floor(GetNode().GetRectangle()->GetSize().x - BESIDE_TEXT));
  const float height = label.GetPreferredHeight(widest) + AROUND_TEXT.y;
  SetSize(*vChatBubble, widest + AROUND_TEXT.x, height);
  float width = 0;
  for (const TextLayout::Line& line : label.GetLayout().GetLines()) width = std::max(width, line.width);
  SetSize(*vChatBubble, std::ceil(width) + AROUND_TEXT.x, height);
}

void ChatListItemLayout::RefreshStreamerBadges(const ChatMessage& message) {
  const List<Ref<UserStreamerBadge>> badges = message.GetUserStreamerBadges();
  for (size_t i = 0; i < BADGE_COUNT; i++) {
    const Ref<UserStreamerBadge> badge = i < badges.size() ? badges[i] : nullptr;
    View& view = *mStreamerBadges[i];
    view.SetVisible(badge && badge->badge);
    if (!badge || !badge->badge) continue;
    view.GetNode().GetComponent<Image>()->SetSpriteName(badge->badge->GetChatIconKey());
    view.SetOnClickAction([url = badge->GetSocialMediaUrl()] { Platform::OpenUrl(url); });
  }
}

void ChatListItemLayout::ShowActions() {
  if (!ChatLayout::instance) return;
  mMenu = ChatItemPopup::Show(mChatType, mChatMessage, tvMessage->GetNode(), ChatLayout::instance->GetNode());
  trChosen->SetActive(true);
}

void ChatNoticeListItemLayout::SetData(const ChatMessage& chatNotice) {
  const bool isComing = chatNotice.type == ChatItemType::PLAYER_JOIN;
  tvNotice->SetText(chatNotice.GetMessageText());
  tvNotice->SetColor(isComing ? "#B5FFD5" : "#FFB5B6");
  for (Image* image : {imgBg.Get(), imgLight.Get()}) SetColorHex(*image, isComing ? "59FFA4" : "FF595C");
  imgBg->SetAlpha(0.2f);
}

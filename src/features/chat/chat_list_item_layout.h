#pragma once

#include "ui/base_list_item_layout.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/text_view.h"

class ChatItemPopup;
struct ChatMessage;
enum class ChatType : int;

// A line that somebody has said, in a bubble as large as its words: flag, level and a streamer's badges stand in its first
// line, before the name. The game's own lines have none of them, but links.
class ChatListItemLayout final : public BaseListItemLayout {
 public:
  void SetData(ChatType chatType, const Ref<ChatMessage>& chatMessage);
  float Measure(const ChatMessage& chatMessage);  // how high its row is; the row itself is of no use then

  void Hear(Ears& on) override;

 private:
  static constexpr int BADGE_COUNT = 3;

  void RefreshUI();
  void RefreshStreamerBadges(const ChatMessage& chatMessage);
  void SetMessageText(const ChatMessage& chatMessage);
  void ShowActions();

  Child<View> vChatBubble{this, "ChatBubble"};
  Child<Image> imgChatBubble{this, "ChatBubble"};
  Child<Node> trChosen{this, "Chosen"}, trIcons{this, "Icons"}, goLevel{this, "Level"};
  Child<TextView> tvMessage{this, "Message"}, tvTime{this, "Time"}, tvLevel{this, "Level/Text"};
  Child<AddressableImageView> ivFlag{this, "Flag"};
  Child<View> mStreamerBadges[BADGE_COUNT] = {
      {this, "StreamerBadge1"}, {this, "StreamerBadge2"}, {this, "StreamerBadge3"}};

  ChatType mChatType{};
  Ref<ChatMessage> mChatMessage;
  Handle<ChatItemPopup> mMenu;
};

// A line that says who has come or gone.
class ChatNoticeListItemLayout final : public BaseListItemLayout {
 public:
  void SetData(const ChatMessage& chatNotice);

 private:
  Child<TextView> tvNotice{this, "Text"};
  Child<Image> imgBg{this, "Bg"}, imgLight{this, "Light"};
};

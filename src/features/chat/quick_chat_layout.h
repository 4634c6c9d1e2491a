#pragma once

#include "features/chat/chat_button.h"

// A line at the edge of a screen, with the newest of what is said in its room.
class QuickChatLayout final : public ChatButton, public ChatSocketListener {
 public:
  void Hear(Ears& on) override;
  void PrepareUi() override;
  void OnResume() override;
  void OnChatSocketConnect() override { Post({this, &QuickChatLayout::RefreshConnectionState}); }
  void OnChatSocketDisconnect() override { Post({this, &QuickChatLayout::RefreshConnectionState}); }

 protected:
  void Refresh() override;
  void RefreshBadge(int count) override;
  void ShowMessage(const Ref<ChatMessage>& chatMessage) override;
  void ShowText(const std::string& text) override;

 private:
  void RefreshConnectionState();
  std::string GetDefaultText() const;

  Child<TextView> tvContent{this, "ContentText"};
  Child<Node> imgIcon{this, "Icon"};

  Ref<ChatMessage> mLastChatMessage;  // null while something else is shown
  std::string mLastMessage;
};

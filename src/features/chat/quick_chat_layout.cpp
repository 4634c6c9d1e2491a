#include "features/chat/quick_chat_layout.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/tutorial/tutorial_guide.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/chat/records.h"
#include "net/json_socket.h"
#include "net/servers.h"

REGISTER(QuickChatLayout, ChatButton);

void QuickChatLayout::Hear(Ears& on) {
  ChatButton::Hear(on);
  on(TutorialGuide::EVENT_SCREENS_EXPLAINED, [this] {
    if (GetPageType() == PAGE_TYPE_MAIN) GetNode().SetActive(true);
  });
  on([this](const JoinCountryChatData& data) {
    const Ref<ChatMessage> last = GetPageType() == PAGE_TYPE_MAIN ? data.GetLastChatMessage() : nullptr;
    if (!last) return;
    ShowMessage(last);
    Post({this, &QuickChatLayout::Refresh});
  });
  auto tellClub = [this](const ClubNoticeData& data) {
    if (GetPageType() != PAGE_TYPE_MAIN) return;
    ShowText(data.GetChatNoticeData(true)->GetMessageText());
    Post({this, &QuickChatLayout::Refresh});
  };
  on([=](const PlayerJoinedClubChatRoomData& data) { tellClub(data); });
  on([=](const PlayerLeftClubChatRoomData& data) { tellClub(data); });
  on([=](const PlayerKickedFromClubChatRoomData& data) { tellClub(data); });
  on([=](const PlayerJoinedClubData& data) { tellClub(data); });
  on([=](const PlayerLeftClubData& data) { tellClub(data); });
  on([this](const UserMuteTypeChangedData& data) {
    if (!mLastChatMessage || !mLastChatMessage->player || mLastChatMessage->player->id != data.userId) return;
    mLastChatMessage->player->isMuted = data.isMuted;
    ShowMessage(mLastChatMessage);
    Post({this, &QuickChatLayout::Refresh});
  });
}

void QuickChatLayout::ShowMessage(const Ref<ChatMessage>& chatMessage) {
  mLastMessage = chatMessage->GetQuickChatText();
  mLastChatMessage = chatMessage;
}

void QuickChatLayout::ShowText(const std::string& text) {
  mLastMessage = text;
  mLastChatMessage = nullptr;
}

void QuickChatLayout::Refresh() {
  tvContent->SetText(mLastMessage);
  ChatButton::Refresh();
}

void QuickChatLayout::RefreshBadge(int count) {
  ChatButton::RefreshBadge(count);
  imgIcon->SetActive(count == 0);
}

// Newcomers have other things to look at.
void QuickChatLayout::PrepareUi() {
  ChatButton::PrepareUi();
  if (TutorialManager::IsUITutorialAvailable()) GetNode().SetActive(false);
}

void QuickChatLayout::OnResume() {
  ChatButton::OnResume();
  RefreshConnectionState();
}

void QuickChatLayout::RefreshConnectionState() {
  if (GetChatSocketConnectionState() != SocketConnectionState::CONNECTED)
    tvContent->SetString(StringKey::QUICK_CHAT_LAYOUT_CONNECTION_FAILED_MESSAGE);
  else
    tvContent->SetText(mLastMessage.empty() ? GetDefaultText() : mLastMessage);
}

std::string QuickChatLayout::GetDefaultText() const {
  switch (GetPageType()) {
    case PAGE_TYPE_MAIN:
      return GetString(StringKey::QUICK_CHAT_LAYOUT_MAIN_DEFAULT_TEXT);
    case PAGE_TYPE_LOBBY:
    case PAGE_TYPE_PARTY:
      return GetString(StringKey::QUICK_CHAT_LAYOUT_ROOM_DEFAULT_TEXT);
    default:
      return GetString(StringKey::QUICK_CHAT_LAYOUT_MATCH_DEFAULT_TEXT);
  }
}

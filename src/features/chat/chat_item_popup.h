#pragma once

#include "ui/widgets/menu_popup.h"

struct ChatMessage;
struct Player;
enum class ChatType : int;

// What can be done about a line and who has written it.
class ChatItemPopup final : public MenuPopup {
 public:
  static inline Handle<ChatItemPopup> instance;  // the newest; null when none is open

  static inline const Event<> EVENT_USER_PROFILE_OPENED_FROM_CHAT, EVENT_OPENED, EVENT_CLOSED;

  static ChatItemPopup& Show(ChatType chatType, const Ref<ChatMessage>& chatMessage, Node& target,
                             Node& parent);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void ShowChoices() override;
  void OnStart() override;
  void OnDestroyed() override;

 private:
  bool IsInvitationPossible() const;
  static void Invite(int playerId, int level);
  void SendReportChatMessage();

  Child<View> btnProfile{this, "ProfileButton"}, btnInvite{this, "InviteButton"},
      btnReport{this, "ReportButton"};

  ChatType mChatType{};
  Ref<ChatMessage> mChatMessage;
  Ref<Player> mPlayer;
};

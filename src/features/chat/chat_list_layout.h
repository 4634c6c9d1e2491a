#pragma once

#include "core/controller/listeners.h"
#include "features/chat/chat_tab_item_layout.h"
#include "model/friends/types.h"
#include "ui/recycler_view.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/input_field.h"

struct ChatMessage;
struct ChatRoom;
struct ClubNoticeData;

// Feeds the rows of a list of lines and notices, of which the newest comes first.
class ChatListAdapter final : public BaseAdapter {
 public:
  ChatListAdapter(List<Ref<ChatMessage>>& messages) : mMessages(messages) {}
  void SetChatType(ChatType chatType) { mChatType = chatType; }

  int GetCount() const override { return int(mMessages.size()); }
  void Clear() override { mMessages.clear(); }
  std::string GetViewPrefabName(int dataIndex) override;
  float GetViewSize(CellScroller& scroller, int dataIndex) override;
  void BindView(Cell& cell, int dataIndex) override;

 private:
  List<Ref<ChatMessage>>& mMessages;
  ChatType mChatType{};
};

// What is said in one room, and where the player writes.
//
// How a line goes out:
//   1. Tags, addresses and rude words are taken out. A muted player and one who repeats themselves are told so.
//   2. Where strangers meet, each line takes one of a few tokens, which come back by and by. The last one brings a pause,
//      after which all are there again.
//   3. It appears with the server's answer, like everybody else's.
// Whoever reads older lines, or has a menu open on one, isn't disturbed by new ones: a button counts them.
class ChatListLayout final : public BaseController,
                             public LobbyListener,
                             public PartyListener,
                             public GameListener,
                             public InputField::SubmitListener,
                             public InputField::ValueChangeListener {
 public:
  static constexpr float DEFAULT_CHAT_MESSAGE_ITEM_HEIGHT = 160;  // so near to the newest line it is in sight
  static constexpr int LAST_MESSAGE_TIME = 15;                    // seconds in which it can't be repeated

  static ChatListLayout& Create(Node& parent, const ChatList& chatList, ChatTabItemLayout& tab);

  const ChatList& GetChatList() const { return mChatList; }
  bool IsOf(ChatType type, int id) const { return mChatList.chatType == type && mChatList.id == id; }
  ChatTabItemLayout& GetTab() const { return *mTab; }

  void SetSelection(bool isSelected);
  void ShowLastMessages();  // those that were said before, if any have come
  void ClearMessages();
  std::string GetDraft() const { return ifChatMessage->GetText(); }
  void CheckSpammer();  // a line has been sent where strangers meet
  void SetDraft(const std::string& draft) { ifChatMessage->SetText(draft); }

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnStart() override;
  void Destroy() override;

  void OnLobbyPlayerJoined(const Ref<Player>& player) override;
  void OnLobbyPlayerLeft(const Ref<Player>& player) override;
  void OnLobbyPlayerKicked(const Ref<Player>& player) override;
  void OnPartyPlayerJoined(const Ref<Player>& player) override;
  void OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) override;
  void OnPartyPlayerKicked(const Ref<Player>& player) override;
  void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;

  void OnInputSubmit(InputField& inputField, const std::string& text) override { SendMessage(); }
  void OnInputValueChange(InputField& inputField, const std::string& text) override;

 private:
  bool IsSeen() const;

  // ---- Lines that come
  void AddMessage(const Ref<ChatMessage>& chatMessage);
  void AddNotice(ChatType room, const char* key, const Ref<Player>& player, ChatItemType type);
  void AddMatchNotice(const char* key, const MatchPlayer& matchPlayer, ChatItemType type);
  void ShowMessage(const Ref<ChatMessage>& chatMessage);
  void InsertChatMessage(const Ref<ChatMessage>& chatMessage);
  void RefreshChatItems();
  void ShowNewest();
  void OnScroll();
  void SetMuted(int userId, bool isMuted);

  // ---- Lines that go
  void SendMessage();
  void SendMessageData(const std::string& text);
  void OnCooldownTick();
  void IncreaseMessageAccumulator();
  void ForgetLastSentMessage() { mLastSentMessage.clear(); }
  void SendTypingStatus(PlayerChatStatus status);
  void SendTypingStatusIsIdle() { SendTypingStatus(PlayerChatStatus::IDLE); }

  Child<DefaultButton> btnSendMessage{this, "SendButton"};
  Child<InputField> ifChatMessage{this, "ChatMessageInput"};
  Child<RecyclerView> rvChat{this, "List"};
  Child<View> btnScrollToBottom{this, "ScrollToBottomButton"};
  Child<BadgeView> badgeView{this, "ScrollToBottomButton/BadgeView"};
  Child<Node> trCooldown{this, "SendButton/Cooldown"};
  Child<TextView> tvCooldown{this, "SendButton/Cooldown/Text"};

  ChatList mChatList;
  const ChatRoom* mRoom = nullptr;
  Handle<ChatTabItemLayout> mTab;
  List<Ref<ChatMessage>> mChatMessages;
  ChatListAdapter mChatListAdapter{mChatMessages};
  int mNewCount = 0;  // lines that the list hasn't been told of
  bool mIsSelected = false;
  bool mIsPauseAutoScrolling = false;  // a menu is open on a line

  int mMaxMessageAccumulator = 0, mMessageAccumulator = 0;  // lines that may be sent now
  int mCooldownTick = 0;                                    // seconds left of the pause
  std::string mLastSentMessage;
  PlayerChatStatus mPlayerChatStatus = PlayerChatStatus::IDLE;
};

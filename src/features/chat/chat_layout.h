#pragma once

#include <map>

#include "core/controller/listeners.h"
#include "engine/image.h"
#include "engine/rectangle.h"
#include "features/chat/chat_list_item_layout.h"
#include "features/chat/toggle_chat_layout.h"
#include "model/friends/types.h"
#include "ui/base_layer.h"

class ChatListLayout;

// The chat: a panel that slides in over whatever is there, with a tab and a list for each room that the player is in.
// There is one while the chat server is connected (ChatManager).
//
// Which rooms that are:
//   1. Those of match, party, lobby, public room, club and communities come and go with these; their tabs too.
//   2. Everybody's room is joined when it is looked at, and left 15 seconds after the player has looked away. So is that of
//      the country, but on the main screen, where its lines pass by, it is never left.
//   3. A room that is new is looked at; after the end of one it is the country's.
class ChatLayout final : public BaseLayer,
                         public LifecycleListener,
                         public LobbyListener,
                         public PublicRoomListener,
                         public PartyListener,
                         public PressHandler,
                         public DragHandler {
 public:
  static inline const Event<> EVENT_OPENED, EVENT_CLOSED;

  static constexpr int LEAVE_GLOBAL_CHAT_ROOM_ACTION_DELAY = 15;  // seconds, like the next
  static constexpr int LEAVE_COUNTRY_CHAT_ROOM_ACTION_DELAY = 15;
  static constexpr float WIDTH = 1700, DRAG_THRESHOLD = 10;  // in canvas units, like the next
  static constexpr float ROOM_FOR_ADS = 1250;                // and for the button between them and the panel

  static inline Handle<ChatLayout> instance;  // null while there is none

  static void Create();
  static void Show();
  static void Hide();
  static bool IsOpen() { return instance && instance->mIsOpen; }

  void ShowLayout();
  void HideLayout();
  void SelectTab(ChatType type, int id = 0) { Select(*FindList(type, id)); }

  // How high a line becomes in its list.
  float GetChatMessageHeight(const ChatMessage& chatMessage) {
    return dummyChatMessageItem->Measure(chatMessage);
  }

  // The button on the panel's edge, by which it is also dragged in. The next panel has it, too.
  static void SetToggleButtonEnabled(bool isToggleButtonEnabled);
  ToggleChatLayout& GetToggleChatLayout() const { return *toggleChatLayout; }

  // What has been written and not sent, for the next panel.
  void KeepDrafts() const;
  static void ForgetDrafts() { sDrafts.clear(); }

  void Hear(Ears& on) override;
  void PrepareUi() override;
  void OnAwake() override;
  void OnStart() override;
  bool OnBackPress() override;
  void Destroy() override;
  bool IsInterceptInput() const override { return mIsOpen; }

  void OnAControllerStart(BaseController& baseController) override;
  void OnLobbyCreated(const Ref<Lobby>& lobby) override { Join(ChatType::LOBBY); }
  void OnLobbyMeJoined(const Ref<Lobby>& lobby) override { Join(ChatType::LOBBY); }
  void OnLobbyMeLeft() override { Leave(ChatType::LOBBY); }
  void OnLobbyPlayerKicked(const Ref<Player>& player) override { RefreshTabs(); }
  void OnPublicRoomMeJoined(const Ref<PublicRoom>& publicRoom) override { Join(ChatType::PUBLIC); }
  void OnPublicRoomMeLeft() override { Leave(ChatType::PUBLIC); }
  void OnPublicRoomClosed() override { Leave(ChatType::PUBLIC); }
  void OnPartyCreated(const Ref<Party>& party) override { Join(ChatType::PARTY); }
  void OnPartyMeJoined(const Ref<Party>& party) override { Join(ChatType::PARTY); }
  void OnPartyMeLeft() override { Leave(ChatType::PARTY); }
  void OnPartyPlayerJoined(const Ref<Player>& player) override { RefreshTabs(); }
  void OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) override { RefreshTabs(); }
  void OnPartyPlayerKicked(const Ref<Player>& player) override { RefreshTabs(); }
  void OnRankedLobbyMatchFailed() override { LeaveMatch(); }

  void OnPointerDown(const PointerEvent& event) override;
  void OnDragBegin(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;
  bool WantsDrag(const PointerEvent& event) const override;

 private:
  using Room = std::pair<ChatType, int>;

  void Slide();

  static std::vector<ChatListTab> GetTabs();  // that there have to be, in their order
  void RefreshTabs();
  ChatListLayout& CreateChatTabAndList(const ChatListTab& tab);
  ChatListLayout* FindList(ChatType type, int id) const;  // null when there is none
  void Select(ChatListLayout& list);
  void ShowLastMessages(ChatType type, int id);

  void Join(ChatType type);
  void Leave(ChatType type);
  bool IsLookedAt(ChatType type) const;
  void RefreshOpenRooms();
  void RefreshOpenRoom(ChatType type, bool& isJoined, const Action& leave, int leaveDelay);
  void SendLeaveGlobalChatRoomData() { LeaveOpenRoom(ChatType::GLOBAL, mIsJoinedToGlobalChat); }
  void SendLeaveCountryChatRoomData() { LeaveOpenRoom(ChatType::COUNTRY, mIsJoinedToCountryChat); }
  void LeaveOpenRoom(ChatType type, bool& isJoined);
  void FollowActivity();
  void JoinMatch();
  void LeaveMatch();

  Child<Rectangle> rtPanel{this, "Panel"};
  Child<Node> trContent{this, "Inside"}, trTabsContent{this, "Tabs/Content"}, trLists{this, "Lists"};
  Child<ChatListItemLayout> dummyChatMessageItem{this, "DummyChatMessage"};
  Child<Image> imgDimBg{this, "DimBg"};
  Child<ToggleChatLayout> toggleChatLayout{this, "ToggleChatLayout"};

  static inline std::map<Room, std::string> sDrafts;
  static inline bool sIsToggleButtonEnabled = false;

  std::vector<Handle<ChatListLayout>> mLists;  // in the order of their tabs
  Handle<ChatListLayout> mSelectedList;
  bool mIsOpen = false;
  bool mIsRankedLobbyExists = false;  // a match has its room until its end screen has closed
  bool mIsJoinedToGlobalChat = false, mIsJoinedToCountryChat = false;
  float mDragStart = 0;
  float mCollapsedX = WIDTH / 2;  // open it stands as far on the other side of the edge
};

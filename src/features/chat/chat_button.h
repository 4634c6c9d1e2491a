#pragma once

#include "core/controller/listeners.h"
#include "engine/canvas.h"
#include "ui/widgets/badge_view.h"

struct ChatMessage;
enum class ChatType : int;

// What stands for the chat on a screen while it is closed. It brings the news that matter there, counts the lines, and
// opens the panel; without a connection a tap asks for one.
class ChatButton : public BaseController, public LobbyListener, public PartyListener, public GameListener {
 public:
  // The screens that it stands on. In a layout these are "main", "lobby" and "match", which is one of the three matches.
  static constexpr int PAGE_TYPE_MAIN = 0, PAGE_TYPE_LOBBY = 1, PAGE_TYPE_PARTY = 2,
                       PAGE_TYPE_LOBBY_MATCH = 3, PAGE_TYPE_RANKED_MATCH = 4, PAGE_TYPE_PUBLIC_MATCH = 5;
  void SetPage(const std::string& page);

  float idleOpacity = 1;  // below 1 it lights up with news, and fades again

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void CopyFrom(const Component& other) override;

  void OnLobbyPlayerJoined(const Ref<Player>& player) override;
  void OnLobbyPlayerLeft(const Ref<Player>& player) override;
  void OnLobbyPlayerKicked(const Ref<Player>& player) override;
  void OnPartyPlayerJoined(const Ref<Player>& player) override { OnLobbyPlayerJoined(player); }
  void OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) override {
    OnLobbyPlayerLeft(player);
  }
  void OnPartyPlayerKicked(const Ref<Player>& player) override { OnLobbyPlayerKicked(player); }
  void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;

 protected:
  int GetPageType() const;
  virtual void Refresh();  // there are news
  virtual void RefreshBadge(int count) { badgeView->SetCount(count); }
  // What the news are. A line is kept by whoever shows it.
  virtual void ShowMessage(const Ref<ChatMessage>& chatMessage) {}
  virtual void ShowText(const std::string& text) {}

  Child<BadgeView> badgeView{this, "BadgeView"};

 private:
  bool IsMatchPage() const;
  bool IsRoomOfPage(ChatType room) const;
  void HandleChatMessage(ChatType room, const Ref<ChatMessage>& chatMessage);
  void HandleNotice(const char* key, const Ref<Player>& player);
  void StartIdleAnim();
  void Open();

  Child<View> vThis{this, ""};
  Child<GroupFader> cgThis{this, ""};

  int mPageType = -1;  // none
  bool mIsInMatch = false;
};

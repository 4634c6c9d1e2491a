#pragma once

#include "core/controller/listeners.h"
#include "ui/widgets/drag_drop_item_view.h"
#include "ui/widgets/drag_drop_slot_view.h"
#include "ui/widgets/player_card_layout.h"

struct PlayerSocketDataUpdated;

// A member of a lobby. Admin and referees drag it to another side; a tap opens what they can do about the member.
class LobbyTeamListItemLayout final : public PlayerCardLayout,
                                      public LobbyListener,
                                      public DragDropItemView::Listener {
 public:
  static LobbyTeamListItemLayout& Create(Node& parent);
  void SetData(const Ref<Player>& player);
  void SetSize(float scale, float height);  // of the content, and of the row
  const Ref<Player>& GetPlayer() const { return mPlayer; }

  void Hear(Ears& on) override;
  void SetListeners() override;
  void OnLobbyAdminChanged(const Ref<Player>& oldAdminPlayer, const Ref<Player>& newAdminPlayer) override;
  void OnLobbyPlayerRefereeStatusChanged(const Ref<Player>& refereePlayer) override;
  void OnLobbyPlayerReady(const Ref<Player>& player) override { RefreshReady(); }
  void OnLobbyPlayerUnready(const Ref<Player>& player) override { RefreshReady(); }
  void OnDragBegin(Node& copy) override;
  void OnDragEnd() override {}

 private:
  void RefreshPlayerInfo();
  void RefreshReady();
  void RefreshRoles();
  void OpenMenu();

  Child<View> vContent{this, "Content"};
  Child<TextView> tvClub{this, "Club"};
  Child<Node> trReady{this, "Ready"}, trAdmin{this, "AdminIcon"}, trReferee{this, "RefereeIcon"};
  Child<DragDropItemView> dragDropItemView{this, ""};

  Ref<Player> mPlayer;  // null for the copy under the finger, which hears nothing
};

// The members on one side of a lobby, or those who watch. A free-for-all has one list for all who play.
class LobbyTeamListLayout final : public BaseController,
                                  public LobbyListener,
                                  public DragDropSlotView::Listener {
 public:
  // ---- For layouts
  void SetTeam(const std::string& name);
  bool isFFA = false;  // seen in the modes without sides

  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLobbyPlayerJoined(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyPlayerLeft(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyPlayerKicked(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyPlayerTeamChanged(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyPlayerSubstituteChanged(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyMapModeChanged(const MapMode* mapMode) override { RefreshSoon(); }
  void OnLobbyAdminChanged(const Ref<Player>&, const Ref<Player>&) override { RefreshSoon(); }
  void OnLobbyPlayerRefereeStatusChanged(const Ref<Player>&) override { RefreshSoon(); }
  void OnDrop(DragDropSlotView& slot, DragDropItemView& item) override;

 private:
  void RefreshSoon();
  void RefreshList();
  const char* GetTitleKey() const;

  Child<DragDropSlotView> dropSlotView{this, ""};
  Child<Node> trContent{this, "Content"}, trHint{this, "Hint"};
  Child<TextView> tvTitle{this, "Title"};

  Team team{};
  std::string mTitle;
};

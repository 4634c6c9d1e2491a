#pragma once

#include "core/controller/listeners.h"
#include "model/rooms/records.h"
#include "ui/widgets/drag_drop_item_view.h"
#include "ui/widgets/drag_drop_slot_view.h"
#include "ui/widgets/player_card_layout.h"

// A member of a lobby. Admin and referees drag it to another side; a tap opens what they can do about the member.
class LobbyTeamListItemLayout : public PlayerCardLayout,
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

 protected:
  virtual const GameMode* GetRules() const;
  virtual bool IsSubstitute() const;
  virtual bool IsReady() const;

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

// The players on one side, or those who watch. A free-for-all has one list for all who play. Which players
// these are, and who may move them, say the classes for a lobby and for a match.
class TeamListLayout : public BaseController, public LobbyListener, public DragDropSlotView::Listener {
 public:
  // ---- For layouts
  void SetTeam(const std::string& name);
  bool isFFA = false;  // seen in the modes without sides

  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnDrop(DragDropSlotView& slot, DragDropItemView& item) override;

 protected:
  void RefreshSoon();

  Team team{};

 private:
  virtual const MapMode* GetMode() const = 0;  // null when there is nobody to list
  virtual Room::Players GetMembers() const = 0;
  virtual LobbyTeamListItemLayout& CreateRow(Node& parent) const = 0;
  virtual void Move(const Player& player) = 0;  // the row stays where it is until the servers have moved them
  void RefreshList();
  const char* GetTitleKey() const;

  Child<DragDropSlotView> dropSlotView{this, ""};
  Child<Node> trContent{this, "Content"}, trHint{this, "Hint"};
  Child<TextView> tvTitle{this, "Title"};

  std::string mTitle;
};

// The members of a lobby.
class LobbyTeamListLayout final : public TeamListLayout {
 public:
  void OnLobbyPlayerJoined(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyPlayerLeft(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyPlayerKicked(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyPlayerTeamChanged(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyPlayerSubstituteChanged(const Ref<Player>& player) override { RefreshSoon(); }
  void OnLobbyMapModeChanged(const MapMode* mapMode) override { RefreshSoon(); }
  void OnLobbyAdminChanged(const Ref<Player>&, const Ref<Player>&) override { RefreshSoon(); }
  void OnLobbyPlayerRefereeStatusChanged(const Ref<Player>&) override { RefreshSoon(); }

 private:
  const MapMode* GetMode() const override;
  Room::Players GetMembers() const override;
  LobbyTeamListItemLayout& CreateRow(Node& parent) const override;
  void Move(const Player& player) override;
};

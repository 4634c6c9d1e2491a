#pragma once

#include "model/rooms/records.h"
#include "ui/recycler_view.h"
#include "ui/widgets/dropdown.h"
#include "ui/widgets/input_field.h"

// A tab of the rooms screen: what the mediator offers, found by a text and a zone. The template "RoomList" brings its
// parts.
//
// When it asks the mediator:
//   1. At once when it is shown, and when the player wants it.
//   2. Again and again while it is seen, at the configured interval, unless its class doesn't want that.
//   3. When the player has stopped typing.
class RoomListLayout : public BaseController,
                       public InputField::ValueChangeListener,
                       public Dropdown::Listener {
 public:
  static constexpr float SEND_REQUEST_TIME_INTERVAL = 0.5f;  // seconds after the last key

  void SetVisibility(bool isVisible);
  void RefreshList();

  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnResume() override;
  void OnPause() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;
  void OnDropdownItemSelect(Dropdown& dropdown, int index) override;

 protected:
  static constexpr float ROW_SIZE = 122;

  virtual bool IsPolled() const { return true; }
  virtual void SendRequest() = 0;
  virtual void HandleZoneSelected() = 0;

  // The request with where I am and what I look for.
  template <class Request>
  Request MakeRequest() const {
    Request request;
    FillRequest(request.lat, request.lon, request.searchText);
    return request;
  }
  void ShowTitle(int playerCount, int roomCount);

  Ref<Zone> mSelectedZone;  // null: all

 private:
  void FillRequest(double& lat, double& lon, Text& searchText) const;

  Child<InputField> ifSearchRooms{this, "SearchInput"};
  Child<TextView> tvTitle{this, "TitleText"};
  Child<Dropdown> ddZone{this, "ddZone"};

  std::vector<Ref<Zone>> mZones;
  Text mCurrentSearchValue;  // null until the player types
  bool mIsVisible = false;
};

// A list that gets all its rooms at once, and finds those of a zone by itself.
template <class Row, class Item>
class FilteredRoomListLayout : public RoomListLayout {
 public:
  void PrepareUi() override {
    RoomListLayout::PrepareUi();
    rvRooms->SetAdapter(mAdapter);
  }

 protected:
  void ShowRooms(const List<Ref<Item>>& rooms) {
    mAllItems = rooms;
    HandleZoneSelected();
  }

 private:
  void HandleZoneSelected() override {
    mFilteredItems.clear();
    for (const Ref<Item>& item : mAllItems) {
      if (item && (!mSelectedZone || item->zone == mSelectedZone->name)) mFilteredItems.push_back(item);
    }
    rvRooms->NotifyDataSetChanged();
    trEmpty->SetActive(mFilteredItems.empty());
  }

  Child<RecyclerView> rvRooms{this, "List"};
  Child<Node> trEmpty{this, "Empty"};

  std::vector<Ref<Item>> mAllItems, mFilteredItems;
  ListAdapter<Row, Ref<Item>> mAdapter{mFilteredItems, ROW_SIZE};
};

// A room in such a list. Its button and a double tap on it lead in.
class RoomListItemLayout : public BaseListItemLayout {
 public:
  void SetListeners() override;

 protected:
  // A full room's button is pale, and can be tapped all the same: the list may be old.
  void ShowSize(TextView& text, const std::string& size);

  Child<View> btnJoin{this, "JoinButton"};

 private:
  virtual void AttemptToJoin() = 0;

  Child<View> btnThis{this, ""};
};

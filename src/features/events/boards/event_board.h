/*
 * Keeps the places of a ranking in one list, from which the adapter makes the rows; Show replaces
 * them, Add appends, and both end in the same refresh.
 */
#pragma once

#include "ui/widgets/rank_board.h"

// The board of an event. A row is made from a place: see leaderboard_rows.h.
template <class Row, class Place>
class EventBoard : public RankBoard {
 public:
  // Members are built in order of declaration, so mPlaces must stay above mAdapter, which takes it
  // here.
  explicit EventBoard(float rowHeight) : mAdapter(mPlaces, rowHeight) {}

  void PrepareUi() override {
    RankBoard::PrepareUi();
    recyclerView->SetAdapter(mAdapter);
  }
  void Show(const List<Ref<Place>>& places) {
    mPlaces.clear();
    Add(places);
  }
  void ShowMyPlace(const Ref<Place>& place) { ShowMine(Row::Create(*trMine, place, true)); }

 protected:
  void Add(const List<Ref<Place>>& places) {
    mPlaces.insert(mPlaces.end(), places.begin(), places.end());
    recyclerView->NotifyDataSetChanged();
    InvokeDelayedAction(0, [this] { RefreshMyListItemVisibility(); });
  }

  List<Ref<Place>> mPlaces;

 private:
  ListAdapter<Row, Ref<Place>> mAdapter;
};

#pragma once

#include "features/match/replay/match_history_list_item_layout.h"
#include "ui/base_dialog.h"
#include "ui/endless_recycler_view.h"

class BaseFragment;
struct GetMatchHistoryRequest;
struct GetMatchHistoryResponse;

// The last matches of a user, the newest first.
class MatchHistoryDialog final : public BaseDialog {
 public:
  static void Show(BaseFragment& fragment, int userId, bool isMatchReplayEnabled);

  void Hear(Ears& on) override;
  void OnStart() override;
  void ShowMatches(int userId, const List<Ref<MatchHistoryItem>>& matches);

 private:
  class MatchHistoryListAdapter final
      : public ListAdapter<MatchHistoryListItemLayout, Ref<MatchHistoryItem>> {
   public:
    explicit MatchHistoryListAdapter(MatchHistoryDialog& dialog)
        : ListAdapter(dialog.mMatches, 412), mDialog(dialog) {}
    void BindView(Cell& cell, int dataIndex) override;

   private:
    MatchHistoryDialog& mDialog;
  };

  void SendGetMatchHistoryRequest();
  void HandleGetUserMatchHistoryResponse(const GetMatchHistoryResponse& response);

  Child<EndlessRecyclerView> recyclerView{this, "List"};
  Child<Node> trNoResult{this, "NoResult"};

  int mUserId = 0;
  bool mIsMatchReplayEnabled = true;
  Ref<GetMatchHistoryRequest> mRequest;
  List<Ref<MatchHistoryItem>> mMatches;
  MatchHistoryListAdapter mAdapter{*this};
};

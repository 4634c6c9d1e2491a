#include "features/match/replay/match_history_dialog.h"

#include "core/controller/ears.h"
#include "model/match/history_records.h"
#include "model/match/requests.h"
#include "model/match/responses.h"
#include "net/servers.h"
#include "ui/base_fragment.h"

REGISTER(MatchHistoryDialog, BaseDialog);

void MatchHistoryDialog::Show(BaseFragment& fragment, int userId, bool isMatchReplayEnabled) {
  auto& dialog = CreateDialog<MatchHistoryDialog>(&fragment);
  dialog.SetCancelable(true);
  dialog.mUserId = userId;
  dialog.mIsMatchReplayEnabled = isMatchReplayEnabled;
  dialog.Post({&dialog, &MatchHistoryDialog::SendGetMatchHistoryRequest});
}

void MatchHistoryDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(mRequest, &MatchHistoryDialog::HandleGetUserMatchHistoryResponse);
}

void MatchHistoryDialog::OnStart() {
  BaseDialog::OnStart();
  recyclerView->SetAdapter(mAdapter);
  trNoResult->SetActive(false);
}

void MatchHistoryDialog::SendGetMatchHistoryRequest() {
  mRequest = std::make_shared<GetMatchHistoryRequest>();
  mRequest->userId = mUserId;
  SendApiRequest(mRequest);
}

void MatchHistoryDialog::HandleGetUserMatchHistoryResponse(const GetMatchHistoryResponse& response) {
  ShowMatches(mUserId, response.matches);
}

void MatchHistoryDialog::ShowMatches(int userId, const List<Ref<MatchHistoryItem>>& matches) {
  mUserId = userId;
  mMatches = matches;
  recyclerView->NotifyDataSetChanged();
  trNoResult->SetActive(mMatches.empty());
}

void MatchHistoryDialog::MatchHistoryListAdapter::BindView(Cell& cell, int dataIndex) {
  static_cast<MatchHistoryListItemLayout&>(cell).SetData(mDialog.mUserId, mItems[size_t(dataIndex)],
                                                         mDialog.mIsMatchReplayEnabled);
}

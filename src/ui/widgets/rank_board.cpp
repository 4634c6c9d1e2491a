#include "ui/widgets/rank_board.h"

#include "core/tools/layout_extension.h"

REGISTER(RankBoard, BaseController);

void RankBoard::SetListeners() {
  BaseController::SetListeners();
  recyclerView->OnScrolled([this](ScrollView&) { RefreshMyListItemVisibility(); });
}

void RankBoard::ShowFailure(const std::string& message, Action retry) {
  trFailure->SetActive(true);
  tvFailure->SetText(message);
  btnRetry->SetOnClickAction(std::move(retry));
}

void RankBoard::ShowMine(RankRow& row) {
  RemoveMine();
  mMyListItemLayout = row;
  RefreshMyListItemVisibility();
}

void RankBoard::RemoveMine() {
  if (mMyListItemLayout) mMyListItemLayout->Destroy();
  mMyListItemLayout = nullptr;
}

void RankBoard::RefreshMyListItemVisibility() {
  const bool isPinned = mMyListItemLayout && recyclerView->GetCount() > 0 && !IsMineInSight();
  if (mMyListItemLayout) mMyListItemLayout->GetNode().SetActive(isPinned);
  SetBottom(*recyclerView, isPinned ? 44 : 0);  // no row peeps out below the pinned one
}

// Not yet when it comes in below: until it has risen to the edge, the pinned one covers it.
bool RankBoard::IsMineInSight() const {
  for (Cell* cell : recyclerView->GetCells()) {
    const auto& row = static_cast<const RankRow&>(*cell);
    if (row.IsMine())
      return cell->dataIndex >= recyclerView->GetFirstVisibleIndex() &&
             row.GetNode().GetPosition().y >= mMyListItemLayout->GetNode().GetPosition().y;
  }
  return false;
}

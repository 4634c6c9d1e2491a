#include "ui/design/design_piece_list.h"

#include "core/tools/number_extension.h"

REGISTER(DesignPieceRow, BaseListItemLayout);
REGISTER(DesignPieceList, RecyclerView).Set("row", &DesignPieceList::row);

void DesignPieceRow::SetData(const Ref<DesignPiece>& piece) {
  mPiece = piece;
  Post({this, &DesignPieceRow::Refresh});
}

void DesignPieceRow::Refresh() {
  priceLayout->SetData(mPiece->priceType, ToStringFormatted(mPiece->price));
  ShowPicture(*mPiece);
  trNothing->SetActive(mPiece->key.empty());
  RefreshSelected();
}

void DesignPieceRow::RefreshSelected() { trSelected->SetActive(mPiece->isSelected); }

void DesignPieceList::SetPieces(Pieces pieces) {
  mPieces = std::move(pieces);
  SetAdapter(mListAdapter);
}

void DesignPieceList::Adapter::BindView(Cell& cell, int index) {
  ListAdapter::BindView(cell, index);
  static_cast<DesignPieceRow&>(cell).GetView().SetOnClickAction([this, piece = mItems[size_t(index)]] {
    if (!piece->isSelected) list.mListener(piece);
  });
}

void DesignPieceList::Select(const Ref<DesignPiece>& piece) {
  for (const Ref<DesignPiece>& each : mPieces) each->isSelected = each == piece;
  for (Cell* cell : GetCells()) static_cast<DesignPieceRow*>(cell)->RefreshSelected();
}

void DesignPieceList::ShowSelected(const Text& key) {
  if (mPieces.empty()) return;
  const float MARGIN = 20;
  auto found = std::ranges::find_if(mPieces, [&](const auto& piece) { return piece->key == key; });
  const size_t index = found == mPieces.end() ? 0 : size_t(found - mPieces.begin());
  Select(mPieces[index]);
  Reload(GetPositionOf(int(index)) - MARGIN);
}

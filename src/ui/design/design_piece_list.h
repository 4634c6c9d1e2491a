#pragma once

#include "model/collection/skin_records.h"
#include "ui/recycler_view.h"
#include "ui/widgets/price_layout.h"

// A piece on offer. Its class says how it looks.
class DesignPieceRow : public BaseListItemLayout {
 public:
  void SetData(const Ref<DesignPiece>& piece);
  void RefreshSelected();
  View& GetView() const { return *vThis; }

 protected:
  virtual void ShowPicture(const DesignPiece& piece) = 0;

 private:
  void Refresh();

  Child<View> vThis{this, ""};
  Child<PriceLayout> priceLayout{this, "PriceLayout"};
  Child<Node> trSelected{this, "Selected"};
  Child<Node> trNothing{this, "Nothing"};
  Ref<DesignPiece> mPiece;
};

// Pieces to choose one from:
//
//   <DesignPieceList name="List" axis="horizontal" row="SkinBorderListItemLayout"/>
class DesignPieceList final : public RecyclerView {
 public:
  std::string row;  // their template

  using Pieces = std::vector<Ref<DesignPiece>>;
  void SetPieces(Pieces pieces);
  void OnChosen(std::function<void(const Ref<DesignPiece>&)> listener) { mListener = std::move(listener); }
  // Marks it alone.
  void Select(const Ref<DesignPiece>& piece);
  // The one with that key, or the first when there is none, and scrolls there.
  void ShowSelected(const Text& key);

 private:
  struct Adapter final : ListAdapter<DesignPieceRow, Ref<DesignPiece>> {
    explicit Adapter(DesignPieceList& owner) : ListAdapter(owner.mPieces, 280), list(owner) {}
    std::string GetViewPrefabName(int) override { return list.row; }
    void BindView(Cell& cell, int index) override;
    DesignPieceList& list;
  };

  Pieces mPieces;
  Adapter mListAdapter{*this};
  std::function<void(const Ref<DesignPiece>&)> mListener;
};

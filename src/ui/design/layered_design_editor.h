#pragma once

#include "ui/base_fragment.h"
#include "ui/design/design_page.h"
#include "ui/widgets/snap_list.h"
#include "ui/widgets/tab_view.h"

// The workshop for what players design out of layers. The template of that name brings its frame; an editor's layout puts
// what its tabs lead to into "Pages", in their order:
//   1. a DesignPage for each layer, beside which the preview and the button with the whole price are seen
//   2. anything else, like the designs that the player owns.
// Pages change the design at once, and the preview follows.
class LayeredDesignEditor : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void OnDestroyed() override;
  void OnTabSelect(int index) override;

 protected:
  virtual void RefreshDesign() = 0;  // the preview and the price
  virtual void Buy() = 0;

  void ShowPages();  // nothing is seen of them before there is something to choose from
  void SetTabVisible(int index, bool isVisible) {
    tabView->GetTabItems()[size_t(index)]->SetVisible(isVisible);
  }

  Child<TabView> tabView{this, "Tab"};
  Child<PriceLayout> priceLayout{this, "DoneButton/PriceLayout"};

 private:
  Child<DefaultButton> btnDone{this, "DoneButton"};
  Child<Node> trPreviewContainer{this, "PreviewContainer"}, trPages{this, "Pages"};
  bool mIsFilled = false;
};

// The designs that the player owns, side by side. What can be done with the one in the middle is seen when they rest.
class OwnedDesignsLayout : public BaseLayout {
 public:
  void SetListeners() override;

 protected:
  explicit OwnedDesignsLayout(float pause) : mPause(pause) {}

  virtual void RefreshButtons() = 0;
  virtual void HideButtons() = 0;

  Child<SnapList> srList{this, "List"};

 private:
  void Wait();

  const float mPause;  // seconds after the last move of a finger that holds them between two
};

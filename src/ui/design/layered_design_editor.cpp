#include "ui/design/layered_design_editor.h"

#include "core/controller/ears.h"

REGISTER(LayeredDesignEditor, BaseFragment);
REGISTER(OwnedDesignsLayout, BaseLayout);

void LayeredDesignEditor::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(DesignPage::EVENT_DESIGN_CHANGED, [this] { RefreshDesign(); });
}

void LayeredDesignEditor::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
  btnDone->SetOnClickAction([this] { Buy(); });
}

void LayeredDesignEditor::OnDestroyed() {
  BaseFragment::OnDestroyed();
  DesignPage::sLastCopiedColor.clear();
}

void LayeredDesignEditor::ShowPages() {
  mIsFilled = true;
  RefreshDesign();
  tabView->SetSelectedIndex(tabView->GetSelectedIndex());
}

void LayeredDesignEditor::OnTabSelect(int index) {
  const auto pages = trPages->GetChildren();
  for (int i = 0; i < int(pages.size()); i++) pages[size_t(i)]->SetActive(mIsFilled && i == index);
  auto* page = mIsFilled ? pages[size_t(index)]->GetComponent<DesignPage>() : nullptr;
  trPreviewContainer->SetActive(page != nullptr);
  btnDone->SetVisible(page != nullptr);
  if (page) page->Refresh();
}

void OwnedDesignsLayout::SetListeners() {
  BaseLayout::SetListeners();
  srList->OnMoved([this](float) { Wait(); });
  srList->OnCentered([this](int) { Wait(); });
}

void OwnedDesignsLayout::Wait() {
  if (!srList->IsMoving()) return RefreshButtons();
  HideButtons();
  InvokeDelayedAction(mPause, {this, &OwnedDesignsLayout::RefreshButtons}, true);
}

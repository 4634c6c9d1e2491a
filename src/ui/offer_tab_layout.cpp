#include "ui/offer_tab_layout.h"

REGISTER(OfferTabLayout, BaseLayout);

void OfferTabLayout::SetTitle(const std::string& title) {
  if (!tvTitle) return;
  tvTitle->SetVisible(!title.empty());
  tvTitle->SetText(title);
}

void OfferTabLayout::SetSelected(bool isSelected) {
  if (trIndicator) trIndicator->SetActive(isSelected);
  if (trUnselectedLayer) trUnselectedLayer->SetActive(!isSelected);
}

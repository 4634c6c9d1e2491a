/*
 * Fills a tab's title and switches its two looks; whatever part a template lacks is passed over
 * without a word.
 */
#include "ui/offer_tab_layout.h"

REGISTER(OfferTabLayout, BaseLayout);

void ShowText(const OptionalChild<TextView>& view, const std::string& text) {
  if (!view) return;
  view->SetVisible(!text.empty());
  view->SetText(text);
}

void OfferTabLayout::SetSelected(bool isSelected) {
  if (trIndicator) trIndicator->SetActive(isSelected);
  if (trUnselectedLayer) trUnselectedLayer->SetActive(!isSelected);
}

#pragma once

#include "ui/base_layout.h"
#include "ui/widgets/text_view.h"

// What an offer says, where its template has room for it; an empty text isn't seen.
void ShowText(const OptionalChild<TextView>& view, const std::string& text);

// A tab of a TabbedOffersDialog: the class at the root of each template of a tab has it as its base.
class OfferTabLayout : public BaseLayout {
 public:
  void SetTitle(const std::string& title) { ShowText(tvTitle, title); }
  void SetSelected(bool isSelected);

 private:
  OptionalChild<Node> trIndicator{this, "Indicator"}, trUnselectedLayer{this, "UnselectedLayer"};
  OptionalChild<TextView> tvTitle{this, "Title"};
};

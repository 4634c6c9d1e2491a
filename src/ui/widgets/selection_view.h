#pragma once

#include <string>
#include <vector>

#include "ui/widgets/text_view.h"

// One of several texts, chosen by going to and fro in a circle. The style "stepper" brings its parts.
class SelectionView final : public View, public View::OnClickListener {
 public:
  class OnSelectionChangeListener {
   public:
    virtual void OnSelectionChange(SelectionView& view, int index) = 0;
  };
  void SetSelectionChangeListener(OnSelectionChangeListener* listener) { mListener = listener; }

  // The listener hears only of what the player does. An index outside the list shows an empty text.
  void SetItems(std::vector<std::string> items, int selectedIndex);
  void SetSelectedIndex(int index, bool isAnimate);
  void SetSelectedValue(const std::string& text, bool isAnimate);
  int GetSelectedIndex() const { return mSelectedIndex; }
  std::string GetValue() const;

  void SetEnable(bool isEnable) override;
  void SetButtonsVisible(bool isVisible);

  void SetListeners() override;
  void PrepareUi() override;
  void OnClick(View& view) override;

 private:
  Child<View> btnIncrease{this, "IncreaseButton"}, btnDecrease{this, "DecreaseButton"};
  Child<TextView> tvValue{this, "ValueText"};

  OnSelectionChangeListener* mListener = nullptr;
  std::vector<std::string> mItems;
  int mSelectedIndex = 0;
};

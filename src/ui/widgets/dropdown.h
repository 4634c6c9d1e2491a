#pragma once

#include <string>
#include <vector>

#include "engine/rectangle.h"
#include "ui/widgets/text_view.h"

// A line of a Dropdown's list.
class DropdownItem final : public View {
 public:
  static constexpr Color SELECTED_COLOR = Color::Rgb(0xECB31B), UNSELECTED_COLOR{};

  void SetData(const std::string& text, bool isSelected);
  void SetSelected(bool isSelected);
  const std::string& GetText() const { return mText; }

 private:
  Child<TextView> textView{this, "Text"};
  OptionalChild<Node> trMark{this, "Mark"};  // seen on the selected one
  std::string mText;
};

// Shows one of several texts; a tap opens the list of all. The style "dropdown" brings its parts; its "Panel" is
// as high as it may become.
//
// How the list opens:
//   1. It lies over all else on the screen, below the drop-down, or above where there isn't enough room below.
//   2. A tap on a line chooses it. That, another tap on the drop-down and a press anywhere else close the list.
class Dropdown final : public View, public View::OnClickListener {
 public:
  class Listener {
   public:
    virtual void OnDropdownItemSelect(Dropdown& dropdown, int index) = 0;
  };
  void SetListener(Listener* listener) { mListener = listener; }

  void SetData(std::vector<std::string> items, int selectedItemIndex);
  int GetSelectedIndex() const;  // -1: none
  void HideDropdownPanel();

  void AssignObjects() override;
  void SetListeners() override;
  void OnUpdate() override;
  void OnClick(View& view) override;

 private:
  void CreateItems(int selectedItemIndex);
  void Select(DropdownItem& item);
  void ShowPanel();
  void PlacePanel();

  Child<Rectangle> rtPanel{this, "Panel"};
  Child<Node> trListContent{this, "Panel/List/Content"};
  Child<TextView> tvSelectedValue{this, "Text"};
  Child<DropdownItem> mItemPrefab{this, "Item"};

  Listener* mListener = nullptr;
  std::vector<std::string> mItemStrings;
  std::vector<Handle<DropdownItem>> mItems;
  Handle<DropdownItem> mSelectedItem;
  float mGreatestHeight = 0;  // of the panel
  Tween mShowAnimation;
};

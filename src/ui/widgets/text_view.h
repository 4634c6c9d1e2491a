#pragma once

#include <functional>
#include <optional>

#include "engine/label.h"
#include "ui/view.h"

// A text of a screen: a Label that code can fill and colour before the view is there. In a layout it takes the
// Label's attributes, and `key` for a text that never changes:
//
//   <TextView name="Title" style="heading" key="SHOP_FRAGMENT_TITLE"/>
class TextView : public View, public ClickHandler {
 public:
  using LinkAction = std::function<void(const TextLink&)>;

  void SetText(const std::string& text);
  template <class... T>
  void SetString(std::string_view key, const T&... parameters) {
    SetText(GetString(key, parameters...));
  }
  const std::string& GetText() const { return GetLabel().GetText(); }  // what is shown now

  void SetColor(const Color& color);
  void SetColor(std::string_view hex);
  const Color& GetColor() const { return GetLabel().GetColor(); }
  // Grey, and back to its colour. A colour that is set meanwhile stays.
  void SetGrayscale(bool isGrayscale);

  // A tap on a <link> of the text. Without an action touches go through the text.
  void SetOnLinkClickAction(LinkAction action);

  Label& GetLabel() const { return *GetNode().GetComponent<Label>(); }
  void SetKey(const std::string& key) { mKey = key; }

  void AssignObjects() override;
  void OnPointerClick(const PointerEvent& event) override;
  void CopyFrom(const Component& other) override;

 private:
  std::string mKey;
  std::optional<std::string> mText;  // the last that was set
  std::optional<Color> mRestoreColor;
  LinkAction mLinkClickAction;
};

// Its colour runs through the rainbow, once a second.
class ColorAnimatedTextView final : public TextView {
 public:
  void OnStart() override;
};

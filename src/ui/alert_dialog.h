#pragma once

#include "engine/label.h"
#include "ui/base_dialog.h"

// A message with a title and one or two buttons, which close it:
//
//   AlertDialog::Show(GetActivity(), GetString(...), GetString(...), true)
//       .SetNegativeButton(GetString(...))
//       .SetPositiveButton(GetString(...), [] { ... });
//
// Build it where you show it. Its actions may run when the screen that showed it is gone: they hold ids or
// handles, never `this`, unless the screen is the alert's owner.
class AlertDialog final : public BaseDialog {
 public:
  // For nobody, an alert survives scene changes.
  static AlertDialog& Show(const std::string& title, const std::string& message, bool isCancelable = true);
  static AlertDialog& Show(ControllerOwner* owner, const std::string& title, const std::string& message,
                           bool isCancelable = true);

  AlertDialog& SetTitle(const std::string& title);  // empty: none
  AlertDialog& SetMessage(const std::string& message);
  AlertDialog& SetPositiveButton(const std::string& text, Action action = {});  // empty: "OK"
  AlertDialog& SetNegativeButton(const std::string& text,
                                 Action action = {});  // there is none until it has a text

  void OnAssetsReleased() override {}  // it has nothing but text, and somebody has to read it
  void OnAControllerStart(BaseController& baseController) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Answer(const Action& action);

  Child<View> btnPositive{this, "PositiveButton"};
  Child<View> btnNegative{this, "NegativeButton"};
  Child<Label> tvPositiveButton{this, "PositiveButton/Text"};
  Child<Label> tvNegativeButton{this, "NegativeButton/Text"};
  Child<Node> trTitle{this, "Title"};
  Child<Label> tvTitle{this, "Title/Text"};
  Child<Label> tvMessage{this, "Message"};

  std::string mTitleText, mMessage, mPositiveButtonText, mNegativeButtonText;
  Action mPositiveButtonAction, mNegativeButtonAction;
};

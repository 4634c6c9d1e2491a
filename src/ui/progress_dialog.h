#pragma once

#include "engine/canvas.h"
#include "engine/label.h"
#include "ui/base_dialog.h"

// Covers the whole game while something is waited for. There is one at most, and it survives scene changes.
class ProgressDialog final : public BaseDialog {
 public:
  // Nothing happens while it is shown already. Without a message it has a general one.
  static void Show(bool isCancelable = false, const std::string& message = "", Action cancelAction = {});
  static void Hide();
  static bool IsProgressDialogActive() { return sInstance && !sInstance->IsDestroyed(); }
  static ProgressDialog* GetInstance() { return IsProgressDialogActive() ? sInstance.Get() : nullptr; }

  void SetMessage(const std::string& message);

  void AssignObjects() override;
  void PrepareUi() override;
  void StartShowAnimation() override {}  // nor a sound: most answers come before anybody has seen it

 private:
  void ShowText();
  void MoveDots();

  static inline Handle<ProgressDialog> sInstance;

  Child<GroupFader> cgThis{this, ""};
  Child<Label> tvMessage{this, "MessageText"};
  OptionalChild<Node> trSpinner{this, "Spinner"};

  std::string mDefaultText;  // without the dots
  int mDotCount = 0;
};

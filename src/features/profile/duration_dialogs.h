/*
 * Declares a dialog that asks for a duration and two subclasses that differ in the request they
 * send. Each Show goes through Open, which creates the dialog and then gives it the user.
 */
#pragma once

#include "ui/base_activity.h"
#include "ui/base_dialog.h"
#include "ui/widgets/selection_view.h"

// For how long somebody is muted or banned.
class DurationDialog : public BaseDialog {
 public:
  void SetListeners() override;
  void PrepareUi() override;

 protected:
  // A template, because CreateDialog needs the concrete type.
  template <class T>
  static void Open(BaseActivity& activity, int userId) {
    auto& dialog = CreateDialog<T>(&activity);
    dialog.SetCancelable(true);
    dialog.mUserId = userId;
  }
  virtual void Send(int seconds) = 0;

  // Set after creation, so code that runs while the dialog is being created still sees 0.
  int mUserId = 0;

 private:
  Child<View> btnPositive{this, "PositiveButton"}, btnNegative{this, "NegativeButton"};
  Child<SelectionView> svTime{this, "Time"};
};

class SetMuteDialog final : public DurationDialog {
 public:
  static void Show(BaseActivity& activity, int userId) { Open<SetMuteDialog>(activity, userId); }

 private:
  void Send(int seconds) override;
};

class SetBanDialog final : public DurationDialog {
 public:
  static void Show(BaseActivity& activity, int userId) { Open<SetBanDialog>(activity, userId); }

 private:
  void Send(int seconds) override;
};

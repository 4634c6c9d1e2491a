/*
 * Declares the dialog in which a lobby's settings are edited. It listens to the name field to
 * enable the save button.
 */
#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/input_field.h"
#include "ui/widgets/selection_view.h"

class BaseActivity;

// Name, password and size of the lobby.
class RoomSettingsDialog final : public BaseDialog, public InputField::ValueChangeListener {
 public:
  static void Show(BaseActivity& activity);

  void SetListeners() override;
  void PrepareUi() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;

 private:
  // Closes the dialog at once, without waiting for an answer.
  void Save();

  Child<InputField> ifRoomName{this, "RoomName"}, ifPassword{this, "Password"};
  Child<SelectionView> svSize{this, "Size"};
  Child<View> btnSave{this, "SaveButton"};
};

#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/input_field.h"

class BaseActivity;
struct LobbyListItem;
struct PartyListItem;

// Asks for the password of a locked room and goes in with it. Whether it is right is the mediator's to say.
class RoomPasswordDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity, const Ref<LobbyListItem>& lobbyListItem);
  static void Show(BaseActivity& activity, const Ref<PartyListItem>& partyListItem);

  void SetListeners() override;

 private:
  void Join();

  Child<InputField> inputField{this, "InputField"};
  Child<View> btnOk{this, "OkButton"};

  std::function<void(const std::string& password)> mJoin;
};

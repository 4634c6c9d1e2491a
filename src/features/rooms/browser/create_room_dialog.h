#pragma once

#include "core/controller/listeners.h"
#include "ui/base_dialog.h"
#include "ui/widgets/input_field.h"
#include "ui/widgets/selection_view.h"

class BaseActivity;
enum class RoomType : int;

// Creates a lobby, or a party for ranked matches. It stays until there is one.
class CreateRoomDialog final : public BaseDialog,
                               public InputField::ValueChangeListener,
                               public LobbyListener,
                               public PartyListener {
 public:
  static void Show(BaseActivity& activity, RoomType roomType);

  void SetListeners() override;
  void PrepareUi() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;
  void OnLobbyCreated(const Ref<Lobby>& lobby) override { Hide(); }
  void OnPartyCreated(const Ref<Party>& party) override { Hide(); }

 private:
  void Create();

  Child<InputField> ifRoomName{this, "RoomName/InputField"}, ifPassword{this, "Password/InputField"};
  Child<SelectionView> svGameMode{this, "GameMode"};
  Child<Node> trGameModeContainer{this, "GameModeContainer"};
  Child<View> btnCreate{this, "CreateButton"};

  RoomType mRoomType{};
};

#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"

struct InitConfig;

// The one message for lost connections. On the splash screen its button connects to the mediator again, as often
// as it takes; elsewhere, or when a match is lost, the game begins anew.
class NetworkErrorDialog final : public BaseDialog, public MediatorSocketListener {
 public:
  static constexpr int TYPE_MEDIATOR_CONNECT_FAIL = 1;  // while the game starts
  static constexpr int TYPE_MEDIATOR_DISCONNECT = 2;    // later
  static constexpr int TYPE_GAME_SOCKET_DISCONNECT_DURING_MATCH = 3;

  // The one that is shown stays as it is. The action runs with every press of the button.
  static void Show(int type, Action buttonClickAction = {});
  static Handle<NetworkErrorDialog> instance;

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnStart() override;
  void OnHide() override;
  void OnMediatorSocketConnect() override;
  void OnMediatorSocketConnectFail(const std::string& error) override;

 private:
  void HandleInitConfig(const Ref<InitConfig>& initConfig);
  void OnClick();
  void SetConnecting(bool isConnecting);
  void OnConnectTimeout() { SetConnecting(false); }

  Child<DefaultButton> btnReconnect{this, "ReconnectButton"};
  Child<TextView> tvTitle{this, "Title/Text"};
  Child<Node> trLoading{this, "Loading"};

  Action mButtonClickAction;
  int mType = 0;
};

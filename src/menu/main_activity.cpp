#include "menu/main_activity.h"

#include "account/init_config_manager.h"
#include "menu/main_fragment.h"
#include "model/mediator_socket_types.h"

REGISTER(MainActivity, BaseActivity);

void MainActivity::OnStart() {
  BaseActivity::OnStart();
  InitConfigManager& manager = *InitConfigManager::GetInstance();
  if (manager.initConfig && manager.IsNeedToMaintenance()) return manager.HandleMaintenance();
  StartFragment<MainFragment>();
  SendMediatorSocketData(MediatorSocketDataType::GET_MY_ACTIVE_LOBBY_REQUEST);
}

#include "features/main_screen/main_activity.h"

#include "features/main_screen/main_fragment.h"
#include "features/start/init_config_manager.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"

REGISTER(MainActivity, BaseActivity);

void MainActivity::OnStart() {
  BaseActivity::OnStart();
  InitConfigManager& manager = *InitConfigManager::GetInstance();
  if (known.initConfig && manager.IsNeedToMaintenance()) return manager.HandleMaintenance();
  StartFragment<MainFragment>();
  SendMediatorSocketData(MediatorSocketDataType::GET_MY_ACTIVE_LOBBY_REQUEST);
}

#include "core/device/local_cached_data_manager.h"

#include "core/device/preference_helper.h"
#include "core/device/project_settings.h"
#include "model/account/requests.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/start/config_records.h"

REGISTER_MANAGER(LocalCachedDataManager);

namespace {

template <class T>
bool IsEmpty(const List<T>& catalogue) {
  return catalogue.empty();
}
bool IsEmpty(const Ref<GetCharactersResponse>& characters) { return !characters; }

// A copy without one of its parts is none.
bool IsWhole(const GetCharactersResponse& characters) {
  return !characters.heroesItemIds.IsNull() && !characters.accessoriesItemIds.IsNull() &&
         !characters.characterStoreItems.IsNull();
}

}  // namespace

void LocalCachedDataManager::AssignObjects() {
  BaseManager::AssignObjects();
  if (PreferenceHelper::GetLocalCachedDataVersion() != ProjectSettings::GetVersion()) {
    PreferenceHelper::SetLocalCachedData(nullptr);
  }
  localCachedData = PreferenceHelper::GetLocalCacheData();
  auto& characters = localCachedData->characters;
  if (characters && !IsWhole(*characters)) characters = nullptr;
}

void LocalCachedDataManager::Save() { PreferenceHelper::SetLocalCachedData(localCachedData); }

void LocalCachedDataManager::ClearLocalCachedData() {
  PreferenceHelper::SetLocalCachedData(nullptr);
  localCachedData = std::make_shared<LocalCachedData>();
}

#define DEFINE(Name, field)                                                                                 \
  const decltype(LocalCachedData::field)& LocalCachedDataManager::Get##Name() const {                       \
    return localCachedData->field;                                                                          \
  }                                                                                                         \
  void LocalCachedDataManager::Set##Name(const decltype(LocalCachedData::field)& data) {                    \
    localCachedData->field##Version = GetConfig().field##Version;                                           \
    localCachedData->field = data;                                                                          \
    InvokeDelayedAction(0, {this, &LocalCachedDataManager::Save}, true);                                    \
  }                                                                                                         \
  bool LocalCachedDataManager::Is##Name##NeedUpdate() const {                                               \
    return IsEmpty(localCachedData->field) || localCachedData->field##Version < GetConfig().field##Version; \
  }
CACHED_CATALOGUES(DEFINE)

bool LocalCachedDataManager::AskForOutdated(GetInitDataRequest& request) const {
  bool isAny = false;
#define ASK(Name, field) isAny |= request.field = Is##Name##NeedUpdate();
  CACHED_CATALOGUES(ASK)
  return isAny;
}

#pragma once

#include "core/controller/base_manager.h"
#include "core/device/catalogue_store.h"
#include "model/account/user_records.h"

// The countries that players can choose.
class CountryManager final : public BaseManager<CountryManager> {
 public:
  static inline const int EVENT_COUNTRIES_RECEIVED = GetNewEventId();

  void OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                            bool isSuccess) override;

 private:
  CatalogueStore<Country> mCountries = STORE_OF(Countries, countries);
};

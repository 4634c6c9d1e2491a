#pragma once

#include "core/controller/base_manager.h"
#include "core/device/catalogue_store.h"
#include "model/account/user_records.h"

struct GetCountriesResponse;

// The countries that players can choose.
class CountryManager final : public BaseManager<CountryManager> {
 public:
  static inline const Event<> EVENT_COUNTRIES_RECEIVED;

  void Hear(Ears& on) override;

 private:
  void HandleInitData(const GetInitDataResponse& response);
  void HandleCountries(const GetCountriesResponse& response);

  CatalogueStore<Country> mCountries = STORE_OF(Countries, countries);
};

#include "features/account/country_manager.h"

#include "core/controller/ears.h"

REGISTER_MANAGER(CountryManager);

void CountryManager::Hear(Ears& on) {
  on(&CountryManager::HandleInitData);
  on(&CountryManager::HandleCountries);
}

void CountryManager::HandleInitData(const GetInitDataResponse& response) {
  if (mCountries.Take(response)) SendEvent(EVENT_COUNTRIES_RECEIVED);
}

void CountryManager::HandleCountries(const GetCountriesResponse& response) {
  mCountries.Set(response.countries);
  SendEvent(EVENT_COUNTRIES_RECEIVED);
}

#include "features/account/country_manager.h"

#include "model/api_types.h"

REGISTER_MANAGER(CountryManager);

void CountryManager::OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                                          bool isSuccess) {
  BaseManager::OnApiResponseReceive(methodType, apiResponse, isSuccess);
  if (!isSuccess) return;
  if (methodType == ApiMethodType::GET_INIT_DATA) {
    if (!mCountries.Take(static_cast<const GetInitDataResponse&>(*apiResponse))) return;
  } else if (methodType == ApiMethodType::GET_COUNTRIES) {
    mCountries.Set(static_cast<const GetCountriesResponse&>(*apiResponse).countries);
  } else {
    return;
  }
  SendEvent(EVENT_COUNTRIES_RECEIVED);
}

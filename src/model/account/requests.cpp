#include "model/account/requests.h"

#include "model/account/responses.h"
#include "model/account/settings_records.h"
#include "model/app_types.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"
#include "model/rewards/responses.h"
#include "model/start/responses.h"

REQUEST_TABLE(ACCOUNT_REQUESTS, GetInitConfigRequest, GetConfigRequest, GetInitDataRequest,
              GetPlayerPowerConfigRequest, GetAssetServersRequest, GetTestUsersRequest, GuestRegisterRequest,
              RefreshTokenRequest, SetPushTokenRequest, GetSystemNotificationsRequest, CheckUsernameRequest,
              SetUserSettingsRequest, GetUserSettingsRequest, SetUserPreferencesRequest,
              GetUserPreferencesRequest, GetCountriesRequest, SelectCountryRequest, CheckSocialAccountRequest,
              ConnectSocialRequest, LoginWithSocialRequest, SetNewAppleProviderIdRequest, GetResourcesRequest,
              SetPushNotificationStatusRequest, LogoutRequest, DeleteMyAccountRequest, UpdateUsernameRequest,
              CheckSeasonRequest, VerifyReceivedNewTokenRequest, SetUserMetricsRequest,
              SetInstallReferrerRequest)

void SetUserSettingsRequest::SetUserSettings(const UserSettings& settings) { value = ToJson(settings); }

void SetUserPreferencesRequest::SetUserPrefs(const UserPrefs& prefs) { value = ToJson(prefs); }

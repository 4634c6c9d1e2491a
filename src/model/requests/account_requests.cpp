#include "model/requests/account_requests.h"

#include "model/app_types.h"
#include "model/request_table.h"
#include "model/requests/catalogue.h"
#include "model/responses/account_responses.h"
#include "model/responses/reward_responses.h"
#include "model/responses/startup_responses.h"
#include "model/settings_records.h"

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

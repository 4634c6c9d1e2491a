#include "model/account/responses.h"

#include "model/account/user_records.h"
#include "model/notices/records.h"
#include "model/record_table.h"

RECORD_TABLE(GuestRegisterResponse, LoginWithSocialResponse, RefreshTokenResponse, ConnectSocialResponse,
             CheckSocialAccountResponse, CheckUsernameResponse, SelectCountryResponse,
             GetUserSettingsResponse, GetUserPreferencesResponse, GetSystemNotificationsResponse,
             GetProfileResponse, GetProfileByTagResponse, GetResourcesResponse)

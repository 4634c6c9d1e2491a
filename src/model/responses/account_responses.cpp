#include "model/responses/account_responses.h"

#include "model/notification_records.h"
#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(GuestRegisterResponse, LoginWithSocialResponse, RefreshTokenResponse, ConnectSocialResponse,
             CheckSocialAccountResponse, CheckUsernameResponse, SelectCountryResponse,
             GetUserSettingsResponse, GetUserPreferencesResponse, GetSystemNotificationsResponse,
             GetProfileResponse, GetProfileByTagResponse, GetResourcesResponse)

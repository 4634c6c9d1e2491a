#pragma once

#include "model/response.h"

struct SystemNotification;
struct User;
struct UserLocation;

// Signing in. The token signs the requests that follow.

struct GuestRegisterResponse : BaseResponse {
  RECORD(GuestRegisterResponse)
  FIELD(Ref<User>, user)
  FIELD(Text, token)
};

struct LoginWithSocialResponse : BaseResponse {
  RECORD(LoginWithSocialResponse)
  FIELD(Ref<User>, user)
  FIELD(Text, token)
};

struct RefreshTokenResponse : BaseResponse {
  RECORD(RefreshTokenResponse)
  FIELD(Ref<User>, user)
  FIELD(Text, token)
};

struct ConnectSocialResponse : BaseResponse {
  RECORD(ConnectSocialResponse)
  FIELD(Ref<User>, user)
  FIELD(Text, token)
};

struct CheckSocialAccountResponse : BaseResponse {
  RECORD(CheckSocialAccountResponse)
  FIELD(Ref<User>, user)  // null when nobody has the account
};

// The account and its settings.

struct CheckUsernameResponse : BaseResponse {
  RECORD(CheckUsernameResponse)
  FIELD(bool, isValid)
  FIELD(bool, isBadWord)
};

struct SelectCountryResponse : BaseResponse {
  RECORD(SelectCountryResponse)
  FIELD(Ref<UserLocation>, userLocation)
  FIELD(int, countryId)
};

struct GetUserSettingsResponse : BaseResponse {
  RECORD(GetUserSettingsResponse)
  FIELD(Text, settings)  // a UserSettings as JSON
};

struct GetUserPreferencesResponse : BaseResponse {
  RECORD(GetUserPreferencesResponse)
  FIELD(Text, preferences)  // a UserPrefs as JSON
};

struct GetSystemNotificationsResponse : BaseResponse {
  RECORD(GetSystemNotificationsResponse)
  FIELD(List<Ref<SystemNotification>>, notifications)
};

struct GetProfileResponse : BaseResponse {
  RECORD(GetProfileResponse)
  FIELD(Ref<User>, user)
};

struct GetProfileByTagResponse : BaseResponse {
  RECORD(GetProfileByTagResponse)
  FIELD(Ref<User>, user)
};

// What the player has now.
struct GetResourcesResponse : BaseResponse {
  RECORD(GetResourcesResponse)
  FIELD(int, gem)
  FIELD(int, coin)
};

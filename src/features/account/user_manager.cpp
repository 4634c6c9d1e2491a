#include "features/account/user_manager.h"

#include "core/controller/ears.h"
#include "core/device/exception_manager.h"
#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/localization_utils.h"
#include "features/collection/inventory_manager.h"
#include "features/start/remote_config_manager.h"
#include "model/account/messages.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/clubs/records.h"
#include "model/collection/item_records.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/leagues/records.h"
#include "model/notices/records.h"
#include "model/shop/product_types.h"
#include "model/start/config_records.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(UserManager);

void UserManager::SetMyUser(const Ref<User>& newUser) {
  user = newUser;
  OnUserUpdated();
}

void UserManager::UpdateUser(const std::function<void(User&)>& action) {
  if (!action || !user) return;
  action(*user);
  InvokeActionInNextFrame({this, &UserManager::OnUserUpdated});
}

void UserManager::OnUserUpdated() {
  if (user) SendEvent(EVENT_USER_DATA_CHANGED);
}

void UserManager::ShowLoginDialogIfNeeded() {
  Ref<UserMetrics> metrics = ManagerHooks::sUserMetrics();
  if (!user || !user->isGuest || !metrics) return;
  int matchCount = metrics->totalMatch;
  if (matchCount == 10 || (matchCount > 0 && matchCount % 50 == 0)) sShowLoginDialog();
}

// ---- What the servers say of the user

void UserManager::Hear(Ears& on) {
  on(&UserManager::HandleUsername);
  on(&UserManager::HandleCountry);
  on(&UserManager::HandleFriend);
  on(&UserManager::HandleBan);
  on(PushDataType::SERVER_MESSAGE, &UserManager::CountNotification);
}

void UserManager::HandleUsername(const UpdateUsernameRequest& request, const BaseResponse&) {
  if (!user) return;
  user->username = request.username;
  if (user->inventory) {
    if (!request.isFree) InventoryManager::Pay(PriceType::GEM, float(GetConfig().changeUsernamePrice));
    user->inventory->isFreeUsernameChangeUsed = true;
  }
  OnUserUpdated();
  SendUpdatePlayerDataForUsername(request.username);
}

void UserManager::HandleCountry(const SelectCountryResponse& response) {
  if (!user) return;
  user->userLocation = response.userLocation;
  user->countryId = response.countryId;
  OnUserUpdated();
}

void UserManager::HandleFriend(const AddFriendRequest& request, const AddFriendResponse& response) {
  if (user && !response.isFriend) SendPlayerSendFriendRequestData(request.receiverUserId);
}

void UserManager::HandleBan(const PlayerBanTypeChangedData& data) {
  if (!user) return;
  if (data.userId == user->id) user->isBanned = data.isBanned;
  OnUserUpdated();
}

// On the main screen the notifications are fetched anew, with their count.
void UserManager::CountNotification() {
  if (!user || IsCurrentActivity(ActivityType::MAIN)) return;
  user->unreadNotificationCount++;
  OnUserUpdated();
}

// ---- What the mediator is told

void UserManager::SendUpdatePlayerDataForUsername(const std::string& username) {
  UpdatePlayerData data;
  data.username = username;
  SendMediatorSocketData(data);
}

void UserManager::SendPlayerSendFriendRequestData(int receiverUserId) {
  PlayerSentFriendRequestData data;
  data.receiverUserId = receiverUserId;
  SendMediatorSocketData(data);
}

void UserManager::OnMediatorSocketConnect() { SendJoinMediatorRequestData(); }

void UserManager::SendJoinMediatorRequestData() {
  if (!user) {
    return ExceptionManager::SendDebug("UserManager.SendJoinMediatorRequestData error: user is null");
  }
  Ref<League> league = user->GetLeague();
  Ref<Country> country = user->GetCountry();
  Ref<Club> club = GetClub();

  JoinMediatorRequestData data;
  data.version = ProjectSettings::GetVersion();
  data.versionName = ProjectSettings::VERSION_NAME;
  data.username = user->username;
  data.deviceType = SystemUtils::GetDeviceTypeName();
  data.createDate = user->createDate;
  data.language = LocalizationUtils::GetLanguageISOCode();
  if (club) data.club = club->GetClubDataForMediator();
  data.tag = user->tag;
  data.trophy = user->rankedTrophy;
  data.level = user->level;
  data.totalExperience = user->totalExperience;
  if (league) data.leagueId = league->id;
  if (country) data.countryId = country->id;
  data.userLocation = user->userLocation;
  if (user->inventory) data.items = user->inventory->GetItemsForMediator();
  data.isBanned = user->isBanned;
  data.abTestConfig = RemoteConfigManager::GetInstance()->GetMediatorABTestConfig();
  data.isAnalyticsEnabled = !ProjectSettings::IsAnalyticsDisabled();
  SendMediatorSocketData(data);
}

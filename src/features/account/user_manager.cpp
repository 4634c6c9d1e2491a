/*
 * Keeps the signed-in user in known.user up to date and passes the changes on. Answers of the
 * servers and pushed messages arrive through the handlers registered in Hear, which alter the
 * shared record in place and then call OnUserUpdated, the one spot that sends the event for the
 * screens. Some changes are also reported to the mediator, which gets a full introduction at every
 * connect. The user may be missing at any time, so the handlers check for that before they touch
 * the record.
 */
#include "features/account/user_manager.h"

#include "core/controller/ears.h"
#include "core/device/exception_manager.h"
#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/localization_utils.h"
#include "engine/platform.h"
#include "features/account/login_dialog.h"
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
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/notices/records.h"
#include "model/shop/product_types.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(UserManager);

void UserManager::SetMyUser(const Ref<User>& newUser) {
  // Null is accepted and leaves nobody signed in. OnUserUpdated then sends no event, so listeners
  // can count on a user being there when they are called.
  known.user = newUser;
  OnUserUpdated();
}

void UserManager::UpdateUser(const std::function<void(User&)>& action) {
  if (!action || !known.user) return;
  action(*known.user);
  // The user may be gone by the next frame, which is why OnUserUpdated checks again by itself.
  InvokeActionInNextFrame({this, &UserManager::OnUserUpdated});
}

void UserManager::OnUserUpdated() {
  if (known.user) SendEvent(EVENT_USER_DATA_CHANGED);
}

bool UserManager::IsLoginDialogDue() {
  const Ref<UserMetrics>& metrics = known.userMetrics;
  if (!Platform::IsPhone() || !known.user || !known.user->isGuest || !metrics) return false;
  const int matchCount = metrics->totalMatch;
  // Due at 10 matches and then at 50, 100, 150 and so on, but not at 60. The test for more than 0
  // is needed because 0 % 50 is 0 as well, and a newcomer would be asked before the first match.
  return matchCount == 10 || (matchCount > 0 && matchCount % 50 == 0);
}

void UserManager::ShowLoginDialogIfNeeded() {
  if (IsLoginDialogDue() && GetCurrentActivity()) LoginDialog::Show(*GetCurrentActivity());
}

// ---- What the servers say of the user

void UserManager::Hear(Ears& on) {
  on(&UserManager::HandleUsername);
  on(&UserManager::HandleCountry);
  on(&UserManager::HandleFriend);
  on(&UserManager::HandleBan);
  on(PushDataType::SERVER_MESSAGE, &UserManager::CountNotification);
}

// The new name is taken from the request, as the answer is not looked at. The price is paid here,
// on the device's own record, and just when the change wasn't free. The free change counts as used
// after either kind. Without an inventory the name still changes, but nothing is paid or marked.
void UserManager::HandleUsername(const UpdateUsernameRequest& request, const BaseResponse&) {
  if (!known.user) return;
  known.user->username = request.username;
  if (known.user->inventory) {
    if (!request.isFree) InventoryManager::Pay(PriceType::GEM, float(GetConfig().changeUsernamePrice));
    known.user->inventory->isFreeUsernameChangeUsed = true;
  }
  OnUserUpdated();
  SendUpdatePlayerDataForUsername(request.username);
}

void UserManager::HandleCountry(const SelectCountryResponse& response) {
  if (!known.user) return;
  known.user->userLocation = response.userLocation;
  known.user->countryId = response.countryId;
  OnUserUpdated();
}

void UserManager::HandleFriend(const AddFriendRequest& request, const AddFriendResponse& response) {
  // When the answer says that the two are friends already, there is no open request to tell the
  // mediator of.
  if (known.user && !response.isFriend) SendPlayerSendFriendRequestData(request.receiverUserId);
}

void UserManager::HandleBan(const PlayerBanTypeChangedData& data) {
  if (!known.user) return;
  // The message may be about another player, so the ids are compared before the user's own record
  // is changed.
  if (data.userId == known.user->id) known.user->isBanned = data.isBanned;
  OnUserUpdated();
}

// On the main screen the notifications are fetched anew, with their count.
void UserManager::CountNotification() {
  if (!known.user || IsCurrentActivity(ActivityType::MAIN)) return;
  known.user->unreadNotificationCount++;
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

// Runs at each connect, so after a lost connection the mediator gets the data as they are by then.
void UserManager::OnMediatorSocketConnect() { SendJoinMediatorRequestData(); }

// Describes the user from the current records. League, country, club and inventory may each be
// missing; their fields then keep the defaults of the request, and the rest is sent all the same.
// Without a user nothing is sent but a debug report.
void UserManager::SendJoinMediatorRequestData() {
  if (!known.user) {
    return ExceptionManager::SendDebug("UserManager.SendJoinMediatorRequestData error: user is null");
  }
  Ref<League> league = known.user->GetLeague();
  Ref<Country> country = known.user->GetCountry();
  Ref<Club> club = GetClub();

  JoinMediatorRequestData data;
  data.version = ProjectSettings::GetVersion();
  data.versionName = ProjectSettings::VERSION_NAME;
  data.username = known.user->username;
  data.deviceType = SystemUtils::GetDeviceTypeName();
  data.createDate = known.user->createDate;
  data.language = LocalizationUtils::GetLanguageISOCode();
  if (club) data.club = club->GetClubDataForMediator();
  data.tag = known.user->tag;
  data.trophy = known.user->rankedTrophy;
  data.level = known.user->level;
  data.totalExperience = known.user->totalExperience;
  if (league) data.leagueId = league->id;
  if (country) data.countryId = country->id;
  data.userLocation = known.user->userLocation;
  if (known.user->inventory) data.items = known.user->inventory->GetItemsForMediator();
  data.isBanned = known.user->isBanned;
  data.abTestConfig = RemoteConfigManager::GetInstance()->GetMediatorABTestConfig();
  data.isAnalyticsEnabled = !ProjectSettings::IsAnalyticsDisabled();
  SendMediatorSocketData(data);
}

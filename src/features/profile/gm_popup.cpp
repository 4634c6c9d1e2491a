/*
 * Offers the moderation actions for one player in a menu beside the tapped view. SetListeners ties
 * each button to a request or a duration dialog, and ShowChoices leaves visible what the player's
 * role and state and my own rights allow. The requests leave mUser as it is.
 */
#include "features/profile/gm_popup.h"

#include "features/profile/duration_dialogs.h"
#include "model/account/user_records.h"
#include "model/friends/requests.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "net/servers.h"
#include "ui/base_activity.h"

REGISTER(GmPopup, MenuPopup);

void GmPopup::Show(const Ref<User>& user, ViewTarget target, Node& parent) {
  auto& popup = CreatePrefab<GmPopup>(&parent);
  // Target and user are set after creation. The button actions read mUser when they run, but
  // ShowChoices needs it to be set already.
  popup.mTarget = target.operator->();
  popup.mUser = user;
}

void GmPopup::SetListeners() {
  MenuPopup::SetListeners();
  OfferRole(*btnSetAsAdmin, RoleType::GAME_ADMIN);
  OfferRole(*btnSetAsModerator, RoleType::GAME_MODERATOR);
  OfferRole(*btnRemoveAdmin, RoleType::USER);
  OfferRole(*btnRemoveModerator, RoleType::USER);
  Offer(*btnMute, [this] { SetMuteDialog::Show(*GetActivity(), mUser->id); });
  Offer(*btnBan, [this] { SetBanDialog::Show(*GetActivity(), mUser->id); });
  // Lifting needs no duration, so it is sent from here; isMuted and muteTime keep their defaults,
  // whereas SetMuteDialog sets both.
  Offer(*btnUnmute, [this] {
    auto request = std::make_shared<ChangeUserMuteTypeRequest>();
    request->targetUserId = mUser->id;
    SendApiRequest(request, Progress::SHOWN);
  });
  Offer(*btnRemoveBan, [this] {
    auto request = std::make_shared<BanUserFromPublicRoomRequest>();
    request->targetUserId = mUser->id;
    SendApiRequest(request, Progress::SHOWN);
  });
}

// The role is captured by value, so each button keeps its own; taking a role away means setting
// USER.
void GmPopup::OfferRole(View& button, RoleType roleType) {
  Offer(button, [this, roleType] {
    auto request = std::make_shared<SetUserRoleRequest>();
    request->targetUserId = mUser->id;
    request->roleType = roleType;
    SendApiRequest(request, Progress::SHOWN);
  });
}

void GmPopup::ShowChoices() {
  const User& me = *GetUser();
  // The user's role must be present here.
  const RoleType role = mUser->role->type;
  const bool isPlayer = role == RoleType::USER;
  btnSetAsAdmin->SetVisible(isPlayer && me.IsCanSetAdmin());
  btnSetAsModerator->SetVisible(isPlayer && me.IsCanSetModerator());
  btnRemoveAdmin->SetVisible(role == RoleType::GAME_ADMIN && me.IsCanSetModerator());
  btnRemoveModerator->SetVisible(role == RoleType::GAME_MODERATOR && me.IsCanSetModerator());
  // Muting and banning are offered against plain players, and of each pair at most one button
  // shows.
  btnMute->SetVisible(isPlayer && me.IsCanMuteUsers() && !mUser->isMuted);
  btnUnmute->SetVisible(isPlayer && me.IsCanMuteUsers() && mUser->isMuted);
  btnBan->SetVisible(isPlayer && me.IsCanBanUsers() && !mUser->isBanned);
  btnRemoveBan->SetVisible(isPlayer && me.IsCanBanUsers() && mUser->isBanned);
}

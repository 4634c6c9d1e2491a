#include "features/friends/friend_item_popup.h"

#include "features/friends/friend_manager.h"
#include "features/profile/profile_fragment.h"
#include "ui/base_activity.h"

REGISTER(FriendItemPopup, MenuPopup);

void FriendItemPopup::Show(ViewTarget target, Node& parent, int userId) {
  auto& popup = CreatePrefab<FriendItemPopup>(&parent);
  popup.mTarget = target.operator->();
  popup.mUserId = userId;
}

void FriendItemPopup::SetListeners() {
  MenuPopup::SetListeners();
  Offer(*btnProfile, [this] { ProfileFragment::Show(*GetActivity(), mUserId); });
  Offer(*btnRemove, [this] { FriendManager::GetInstance()->RemoveFriend(mUserId, true); });
}

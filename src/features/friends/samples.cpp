#include "engine/tween.h"
#include "features/friends/friend_item_popup.h"
#include "features/friends/friends_fragment.h"
#include "features/friends/search_friend_dialog.h"
#include "features/friends/share_dialog.h"
#include "features/samples/sample_people.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

BaseActivity& GetActivity() { return *BaseController::GetCurrentActivity(); }

void OpenFriends(int tab) {
  BringSamplePeople();
  auto& page = GetActivity().StartFragment<FriendsFragment>();
  if (tab > 0) Tween::After(page, 0.2f, [&page, tab] { page.Find<TabView>("Tab").SetSelectedIndex(tab); });
}

const Sample SAMPLES[] = {
    {"FriendsFragment", [] { OpenFriends(0); }},
    {"FriendsFragmentSuggestions", [] { OpenFriends(1); }},
    {"FriendsFragmentRequests", [] { OpenFriends(2); }},
    {"FriendItemPopup",
     [] {
       OpenFriends(0);
       Tween::After(GetActivity(), 0.8f, [] {
         BaseFragment& page = *BaseController::GetCurrentFragment();
         auto* row = dynamic_cast<PersonRow*>(page.Find<RecyclerView>("FriendList/List").GetCell(1));
         FriendItemPopup::Show(row->Find<Node>("RarityBg"), page.GetNode(), 3);
       });
     }},
    {"SearchFriendDialog",
     [] {
       BringSamplePeople();
       SearchFriendDialog::Show(GetActivity());
       Tween::After(GetActivity(), 0.3f, [] {
         ViewUtils::FindComponentInChildrenRecursively<InputField>(*GetActivity().GetSceneRoot())
             ->SetText("ka", true);
       });
     }},
    {"ShareDialog", [] { ShareDialog::Show(GetActivity()); }},
};

}  // namespace

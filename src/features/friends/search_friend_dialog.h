#pragma once

#include "features/friends/friend_rows.h"
#include "net/latest_request.h"
#include "ui/base_dialog.h"
#include "ui/recycler_view.h"
#include "ui/widgets/input_field.h"

class BaseActivity;
struct SearchForFriendRequest;
struct SearchForFriendResponse;

// Finds players by a piece of their name, once the typing pauses.
class SearchFriendDialog final : public BaseDialog, public InputField::ValueChangeListener {
 public:
  static constexpr float SEARCH_DELAY = 0.5f;  // seconds after the last key
  static constexpr int LIMIT = 20;

  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;

 private:
  void Search();
  void ShowUsers(const SearchForFriendResponse& response);

  Child<InputField> ifSearch{this, "SearchInput"};
  Child<RecyclerView> recyclerView{this, "List"};
  Child<Node> tvNoResult{this, "NoResult"}, pbLoading{this, "Loading"};

  List<Ref<User>> mUsers;
  ListAdapter<SearchFriendListItemLayout, Ref<User>> mAdapter{mUsers, 200};
  LatestRequest mRequest;
};

#pragma once

#include "ui/groups/group_form_dialog.h"

class BaseActivity;
struct Community;
struct CreateCommunityResponse;

// Opens a community for gems, or changes one of mine.
class CreateCommunityDialog final : public GroupFormDialog {
 public:
  static constexpr int MIN_NAME_LENGTH = 3, MAX_NAME_LENGTH = 20, MAX_DESCRIPTION_LENGTH = 30;

  CreateCommunityDialog();

  static void Show(BaseActivity& activity, const Ref<Community>& community);  // null: a new one

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  bool IsComplete() const;  // says so if not
  template <class Request>
  Ref<Request> MakeRequest() const;
  void ChooseCountry();
  void Create();
  void Save();

  Child<InputField> ifInvite{this, "InviteLink/InputField"};

  Ref<Community> mCommunity;
};

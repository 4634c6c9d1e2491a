#pragma once

#include "ui/groups/group_form_dialog.h"
#include "ui/widgets/selection_view.h"

class BaseActivity;
struct ClubBadge;
struct CreateClubResponse;
struct GetClubBadgeItemsResponse;

// Founds a club, or changes mine.
class CreateClubDialog final : public GroupFormDialog, public SelectionView::OnSelectionChangeListener {
 public:
  static constexpr int MIN_NAME_LENGTH = 3, MAX_NAME_LENGTH = 20, MAX_DESCRIPTION_LENGTH = 100;
  static constexpr int REQUIRED_CUPS[] = {0,    200,  500,  1000, 2000,  3000,  4000, 5000,
                                          6000, 7000, 8000, 9000, 10000, 15000, 20000};

  CreateClubDialog();

  static void Show(BaseActivity& activity, bool isForUpdate);
  static void ShowAlreadyMember();  // why nobody founds or joins a second one

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  void OnSelectionChange(SelectionView& view, int index) override;

 private:
  void ChooseCountry();
  void Create();
  void Save();
  void HandleBadgeItems(const GetClubBadgeItemsResponse& response);
  void HandleCreated(const CreateClubResponse& response);

  Child<Node> trName{this, "Name"}, trDescription{this, "Description"}, trCountryTitle{this, "CountryTitle"};
  Child<SelectionView> svRequiredTrophy{this, "RequiredTrophy"}, svType{this, "Type"};

  bool mIsForUpdate = false;
  int mRequiredTrophy = 0;
  Ref<ClubBadge> mClubBadge;  // of the free pieces; null until they have arrived
};

/*
 * Founds a club or changes the settings of the player's own, in one form whose mode is chosen in
 * Show. For founding, the badge pieces are fetched once the layout is ready, and the free ones
 * make up mClubBadge, without which Create sends nothing. Create and Save check the input through
 * the base and send their request; the dialog closes when it hears of success. The known club
 * itself is updated by ClubManager, not here.
 */
#include "features/clubs/create_club_dialog.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "features/account/select_country_dialog.h"
#include "features/clubs/club_fragment.h"
#include "features/collection/inventory_manager.h"
#include "features/shop/shop_fragment.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "model/collection/requests.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

REGISTER(CreateClubDialog, GroupFormDialog);

namespace {

using Pieces = std::vector<Ref<ClubBadgePiece>>;

// Null when there is none.
Ref<ClubBadgePiece> FindFree(const Pieces& pieces) {
  return FindOrNull(pieces, PriceType::FREE, &ClubBadgePiece::priceType);
}

}  // namespace

CreateClubDialog::CreateClubDialog()
    : GroupFormDialog({MIN_NAME_LENGTH, MAX_NAME_LENGTH, MAX_DESCRIPTION_LENGTH, true,
                       StringKey::CREATE_CLUB_DIALOG_NAME_LENGTH_VALIDATION_MESSAGE,
                       StringKey::CREATE_CLUB_DIALOG_DESCRIPTION_LENGTH_VALIDATION_MESSAGE,
                       StringKey::CREATE_CLUB_DIALOG_NAME_CONTAINS_BADWORD_MESSAGE,
                       StringKey::CREATE_CLUB_DIALOG_DESCRIPTION_CONTAINS_BADWORD_MESSAGE,
                       StringKey::CREATE_CLUB_DIALOG_DEFAULT_CLUB_DESCRIPTION}) {}

void CreateClubDialog::Show(BaseActivity& activity, bool isForUpdate) {
  auto& dialog = CreateDialog<CreateClubDialog>(&activity);
  dialog.SetCancelable(true);
  // PrepareUi and OnLayoutReady read this, so it has to be set before they run.
  dialog.mIsForUpdate = isForUpdate;
}

void CreateClubDialog::ShowAlreadyMember() {
  AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                    GetString(StringKey::SEARCH_CLUB_FRAGMENT_ALREADY_MEMBER_OF_A_CLUB_ALERT_MESSAGE));
}

void CreateClubDialog::Hear(Ears& on) {
  GroupFormDialog::Hear(on);
  on(&CreateClubDialog::HandleBadgeItems);
  on(&CreateClubDialog::HandleCreated);
  on([this](const UpdateClubResponse&) { Hide(); });
}

void CreateClubDialog::SetListeners() {
  GroupFormDialog::SetListeners();
  svRequiredTrophy->SetSelectionChangeListener(this);
  vCountry->SetOnClickAction({this, &CreateClubDialog::ChooseCountry});
  btnCreate->SetOnClickAction({this, &CreateClubDialog::Create});
  btnSave->SetOnClickAction({this, &CreateClubDialog::Save});
}

// A requirement that is none of the choices stays what it is, until the player steps on from the nearest below.
void CreateClubDialog::PrepareUi() {
  GroupFormDialog::PrepareUi();
  // Null selects the founding form further down.
  const Ref<Club>& club = mIsForUpdate ? GetClub() : nullptr;
  mRequiredTrophy = club ? club->GetRequiredTrophy() : 0;
  std::vector<std::string> cups;
  for (int count : REQUIRED_CUPS) cups.push_back(std::to_string(count));
  // Finds the last choice that isn't above the requirement, which needs the choices in ascending
  // order. If they were 0, 100 and 200, a requirement of 150 would give index 2 for the first
  // above, less one 1, thus 100. The max keeps the index at 0 if even the first choice is higher.
  const auto above = std::ranges::upper_bound(REQUIRED_CUPS, mRequiredTrophy);
  svRequiredTrophy->SetItems(cups, std::max(0, int(above - std::begin(REQUIRED_CUPS)) - 1));
  // The type's id serves as an index into the names, and Create and Save send the selected index
  // back as the type. Ids and names must therefore keep the same order, from 0.
  svType->SetItems(ClubType::GetAllDisplayNames(), club ? club->GetClubType()->id : 0);
  if (!club)
    return ShowFounding(StringKey::CREATE_CLUB_DIALOG_TITLE_CREATE, GetConfig().createClubPrice,
                        GetUser()->GetCountry());
  ShowSettings(StringKey::CREATE_CLUB_DIALOG_TITLE_UPDATE, club->name, club->description);
  // The country is chosen only at founding, and Save sends none. With its controls hidden, the
  // name is made as wide as the description.
  vCountry->SetVisible(false);
  trCountryTitle->SetActive(false);
  SetWidth(*trName, GetSize(*trDescription).x);
}

void CreateClubDialog::OnLayoutReady() {
  GroupFormDialog::OnLayoutReady();
  // An update leaves the badge alone, so it needs no pieces.
  if (!mIsForUpdate) SendApiRequest(std::make_shared<GetClubBadgeItemsRequest>(), Progress::SHOWN);
}

void CreateClubDialog::OnSelectionChange(SelectionView&, int index) {
  mRequiredTrophy = REQUIRED_CUPS[index];
}

void CreateClubDialog::ChooseCountry() {
  SelectCountryDialog::Show(GetActivity(), mCountry ? mCountry->id : -1, true)
      .SetAction([this](const Ref<Country>& country) { SetCountry(country); });
}

void CreateClubDialog::HandleBadgeItems(const GetClubBadgeItemsResponse& response) {
  if (mIsForUpdate) return;
  const Ref<ClubBadgePiece> border = FindFree(response.GetBorders()),
                            pattern = FindFree(response.GetPatterns());
  // Border and pattern are a must: without either, mClubBadge stays as it was, and Create refuses
  // if that is null. The icon may be missing.
  if (!border || !pattern) return;
  mClubBadge = ClubBadge::CreateDefault();
  mClubBadge->border = border;
  mClubBadge->pattern = pattern;
  mClubBadge->icon = FindFree(response.GetIcons());
}

void CreateClubDialog::Create() {
  // The pieces haven't arrived, or held no free border or pattern. Founding can't go on, so the
  // dialog closes once the alert is confirmed.
  if (!mClubBadge) {
    AlertDialog::Show(GetActivity(), GetString(StringKey::GLOBAL_WARNING),
                      GetString(StringKey::API_ERROR_MESSAGE_UNKNOWN), false)
        .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK), [dialog = Handle(this)] {
          if (dialog) dialog->Hide();
        });
    return;
  }
  if (!IsValid()) return;
  auto request = std::make_shared<CreateClubRequest>();
  request->name = GetName();
  request->description = GetDescription();
  request->requiredTrophies = mRequiredTrophy;
  // No country is sent as 0, while the selection dialog is given -1 for it.
  request->countryId = mCountry ? mCountry->id : 0;
  request->type = svType->GetSelectedIndex();
  request->clubBadgeProperty = ToJson(*mClubBadge);
  SendApiRequest(request, Progress::SHOWN);
}

void CreateClubDialog::Save() {
  // The player may have lost the club while the dialog was open; then nothing is sent.
  if (!GetClub() || !IsValid()) return;
  auto request = std::make_shared<UpdateClubRequest>();
  request->id = GetClub()->id;
  request->name = GetName();
  request->description = GetDescription();
  request->requiredTrophies = mRequiredTrophy;
  request->type = svType->GetSelectedIndex();
  SendApiRequest(request, Progress::SHOWN);
}

void CreateClubDialog::HandleCreated(const CreateClubResponse& response) {
  // The dialog stays open with what was typed, so the player can try again.
  if (response.isNotEnoughBalance) return InventoryManager::ShowInsufficientBalanceAlert(PriceType::GEM);
  // Opens known.club and not the response's: ClubManager must have heard the same answer first and
  // taken the club over in Join.
  if (response.club) ClubFragment::Start(GetClub());
  Hide();
}

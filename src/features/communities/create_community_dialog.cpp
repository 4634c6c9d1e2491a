#include "features/communities/create_community_dialog.h"

#include <regex>

#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "core/tools/string_key.h"
#include "features/account/select_country_dialog.h"
#include "features/communities/community_fragment.h"
#include "model/communities/records.h"
#include "model/communities/requests.h"
#include "model/communities/responses.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER(CreateCommunityDialog, GroupFormDialog);

// Into the chat server of a community.
static bool IsInviteLink(const std::string& link) {
  static const std::regex REST(R"([\w\-.~:/?#\[\]@!$&'()*+,;=%]*)");
  const std::string& start = ProjectSettings::INVITE_URL;
  return link.starts_with(start) && std::regex_match(link.substr(start.size()), REST);
}

CreateCommunityDialog::CreateCommunityDialog()
    : GroupFormDialog({MIN_NAME_LENGTH, MAX_NAME_LENGTH, MAX_DESCRIPTION_LENGTH, false,
                       StringKey::CREATE_COMMUNITY_DIALOG_NAME_LENGTH_VALIDATION_MESSAGE,
                       StringKey::CREATE_COMMUNITY_DIALOG_DESCRIPTION_LENGTH_VALIDATION_MESSAGE,
                       StringKey::CREATE_COMMUNITY_DIALOG_NAME_CONTAINS_BADWORD_MESSAGE,
                       StringKey::CREATE_COMMUNITY_DIALOG_DESCRIPTION_CONTAINS_BADWORD_MESSAGE,
                       StringKey::CREATE_COMMUNITY_DIALOG_DEFAULT_DESCRIPTION}) {}

void CreateCommunityDialog::Show(BaseActivity& activity, const Ref<Community>& community) {
  auto& dialog = CreateDialog<CreateCommunityDialog>(&activity);
  dialog.SetCancelable(true);
  dialog.mCommunity = community;
}

void CreateCommunityDialog::Hear(Ears& on) {
  GroupFormDialog::Hear(on);
  on([this](const CreateCommunityResponse& response) {
    if (response.community) CommunityFragment::Start(response.community);
    Hide();
  });
  on([this](const ChangeCommunitySettingsResponse&) {
    Toast::Show(GetString(StringKey::CREATE_COMMUNITY_DIALOG_SETTINGS_CHANGED_MESSAGE));
    Hide();
  });
}

void CreateCommunityDialog::SetListeners() {
  GroupFormDialog::SetListeners();
  vCountry->SetOnClickAction({this, &CreateCommunityDialog::ChooseCountry});
  btnCreate->SetOnClickAction({this, &CreateCommunityDialog::Create});
  btnSave->SetOnClickAction({this, &CreateCommunityDialog::Save});
}

void CreateCommunityDialog::PrepareUi() {
  GroupFormDialog::PrepareUi();
  if (!mCommunity)
    return ShowFounding(StringKey::CREATE_COMMUNITY_DIALOG_TITLE_CREATE, GetConfig().createCommunityPrice,
                        GetUser()->GetCountry());
  ShowSettings(StringKey::CREATE_COMMUNITY_DIALOG_TITLE_UPDATE, mCommunity->name, mCommunity->description);
  SetCountry(mCommunity->GetCountry());
  ifInvite->SetText(mCommunity->discordUrl);
}

void CreateCommunityDialog::ChooseCountry() {
  SelectCountryDialog::Show(GetActivity(), mCountry ? mCountry->id : -1, true)
      .SetAction([this](const Ref<Country>& country) { SetCountry(country); });
}

bool CreateCommunityDialog::IsComplete() const {
  if (!IsValid()) return false;
  const std::string link = ifInvite->GetText();
  const char* fault = nullptr;
  if (!mCountry)
    fault = StringKey::CREATE_COMMUNITY_DIALOG_COUNTRY_VALIDATION_MESSAGE;
  else if (!link.empty() && !IsInviteLink(link))
    fault = StringKey::CREATE_COMMUNITY_DIALOG_DISCORD_VALIDATION_MESSAGE;
  if (fault) Toast::Show(GetString(fault));
  return !fault;
}

template <class Request>
Ref<Request> CreateCommunityDialog::MakeRequest() const {
  auto request = std::make_shared<Request>();
  request->name = GetName();
  request->description = GetDescription();
  request->discordUrl = ifInvite->GetText();
  request->countryId = mCountry->id;
  return request;
}

void CreateCommunityDialog::Create() {
  if (IsComplete()) SendApiRequest(MakeRequest<CreateCommunityRequest>(), Progress::SHOWN);
}

void CreateCommunityDialog::Save() {
  if (!IsComplete()) return;
  auto request = MakeRequest<ChangeCommunitySettingsRequest>();
  request->id = mCommunity->id;
  SendApiRequest(request, Progress::SHOWN);
}

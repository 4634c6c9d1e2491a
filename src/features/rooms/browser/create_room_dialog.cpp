#include "features/rooms/browser/create_room_dialog.h"

#include "core/tools/string_key.h"
#include "engine/characters.h"
#include "features/ads/ad_manager.h"
#include "features/party/party_manager.h"
#include "features/rooms/browser/room_entry.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/types.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"

REGISTER(CreateRoomDialog, BaseDialog);

void CreateRoomDialog::Show(BaseActivity& activity, RoomType roomType) {
  auto& dialog = CreateDialog<CreateRoomDialog>(&activity);
  dialog.SetCancelable(true);
  dialog.mRoomType = roomType;
}

void CreateRoomDialog::SetListeners() {
  BaseDialog::SetListeners();
  ifRoomName->SetValueChangeListener(this);
  btnCreate->SetOnClickAction({this, &CreateRoomDialog::Create});
}

void CreateRoomDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  const User& user = *GetUser();
  ifRoomName->SetText(GetString(StringKey::CREATE_ROOM_DIALOG_DEFAULT_ROOM_NAME, user.username), true);
  svGameMode->SetItems(GameMode::GetAllDisplayNames(), 0);
  const Config& config = GetConfig();
  trGameModeContainer->SetActive(config.isEqualModeEnabled && user.level >= config.equalModeMinLevel);
}

void CreateRoomDialog::OnInputValueChange(InputField& inputField, const std::string&) {
  const size_t LEAST_LENGTH = 3;
  btnCreate->SetEnable(SplitCharacters(inputField.GetText(false)).size() >= LEAST_LENGTH);
}

void CreateRoomDialog::Create() {
  const std::string name = ifRoomName->GetText(), password = ifPassword->GetText();
  const bool isAdEnabled = GetConfig().isAdEnabledForLobby;
  if (mRoomType == RoomType::RANKED) {
    return RoomEntry::AfterAd(isAdEnabled, AdTag::CREATE_PARTY, [=] {
      PartyManager::GetInstance()->CreateParty(name, password.empty() ? Text() : Text(password), 0);
    });
  }
  const GameMode* gameMode = GameMode::ALL[size_t(svGameMode->GetSelectedIndex())];
  RoomEntry::AfterAd(isAdEnabled, AdTag::CREATE_LOBBY, [=] {
    LobbyManager::GetInstance()->CreateLobby(name, password.empty() ? Text() : Text(password),
                                             LobbyManager::LOBBY_MAX_PLAYERS_COUNTS.back(),
                                             LobbyManager::DEFAULT_TIME, false, gameMode);
  });
}

#include "features/friends/share_dialog.h"

#include <filesystem>

#include "core/device/project_settings.h"
#include "core/tools/string_extension.h"
#include "core/tools/string_key.h"
#include "engine/assets.h"
#include "engine/platform.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER(ShareDialog, BaseDialog);

void ShareDialog::Show(BaseActivity& activity) { CreateDialog<ShareDialog>(&activity).SetCancelable(true); }

void ShareDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnCopy->SetOnClickAction({this, &ShareDialog::Copy});
  btnSave->SetOnClickAction({this, &ShareDialog::SavePicture});
}

void ShareDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  tvLink->SetText(ProjectSettings::WEB_SITE_URL);
}

void ShareDialog::Copy() {
  CopyToClipboard(GetString(StringKey::FRIENDS_FRAGMENT_SHARE_TITLE) + " " + ProjectSettings::WEB_SITE_URL);
  Toast::Show(GetString(StringKey::SHARE_DIALOG_COPIED_MESSAGE));
}

void ShareDialog::SavePicture() {
  const std::string path = Platform::GetDataFolder() + "app_icon.png";
  std::filesystem::copy_file(Assets::GetPath("sprites/app_icon.png"), path,
                             std::filesystem::copy_options::overwrite_existing);
  Toast::Show(GetString(StringKey::SHARE_DIALOG_SAVED_MESSAGE, path));
}

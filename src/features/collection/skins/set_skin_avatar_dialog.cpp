#include "features/collection/skins/set_skin_avatar_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/string_extension.h"
#include "core/tools/ui_utils.h"
#include "core/tools/validation_utils.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "net/servers.h"
#include "ui/base_activity.h"

REGISTER(SetSkinAvatarDialog, BaseDialog);

void SetSkinAvatarDialog::Show(BaseActivity& activity, const Ref<Skin>& skin) {
  auto& dialog = CreateDialog<SetSkinAvatarDialog>(&activity);
  dialog.SetCancelable(true);
  dialog.mInitialSkin = skin;
  dialog.mSkin = Clone(*skin);
  dialog.Post({&dialog, &SetSkinAvatarDialog::ShowSkin});
}

void SetSkinAvatarDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on([this](const UpdateSkinPropertyRequest&, const UpdateSkinPropertyResponse&) { Finish(); });
}

void SetSkinAvatarDialog::SetListeners() {
  BaseDialog::SetListeners();
  ifAvatar->SetValueChangeListener(this);
  colorPickerView->SetListener(this);
  btnDone->SetOnClickAction({this, &SetSkinAvatarDialog::Save});
}

void SetSkinAvatarDialog::ShowSkin() {
  skinLayout->SetData(mSkin);
  ifAvatar->SetCharacterLimit(Skin::MAX_AVATAR_LENGTH);
  ifAvatar->SetText(mSkin->avatar);
  colorPickerView->Show(mSkin->avatarColor.empty() ? Color() : UIUtils::HexToColor(mSkin->avatarColor));
}

void SetSkinAvatarDialog::OnInputValueChange(InputField&, const std::string& text) {
  mSkin->avatar = Trim(ValidationUtils::ClearHtmlTags(text, false));
  skinLayout->Refresh();
}

void SetSkinAvatarDialog::OnColorChanged(const Color& color) {
  mSkin->avatarColor = "#" + UIUtils::ColorToHex(color);
  skinLayout->Refresh();
}

void SetSkinAvatarDialog::Save() {
  mInitialSkin->avatar = mSkin->avatar;
  mInitialSkin->avatarColor = mSkin->avatarColor;
  if (mInitialSkin->inventoryItemId == -1) return Finish();
  auto request = std::make_shared<UpdateSkinPropertyRequest>();
  request->inventoryItemId = mInitialSkin->inventoryItemId;
  request->property = ToJson(*mInitialSkin);
  SendApiRequest(request, Progress::SHOWN);
}

void SetSkinAvatarDialog::Finish() {
  SendEvent(EVENT_SKIN_AVATAR_UPDATED);
  Hide();
}

#include "features/collection/skins/skin_code_dialogs.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/logger.h"
#include "core/device/project_settings.h"
#include "core/tools/string_extension.h"
#include "core/tools/string_key.h"
#include "core/tools/validation_utils.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/collection/skin_records.h"
#include "model/security_helper.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER(ExportSkinDialog, BaseDialog);
REGISTER(ImportSkinDialog, BaseDialog);

// ---- Giving

void ExportSkinDialog::Show(BaseActivity& activity, const Skin& skin) {
  auto& dialog = CreateDialog<ExportSkinDialog>(&activity);
  dialog.SetCancelable(true);
  SkinExport code;
  code.id = skin.inventoryItemId;
  dialog.mCode = SecurityHelper(ProjectSettings::API_ENCRYPTION_SECRET_KEY).Encrypt(ToJson(code));
  dialog.tvCode->SetText(dialog.mCode);
}

void ExportSkinDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnExport->SetOnClickAction([this] {
    if (!mCode.empty()) CopyToClipboard(mCode);
    Toast::Show(GetString(StringKey::SKIN_FRAGMENT_SKIN_COPIED_MESSAGE));
  });
}

// ---- Taking

void ImportSkinDialog::Show(BaseActivity& activity) {
  CreateDialog<ImportSkinDialog>(&activity).SetCancelable(true);
}

void ImportSkinDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on([this](const GetCustomSkinPropertyRequest&, const GetCustomSkinPropertyResponse&) { Hide(); });
  on(&ImportSkinDialog::HandleFailed);
}

void ImportSkinDialog::SetListeners() {
  BaseDialog::SetListeners();
  ifCode->SetValueChangeListener(this);
  btnImport->SetOnClickAction({this, &ImportSkinDialog::Import});
}

void ImportSkinDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  imgInvalid->GetNode().SetActive(false);
  btnImport->SetEnable(false);
}

void ImportSkinDialog::OnInputValueChange(InputField&, const std::string&) {
  const int length = int(ifCode->GetText(false).size());
  btnImport->SetEnable(length >= MIN_INPUT_LENGTH && length <= MAX_INPUT_LENGTH);
}

void ImportSkinDialog::Import() {
  std::string code = ValidationUtils::ClearHtmlTags(ifCode->GetText(), false);
  std::ranges::replace(code, ' ', '+');  // some messengers make spaces of them
  const std::string text = SecurityHelper(ProjectSettings::API_ENCRYPTION_SECRET_KEY).Decrypt(code);
  const Ref<SkinExport> skin = FromJson<SkinExport>(text);
  imgInvalid->GetNode().SetActive(!skin);
  if (!skin) return L::E("ImportSkinDialog: this is no code of a skin");
  auto request = std::make_shared<GetCustomSkinPropertyRequest>();
  request->inventoryItemId = skin->id;
  SendApiRequest(request, Progress::SHOWN);
  ifCode->SetEnable(false);
  btnImport->SetEnable(false);
}

void ImportSkinDialog::HandleFailed(const Failed<GetCustomSkinPropertyRequest>&) {
  imgInvalid->GetNode().SetActive(true);
  ifCode->SetEnable(true);
  btnImport->SetEnable(true);
}

/*
 * Opens the menus beside an options button, one for an owned skin and one for the design in the
 * editor. Show makes the popup under the button's fragment and hands the button and the skin to
 * Open, while SetListeners ties the choices to their dialogs. The choices read mSkin when they are
 * picked, so Open must have run by then.
 */
#include "features/collection/skins/skin_options_popups.h"

#include "core/tools/string_key.h"
#include "features/collection/skins/set_skin_avatar_dialog.h"
#include "features/collection/skins/skin_code_dialogs.h"
#include "model/collection/item_records.h"
#include "model/collection/requests.h"
#include "model/collection/skin_records.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"
#include "ui/base_fragment.h"

REGISTER(SkinOptionsPopup, MenuPopup);
REGISTER(SkinInventoryOptionsPopup, SkinOptionsPopup);
REGISTER(SkinPreviewOptionsPopup, SkinOptionsPopup);

void SkinOptionsPopup::Open(View& button, const Ref<Skin>& skin) {
  mTarget = &button.GetNode();
  mSkin = skin;
}

// ---- Of an owned skin

void SkinInventoryOptionsPopup::Show(View& button, const Ref<Skin>& skin) {
  CreatePrefab<SkinInventoryOptionsPopup>(&button.GetFragment()->GetNode()).Open(button, skin);
}

void SkinInventoryOptionsPopup::SetListeners() {
  SkinOptionsPopup::SetListeners();
  Offer(*btnExport, [this] { ExportSkinDialog::Show(*GetActivity(), *mSkin); });
  Offer(*btnRemove, {this, &SkinInventoryOptionsPopup::AskToRemove});
}

// Both choices are hidden only for a ready-made skin that is worn, and for such a one
// SkinInventoryLayout hides the options button itself.
void SkinInventoryOptionsPopup::ShowChoices() {
  const Ref<InventoryItem> entry = mSkin->GetInventoryItem();
  btnExport->SetVisible(!mSkin->IsPreDesigned());
  btnRemove->SetVisible(!entry || !entry->isEquipped);
}

// The action holds the id by value and not the popup, so it doesn't depend on the popup still
// being there when the player agrees. SkinInventoryLayout takes the panel out on
// EVENT_SKIN_REMOVED, not here.
void SkinInventoryOptionsPopup::AskToRemove() {
  AlertDialog::Show(GetString(StringKey::SKIN_FRAGMENT_DELETE_SKIN_DIALOG_TITLE),
                    GetString(StringKey::SKIN_FRAGMENT_DELETE_SKIN_DIALOG_MESSAGE))
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_CANCEL))
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_REMOVE), [id = mSkin->inventoryItemId] {
        auto request = std::make_shared<RemoveCustomSkinRequest>();
        request->inventoryItemId = id;
        SendApiRequest(request, Progress::SHOWN);
      });
}

// ---- Of the design in the editor

void SkinPreviewOptionsPopup::Show(View& button, const Ref<Skin>& skin) {
  CreatePrefab<SkinPreviewOptionsPopup>(&button.GetFragment()->GetNode()).Open(button, skin);
}

void SkinPreviewOptionsPopup::SetListeners() {
  SkinOptionsPopup::SetListeners();
  Offer(*btnImport, [this] { ImportSkinDialog::Show(*GetActivity()); });
  Offer(*btnSetAvatar, [this] { SetSkinAvatarDialog::Show(*GetActivity(), mSkin); });
}

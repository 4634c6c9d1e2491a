#pragma once

#include "ui/widgets/default_button.h"
#include "ui/widgets/menu_popup.h"

struct Skin;

class SkinOptionsPopup : public MenuPopup {
 protected:
  void Open(View& button, const Ref<Skin>& skin);

  Ref<Skin> mSkin;
};

// What can be done with a skin that the player owns.
class SkinInventoryOptionsPopup final : public SkinOptionsPopup {
 public:
  static void Show(View& button, const Ref<Skin>& skin);

  void SetListeners() override;
  void ShowChoices() override;

 private:
  void AskToRemove();

  Child<DefaultButton> btnExport{this, "ExportButton"}, btnRemove{this, "RemoveButton"};
};

// What can be done with the design in the editor.
class SkinPreviewOptionsPopup final : public SkinOptionsPopup {
 public:
  static void Show(View& button, const Ref<Skin>& skin);

  void SetListeners() override;

 private:
  Child<DefaultButton> btnImport{this, "ImportButton"}, btnSetAvatar{this, "SetAvatarButton"};
};

#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/color_picker_view.h"
#include "ui/widgets/skin_layout.h"

// The text on a skin and its colour. An owned skin is saved with them at once.
class SetSkinAvatarDialog final : public BaseDialog,
                                  public InputField::ValueChangeListener,
                                  public ColorPickerView::Listener {
 public:
  static inline const Event<> EVENT_SKIN_AVATAR_UPDATED;

  static void Show(BaseActivity& activity, const Ref<Skin>& skin);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;
  void OnColorChanged(const Color& color) override;
  void OnColorSaved(const Color&) override {}
  void OnColorCanceled(const Color&) override {}

 private:
  void ShowSkin();
  void Save();
  void Finish();

  Child<SkinLayout> skinLayout{this, "SkinLayout"};
  Child<InputField> ifAvatar{this, "AvatarInput"};
  Child<ColorPickerView> colorPickerView{this, "ColorPickerView"};
  Child<DefaultButton> btnDone{this, "DoneButton"};

  Ref<Skin> mInitialSkin, mSkin;  // the second is what is being tried
};

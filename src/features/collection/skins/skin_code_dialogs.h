#pragma once

#include "engine/image.h"
#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/input_field.h"

struct GetCustomSkinPropertyRequest;
struct GetCustomSkinPropertyResponse;
struct Skin;
template <class Request>
struct Failed;

// A skin's code names the skin, and not how it looks: the servers know that. It is a SkinExport, ciphered like what is sent
// to them, so that all clients read each other's codes.

// Shows the code of a skin that the player owns, to be given to others.
class ExportSkinDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity, const Skin& skin);

  void SetListeners() override;

 private:
  Child<TextView> tvCode{this, "CodeText"};
  Child<DefaultButton> btnExport{this, "ExportButton"};

  std::string mCode;
};

// Takes somebody's code and asks for the design, which the editor then loads.
class ImportSkinDialog final : public BaseDialog, public InputField::ValueChangeListener {
 public:
  static constexpr int MIN_INPUT_LENGTH = 3, MAX_INPUT_LENGTH = 300;

  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;

 private:
  void Import();
  void HandleFailed(const Failed<GetCustomSkinPropertyRequest>& failed);

  Child<InputField> ifCode{this, "CodeInput"};
  Child<Image> imgInvalid{this, "CodeInput/View/Invalid"};
  Child<DefaultButton> btnImport{this, "ImportButton"};
};

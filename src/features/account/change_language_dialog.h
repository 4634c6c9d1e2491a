#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/text_view.h"

class BaseActivity;

// A language of the list, in its own words.
class LanguageListItemLayout final : public BaseController {
 public:
  static inline const Event<std::string> EVENT_SELECTED;  // its code

  static LanguageListItemLayout& Create(Node* parent, const std::string& languageKey,
                                        const std::string& language);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  Child<View> vThis{this, ""};
  Child<TextView> tvLanguage{this, "Text"};
  Child<Node> trSelected{this, "Selected"};
  std::string mLanguageKey, mLanguage;
};

// The game begins anew in the chosen language, so that every screen is made in it.
class ChangeLanguageDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void OnStart() override;

 private:
  void Confirm();

  Child<Node> trContent{this, "List/Content"};
  Child<View> btnOk{this, "OkButton"};
  std::string mInitialLanguage, mSelectedLanguage;
};

#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"

// The terms of use and the privacy policy, which a player accepts before signing in. There is no other way out.
class TermsAndConditionsDialog final : public BaseDialog {
 public:
  static void Show(ControllerOwner* activity, Action acceptListener);

  void SetListeners() override;
  void PrepareUi() override;

 private:
  Child<DefaultButton> btnAccept{this, "AcceptButton"};
  Child<View> btnPrivacy{this, "PrivacyButton"};
  Child<View> btnTerms{this, "TermsButton"};

  Action mAcceptListener;
};

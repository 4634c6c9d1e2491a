#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/text_view.h"

class BaseActivity;
enum class SocialMediaType : int;

// The game's channels elsewhere. The first visit to each pays gems, later ones only open it. The way to the gift codes is
// here, too.
class SocialMediaDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity);

  SocialMediaDialog();

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  struct Channel {
    SocialMediaType type;
    Child<DefaultButton> button;
  };
  void Visit(SocialMediaType type);
  void RefreshRewards();

  Channel mChannels[6];
  Child<DefaultButton> btnGiftCode{this, "GiftCodeButton"};
};

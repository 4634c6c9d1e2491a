#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/text_view.h"

class BaseActivity;

// What tells others of the game: a sentence, a link and a picture, to be taken along to wherever they are.
class ShareDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity);

  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Copy();
  void SavePicture();

  Child<View> btnCopy{this, "CopyButton"}, btnSave{this, "SaveButton"};
  Child<TextView> tvLink{this, "Link"};
};

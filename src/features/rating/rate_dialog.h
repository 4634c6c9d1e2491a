#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/text_view.h"

class BaseActivity;

// Five stars for the game. Many go straight to the store, which then asks by itself; few are sent to us by a button.
class RateDialog final : public BaseDialog {
 public:
  static inline const Event<int> EVENT_RATED;     // with so many stars
  static constexpr float CLOSE_BUTTON_DELAY = 2;  // seconds

  static void Show(BaseActivity& activity);

  void BindViews() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnCancel() override;

 private:
  void Select(size_t star);
  void Send();
  static bool IsForStore(int stars);
  static void OpenStoreReview();

  Child<Node> trStars{this, "Stars"}, trMessage{this, "Message"};
  Child<DefaultButton> btnSend{this, "SendButton"};
  std::vector<Image*> mStars;
  int mStarCount = 0;  // that are chosen
};

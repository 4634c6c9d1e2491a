#pragma once

#include "features/tutorial/darkness.h"
#include "ui/base_dialog.h"

class BaseActivity;

// What the tutorial's dialogs have in common: nobody closes them but by doing what they ask for. Some are of one kind and
// share its template; each has a class of its own all the same, by whose name its step is reported.
class TutorialDialog : public BaseDialog {
 public:
  void OnAwake() override;
  void StartShowAnimation() override {}  // it comes in its own way

 protected:
  static TutorialDialog& Create(BaseActivity& activity, const char* templateName, const char* className);
};

#define TUTORIAL_DIALOG(Class_, Kind_)  \
  class Class_ final : public Kind_ {}; \
  REGISTER(Class_, Kind_)

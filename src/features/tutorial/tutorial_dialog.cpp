#include "features/tutorial/tutorial_dialog.h"

#include "ui/base_activity.h"

REGISTER(TutorialDialog, BaseDialog);

TutorialDialog& TutorialDialog::Create(BaseActivity& activity, const char* templateName,
                                       const char* className) {
  Node& node = *CreatePrefab(templateName, activity.GetScreensParent(), true);
  return static_cast<TutorialDialog&>(node.AddComponent(*ClassInfo::ByName(className)));
}

void TutorialDialog::OnAwake() {
  BaseDialog::OnAwake();
  SetCancelable(false, true);
}

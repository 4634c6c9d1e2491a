#include "core/tools/string_key.h"
#include "engine/template.h"
#include "engine/tween.h"
#include "features/account/change_username_dialog.h"
#include "features/account/select_country_dialog.h"
#include "features/account/settings_fragment.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"
#include "ui/toast.h"

namespace {

// The next change has its price, and the servers have said what they think of the name.
void ShowNewName(const char* name, bool isFree) {
  FillWorldWithSamples();
  known.config->changeUsernamePrice = 100;
  GetInventory()->isFreeUsernameChangeUsed = true;
  ChangeUsernameDialog::Show(*BaseController::GetCurrentActivity(), false, true);
  Tween::After(*BaseController::GetCurrentActivity(), 0.5f, [=] {
    Node& screen = BaseController::GetCurrentActivity()->GetNode().GetRoot();
    GetPart<InputField>(screen, "UsernameInput").SetText(name, false);
    screen.FindBelow(isFree ? "View/Valid" : "View/Invalid")->SetActive(true);
    GetPart<View>(screen, "ChangeButton").SetEnable(isFree);
    if (!isFree) Toast::Show(GetString(StringKey::CHANGE_USERNAME_DIALOG_NOT_AVAILABLE_MESSAGE));
  });
}

const Sample SAMPLES[] = {
    {"ChangeUsernameDialogFree", [] { ShowNewName("Lena the Fox", true); }},
    {"ChangeUsernameDialogTaken", [] { ShowNewName("Mirela", false); }},
    {"SelectCountryDialog",
     [](Node& screen) {
       Templates::Instantiate("MainFragment", screen.GetParent()).SetSiblingIndex(0);
       screen.GetComponent<SelectCountryDialog>()->SetSelectedCountryId(11);
     }},
    {"SettingsFragmentLinked",
     [] {
       GetUser()->providerName = "Google";
       BaseController::GetCurrentActivity()->StartFragment<SettingsFragment>();
     }},
};

}  // namespace

#include "engine/template.h"
#include "features/account/select_country_dialog.h"
#include "features/account/settings_fragment.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

const Sample SAMPLES[] = {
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

#include "engine/template.h"
#include "features/account/select_country_dialog.h"
#include "ui/sample.h"

namespace {

const Sample SAMPLES[] = {
    {"SelectCountryDialog",
     [](Node& screen) {
       Templates::Instantiate("MainFragment", screen.GetParent()).SetSiblingIndex(0);
       screen.GetComponent<SelectCountryDialog>()->SetSelectedCountryId(11);
     }},
};

}  // namespace

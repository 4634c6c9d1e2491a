#include "core/tools/string_key.h"
#include "engine/tween.h"
#include "features/rating/rate_dialog.h"
#include "ui/sample.h"

namespace {

// Undecided for two seconds, then two stars.
void FillRateDialog(Node& screen) {
  Tween::After(screen, 2, [&screen] {
    for (const char* star : {"1", "2"})
      GetPart<Image>(screen, (std::string("Stars/") + star).c_str()).SetSpriteName("star_filled");
    screen.FindBelow("Message")->SetActive(false);
    screen.FindBelow("SendButton")->SetActive(true);
  });
}

const Sample SAMPLES[] = {{"RateDialog", FillRateDialog}};

}  // namespace

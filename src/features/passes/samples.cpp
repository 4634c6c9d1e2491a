#include "features/passes/trophy_road_badge_up_dialog.h"
#include "model/leagues/trophy_road_records.h"
#include "model/leagues/types.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

void OpenBadgeUp() {
  auto badge = std::make_shared<TrophyRoadBadge>();
  badge->id = TrophyBadgeType::KING_OF_THE_PITCHES_2->id;
  TrophyRoadBadgeUpDialog::Show(*BaseUtilityController::GetCurrentActivity(), badge);
}

const Sample SAMPLES[] = {{"TrophyRoadBadgeUpDialog", OpenBadgeUp}};

}  // namespace

#include "features/passes/trophy_road_badge_up_dialog.h"

#include "core/device/audio_manager.h"
#include "model/leagues/types.h"
#include "model/passes/trophy_road_records.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(TrophyRoadBadgeUpDialog, AnnouncementDialog);

namespace {

// The light of each family, from the first on: that of its badge.
constexpr uint32_t LIGHTS[] = {0x8BE07C, 0xE09A6B, 0x5FD0FF, 0x5C93FF, 0xFFA45C,
                               0xFFC629, 0xFF7A86, 0xB070FF, 0x8F9CFF};

}  // namespace

TrophyRoadBadgeUpDialog::TrophyRoadBadgeUpDialog()
    : AnnouncementDialog({"Icon", "Name", AudioType::LEVEL_UP}) {}

void TrophyRoadBadgeUpDialog::Show(BaseActivity& activity, const Ref<TrophyRoadBadge>& trophyRoadBadge) {
  DialogQueueManager::GetInstance()->AddDialog<TrophyRoadBadgeUpDialog>(
      activity,
      [trophyRoadBadge](TrophyRoadBadgeUpDialog& dialog) { dialog.mTrophyRoadBadge = trophyRoadBadge; });
}

void TrophyRoadBadgeUpDialog::PrepareUi() {
  AnnouncementDialog::PrepareUi();
  const TrophyBadgeType& type = *mTrophyRoadBadge->GetBadgeType();
  tvName->SetText(type.GetName());
  tvSubIndex->SetText(type.GetTier());
  imgIcon->SetSprite(GetSpriteFromAtlas(type.icon, AtlasType::TROPHY_BADGE));
  SetLight(Color::Rgb(LIGHTS[type.subIndex == 0 ? 0 : (type.id - TrophyBadgeType::NOOB_1->id) / 3]));
}

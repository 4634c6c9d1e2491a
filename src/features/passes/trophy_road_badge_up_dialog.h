#pragma once

#include "ui/announcement_dialog.h"
#include "ui/widgets/text_view.h"

class BaseActivity;
struct TrophyRoadBadge;

// A match has brought a new badge of the trophy road.
class TrophyRoadBadgeUpDialog final : public AnnouncementDialog {
 public:
  TrophyRoadBadgeUpDialog();

  static void Show(BaseActivity& activity, const Ref<TrophyRoadBadge>& trophyRoadBadge);

  void PrepareUi() override;

 private:
  Child<Image> imgIcon{this, "Icon"};
  Child<TextView> tvName{this, "Name/Text"}, tvSubIndex{this, "Name/SubIndex"};

  Ref<TrophyRoadBadge> mTrophyRoadBadge;
};

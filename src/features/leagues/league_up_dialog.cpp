/*
 * Announces a new league with its icon, name and light. Show queues the dialog with a function
 * that sets mLeague, which must have run before PrepareUi, as that dereferences it.
 */
#include "features/leagues/league_up_dialog.h"

#include "core/device/audio_manager.h"
#include "core/tools/ui_utils.h"
#include "model/leagues/records.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(LeagueUpDialog, AnnouncementDialog);

LeagueUpDialog::LeagueUpDialog() : AnnouncementDialog({"LeagueIcon", "LeagueName", AudioType::LEAGUE_UP}) {}

void LeagueUpDialog::Show(BaseActivity& activity, const Ref<League>& league) {
  DialogQueueManager::GetInstance()->AddDialog<LeagueUpDialog>(
      activity, [league](LeagueUpDialog& dialog) { dialog.mLeague = league; });
}

void LeagueUpDialog::PrepareUi() {
  AnnouncementDialog::PrepareUi();
  imgLeagueIcon->SetSpriteName(mLeague->GetIconName(true));
  leagueName->SetLeague(*mLeague);
  SetLight(UIUtils::HexToColor(mLeague->GetNameColor()));
}

void LeagueUpDialog::OnLayoutReady() {
  AnnouncementDialog::OnLayoutReady();
  InvokeDelayedAction(LANDING, [] { AudioManager::Play(AudioType::SCORE); });
  // Read before the tween starts: the title begins 300 away from its laid-out place and comes to
  // rest there.
  const float y = trTitle->GetRectangle()->GetAnchoredPosition().y;
  Tween::AnchoredY(*trTitle, y, 0.2f).From(y + 300).Ease(Ease::OUT_QUAD);
}

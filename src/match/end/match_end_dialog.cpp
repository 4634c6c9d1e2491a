/*
 * Registers the dialog for the end of a match and defines its static handle.
 */
#include "match/end/match_end_dialog.h"

REGISTER(MatchEndDialog, BaseDialog);

Handle<MatchEndDialog> MatchEndDialog::instance;

void MatchEndDialog::Show(const Ref<ScoresData>&, const Ref<RankedMatchEndData>&) {}
void MatchEndDialog::Show(const Ref<ScoresData>&, const Ref<LobbyMatchEndData>&) {}

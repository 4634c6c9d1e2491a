/*
 * Shows a league's name, colour and step icon; it keeps no league, so a change needs another
 * SetLeague.
 */
#include "features/leagues/league_name_layout.h"

#include "model/leagues/records.h"
#include "model/leagues/types.h"

REGISTER(LeagueNameLayout, BaseController);

void LeagueNameLayout::SetLeague(const League& league) {
  tvText->SetText(league.GetName());
  tvText->SetColor(league.GetNameColor());
  imgSubLeagueIcon->SetSpriteName(league.GetLeagueType()->subLeagueIcon);
}

/*
 * Shows the league's sprite, asking IsLeague before the reference is used, and hides the icon's
 * node otherwise.
 */
#include "ui/widgets/league_icon.h"

#include "engine/image.h"
#include "engine/node.h"
#include "model/leagues/records.h"

void ShowLeague(Image& icon, const Ref<League>& league) {
  icon.GetNode().SetActive(IsLeague(league));
  if (IsLeague(league)) icon.SetSpriteName(league->GetIconName(false));
}

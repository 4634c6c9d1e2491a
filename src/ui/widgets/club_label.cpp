/*
 * A club's name goes through EscapeAllButColors before it is shown; the text for no club is looked
 * up by key and has about half the opacity (80 of FF).
 */
#include "ui/widgets/club_label.h"

#include "common/markup_text.h"
#include "core/tools/string_key.h"

void ShowClub(TextView& label, const std::string& club) { ShowClub(label, club, StringKey::GLOBAL_NO_CLUB); }

void ShowClub(TextView& label, const std::string& club, const char* noClubKey) {
  label.SetText(club.empty() ? GetString(noClubKey) : EscapeAllButColors(club));
  label.SetColor(club.empty() ? "#FFFFFF80" : "#FFFFFF");
}

#include "ui/widgets/club_label.h"

#include "common/markup_text.h"

void ShowClub(TextView& label, const std::string& club, const char* noClubKey) {
  label.SetText(club.empty() ? GetString(noClubKey) : EscapeAllButColors(club));
  label.SetColor(club.empty() ? "#FFFFFF80" : "#FFFFFF");
}

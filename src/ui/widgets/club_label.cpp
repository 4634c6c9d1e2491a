#include "ui/widgets/club_label.h"

void ShowClub(TextView& label, const std::string& club, const char* noClubKey) {
  label.SetText(club.empty() ? GetString(noClubKey) : club);
  label.SetColor(club.empty() ? "#FFFFFF80" : "#FFFFFF");
}

#pragma once

#include <string>

#include "ui/widgets/text_view.h"

// Names somebody's club, or says more faintly that they have none.
void ShowClub(TextView& label, const std::string& club);
void ShowClub(TextView& label, const std::string& club, const char* noClubKey);

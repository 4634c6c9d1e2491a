#pragma once

#include <string>

// The dialogs that are made for a certain match: "VersusDialog" and "MatchEndDialog", each also in other cases, which
// the names in dialog_samples.cpp tell. False when it is none of them.
bool ShowSampleDialog(const std::string& name);

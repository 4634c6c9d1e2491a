#pragma once

// The main leagues, by their index, as layouts call what they have for each of them.
inline constexpr const char* LEAGUE_NODES[] = {"Amateur", "Youth", "Professional", "Super", "Champions"};

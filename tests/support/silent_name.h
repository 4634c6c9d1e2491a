#pragma once

// In programs with silent_name.cpp, the server that should know this name doesn't answer for SILENCE seconds.
inline constexpr const char* SILENT_NAME = "silent.example";
inline constexpr int SILENCE = 40;

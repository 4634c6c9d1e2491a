#pragma once

// Opens the screens that managers ask for without knowing them.
void ConnectScreens();

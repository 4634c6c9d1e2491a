#pragma once

class PlayerController;
struct MatchEvent;

// The moment of a kick, where foot and ball met: a ring, and for a power kick a flash, sparks and a short
// shake.
void ShowKickFlash(const PlayerController& player, const MatchEvent& kick, bool isPower);

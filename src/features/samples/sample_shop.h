#pragma once

#include "model/values.h"

struct PackSlot;
struct UserGemBank;

// A won pack: locked with 0 seconds, ready below, or else opening for so long. Its kind follows from its id.
Ref<PackSlot> MakeSampleSlot(int id, int secondsLeft);
// With room for 150 gems.
Ref<UserGemBank> MakeSampleGemBank(int gem);
// A half full vault, and a ladder of five presents with the second one under way.
void FillSamplePresents();

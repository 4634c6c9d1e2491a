#pragma once

#include "model/rewards/rewards.h"

struct BoxType;
struct Reward;
enum class ItemType : int;

// A catalogue of what packs and boxes hold: six heroes and six accessories with their cards, ten balls, twelve emojis, nine
// goal celebrations. The player has some of the cards already. It comes after the sample world.
void FillSampleCatalogue();

// So many of a kind, each an entry of its own; every third one the player had before.
Ref<Reward> MakeSampleReward(ItemType type, int count);
Ref<Reward> MakeSampleBox(const BoxType* type, int count);
// A pack with so many cards of each of so many heroes and accessories.
CardPackReward MakeSampleCardPack(const ProductType* type, int kinds, int cardsOfEach);

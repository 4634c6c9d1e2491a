// Key, name, rarity, the player's level that unlocks it, then strength, agility and flair at its first level.
const TABLE = `hero_default Rufo 1 1 70 90 80|hero_morso Morso 1 1 120 60 70|hero_axi Axi 3 4 70 130 85
hero_knox Knox 3 6 140 70 90|hero_tik Tik 4 9 100 110 125|hero_sola Sola 5 12 125 125 125`
  .split(/[|\n]/)
  .map((line) => line.split(' '));

// No two kinds of ids are alike: an item, its hero, an entry of an inventory and an offer are known by different ones, so that
// one taken for another is noticed.
const FIRST_HERO_ID = 11;

export const HEROES = TABLE.map(([key, name, rarity, unlockLevel], index) => ({
  id: index + 1,
  type: 75,
  key,
  rarity: Number(rarity),
  hero: { id: FIRST_HERO_ID + index, key, name, unlockLevel: Number(unlockLevel), sortOrder: index + 1 },
}));

// To reach a level: cards, and coins. The first level is the claim.
const STEPS = [[2, 0], [4, 100], [10, 400], [25, 1500], [60, 5000], [120, 15000]];
export const HERO_LEVELS = TABLE.flatMap(([, , , , ...stats], index) =>
  STEPS.map(([requiredCardCount, upgradePrice], step) => {
    const [strength, agility, flair] = stats.map((stat) => Math.round(stat * 1.13 ** step));
    return { heroId: FIRST_HERO_ID + index, level: step + 1, requiredCardCount, upgradePrice, upgradePriceType: 2, strength, agility, flair };
  }),
);
export const MAX_HERO_LEVEL = STEPS.length;

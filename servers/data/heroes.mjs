// Key, name, rarity, the player's level that unlocks it, then strength, agility and flair at its first level.
const HEROES = `hero_default Rufo 1 1 70 90 80|hero_morso Morso 1 2 120 60 70|hero_axi Axi 3 4 70 130 85
hero_knox Knox 3 6 140 70 90|hero_tik Tik 4 9 100 110 125|hero_sola Sola 5 12 125 125 125`
  .split(/[|\n]/)
  .map((line) => line.split(' '));

export const ITEMS = HEROES.map(([key, name, rarity, unlockLevel], index) => ({
  id: index + 1,
  type: 75,
  key,
  rarity: Number(rarity),
  hero: { id: index + 1, key, name, unlockLevel: Number(unlockLevel), sortOrder: index + 1 },
}));

const MAX_HERO_LEVEL = 12;
export const HERO_LEVELS = HEROES.flatMap(([, , , , ...stats], index) =>
  Array.from({ length: MAX_HERO_LEVEL }, (_, step) => {
    const [strength, agility, flair] = stats.map((stat) => Math.round(stat * 1.13 ** step));
    const price = step === 0 ? 0 : 50 * 2 ** Math.min(step, 8);
    return { heroId: index + 1, level: step + 1, requiredCardCount: 2 + step * step, upgradePrice: price, upgradePriceType: 2, strength, agility, flair };
  }),
);

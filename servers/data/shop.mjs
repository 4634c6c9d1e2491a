import { ITEMS } from './items.mjs';
import { OFFERS } from './offers.mjs';

// What stands on which shelf of the shop, by the game's numbers for its tabs.

const ofTypes = (...types) => types.map((type) => OFFERS.find(({ id }) => id === type));
const chosen = (type) => OFFERS.filter((offer) => offer.type === type && offer.id !== type);

export const CURRENCIES = 4;
export const SHELVES = {
  1: ofTypes(104, 100, 101, 102, 103, 106, 105, 500, 501, 502),
  2: ofTypes(201, 202, 203, 204, 205, 207, 208, 213, 214, 215, 216, 217, 218, 219),
  3: ofTypes(300, 301, 302),
  5: chosen(800),
  7: ofTypes(400, 401, 402),
  9: ofTypes(600, 601, 602),
  10: chosen(1000),
  11: chosen(1100),
  12: chosen(1200),
};

// Heaps of currency: type, content, price and what it is paid in (1 gems, 6 cash), bonus in percent. Nobody gets richer by
// changing in circles: a cash buys 8 to 10 gems and costs 12 or more.
const HEAPS = [
  [1, 'gem 40', 5, 6], [2, 'gem 85', 10, 6, 6], [3, 'gem 175', 20, 6, 9], [4, 'gem 360', 40, 6, 12], [5, 'gem 750', 80, 6, 17],
  [6, 'gem 1500,remove_ads', 150, 6, 25],
  [100, 'coin 500', 20, 1], [101, 'coin 1100', 40, 1, 10], [102, 'coin 2400', 80, 1, 20], [103, 'coin 6500', 20, 6, 30],
  [104, 'coin 14000', 40, 6, 40],
  [200, 'cash 5', 75, 1], [201, 'cash 15', 210, 1, 7], [202, 'cash 50', 600, 1, 25],
];
export const HEAPS_BY_ID = new Map(HEAPS.map(([type, content, price, priceType]) => (
  [type, { price, priceType, presents: content.split(',') }])));
export const PACKS = HEAPS.map(([type, content, price, priceType, bonus]) => ({
  id: type,
  type,
  price,
  priceType,
  bonus: bonus ? String(bonus) : '',
  analyticsKey: `heap_${type}`,
  packItems: content.split(',').map((present) => {
    const [key, count = '1'] = present.split(' ');
    return { itemId: ITEMS.find((item) => item.key === key).id, count: Number(count) };
  }),
}));

import { ITEMS } from './items.mjs';

// What is sold by the piece: item, price, and its type (1 gems, 2 coins).

const sell = (table) => table.map(([key, price, priceType]) => {
  const { id } = ITEMS.find((item) => item.key === key);
  return { id, itemId: id, price, priceType, analyticsKey: key };
});

// Exclusive heroes and accessories, which have no cards.
export const CHARACTER_STORE = sell([['hero_tik', 900, 1], ['glasses_pixel', 400, 1]]);

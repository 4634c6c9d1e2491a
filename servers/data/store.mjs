import { ITEMS, TYPES } from './items.mjs';

// What is sold by the piece: item, price, and its type (1 gems, 2 coins, 4 free).
export const getOfferId = (itemId) => 10000 + itemId;

const sell = (table) => table.map(([key, price, priceType]) => {
  const { id } = ITEMS.find((item) => item.key === key);
  return { id: getOfferId(id), itemId: id, price, priceType, analyticsKey: key };
});

// Exclusive heroes and accessories, which have no cards.
export const CHARACTER_STORE = sell([['hero_tik', 900, 1], ['glasses_pixel', 400, 1]]);

// Cosmetics. A third of each kind can also be had for watched ads, and the last of each is new. Of the emojis only those of
// a family are for players.
const PRICES = { 1: [600, 2], 3: [1500, 2], 5: [150, 1] }; // by rarity
const sellKind = (type) =>
  ITEMS.filter((item) => item.type === type && (type !== TYPES.EMOJI || item.properties)).map(({ id, key, rarity }, index, all) => {
    const [price, priceType] = PRICES[rarity];
    const ads = index % 3 === 0 ? { adsRequiredToClaim: 3 } : {};
    return { id: getOfferId(id), itemId: id, price, priceType, analyticsKey: key, isNewStoreItem: index === all.length - 1, ...ads };
  });
const { EMOJI, GOAL_EMOJI, BALL, BALL_TRAIL, GOAL_CELEBRATION, GOAL_EXPLOSION, SCORE_BANNER } = TYPES;
const KINDS = [EMOJI, GOAL_EMOJI, BALL, BALL_TRAIL, GOAL_CELEBRATION, GOAL_EXPLOSION, SCORE_BANNER];
export const COSMETIC_STORE = new Map(KINDS.map((type) => [type, sellKind(type)]));

// Skins and their pieces, the simple ones first.
const SKIN_PRICES = [100, 100, 150, 300, 300, 450, 600, 600, 900];
const sellPieces = (type, findPrice, priceType) =>
  sell(ITEMS.filter((item) => item.type === type).map(({ key }, index) => [key, findPrice(index), priceType]));
const sellSkins = (type, findPrice) => sellPieces(type, findPrice, 2);
const findPiecePrice = (index) => SKIN_PRICES[index] ?? 900;
export const SKIN_STORE = [
  ...[TYPES.SKIN_BASE, TYPES.SKIN_BORDER, TYPES.SKIN_AVATAR].flatMap((type) => sellSkins(type, findPiecePrice)),
  ...sellSkins(TYPES.SKIN_PRE_DESIGNED, () => 800),
];

// Pieces of clubs' badges. Nobody can found a club without a free shape and a free pattern.
const sellBadgePieces = (type) =>
  sellPieces(type, (index) => 20 * Math.ceil(index / 3), 1).map((offer) => (offer.price > 0 ? offer : { ...offer, priceType: 4 }));
export const BADGE_STORE = [TYPES.CLUB_BADGE_BORDER, TYPES.CLUB_BADGE_BASE, TYPES.CLUB_BADGE_AVATAR].flatMap(sellBadgePieces);

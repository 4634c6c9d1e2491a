import { randomInt } from 'node:crypto';
import { HERO_LEVELS, HEROES } from '../data/heroes.mjs';
import { getEntryId, ITEMS, SKIN, TYPES } from '../data/items.mjs';
import { CHARACTER_STORE, COSMETIC_STORE, SKIN_STORE } from '../data/store.mjs';
import { sell } from './rewards.mjs';

// What players can own, and what one does own.

const findItem = (entry) => ITEMS.find((item) => item.id === entry.itemId);

// Boosters that have run out leave when somebody looks.
function findInventory({ account, world }) {
  const { inventory } = account.user;
  inventory.inventoryItems = inventory.inventoryItems.filter((entry) => !(entry.expireDate <= world.now()));
  return inventory;
}

const BALANCES = { 1: 'gem', 2: 'coin', 6: 'cash' }; // by the type of the price

// Cards and money for a hero's level or an accessory. Both are taken, or neither; `change` happens only then.
export function spend(account, findCards, { requiredCardCount, price, priceType }, change) {
  const { inventory } = account.user;
  const cards = inventory.inventoryItems.find((entry) => findCards(findItem(entry) ?? {}));
  if ((cards?.count ?? 0) < requiredCardCount) return { success: false };
  const balance = BALANCES[priceType];
  const isNotEnoughBalance = price > 0 && !(inventory[balance] >= price);
  const changed = isNotEnoughBalance ? {} : change(inventory);
  if (!isNotEnoughBalance) {
    if (price > 0) inventory[balance] -= price;
    if (cards) cards.count -= requiredCardCount;
    inventory.inventoryItems = inventory.inventoryItems.filter((entry) => entry !== cards || cards.count > 0);
  }
  const { gem = 0, coin = 0, cash = 0 } = inventory;
  return { ...changed, isNotEnoughBalance, gem, coin, cash };
}

const findLevel = (heroId, level) => HERO_LEVELS.find((row) => row.heroId === heroId && row.level === level);
const priceOf = ({ requiredCardCount, upgradePrice, upgradePriceType }) => (
  { requiredCardCount, price: upgradePrice, priceType: upgradePriceType });

export function own(inventory, item, more = {}) {
  const inventoryItem = { id: getEntryId(item.id), itemId: item.id, count: 1, ...more };
  inventory.inventoryItems.push(inventoryItem);
  return { inventoryItem };
}

const ALL_OFFERS = [CHARACTER_STORE, ...COSMETIC_STORE.values()].flat();
const isForSale = (item) => CHARACTER_STORE.some((offer) => offer.itemId === item.id);
const isOwned = (account, item) => account.user.inventory.inventoryItems.some((entry) => entry.itemId === item.id);

// Designs are texts of the players', which others are given.
export function isDesign(text) {
  try {
    return text.length <= 4000 && typeof JSON.parse(text) === 'object';
  } catch {
    return false;
  }
}
const isSkin = ({ itemId }) => itemId === SKIN.id;
const findSkin = ({ user }, id) => user.inventory.inventoryItems.find((entry) => isSkin(entry) && entry.id === id);

export const rest = {
  // Whoever has the cards needs no level.
  'hero/open': ({ request, account }) => {
    const item = HEROES.find(({ hero }) => hero.id === request.heroId);
    if (!item || isForSale(item) || isOwned(account, item)) return { success: false };
    const isCard = ({ type, hero }) => type === TYPES.HERO_CARD && hero.id === request.heroId;
    return spend(account, isCard, priceOf(findLevel(request.heroId, 1)), (inventory) => own(inventory, item, { level: 1 }));
  },
  'hero/levelUp': ({ request, account }) => {
    const entry = account.user.inventory.inventoryItems.find(({ id }) => id === request.inventoryItemId);
    const { type, hero } = (entry && findItem(entry)) ?? {};
    const next = type === TYPES.HERO && findLevel(hero.id, (entry.level ?? 1) + 1);
    if (!next) return { success: false };
    const isCard = (item) => item.type === TYPES.HERO_CARD && item.hero.id === hero.id;
    return spend(account, isCard, priceOf(next), () => {
      entry.level = next.level;
      return {};
    });
  },
  'accessory/open': ({ request, account }) => {
    const item = ITEMS.find(({ type, accessory }) => type === TYPES.ACCESSORY && accessory.id === request.accessoryId);
    if (!item || isForSale(item) || isOwned(account, item)) return { success: false };
    const isCard = ({ type, accessory }) => type === TYPES.ACCESSORY_CARD && accessory.id === request.accessoryId;
    return spend(account, isCard, item.accessory, (inventory) => own(inventory, item));
  },
  // What isn't owned.
  store: ({ request, account }) => {
    const offers = COSMETIC_STORE.get(request.itemType) ?? [];
    return { storeItems: offers.filter((offer) => !isOwned(account, { id: offer.itemId })) };
  },
  // Each is sold once. The game counts the ads.
  'store/buy': ({ request, account, world }) => {
    const offer = ALL_OFFERS.find(({ id }) => id === request.productId);
    const item = offer && ITEMS.find(({ id }) => id === offer.itemId);
    const { isBoughtWithAd } = request;
    if (!item || isOwned(account, item) || (isBoughtWithAd && !offer.adsRequiredToClaim)) return { success: false };
    return sell(world, account, isBoughtWithAd ? {} : offer, [item.key]);
  },
  'store/getSkinItems': () => ({ storeItems: SKIN_STORE }),
  // A new skin is worn at once. All of it is paid in the currency of the pattern. A code names a skin by the entry's id, so
  // no two players have the same.
  'store/buyCustomSkin': ({ request, account }) => {
    const offers = request.productIds.map((id) => SKIN_STORE.find((offer) => offer.id === id));
    const isWhole = (offer) => [TYPES.SKIN_BASE, TYPES.SKIN_PRE_DESIGNED].includes(findItem(offer).type);
    if (!offers.every(Boolean) || !offers.some(isWhole) || !isDesign(request.property)) return { success: false };
    const price = offers.reduce((sum, offer) => sum + offer.price, 0);
    const cost = { requiredCardCount: 0, price, priceType: offers.find(isWhole).priceType };
    const { isNotEnoughBalance, ...answer } = spend(account, () => false, cost, (inventory) => {
      for (const entry of inventory.inventoryItems.filter(isSkin)) entry.isEquipped = false;
      return own(inventory, SKIN, { id: randomInt(100000, 2 ** 31), isEquipped: true, property: request.property });
    });
    return { ...answer, isPurchased: !isNotEnoughBalance };
  },
  'store/updateCustomSkinProperty': ({ request, account }) => {
    const inventoryItem = findSkin(account, request.inventoryItemId);
    if (!inventoryItem || !isDesign(request.property)) return { success: false };
    inventoryItem.property = request.property;
    return { inventoryItem };
  },
  'store/removeCustomSkin': ({ request, account }) => {
    const { inventory } = account.user;
    const skin = findSkin(account, request.inventoryItemId);  // none when the first answer was lost
    inventory.inventoryItems = inventory.inventoryItems.filter((entry) => entry !== skin);
  },
  // Of anybody, and nothing else of them.
  'store/getCustomSkinProperty': ({ request, world }) => {
    const skin = world.accounts.map((account) => findSkin(account, request.inventoryItemId)).find(Boolean);
    return skin ? { property: skin.property } : { success: false };
  },
  'character/get': () => initData.characters(),

  inventory: (call) => ({ inventory: findInventory(call) }),

  // One of each type is worn, glasses and collar apart. An id below 0 means what everybody has, which has no entry.
  'inventoryItem/equip': ({ request, account }) => {
    const entries = account.user.inventory.inventoryItems;
    const chosen = entries.find((entry) => entry.id === request.inventoryItemId);
    if (!chosen && request.inventoryItemId >= 0) return { success: false };
    const { accessory } = (chosen && findItem(chosen)) ?? {};
    for (const entry of entries) {
      const item = findItem(entry);
      if (item?.type === request.itemType && item.accessory?.type === accessory?.type) entry.isEquipped = entry === chosen;
    }
  },
  'inventoryItem/unequip': ({ request, account }) => {
    const chosen = account.user.inventory.inventoryItems.find((entry) => entry.id === request.inventoryItemId);
    if (chosen) chosen.isEquipped = false;
  },
};

export const initData = {
  inventory: findInventory,
  items: () => ITEMS,
  characters: () => ({
    success: true,
    heroesItemIds: HEROES.map((item) => item.id),
    accessoriesItemIds: ITEMS.filter((item) => item.type === TYPES.ACCESSORY).map((item) => item.id),
    heroLevels: HERO_LEVELS,
    characterStoreItems: CHARACTER_STORE,
  }),
};

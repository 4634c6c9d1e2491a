import { HERO_LEVELS, HEROES } from '../data/heroes.mjs';
import { ITEMS, TYPES } from '../data/items.mjs';

// What players can own, and what one does own.

const findItem = (entry) => ITEMS.find((item) => item.id === entry.itemId);

// Boosters that have run out leave when somebody looks.
function findInventory({ account, world }) {
  const { inventory } = account.user;
  inventory.inventoryItems = inventory.inventoryItems.filter((entry) => !(entry.expireDate <= world.now()));
  return inventory;
}

export const rest = {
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
    characterStoreItems: [],
  }),
};

import { BUNDLE_CONTENTS, BUNDLES, findHeroUpgrade } from '../data/bundles.mjs';
import { HEROES } from '../data/heroes.mjs';
import { sell } from './rewards.mjs';

// Offers for a while. The game decides who sees which; here is what they hold and cost, and how often each may be bought.

const DAY = 24 * 3600;

// Of a group one member is bought, or the last, which is all of them and has the limit.
const findGroup = ({ id, group }) => BUNDLES.filter((bundle) => bundle.id === id || (group && bundle.group === group));

function isSoldOut(bundle, purchased) {
  const group = findGroup(bundle);
  const { purchaseLimit } = group.at(-1);
  return purchaseLimit !== -1 && purchased.filter((id) => group.some((member) => member.id === id)).length >= purchaseLimit;
}

// One of each choice, and all that isn't one. Null when a choice is missing.
function findPresents(bundle, selectedItems = []) {
  const content = BUNDLE_CONTENTS.get(bundle.id);
  const isChosen = ({ id, group }) => selectedItems.some((selected) => selected.group === group && selected.itemId === id);
  const taken = content.filter((entry) => !entry.group || isChosen(entry));
  const groups = new Set(content.map(({ group }) => group).filter(Boolean));
  const isComplete = [...groups].every((group) => taken.filter((entry) => entry.group === group).length === 1);
  return isComplete ? taken.map(({ name }) => name) : null;
}

function findUpgrade(account, heroUpgrade) {
  const hero = HEROES.find(({ hero: { id } }) => id === heroUpgrade?.heroId);
  const owned = hero && account.user.inventory.inventoryItems.find(({ itemId }) => itemId === hero.id);
  const upgrade = owned && findHeroUpgrade(hero, owned.level ?? 1);
  return upgrade?.price === heroUpgrade?.price ? upgrade : null;
}

export function buyBundle({ request, account, world }) {
  const bundle = BUNDLES.find(({ id }) => id === request.productId);
  const purchased = (account.purchasedBundles ??= []);
  if (!bundle || isSoldOut(bundle, purchased)) return { success: false };
  const { selectedItems, heroUpgrade } = JSON.parse(request.payload);
  const price = bundle.properties ? findUpgrade(account, heroUpgrade) : bundle;
  const presents = bundle.properties ? price?.presents : findPresents(bundle, selectedItems);
  if (!presents) return { success: false };
  const sold = sell(world, account, price, presents);
  if (!sold.isPurchased) return sold;
  purchased.push(bundle.id);
  return sold;
}

export const initData = {
  bundles: () => BUNDLES,
  userBundleStatistics: ({ account, world }) => {
    const today = Math.floor(world.now() / DAY);
    return {
      totalMatch: account.user.userStatistic?.totalMatch ?? 0,
      dailyTotalMatch: (account.matches ?? []).filter(({ date }) => Math.floor(date / DAY) === today).length,
      purchasedBundleIds: account.purchasedBundles ?? [],
      purchasedPassProductIds: [],
    };
  },
};

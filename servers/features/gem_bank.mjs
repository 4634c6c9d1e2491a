import { sell } from './rewards.mjs';

// The vault: each goal of the player's team puts gems into it. Full, it is sold for less than it holds, and the next one is
// larger. What isn't claimed in time is gone.

const COIN = 2;
const AD = 5;
const SECONDS_TO_CLAIM = 3 * 24 * 3600;

const LEVELS = [
  { maxGem: 30, price: 2, priceType: AD },
  { maxGem: 75, price: 600, priceType: COIN },
  { maxGem: 150, price: 3, priceType: AD },
  { maxGem: 300, price: 2400, priceType: COIN },
].map((level, index) => ({ id: index + 1, level: index + 1, analyticsKey: `gem_bank_${index + 1}`, ...level }));

const openBank = (level) => ({ gem: 0, level: level.level, gemBankLevel: level });

// Emptied when its time is over; null before the first match.
function findBank({ account, world }) {
  const bank = account.gemBank ?? null;
  if (bank?.endDate <= world.now()) {
    bank.gem = 0;
    delete bank.endDate;
  }
  return bank;
}

export function matchEnd({ account, world, goals }) {
  account.gemBank ??= openBank(LEVELS[0]);
  const bank = findBank({ account, world });
  const { gemBankGoalGemValue } = world.readConfig();
  const rewardGemBankValue = Math.min(goals * gemBankGoalGemValue, bank.gemBankLevel.maxGem - bank.gem);
  bank.gem += rewardGemBankValue;
  if (rewardGemBankValue > 0) bank.endDate ??= world.now() + SECONDS_TO_CLAIM;
  return { userGemBank: bank, rewardGemBankValue };
}

export function buyGemBank({ request, account, world }) {
  const bank = findBank({ account, world });
  const level = bank?.gemBankLevel;
  if (level?.id !== request.productId || bank.gem !== level.maxGem) return { success: false };
  const sold = sell(world, account, level, [`gem ${level.maxGem}`]);
  if (sold.isPurchased) account.gemBank = openBank(LEVELS[Math.min(level.level, LEVELS.length - 1)]);
  return sold;
}

export const rest = {
  userGemBank: (call) => ({ userGemBank: findBank(call) }),
};

export const initData = {
  userGemBank: findBank,
};

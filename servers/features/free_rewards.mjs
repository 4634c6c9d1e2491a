import { describe } from '../data/roads.mjs';
import { grant } from './rewards.mjs';

// What costs no money of the game: the ladder of presents for watched ads, gift codes, and following the game elsewhere.

// ---- The ladder. It begins anew, with the next one's presents, when its time is over

const AD = 5;
const LADDER_SECONDS = 8 * 3600;
const LADDERS = [
  [['coin 200', 1], ['character_pack_small', 2], ['gem 15', 2], ['coin 800', 3], ['character_pack_regular', 3]],
  [['gem 5', 1], ['booster_exp_2x', 2], ['coin 600', 2], ['accessory_pack_regular', 3], ['gem 30', 3]],
];

const makeStep = ([present, price], index) => ({ id: index + 1, sortOrder: index, price, priceType: AD, ...describe(present) });

// Null below the level that opens it.
function findLadder({ account, world }) {
  const { watchAndEarnActivationLevel } = world.readConfig();
  if (account.user.level < watchAndEarnActivationLevel) return null;
  const last = account.watchAndEarn;
  if (last?.endDate > world.now()) return last;
  const id = (last?.id ?? 0) + 1;
  account.watchAndEarn = {
    id,
    watchAndEarnLevelId: 1 + ((id - 1) % LADDERS.length),
    rewardIndex: 0,
    spentPrice: 0,
    endDate: world.now() + LADDER_SECONDS,
  };
  return account.watchAndEarn;
}

function countAd(call) {
  const ladder = findLadder(call);
  const step = ladder && LADDERS[ladder.watchAndEarnLevelId - 1][ladder.rewardIndex];
  if (!step) return { success: false };
  const [present, price] = step;
  if (ladder.spentPrice + 1 < price) {
    ladder.spentPrice++;
    return { userWatchAndEarn: ladder, rewards: [] };
  }
  const rewards = grant(call.world, call.account, [present]);
  ladder.rewardIndex++;
  ladder.spentPrice = 0;
  return { userWatchAndEarn: ladder, rewards };
}

// ---- Gift codes, each good for once

const GIFTS = {
  KICKOFF: ['gem 50'],
  GOLDENBOOT: ['character_pack_regular', 'coin 500'],
  HATTRICK: ['ball_pack_rare', 'booster_exp_2x', 'gem 10'],
};

function useCode({ request, account, world }) {
  const code = request.promotionCode.toUpperCase();
  const refuse = (message) => ({ statusCode: 400, success: false, message });
  if (!Object.hasOwn(GIFTS, code)) return refuse("We don't know this code. Is there a typo in it?");
  account.usedCodes ??= [];
  if (account.usedCodes.includes(code)) return refuse('You have used this code already.');
  const rewards = grant(world, account, GIFTS[code]);
  account.usedCodes.push(code);
  return { rewards };
}

// ---- Channels. The game keeps those that have paid among its preferences, where a lost answer would leave one out

function follow({ request: { socialMediaType }, account, world }) {
  const preferences = JSON.parse(account.preferences ?? '{}');
  const followed = (preferences.collectedSocialMediaRewards ??= []);
  if (followed.includes(socialMediaType)) return { success: false };
  const { socialJoinRewardCount } = world.readConfig();
  if (socialJoinRewardCount > 0) grant(world, account, [`gem ${socialJoinRewardCount}`]);
  followed.push(socialMediaType);
  account.preferences = JSON.stringify(preferences);
}

export const rest = {
  'watchAndEarn/getV2': (call) => ({ userWatchAndEarn: findLadder(call) }),
  'watchAndEarn/increaseAdWatchCountV2': countAd,
  'promotion/use': useCode,
  'socialMediaReward/collect': follow,
};

export const initData = {
  userWatchAndEarn: findLadder,
  watchAndEarnLevels: () => LADDERS.map((steps, index) => ({ id: index + 1, watchAndEarnRewards: steps.map(makeStep) })),
};

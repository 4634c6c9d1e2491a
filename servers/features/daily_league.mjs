import { findMine, findPlaces, findRecord, findRunning, isOver } from '../calendar.mjs';
import { DAILY_LEAGUE, DEFINITIONS, findBoxPrize, STREAK_PRICE } from '../data/events.mjs';
import { showUser } from './leagues.mjs';
import { grant, sell } from './rewards.mjs';

// A league of a single day. Each win counts as much as the player's place on a ladder of multipliers says, and lifts them by
// one. A lost match takes the place, which can be bought back. `step` of the event's record is the place, `lost` the one
// that was lost last.

const BEST = 60; // points

const findLeaguePlaces = (call, record) => findPlaces(call, call.request.eventId, record, BEST, record.score ?? 0);

function showLeague(call) {
  const { account, request: { eventId } } = call;
  const record = findRecord(call, eventId);
  if (!record) return { success: false };
  if (!record.isJoined) return { userDailyLeagueEvent: null };
  const places = findLeaguePlaces(call, record);
  if (!findMine(places, account)) places.push({ user: account.user, score: 0, rank: -1 });
  return {
    userDailyLeagueEvent: { dailyLeagueEventId: eventId, multiplierIndex: record.step, lastLostMultiplierIndex: record.lost ?? 0 },
    leaderboards: places.map((place) => ({ ...place, user: showUser(place.user, call.world) })),
  };
}

export function matchEnd(call) {
  const { event } = findRunning(DAILY_LEAGUE, call.world.now());
  const record = findRecord(call, event.id);
  if (!record.isJoined || call.outcome === 'drawn') return {};
  const { step } = record;
  if (call.outcome === 'lost') {
    Object.assign(record, { step: 0, lost: step });
    return { isShowKeepStreakDialog: step > 0 };
  }
  record.score = (record.score ?? 0) + event.multipliers[step].multiplier;
  record.step = Math.min(step + 1, event.multipliers.length - 1);
  return record.step > step ? { dailyLeagueUpdatedMultiplierIndex: record.step } : {};
}

export const rest = {
  'dailyLeagueEvent/getDetails': showLeague,
  'dailyLeagueEvent/join': (call) => {
    const record = findRecord(call, call.request.eventId);
    if (!record || isOver(record, call.world)) return { success: false };
    record.isJoined = true;
    return showLeague(call);
  },
  // The box of the player's rank as it is known here. Without one the event just goes.
  'dailyLeagueEvent/collectReward': (call) => {
    const { request, account, world } = call;
    const record = findRecord(call, request.eventId);
    if (!record?.isJoined || !isOver(record, world) || record.isPrizeCollected) return { success: false };
    const box = findBoxPrize(findMine(findLeaguePlaces(call, record), account)?.rank);
    const rewards = grant(world, account, box ? [box] : []);
    record.isPrizeCollected = true;
    return { rewards };
  },
  'dailyLeagueEvent/keepStreak': ({ account, world }) => {
    const records = DEFINITIONS.dailyLeagueEvents.map(({ id }) => account.events?.[id]);
    const record = records.find((league) => league?.lost > 0 && !isOver(league, world));
    if (!record) return { success: false };
    const { isPurchased } = sell(world, account, { price: STREAK_PRICE, priceType: 1 }, []);
    if (isPurchased) Object.assign(record, { step: record.lost, lost: 0 });
    return { isNotEnoughBalance: !isPurchased };
  },
};

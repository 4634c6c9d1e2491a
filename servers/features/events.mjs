import { findMine, findPlaces, findRecord, findRounds, isOver } from '../calendar.mjs';
import {
  CALENDAR, DAILY, DAILY_LEAGUE, DAYS, DEFINITIONS, DIFFERENT_TARGET, findRankPrize, findStepPresent, GOALS, HERO, MATCHES, PICK_THE_WINNER,
  SINGLE_TARGET, TROPHIES, WINS,
} from '../data/events.mjs';
import { describe } from '../data/roads.mjs';
import { hasRightGuess } from './guesses.mjs';
import { showUser } from './leagues.mjs';
import { grant } from './rewards.mjs';

// The live events that have steps: presents of each day, tasks one after the other, and counts, of which some have a
// board. The others are in daily_league.mjs and guesses.mjs.

const findLine = (eventId) => CALENDAR.find(({ events }) => events.some(({ id }) => id === eventId));
const findEvent = (eventId) => findLine(eventId)?.events.find(({ id }) => id === eventId);

// ---- Steps. Of a count the first that it has reached are open, else those that were done before the one under way; of
// the days that one, too, when its time has come

const countReached = ({ steps }, { progress }) => steps.filter(({ targetCount }) => targetCount <= progress).length;
const isDayOpen = ({ steps, stepDuration }, { step, lastDate }, now) => step < steps.length && (!lastDate || lastDate + stepDuration <= now);

function countOpen(type, event, record, now) {
  if (type === DAILY) return record.step + (isDayOpen(event, record, now) ? 1 : 0);
  return type === DIFFERENT_TARGET ? record.step : countReached(event, record);
}

const claimStep = (type) => (call) => {
  const { request: { eventId, eventStepId }, account, world } = call;
  const event = findEvent(eventId);
  const record = event && findRecord(call, eventId);
  const open = record ? event.steps.slice(0, countOpen(type, event, record, world.now())) : [];
  if (!open.some(({ id }) => id === eventStepId) || record.collected.includes(eventStepId)) return { success: false };
  const rewards = grant(world, account, [findStepPresent(eventStepId)]);
  record.collected.push(eventStepId);
  if (type === DAILY) Object.assign(record, { step: record.step + 1, lastDate: world.now() });
  return { rewards };
};

// ---- Boards

const FIELDS = {
  [HERO]: { user: 'userHeroEvent', event: 'heroEventId' },
  [SINGLE_TARGET]: { user: 'userSingleTargetEvent', event: 'singleTargetEventId' },
};
const toPlace = (type, eventId, world) => ({ user, score, rank }) => (
  { rank, [FIELDS[type].user]: { user: showUser(user, world), [FIELDS[type].event]: eventId, totalProgress: score } });

function findBoard(call, eventId) {
  const record = findLine(eventId)?.isBoard && findRecord(call, eventId);
  return record ? findPlaces(call, eventId, record, findEvent(eventId).best, record.progress) : [];
}
const findPrize = (call, eventId) => findRankPrize(findMine(findBoard(call, eventId), call.account)?.rank);

const showBoard = (type) => (call) => {
  const { eventId, offset, limit } = call.request;
  return { leaderboards: findBoard(call, eventId).slice(offset * limit, (offset + 1) * limit).map(toPlace(type, eventId, call.world)) };
};
const showMyPlace = (type) => (call) => {
  const { eventId } = call.request;
  const mine = findMine(findBoard(call, eventId), call.account);
  return { leaderboard: mine ? toPlace(type, eventId, call.world)(mine) : null };
};
function claimPrize(call) {
  const { request: { eventId }, account, world } = call;
  const prize = findPrize(call, eventId);
  const record = findRecord(call, eventId);
  if (!prize || !isOver(record, world) || record.isPrizeCollected) return { success: false };
  const rewards = grant(world, account, [prize]);
  record.isPrizeCollected = true;
  return { rewards };
}

const showCount = (type) => (call) => {
  const { eventId } = call.request;
  const event = findEvent(eventId);
  const record = event && findRecord(call, eventId);
  if (!record) return { success: false };
  const { progress, collected, isPrizeCollected = false } = record;
  const reached = countReached(event, record);
  const prize = findPrize(call, eventId);
  return {
    [FIELDS[type].user]: {
      [FIELDS[type].event]: eventId, currentStepIndex: reached - 1, progress, totalProgress: progress, isFinished: reached === event.steps.length,
      isLeaderboardRewardCollected: isPrizeCollected,
    },
    collectedRewardIds: collected,
    leaderboardReward: prize ? describe(prize) : null,
  };
};

// ---- What there is for a player

function hasPresent(call, { line: { type }, event, isOver: isPast }, record) {
  const now = call.world.now();
  if (type === PICK_THE_WINNER) return hasRightGuess(call.account, now);
  if (type === DAILY_LEAGUE) return isPast;
  const isPrizeThere = isPast && !record.isPrizeCollected && Boolean(findPrize(call, event.id));
  return isPrizeThere || countOpen(type, event, record, now) > record.collected.length;
}

function listEvents(call) {
  return findRounds(call.world.now()).flatMap((round) => {
    const { id, place, line: { type }, event, endDate, displayEndDate, isOver: isPast } = round;
    const record = findRecord(call, event.id);
    const isJoined = Boolean(record.isJoined);
    const isGone = type === DAILY_LEAGUE && isPast && (!isJoined || record.isPrizeCollected);
    if (isGone) return [];
    const { id: eventId, stringKey, prefabKey } = event;
    const isClaimableRewardAvailable = hasPresent(call, round, record);
    return [{ id, eventId, stringKey, type, prefabKey, sortOrder: place + (isPast ? 100 : 0), endDate, displayEndDate, isClaimableRewardAvailable, isJoined }];
  });
}

// ---- A match counts for everything that runs

function findGain({ account, world, outcome, myGoals, rewardTrophy }, { boosterHeroItemId }, record, targetType) {
  const today = Math.floor(world.now() / 86400);
  const isFirstOfDay = record.lastDay !== today;
  if (targetType === DAYS) record.lastDay = today; // the day counts also when it began with another task
  const isWorn = ({ itemId, isEquipped }) => isEquipped && itemId === boosterHeroItemId;
  const gains = {
    [DAYS]: isFirstOfDay ? 1 : 0,
    [MATCHES]: 1,
    [GOALS]: myGoals,
    [WINS]: outcome === 'won' ? 1 : 0,
    [TROPHIES]: Math.max(0, rewardTrophy),
  };
  return gains[targetType] * (account.user.inventory.inventoryItems.some(isWorn) ? 2 : 1);
}

// True when it has reached a step.
function advance(call, { line: { type }, event }) {
  const record = findRecord(call, event.id);
  const step = event.steps[type === DIFFERENT_TARGET ? record.step : 0];
  if (!step) return false;
  const before = countReached(event, record);
  record.progress += findGain(call, event, record, step.targetType);
  if (type !== DIFFERENT_TARGET) return countReached(event, record) > before;
  if (record.progress < step.targetCount) return false;
  Object.assign(record, { step: record.step + 1, progress: 0 });
  return true;
}

export function matchEnd(call) {
  const isMoved = ({ line: { type }, isOver: isPast }) => !isPast && [DIFFERENT_TARGET, SINGLE_TARGET, HERO].includes(type);
  const rewarded = findRounds(call.world.now()).filter(isMoved).filter((round) => advance(call, round));
  return { rewardedEventIds: rewarded.map(({ event }) => event.id) };
}

// Somebody who has played for weeks has been busy today, too, and has won a prize in the event that has just ended.
export function takePart(call) {
  for (const { line, event, isOver: isPast } of findRounds(call.world.now())) {
    if (isPast && line.isBoard) findRecord(call, event.id).progress = Math.floor(event.best / 2);
  }
  for (let match = 0; match < 6; match++) matchEnd({ ...call, outcome: 'won', myGoals: 2, rewardTrophy: 25 });
}

export const initData = {
  userEvents: listEvents,
  ...Object.fromEntries(Object.entries(DEFINITIONS).map(([name, events]) => [name, () => events])),
};

export const rest = {
  'userEvent/getAll': (call) => ({ userEvents: listEvents(call) }),

  'dailyEvent/getDetails': (call) => {
    const { eventId } = call.request;
    const record = findRecord(call, eventId);
    if (!record) return { success: false };
    const { step: currentStepIndex, lastDate: lastStepCompleteDate = null, collected: collectedRewardIds } = record;
    return { userDailyEvent: { dailyEventId: eventId, currentStepIndex, lastStepCompleteDate }, collectedRewardIds };
  },
  'dailyEvent/collectReward': claimStep(DAILY),

  'differentTargetEvent/getDetails': (call) => {
    const { eventId } = call.request;
    const record = findRecord(call, eventId);
    if (!record) return { success: false };
    const { step: currentStepIndex, progress: stepProgress, collected: collectedRewardIds } = record;
    const isFinished = currentStepIndex === findEvent(eventId).steps.length;
    return { userDifferentTargetEvent: { differentTargetEventId: eventId, currentStepIndex, stepProgress, isFinished }, collectedRewardIds };
  },
  'differentTargetEvent/collectReward': claimStep(DIFFERENT_TARGET),

  'singleTargetEvent/getDetails': showCount(SINGLE_TARGET),
  'singleTargetEvent/collectReward': claimStep(SINGLE_TARGET),
  'singleTargetEvent/collectLeaderboardReward': claimPrize,
  'singleTargetEventLeaderboard/all': showBoard(SINGLE_TARGET),
  'singleTargetEventLeaderboard/mine': showMyPlace(SINGLE_TARGET),

  'heroEvent/getDetails': showCount(HERO),
  'heroEvent/collectReward': claimStep(HERO),
  'heroEvent/collectLeaderboardReward': claimPrize,
  'heroEventLeaderboard/all': showBoard(HERO),
  'heroEventLeaderboard/mine': showMyPlace(HERO),
};

import { chance, findMine, findPlaces, findRecord, findRunning } from '../calendar.mjs';
import { CALENDAR, MATCH_TIME, PICK_THE_WINNER, TEAMS } from '../data/events.mjs';
import { showUser } from './leagues.mjs';
import { grant } from './rewards.mjs';

// Guesses at the matches of others: six invented teams play each other around the clock, one match after the other. A
// match's id is its number since 1970, and everything else follows from it.

const [HOME, AWAY, DRAW, NONE] = [0, 1, 2, -1];
const SHOWN = 6; // matches before and after the one that runs
const ROUND = CALENDAR.find(({ type }) => type === PICK_THE_WINNER).length;

const PAIRS = TEAMS.flatMap((home) => TEAMS.filter((away) => away !== home).map((away) => [home, away]));

// Of four chances of a side some are used, each at its moment.
const countGoals = (id, side, seconds) =>
  [1, 2, 3, 4].filter((attack) => chance('goal', id, side, attack) < 0.35 && chance('minute', id, side, attack) * MATCH_TIME <= seconds).length;

function findResult(id) {
  const lead = countGoals(id, HOME, MATCH_TIME) - countGoals(id, AWAY, MATCH_TIME);
  return lead > 0 ? HOME : lead < 0 ? AWAY : DRAW;
}

const findGems = (id, outcome) => 5 + Math.floor(8 * chance('gems', id, outcome)) + (outcome === DRAW ? 5 : 0);

function describeMatch(id, now) {
  const startDate = id * MATCH_TIME;
  const expireDate = startDate + MATCH_TIME;
  const isFinished = expireDate <= now;
  const [homeTeam, awayTeam] = PAIRS[(id * 7) % PAIRS.length];
  return {
    id, fixtureId: id, startDate, expireDate, isFinished, isActive: true, homeTeam, awayTeam,
    result: isFinished ? findResult(id) : NONE,
    homeTeamScore: countGoals(id, HOME, now - startDate),
    awayTeamScore: countGoals(id, AWAY, now - startDate),
    homeReward: findGems(id, HOME), awayReward: findGems(id, AWAY), drawReward: findGems(id, DRAW),
  };
}

// The account's guesses: {id, guess, isCollected}. They outlast the event's round, so that its last matches pay, too.
const getGuesses = (account) => (account.guesses ??= []);
const isRight = ({ id, guess }, now) => (id + 1) * MATCH_TIME <= now && findResult(id) === guess;
const isWaiting = (guess, now) => !guess.isCollected && isRight(guess, now);

export const hasRightGuess = (account, now) => getGuesses(account).some((guess) => isWaiting(guess, now));

// What can be fetched comes first, then what runs and what is to come, and last what is over.
function listMatches(account, now) {
  const current = Math.floor(now / MATCH_TIME);
  const waiting = getGuesses(account).filter((guess) => isWaiting(guess, now)).map(({ id }) => id);
  const coming = Array.from({ length: SHOWN + 1 }, (_, index) => current + index);
  const over = Array.from({ length: SHOWN }, (_, index) => current - 1 - index);
  return [...new Set([...waiting, ...coming, ...over])].map((id) => describeMatch(id, now));
}

const BEST = 60; // right guesses
const countRight = ({ account, world }, { endDate }) =>
  getGuesses(account).filter((guess) => guess.id * MATCH_TIME >= endDate - ROUND && isRight(guess, world.now())).length;

function findGuessers(call, eventId) {
  const record = findRecord(call, eventId);
  return record ? findPlaces(call, eventId, record, BEST, countRight(call, record)) : [];
}

export const rest = {
  'pickTheWinnerEvent/getEventDetails': (call) => {
    const { account, world } = call;
    const now = world.now();
    const { event, endDate } = findRunning(PICK_THE_WINNER, now);
    const userPickTheWinnerMatches = getGuesses(account).map((guess) => (
      { id: guess.id, guess: guess.guess, isWinner: isRight(guess, now), isRewardCollected: Boolean(guess.isCollected), pickTheWinnerMatchId: guess.id }));
    const { id, stringKey, prefabKey } = event;
    return {
      pickTheWinnerEvent: { id, stringKey, prefabKey, endDate, isActive: true, pickTheWinnerMatches: listMatches(account, now) },
      userPickTheWinnerEvent: { id, pickTheWinnerEventId: id, score: countRight(call, { endDate }), userPickTheWinnerMatches },
    };
  },
  // Once for each match, and before it starts.
  'pickTheWinnerEvent/guessMatch': ({ request: { matchId: id, matchResult: guess }, account, world }) => {
    const now = world.now();
    const isTooLate = id * MATCH_TIME <= now || getGuesses(account).some((other) => other.id === id);
    const isOld = (other) => other.id * MATCH_TIME < now - ROUND && !isWaiting(other, now);
    if (!isTooLate) account.guesses = [...account.guesses.filter((other) => !isOld(other)), { id, guess }];
    return { isSaved: !isTooLate };
  },
  'pickTheWinnerEvent/collectReward': ({ request: { matchId }, account, world }) => {
    const guess = getGuesses(account).find(({ id }) => id === matchId);
    if (!guess || !isWaiting(guess, world.now())) return { success: false };
    guess.isCollected = true;
    return { rewards: grant(world, account, [`gem ${findGems(matchId, guess.guess)}`]) };
  },
  'pickTheWinnerEvent/getLeaderboards': (call) => {
    const { eventId, offset, limit } = call.request;
    const places = findGuessers(call, eventId);
    const toPlace = ({ user, score, rank }) => ({ id: user.id, user: showUser(user, call.world), score, rank, pickTheWinnerEventId: eventId });
    const mine = findMine(places, call.account);
    return { leaderboards: places.slice(offset, offset + limit).map(toPlace), mineLeaderboard: mine ? toPlace(mine) : null };
  },
};

import { chance, findMine, findPlaces, findRecord, findRunning } from '../calendar.mjs';
import { MATCH_TIME, PICK_THE_WINNER, TEAMS } from '../data/events.mjs';
import { showUser } from './leagues.mjs';
import { grant } from './rewards.mjs';

// Guesses at the matches of others: six invented teams play each other around the clock, one match after the other. A
// match's id is its number since 1970, and everything else follows from it.

const [HOME, AWAY, DRAW, NONE] = [0, 1, 2, -1];
const SHOWN = 6; // matches before and after the one that runs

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

// The account's guesses: {id, guess, isCollected}.
const getGuesses = (record) => (record.guesses ??= []);
const isRight = ({ id, guess }, now) => (id + 1) * MATCH_TIME <= now && findResult(id) === guess;
const isWaiting = (guess, now) => !guess.isCollected && isRight(guess, now);

export const hasRightGuess = (record, now) => getGuesses(record).some((guess) => isWaiting(guess, now));

// What can be fetched comes first, then what runs and what is to come, and last what is over.
function listMatches(record, now) {
  const current = Math.floor(now / MATCH_TIME);
  const waiting = getGuesses(record).filter((guess) => isWaiting(guess, now)).map(({ id }) => id);
  const coming = Array.from({ length: SHOWN + 1 }, (_, index) => current + index);
  const over = Array.from({ length: SHOWN }, (_, index) => current - 1 - index);
  return [...new Set([...waiting, ...coming, ...over])].map((id) => describeMatch(id, now));
}

const BEST = 60; // right guesses
function findGuessers(call, eventId) {
  const record = findRecord(call, eventId);
  const score = getGuesses(record).filter((guess) => isRight(guess, call.world.now())).length;
  return findPlaces(call, eventId, record, BEST, score);
}

export const rest = {
  'pickTheWinnerEvent/getEventDetails': (call) => {
    const now = call.world.now();
    const { event, endDate } = findRunning(PICK_THE_WINNER, now);
    const record = findRecord(call, event.id);
    const guesses = getGuesses(record);
    const userPickTheWinnerMatches = guesses.map((guess) => (
      { id: guess.id, guess: guess.guess, isWinner: isRight(guess, now), isRewardCollected: Boolean(guess.isCollected), pickTheWinnerMatchId: guess.id }));
    const { id, stringKey, prefabKey } = event;
    return {
      pickTheWinnerEvent: { id, stringKey, prefabKey, endDate, isActive: true, pickTheWinnerMatches: listMatches(record, now) },
      userPickTheWinnerEvent: { id, pickTheWinnerEventId: id, score: guesses.filter((guess) => isRight(guess, now)).length, userPickTheWinnerMatches },
    };
  },
  // Once for each match, and before it starts.
  'pickTheWinnerEvent/guessMatch': (call) => {
    const { eventId, matchId: id, matchResult: guess } = call.request;
    const record = findRecord(call, eventId);
    const isTooLate = !record || id * MATCH_TIME <= call.world.now() || getGuesses(record).some((other) => other.id === id);
    if (!isTooLate) record.guesses.push({ id, guess });
    return { isSaved: !isTooLate };
  },
  'pickTheWinnerEvent/collectReward': (call) => {
    const { request: { eventId, matchId }, account, world } = call;
    const record = findRecord(call, eventId);
    const guess = record && getGuesses(record).find(({ id }) => id === matchId);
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

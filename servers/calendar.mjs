import { createHash } from 'node:crypto';
import { CALENDAR } from './data/events.mjs';
import { PEOPLE } from './people.mjs';

// When the live events take place, who is how far in them, and who else takes part.
//
// An account keeps a record for each event that it has seen, by the id of the event's definition: how far it is, what it has
// fetched, and the dates of the round that this is of. Of a definition one round at most can be seen at a time.

// Chance that repeats: from 0 to 1, always the same for the same words.
export const chance = (...words) => createHash('sha256').update(words.join(' ')).digest().readUInt32LE() / 2 ** 32;

// What can be seen: of each line of the calendar the round that runs, and perhaps still the one before.
export function findRounds(now) {
  return CALENDAR.flatMap((line, place) => {
    const current = Math.floor((now - line.offset) / line.length);
    return [current, current - 1].map((number) => {
      const endDate = line.offset + (number + 1) * line.length;
      const id = (place + 1) * 10_000_000 + number;
      return { id, place, line, event: line.events[number % 2], endDate, displayEndDate: endDate + line.shown, isOver: endDate <= now };
    });
  }).filter(({ displayEndDate }) => displayEndDate > now);
}

export const findRunning = (type, now) => findRounds(now).find(({ line, isOver }) => line.type === type && !isOver);

// Null for what can't be seen any more.
export function findRecord({ account, world }, eventId) {
  const records = (account.events ??= {});
  const now = world.now();
  if (records[eventId]?.displayEndDate > now) return records[eventId];
  const round = findRounds(now).find(({ event }) => event.id === eventId);
  if (!round) return null;
  const { endDate, displayEndDate } = round;
  return (records[eventId] = { progress: 0, step: 0, collected: [], endDate, displayEndDate });
}

export const isOver = ({ endDate }, world) => endDate <= world.now();

// ---- Boards: some of the local people take part in each event, and get on as its time goes by

const PARTICIPANTS = 40;
function findRivals(eventId, { endDate }, best, now) {
  const { length } = CALENDAR.find(({ events }) => events.some(({ id }) => id === eventId));
  const share = Math.min(1, Math.max(0, 1 - (endDate - now) / length));
  const people = PEOPLE.map((user) => ({ user, luck: chance(eventId, endDate, user.id) })).sort((one, other) => other.luck - one.luck);
  return people.slice(0, PARTICIPANTS).map(({ user }, index) => (
    { user, score: Math.floor(best * share * (1 - index / PARTICIPANTS) ** 1.5) }));
}

// Everybody with points, the best first; of equals the player. `best` is what the best have at the end.
export function findPlaces({ account, world }, eventId, record, best, myScore) {
  const everybody = [{ user: account.user, score: myScore }, ...findRivals(eventId, record, best, world.now())];
  return everybody.filter(({ score }) => score > 0).sort((one, other) => other.score - one.score)
    .map((place, index) => ({ ...place, rank: index + 1 }));
}

export const findMine = (places, account) => places.find(({ user }) => user === account.user);

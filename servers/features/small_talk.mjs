import { COUNTRIES, EARTH, findChatCountry } from '../data/countries.mjs';
import { ANSWERS, AT_HOME, CHAT, GREETINGS, KICK_OFF, PARTS, REPLIES, WELCOME, WHISTLE } from '../data/talk.mjs';
import { CAST, PEOPLE } from '../people.mjs';

// The local people in the chat, so that nobody is alone there. They have been talking when somebody comes, say something now
// and then and when a match begins or is over, and answer. Like the inhabitants of the rooms they have no dice.
//
// `room` is one of chat.mjs. What is going to be said there are its `plans`: {time, user, text}; the game itself has no user.

const PAUSES = [14, 31, 9, 42, 22, 17, 55]; // seconds between two lines
const THOUGHT = 1.2; // seconds until somebody begins to type
const TYPING = 2; // seconds
const PAST_PAUSE = 95; // seconds
const LANGUAGES = new Map(COUNTRIES.map(({ id, languageCode }) => [id, languageCode]));

const turns = new Map(); // how often something was taken of a list
function takeNext(list) {
  const turn = turns.get(list) ?? 0;
  turns.set(list, turn + 1);
  return list[turn % list.length];
}

// To the world or a country.
export const isOpen = ({ place }) => !place.members && !place.players;

let count = 0;
function chooseSpeaker({ place }) {
  const guests = place.members?.filter(({ isInhabitant }) => isInhabitant).map(({ account }) => account.user);
  const isHere = ({ countryId }) => place === EARTH || findChatCountry(countryId) === place;
  const all = guests ?? place.players?.filter(({ isBot }) => isBot) ?? PEOPLE.filter(isHere);
  const free = all.filter(({ isMuted }) => !isMuted);
  return free[(37 * ++count) % free.length];
}

// What somebody says to nobody in particular.
function chatter(room) {
  const user = chooseSpeaker(room);
  const ownLanguage = isOpen(room) && count % 3 === 0 && AT_HOME[LANGUAGES.get(user?.countryId)];
  return { user, text: ownLanguage || takeNext(CHAT) };
}

const ROLES = Object.keys(PARTS).filter((name) => CAST[name] || name === 'GAME');
function playPart() {
  const name = takeNext(ROLES);
  return { user: CAST[name], text: takeNext(PARTS[name]) };
}

// ---- What was said before

export function remember(room, world) {
  if (world.readTrial().inhabitants === false || !chooseSpeaker(room)) return [];
  if (room.place.players) return [{ user: chooseSpeaker(room), text: takeNext(KICK_OFF), time: world.now() }];
  const length = isOpen(room) ? 3 * ROLES.length + 1 : 2;
  return Array.from({ length }, (_, index) => {
    const line = isOpen(room) && index % 3 === 2 ? playPart() : chatter(room);
    return { ...line, time: world.now() - (length - index) * PAST_PAUSE };
  });
}

// ---- What is said now

function plan(room, world, seconds, line) {
  const { inhabitants = {} } = world.readTrial();
  if (inhabitants === false || !chooseSpeaker(room)) return;
  room.plans.push({ user: chooseSpeaker(room), ...line, time: Date.now() + (1000 * seconds) / (inhabitants.pace ?? 1) });
}

export function welcome(room, world) {
  if (room.place.members) plan(room, world, THOUGHT + TYPING, { text: takeNext(WELCOME) });
}

// Lines for one team only are not for them.
export function answer(room, world, text) {
  if (text.startsWith('{|}')) return;
  const lines = (/[?？؟]/.test(text) && ANSWERS) || (/^(hi|hey|hello|hola|hallo|salut|ciao|oi|merhaba)\b/i.test(text) && GREETINGS) || REPLIES;
  plan(room, world, THOUGHT + TYPING, { text: takeNext(lines) });
}

export function endMatch(room, world) {
  [2, 5].forEach((seconds) => plan(room, world, seconds, { text: takeNext(WHISTLE) }));
}

function lookForNews(room, world) {
  const { match, kickOff } = room.place;
  const isPlaying = Boolean(match?.isRunning || kickOff);
  if (isPlaying && room.isPlaying === false) plan(room, world, TYPING, { text: takeNext(KICK_OFF) });
  if (!isPlaying && room.isPlaying) endMatch(room, world);
  room.isPlaying = isPlaying;
}

// Called again and again for each room in which somebody listens.
export function live(room, world, { say, showTyping }) {
  lookForNews(room, world);
  if (room.plans.length === 0 && !room.place.players && chooseSpeaker(room)) {
    const isPart = isOpen(room) && count % 5 === 0;
    const line = isPart ? playPart() : chatter(room);
    if (!line.user?.isMuted) plan(room, world, takeNext(PAUSES), line);
  }
  for (const next of room.plans.filter(({ time }) => time - 1000 * TYPING < Date.now())) {
    if (next.user && !next.isTyping) showTyping(room, next.user, true);
    next.isTyping = true;
    if (next.time > Date.now()) continue;
    room.plans = room.plans.filter((one) => one !== next);
    if (next.user) showTyping(room, next.user, false);
    say(room, next.user, next.text);
  }
}

import { enter, findClubMember, findClubOf, getClubs, OWNER } from '../clubs.mjs';
import { findUser, PEOPLE } from '../people.mjs';
import { findOnline, findOnlineById } from '../rooms.mjs';
import { tellClub } from './chat.mjs';
import { askToJoin, findSuitable, invite, writeMail } from './clubs.mjs';

// The local people in clubs, so that nobody who plays here alone finds them dead. They invite a newcomer, let in and greet
// whoever comes to them, and come to whoever has a club of their own. Like the inhabitants of the rooms they have no dice.

const LOOK_INTERVAL = 500; // ms
const THOUGHT = 6; // seconds until somebody answers or greets
const GUESTS = [20, 60, 60, 120, 240, 240]; // seconds until the next one comes to a club of one's own
const GREETING = 'Welcome! We play every evening. Say hello in the chat.';
const [OPEN, BY_INVITATION] = [0, 1];

let timer = null;

export function arrive({ world }) {
  timer ??= setInterval(() => live(world), LOOK_INTERVAL);
}

// Whether that many seconds have passed since it was first asked of the thing.
const beginnings = new WeakMap();
function isTime(thing, seconds, world) {
  const { pace = 1 } = world.readTrial().inhabitants ?? {};
  if (!beginnings.has(thing)) beginnings.set(thing, Date.now());
  return Date.now() - beginnings.get(thing) >= (1000 * seconds) / pace;
}

function live(world) {
  if (world.readTrial().inhabitants === false) return;
  for (const member of findOnline()) {
    const club = findClubOf(member.account.user.id);
    const me = findClubMember(club, member.account.user.id);
    if (me?.type === OWNER) bringGuest(club, world);
    else if (me?.isNew && isTime(me, THOUGHT, world)) greet(club, me, world);
    else if (!me && !member.account.clubInvitations && isTime(member, THOUGHT, world)) inviteNewcomer(member);
  }
  for (const club of getClubs()) {
    answerInvitations(club, world);
    if (findHost(club)) letIn(club, world);
  }
}

function inviteNewcomer({ account, world }) {
  const { id, countryId } = account.user;
  const clubs = findSuitable(account.user, world).map(({ club }) => club);
  invite(account, clubs.find((club) => club.countryId === countryId) ?? clubs[0]);
  findOnlineById(id).send('PLAYER_SENT_CLUB_INVITATION', { receiverUserId: id });
}

const findHost = ({ members }) => members.find(({ isInhabitant, type }) => isInhabitant && type === OWNER);

function greet(club, newcomer, world) {
  newcomer.isNew = false;
  const host = findHost(club);
  if (!host) return;
  writeMail(club, host.id, GREETING, world.now());
  club.members.forEach(({ id }) => findOnlineById(id)?.send('CLUB_OWNER_SENT_MAIL'));
}

function letIn(club, world) {
  const { clubMaxMember } = world.readConfig();
  for (const request of club.requests.filter((one) => isTime(one, THOUGHT, world))) {
    const user = findUser(request.userId, world);
    club.requests = club.requests.filter((one) => one !== request);
    if (user && club.members.length < clubMaxMember) enter(club, user);
  }
}

// ---- A club of one's own

let count = 0;
function findLoner({ requiredTrophies }) {
  const free = PEOPLE.filter(({ id, rankedTrophy }) => !findClubOf(id) && rankedTrophy >= requiredTrophies);
  return free[(37 * ++count) % free.length];
}

function bringGuest(club, world) {
  const { guestCount = 0 } = club;
  const isWanted = club.type !== BY_INVITATION && club.members.length < world.readConfig().clubMaxMember;
  if (!isWanted || guestCount === GUESTS.length || !isTime(club, GUESTS[guestCount], world)) return;
  beginnings.delete(club);
  club.guestCount = guestCount + 1;
  const guest = findLoner(club);
  if (!guest) return;
  if (club.type === OPEN) welcome(club, guest);
  else askToJoin(club, guest);
}

function welcome(club, person) {
  enter(club, person);
  tellClub(club, 'PLAYER_JOINED_TO_CLUB', person);
}

// One in four says no.
function answerInvitations(club, world) {
  for (const invited of (club.invited ?? []).filter((one) => isTime(one, THOUGHT, world))) {
    club.invited = club.invited.filter((one) => one !== invited);
    const person = findUser(invited.userId, world);
    if (person && person.id % 4 !== 0 && !findClubOf(person.id) && club.members.length < world.readConfig().clubMaxMember) welcome(club, person);
  }
}

import { randomUUID } from 'node:crypto';
import { appendFileSync } from 'node:fs';
import { findClubOf, takeNews } from '../clubs.mjs';
import { EARTH, findChatCountry } from '../data/countries.mjs';
import { getMember, getMembers, toPlayer } from '../rooms.mjs';
import { findCommunity } from './communities.mjs';
import { isDecided } from './order.mjs';
import { answer, endMatch, isOpen, live, remember, welcome } from './small_talk.mjs';

// What people say to each other. A room of the chat belongs to the place whose people talk there: a party, a lobby, a
// country, the whole world. It goes with its place, and keeps the last lines for those who come later. Who may be in it is
// asked of the place each time, so whoever has lost a party hears no more of it.
//
// Who speaks is the account: no message is believed what it says of that.

const LOOK_INTERVAL = 250; // ms
const KEPT = 50; // lines of a room
const [IDLE, TYPING] = [1, 2];

// The kinds of rooms: where a member may talk, the field that names it to the game, and the messages to come, to say
// something, to tell everybody, and to go.
const KINDS = [
  [({ rankedLobby }) => rankedLobby, 'rankedLobbyId',
    'JOIN_RANKED_LOBBY_CHAT_ROOM', 'SEND_RANKED_LOBBY_CHAT_MESSAGE', 'RANKED_LOBBY_CHAT_MESSAGE_RECEIVED', 'LEAVE_RANKED_LOBBY_CHAT_ROOM'],
  [({ party }) => party, 'partyId',
    'JOIN_PARTY_CHAT_ROOM', 'SEND_PARTY_CHAT_MESSAGE', 'PARTY_CHAT_MESSAGE_RECEIVED', 'LEAVE_PARTY_CHAT_ROOM'],
  [({ lobby }) => lobby, 'lobbyId',
    'JOIN_LOBBY_CHAT_ROOM', 'SEND_LOBBY_CHAT_MESSAGE', 'LOBBY_CHAT_MESSAGE_RECEIVED', 'LEAVE_LOBBY_CHAT_ROOM'],
  [({ publicRoom }) => publicRoom, 'publicRoomId',
    'JOIN_PUBLIC_CHAT_ROOM', 'SEND_PUBLIC_CHAT_MESSAGE', 'PUBLIC_CHAT_MESSAGE_RECEIVED', 'LEAVE_PUBLIC_ROOM'],
  [() => EARTH, null,
    'JOIN_GLOBAL_CHAT_ROOM_REQUEST', 'SEND_GLOBAL_CHAT_ROOM_MESSAGE', 'GLOBAL_CHAT_MESSAGE_RECEIVED', 'LEAVE_GLOBAL_CHAT_ROOM'],
  [({ account }) => findChatCountry(account.user.countryId), null,
    'JOIN_COUNTRY_CHAT', 'SEND_COUNTRY_CHAT_MESSAGE', 'COUNTRY_CHAT_MESSAGE_RECEIVED', 'LEAVE_COUNTRY_CHAT'],
  [({ account }) => findClubOf(account.user.id), 'clubId',
    'JOIN_CLUB_CHAT_ROOM', 'SEND_CLUB_CHAT_ROOM_MESSAGE', 'CLUB_CHAT_MESSAGE_RECEIVED', 'LEAVE_FROM_CLUB'],
  [findCommunity, 'communityId',
    'JOIN_COMMUNITY_CHAT_ROOM', 'SEND_COMMUNITY_MESSAGE', 'COMMUNITY_CHAT_MESSAGE_RECEIVED', 'LEAVE_COMMUNITY_CHAT_ROOM'],
].map(([find, idField, join, say, heard, leave]) => ({ find, idField, join, say, heard, leave }));

// ---- Rooms

const rooms = new WeakMap(); // by their places

function getRoom(kind, place, world) {
  if (!rooms.has(place)) {
    const room = { kind, place, lines: [], plans: [] };
    rooms.set(place, room);
    remember(room, world).forEach(({ user, text, time }) => keep(room, user, text, time));
  }
  return rooms.get(place);
}

const isIn = (member, room) => Boolean(member.chat?.rooms?.has(room)) && room.kind.find(member, room.place.id) === room.place;
const findListeners = (room) => getMembers().filter((member) => isIn(member, room));

// A line without a user is the game's own.
function keep(room, user, text, time) {
  const line = { id: randomUUID(), user, text, time, player: user && { ...toPlayer(user), userStreamerBadges: user.userStreamerBadges } };
  room.lines = [...room.lines, line].slice(-KEPT);
  return line;
}

// With the names of that time, but muted by now.
const toMessage = ({ id, user, player, text, time }) => ({
  id, t: text, d: time, is: !user, p: user && { ...player, isMuted: Boolean(user.isMuted) },
});

function say(room, user, text, world) {
  const chatMessage = toMessage(keep(room, user, text, world.now()));
  const { heard, idField } = room.kind;
  const body = idField === 'communityId' ? { communityId: room.place.id, chatMessage } : { chatMessage };
  findListeners(room).forEach((member) => member.chat.send(heard, body));
}

// Over the heads in a room or match.
function showTyping(room, user, isTyping) {
  const body = { playerId: user.id, status: isTyping ? TYPING : IDLE };
  findListeners(room).filter(({ account }) => account.user !== user).forEach((member) => member.chat.send('TYPING_STATUS_CHANGED', body));
}

function liveOn(world) {
  const used = new Set(getMembers().flatMap((member) => [...(member.chat?.rooms ?? [])].filter((room) => isIn(member, room))));
  const voice = {
    say: (room, user, text) => say(room, user, text, world),
    showTyping: (room, user, isTyping) => !isOpen(room) && showTyping(room, user, isTyping),
  };
  used.forEach((room) => live(room, world, voice));
}

// The others in a match hear of its end.
export function matchEnd({ account, world }) {
  const room = rooms.get(getMember(world, account).rankedLobby);
  if (!room || room.isOver) return;
  room.isOver = true;
  endMatch(room, world);
}

// ---- Who comes and goes in a club

const CLUB = KINDS.find(({ idField }) => idField === 'clubId');

export function tellClub(club, name, { username }) {
  const room = rooms.get(club);
  const others = room ? findListeners(room).filter(({ account }) => account.user.username !== username) : [];
  others.forEach((member) => member.chat.send(name, { username }));
}

export function depart({ account }) {
  tellClub(findClubOf(account.user.id), 'PLAYER_LEFT_FROM_CLUB_CHAT_ROOM', account.user);
}

function joinClub(answered, notice, call) {
  join(CLUB, answered, call);
  tellClub(findClubOf(call.account.user.id), notice, call.account.user);
}

// By then the player has left the club itself.
function leaveClub(call) {
  const club = [...call.connection.rooms].find(({ kind }) => kind === CLUB)?.place;
  leave(CLUB, call);
  tellClub(club, 'PLAYER_LEFT_FROM_CLUB', call.account.user);
}

// ---- Messages

function join(kind, answered, { message: { type, ...message }, member, connection, world }) {
  const id = message[kind.idField];
  const place = kind.find(member, id);
  if (!place || (kind.idField && place.id !== id)) return;
  const room = getRoom(kind, place, world);
  connection.rooms.add(room);
  connection.send(answered, { ...message, messages: room.lines.map(toMessage) });
  welcome(room, world);
}

function speak(kind, { message: { text, communityId }, member, account: { user }, world }) {
  const room = rooms.get(kind.find(member, communityId));
  if (!room || !isIn(member, room) || user.isMuted || !text?.trim()) return;
  say(room, user, text, world);
  answer(room, world, text);
}

function leave(kind, { message: { communityId }, connection }) {
  for (const room of connection.rooms) {
    if (room.kind === kind && (communityId ?? room.place.id) === room.place.id) connection.rooms.delete(room);
  }
}

const roomMessages = KINDS.flatMap((kind) => [
  [kind.join, (call) => join(kind, kind.join.replace(/_REQUEST$/, '_RESPONSE'), call)],
  [kind.say, (call) => speak(kind, call)],
  [kind.leave, (call) => leave(kind, call)],
]);

// Who is kicked from a party or lobby is out of its chat by that.
let timer = null;
export const chat = {
  ...Object.fromEntries(roomMessages),
  JOIN_CLUB_CHAT_ROOM: (call) => joinClub('JOIN_CLUB_CHAT_ROOM', 'PLAYER_JOINED_TO_CLUB_CHAT_ROOM', call),
  JOIN_CLUB: (call) => joinClub('JOIN_CLUB', 'PLAYER_JOINED_TO_CLUB', call),
  LEAVE_FROM_CLUB: leaveClub,
  KICK_PLAYER_FROM_CLUB_CHAT_ROOM: ({ message: { userId }, account }) => {
    const [kicked] = takeNews('KICK_PLAYER_FROM_CLUB_CHAT_ROOM', account.user.id, userId);
    if (kicked) tellClub(findClubOf(account.user.id), 'PLAYER_KICKED_FROM_CLUB_CHAT_ROOM', kicked);
  },
  JOIN_SOCKET_DATA: ({ connection, world }) => {
    connection.rooms = new Set();
    timer ??= setInterval(() => liveOn(world), LOOK_INTERVAL);
  },

  CHANGE_TYPING_STATUS: ({ message: { status }, member, account, connection }) => {
    [...connection.rooms].filter((room) => !isOpen(room) && isIn(member, room)).forEach((room) => showTyping(room, account.user, status === TYPING));
  },

  // Told to everybody, once it is so.
  CHANGE_USER_MUTE_TYPE: ({ message: { userId, isMuted }, account, world }) => {
    if (!isDecided('isMuted', userId, isMuted, account, world)) return;
    const news = { userId, isMuted, operationUsername: account.user.username };
    getMembers().forEach((member) => member.chat?.send('USER_MUTE_TYPE_CHANGED', news));
  },

  REPORT_CHAT_MESSAGE: ({ message: { chatMessageId }, account, connection, world }) => {
    const line = [...connection.rooms].flatMap(({ lines }) => lines).find(({ id }) => id === chatMessageId);
    if (!line?.user) return;
    const { user, text, time } = line;
    const report = { date: world.now(), by: account.user.id, about: user.id, username: user.username, text, time };
    appendFileSync(`${world.folder}/reports`, `${JSON.stringify(report)}\n`);
  },
};

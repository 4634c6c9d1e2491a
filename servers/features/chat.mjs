import { randomUUID } from 'node:crypto';
import { appendFileSync } from 'node:fs';
import { EARTH, findChatCountry } from '../data/countries.mjs';
import { toPlayer } from '../people.mjs';
import { getMember, getMembers } from '../rooms.mjs';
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
  // Members have these fields once there are clubs and communities.
  [({ club }) => club, 'clubId',
    'JOIN_CLUB_CHAT_ROOM', 'SEND_CLUB_CHAT_ROOM_MESSAGE', 'CLUB_CHAT_MESSAGE_RECEIVED', 'LEAVE_FROM_CLUB'],
  [({ communities }, id) => communities?.find((one) => one.id === id), 'communityId',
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
  JOIN_CLUB: (call) => join(KINDS.find(({ idField }) => idField === 'clubId'), 'JOIN_CLUB', call),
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

import { randomUUID } from 'node:crypto';
import { PEOPLE } from '../people.mjs';
import { bringAlong, findKind, findMember, findOnlineById, KINDS } from '../rooms.mjs';
import { showUser } from './leagues.mjs';

// Invitations into parties and lobbies. One lives until it is answered, has waited for a few minutes, its room has gone, or
// its two people are together. As long as it lives it is told again: to who opens the main screen, after another one that
// led nowhere, and when it is repeated. The local people answer by themselves; one in four says no.

const PATIENCE = 5 * 60000; // ms
const ANSWER_TIME = 3000; // ms
export const OFFLINE = 1;
const [ONLINE, IN_PARTY, IN_LOBBY] = [2, 3, 4];

const PARTY = { name: 'party', received: 'PARTY_INVITATION_RECEIVED', answered: 'JOIN_PARTY_RESPONSE', field: 'partyInvitation', idField: 'partyId' };
const LOBBY = { name: 'lobby', received: 'LOBBY_INVITATION_RECEIVED', answered: 'JOIN_LOBBY_RESPONSE', field: 'lobbyInvitation', idField: 'lobbyId' };

const findRooms = ({ name }) => KINDS.find((kind) => kind.name === name).rooms;
const join = ({ name }, room, member) => KINDS.find((kind) => kind.name === name).joinInvited(room, member);

let invitations = []; // {id, kind, room, receiverId, record, end}

function findOpen(kind, receiverId) {
  invitations = invitations.filter(({ kind, room, end }) => findRooms(kind).has(room.id) && Date.now() < end);
  return invitations.filter((one) => one.kind === kind && one.receiverId === receiverId);
}

const tell = (member, { kind, record }) => member?.send(kind.received, { [kind.field]: record });
const tellOpen = (member) => [PARTY, LOBBY].flatMap((kind) => findOpen(kind, member.account.user.id)).forEach((one) => tell(member, one));

function invite(kind, room, sender, receiverId) {
  if (!room || findMember(room, receiverId)) return;
  const open = findOpen(kind, receiverId).find((one) => one.room === room && one.record.senderPlayer.id === sender.player.id);
  if (open) {
    open.end = Date.now() + PATIENCE;
    tell(findOnlineById(receiverId), open);
    return;
  }
  const id = randomUUID();
  const { mapModeId, gameModeId } = room.options ?? {};
  const record = { id, [kind.idField]: room.id, senderPlayer: sender.player, ...(kind === LOBBY && { mapModeId, gameModeId }) };
  const invitation = { id, kind, room, receiverId, record, end: Date.now() + PATIENCE };
  invitations.push(invitation);
  tell(findOnlineById(receiverId), invitation);
  const person = PEOPLE.find((one) => one.id === receiverId);
  if (person && findStatus(person) === ONLINE) setTimeout(() => answerFor(person, invitation, sender.world), ANSWER_TIME);
}

function answerFor(person, { id, kind, room }, world) {
  if (take(kind, person.id, id) && person.id % 4 !== 0) join(kind, room, bringAlong(world, person));
}

// Each is answered once.
function take(kind, receiverId, id) {
  const invitation = findOpen(kind, receiverId).find((one) => one.id === id);
  invitations = invitations.filter((one) => one !== invitation);
  return invitation;
}

function answer(kind, member, id, isAccept) {
  const invitation = take(kind, member.account.user.id, id);
  if (!isAccept) return;
  if (invitation) join(kind, invitation.room, member);
  if (!invitation || member[kind.name] !== invitation.room) tellOpen(member); // the game has dropped them for this one
  if (!invitation) member.send(kind.answered, { isSuccess: false, message: 'This invitation has expired.' }); // lies on top of them
}

// Somebody has come into the room.
export function endAmong(room) {
  const isHere = (userId) => Boolean(findMember(room, userId));
  invitations = invitations.filter((one) => !isHere(one.receiverId) || (one.room !== room && !isHere(one.record.senderPlayer.id)));
}

// The main screen has opened. Who is in a room asks for nothing more.
export function remind(member) {
  const { account, world } = member;
  const { id } = account.user;
  const { invitation } = world.readTrial();
  const kind = { party: PARTY, lobby: LOBBY }[invitation];
  const room = kind && [...findRooms(kind).values()].find(({ members }) => members[0].isInhabitant);
  if (room) invite(kind, room, room.members[0], id);
  if (findKind(member)) tellOpen(member);
}

// ---- Who is there

export function findStatus({ id }) {
  const members = [PARTY, LOBBY].flatMap((kind) => [...findRooms(kind).values()].flatMap((room) => room.members));
  const member = findOnlineById(id) ?? members.find(({ account }) => account.user.id === id);
  if (member) return (member.party && IN_PARTY) || (member.lobby && IN_LOBBY) || ONLINE;
  return id <= PEOPLE.length && id % 3 !== 0 ? ONLINE : OFFLINE;
}

export const showWithStatus = (user, world) => ({ ...showUser(user, world), onlineStatus: findStatus(user) });

export const mediator = {
  SEND_PARTY_INVITATION: ({ message: { receiverPlayerId }, member }) => invite(PARTY, member.party, member, receiverPlayerId),
  SEND_LOBBY_INVITATION: ({ message: { receiverPlayerId }, member }) => invite(LOBBY, member.lobby, member, receiverPlayerId),
  ANSWER_TO_PARTY_INVITATION: ({ message, member }) => answer(PARTY, member, message.partyInvitationId, message.isAccept),
  ANSWER_TO_LOBBY_INVITATION: ({ message, member }) => answer(LOBBY, member, message.lobbyInvitationId, message.isAccept),
  GET_MY_PARTY_INVITATION_REQUEST: ({ account, send }) =>
    send('GET_MY_PARTY_INVITATION_RESPONSE', { partyInvitations: findOpen(PARTY, account.user.id).map(({ record }) => record) }),
  GET_MY_LOBBY_INVITATION_REQUEST: ({ account, send }) =>
    send('GET_MY_LOBBY_INVITATION_RESPONSE', { lobbyInvitations: findOpen(LOBBY, account.user.id).map(({ record }) => record) }),
};

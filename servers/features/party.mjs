import { randomUUID } from 'node:crypto';
import { ITEMS } from '../data/items.mjs';
import { toPlayer } from '../people.mjs';
import { ZONES } from '../zones.mjs';
import { settle } from './inhabitants.mjs';
import { remind } from './invitations.mjs';
import { comeBackToLobby, findActiveLobby, leave as leaveLobby, loseConnection } from './lobby.mjs';
import { breakOff, comeBackToMatch, findRunningLobby, isPlayingOnServer, updateSearch } from './party_matchmaking.mjs';
import { leave as leavePublicRoom } from './public_rooms.mjs';

// Parties; party_matchmaking.mjs finds their matches. A party lives as long as somebody is in it. Who loses the
// connection has left it, but for who is in a match on the game server and may come back into it.
//
// A member is the player's connection; `player` is what the others see of them.

const SIZE = 4;
export const parties = new Map(); // by their ids
export const online = new Set(); // connections

const toRecord = ({ id, password, minTrophy, members }) => ({ id, password, minTrophy, players: members.map((member) => member.player) });
// Of any room.
export const tellAll = (room, name, body) => room.members.forEach((member) => member.send(name, body));
export const findMember = (room, userId) => room?.members.find((member) => member.player.id === userId);
export const getPeople = (room) => room.members.filter((member) => !member.isInhabitant);

export const open = (party) => ({ id: randomUUID(), members: [], ...party });

// Nobody is in two rooms at once.
export function leaveRooms(member) {
  leave(member);
  leaveLobby(member);
  leavePublicRoom(member);
}

export function enter(party, connection) {
  leaveRooms(connection);
  const isAdmin = party.members.length === 0;
  connection.player = { ...toPlayer(connection.account.user, connection.items), isAdmin, isReady: false };
  connection.party = party;
  party.members.push(connection);
  parties.set(party.id, party);
}

function findObstacle(party, connection) {
  if (!party || party === connection.party || !parties.has(party.id)) return 'This party has gone.';
  return party.members.length === SIZE ? 'This party is full.' : null;
}

function join(party, connection) {
  enter(party, connection);
  party.members.filter((member) => member !== connection).forEach((member) => member.send('PLAYER_JOINED_TO_PARTY', { player: connection.player }));
  connection.send('JOIN_PARTY_RESPONSE', { isSuccess: true, party: toRecord(party) });
  updateSearch(party);
}

// Who is invited needs neither a password nor trophies.
export function joinInvited(party, connection) {
  const message = findObstacle(party, connection);
  if (message) connection.send('JOIN_PARTY_RESPONSE', { isSuccess: false, message });
  else join(party, connection);
}

// Returns the id of the new admin, -1 when there is none.
function remove(party, member) {
  party.members.splice(party.members.indexOf(member), 1);
  member.party = null;
  const [next] = party.members;
  if (!next) parties.delete(party.id);
  if (!next || !member.player.isAdmin) return -1;
  next.player.isAdmin = true;
  return next.player.id;
}

export function leave(member) {
  const { party } = member;
  if (!party) return;
  const newAdminUserId = remove(party, member);
  tellAll(party, 'PLAYER_LEFT_FROM_PARTY', { userId: member.player.id, newAdminUserId });
  breakOff(party, member);
  updateSearch(party);
}

// A new connection takes the place of its player's old one, in a room that members know by `kind`.
export function takePlace(room, kind, connection) {
  const old = findMember(room, connection.account.user.id);
  room.members.splice(room.members.indexOf(old), 1, connection);
  Object.assign(connection, { [kind]: room, player: old.player });
  old[kind] = null;
}

// For somebody whose match is still running.
function comeBack(connection) {
  const { id } = connection.account.user;
  const party = isPlayingOnServer(id) && [...parties.values()].find((one) => findMember(one, id));
  if (!party) return;
  takePlace(party, 'party', connection);
  comeBackToMatch(connection);
}

// Those whom a search may find by waiting a little.
export const isAnybodyElseFree = (party) =>
  [...online].some((one) => one.party !== party && !one.match && !isPlayingOnServer(one.account.user.id));

export function setReady(party, member, isReady) {
  if (!party) return;
  member.player.isReady = isReady;
  tellAll(party, isReady ? 'PLAYER_SETTED_READY_FOR_PARTY' : 'PLAYER_SETTED_UNREADY_FOR_PARTY', { playerId: member.player.id });
  updateSearch(party);
}

// What their game says that somebody wears. Heroes and accessories decide matches: only their own count, as good as they are.
function findWorn(items, { inventory }) {
  return items?.flatMap((item) => {
    if (!item.hero && !item.accessory) return item;
    const entry = inventory.inventoryItems.find(({ itemId }) => itemId === item.id);
    return entry ? { ...ITEMS.find(({ id }) => id === item.id), level: entry.level } : [];
  });
}

export const mediator = {
  JOIN_MEDIATOR_REQUEST: ({ message, connection, account, world, send }) => {
    connection.items = findWorn(message.items, account.user);
    online.add(connection);
    settle(world);
    comeBack(connection);
    comeBackToLobby(connection);
    send('JOIN_MEDIATOR_RESPONSE');
  },
  disconnect: (connection) => {
    online.delete(connection);
    connection.isGone = true;
    loseConnection(connection);
    leavePublicRoom(connection);
    if (!isPlayingOnServer(connection.account.user.id)) leave(connection);
  },

  // Who changes clothes or their name is seen so by the others.
  UPDATE_PLAYER: ({ message: { username, items: claimed }, connection, account }) => {
    const items = findWorn(claimed, account.user);
    connection.items = items ?? connection.items;
    const { player } = connection;
    const room = connection.party ?? connection.lobby ?? connection.publicRoom;
    if (!room || !(username || items)) return;
    Object.assign(player, { username: username ?? player.username, items: connection.items });
    tellAll(room, 'PLAYER_SOCKET_DATA_UPDATED', { playerId: player.id, username, items });
  },

  // The main screen asks each time it opens, and leads back into a match on the game server. One that was played on the
  // device is over by then.
  GET_MY_ACTIVE_LOBBY_REQUEST: ({ connection, account, send }) => {
    connection.match = null;
    const party = connection.party && toRecord(connection.party);
    send('GET_MY_ACTIVE_LOBBY_RESPONSE', party ? { party, ...findRunningLobby(account.user.id) } : findActiveLobby(connection));
    remind(connection);
  },

  CREATE_PARTY_REQUEST: ({ message: { name, password, minTrophy, isQuickPlay }, connection, world, send }) => {
    const { refusal } = world.readTrial();
    if (refusal) return send('CREATE_PARTY_RESPONSE', { isSuccess: false, message: refusal });
    const party = open({ name, password, minTrophy, isQuickPlay });
    enter(party, connection);
    return send('CREATE_PARTY_RESPONSE', { isSuccess: true, party: toRecord(party) });
  },

  // Quick parties are joined by invitation.
  GET_PARTIES_REQUEST: ({ message: { searchText }, send }) => {
    const rows = [...parties.values()]
      .filter((party) => !party.isQuickPlay && party.name && party.name.toLowerCase().includes((searchText ?? '').toLowerCase()))
      .map(({ id, name, password, minTrophy, members, zone = ZONES[0] }) => ({
        id,
        name,
        minTrophy,
        pass: password ? '*' : '',
        zone: zone.name,
        players: members.map((member) => member.player.username).join(', '),
        size: `${members.length}/${SIZE}`,
        country: members[0].player.countryId,
        avgTrophy: Math.round(members.reduce((sum, member) => sum + member.player.trophy, 0) / members.length),
      }));
    const playerCount = [...parties.values()].reduce((sum, party) => sum + party.members.length, 0);
    send('GET_PARTIES_RESPONSE', { parties: rows, partyCount: parties.size, playerCount });
  },

  JOIN_PARTY_REQUEST: ({ message: { partyId, password }, connection, account, send }) => {
    const party = parties.get(partyId);
    const refuse = (text) => send('JOIN_PARTY_RESPONSE', { isSuccess: false, message: text });
    const obstacle = findObstacle(party, connection);
    if (obstacle) return refuse(obstacle);
    if (party.password && party.password !== password) return refuse('This is not the password.');
    if ((account.user.rankedTrophy ?? 0) < party.minTrophy) return refuse(`You need ${party.minTrophy} trophies.`);
    return join(party, connection);
  },

  LEAVE_FROM_PARTY_REQUEST: ({ connection, send }) => {
    const isSuccess = Boolean(connection.party);
    leave(connection);
    send('LEAVE_FROM_PARTY_RESPONSE', { isSuccess });
  },

  KICK_PLAYER_FROM_PARTY: ({ message: { userId }, connection }) => {
    const { party, player } = connection;
    const kicked = findMember(party, userId);
    if (!kicked || !player.isAdmin || kicked === connection) return;
    tellAll(party, 'PLAYER_KICKED_FROM_PARTY', { userId });
    remove(party, kicked);
    breakOff(party, kicked);
    updateSearch(party);
  },

  PLAYER_SETTED_READY_FOR_PARTY: ({ connection }) => setReady(connection.party, connection, true),
  PLAYER_SETTED_UNREADY_FOR_PARTY: ({ connection }) => setReady(connection.party, connection, false),
};

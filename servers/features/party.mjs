import { randomInt, randomUUID } from 'node:crypto';
import { findOpponents } from '../opponents.mjs';
import { toPlayer } from '../people.mjs';

// Parties, and the search for their matches. A party lives as long as somebody is in it, and who loses the connection
// has left it: after a restart the game begins without one. A match is remembered by the connection of who plays it.
//
// A member is the player's connection; `player` is what the others see of them.

const SIZE = 4;
const parties = new Map(); // by their ids

const toRecord = ({ id, password, minTrophy, members }) => ({ id, password, minTrophy, players: members.map((member) => member.player) });
const tellAll = (party, name, body) => party.members.forEach((member) => member.send(name, body));
const findMember = (party, userId) => party?.members.find((member) => member.player.id === userId);

function enter(party, connection) {
  leave(connection);
  const isAdmin = party.members.length === 0;
  connection.player = { ...toPlayer(connection.account.user, connection.items), isAdmin, isReady: false };
  connection.party = party;
  party.members.push(connection);
  parties.set(party.id, party);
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

function leave(member) {
  const { party } = member;
  if (!party) return;
  const newAdminUserId = remove(party, member);
  tellAll(party, 'PLAYER_LEFT_FROM_PARTY', { userId: member.player.id, newAdminUserId });
  updateSearch(party);
}

function setReady(party, member, isReady) {
  if (!party) return;
  member.player.isReady = isReady;
  tellAll(party, isReady ? 'PLAYER_SETTED_READY_FOR_PARTY' : 'PLAYER_SETTED_UNREADY_FOR_PARTY', { playerId: member.player.id });
  updateSearch(party);
}

// ---- Matchmaking: on while all members are ready

function updateSearch(party) {
  const isWanted = party.members.length > 0 && party.members.every((member) => member.player.isReady);
  if (isWanted === Boolean(party.search)) return;
  if (isWanted) {
    search(party);
  } else {
    clearTimeout(party.search);
    party.search = null;
  }
  tellAll(party, isWanted ? 'PARTY_MATCH_MAKING_STARTED' : 'PARTY_MATCH_MAKING_CANCELED');
}

function search(party) {
  const trial = party.members[0].world.readTrial();
  party.search = setTimeout(() => {
    // People can't play together without a game server: two go on searching until they stop or one is left.
    if (party.members.length > 1) return search(party);
    party.search = null;
    const [member] = party.members;
    member.player.isReady = false;
    member.match = findOpponents(member.player, !member.account.matches);
    Object.assign(member.match.lobby.matchOptions, trial.matchOptions);
    return member.send('PARTY_MATCH_FOUND', { rankedLobby: member.match.lobby });
  }, trial.searchTime ?? randomInt(1500, 3500));
}

export const mediator = {
  JOIN_MEDIATOR_REQUEST: ({ message, connection, send }) => {
    connection.items = message.items;
    send('JOIN_MEDIATOR_RESPONSE');
  },
  disconnect: leave,

  // Who changes clothes or their name is seen so by the others.
  UPDATE_PLAYER: ({ message: { username, items }, connection }) => {
    connection.items = items ?? connection.items;
    if (!connection.party || !(username || items)) return;
    const { player, party } = connection;
    Object.assign(player, { username: username ?? player.username, items: connection.items });
    tellAll(party, 'PLAYER_SOCKET_DATA_UPDATED', { playerId: player.id, username, items });
  },

  // The main screen asks each time it opens. A match that was played on the device is over by then.
  GET_MY_ACTIVE_LOBBY_REQUEST: ({ connection, send }) => {
    connection.match = null;
    send('GET_MY_ACTIVE_LOBBY_RESPONSE', connection.party ? { party: toRecord(connection.party) } : {});
  },

  CREATE_PARTY_REQUEST: ({ message: { name, password, minTrophy, isQuickPlay }, connection, world, send }) => {
    const { refusal } = world.readTrial();
    if (refusal) return send('CREATE_PARTY_RESPONSE', { isSuccess: false, message: refusal });
    const party = { id: randomUUID(), name, password, minTrophy, isQuickPlay, members: [] };
    enter(party, connection);
    return send('CREATE_PARTY_RESPONSE', { isSuccess: true, party: toRecord(party) });
  },

  // Quick parties are joined by invitation.
  GET_PARTIES_REQUEST: ({ message: { searchText }, send }) => {
    const rows = [...parties.values()]
      .filter((party) => !party.isQuickPlay && party.name.toLowerCase().includes((searchText ?? '').toLowerCase()))
      .map(({ id, name, password, minTrophy, members }) => ({
        id,
        name,
        minTrophy,
        pass: password ? '*' : '',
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
    if (!party || party === connection.party) return refuse('This party has gone.');
    if (party.members.length === SIZE) return refuse('This party is full.');
    if (party.password && party.password !== password) return refuse('This is not the password.');
    if ((account.user.rankedTrophy ?? 0) < party.minTrophy) return refuse(`You need ${party.minTrophy} trophies.`);
    enter(party, connection);
    party.members.filter((member) => member !== connection).forEach((member) => member.send('PLAYER_JOINED_TO_PARTY', { player: connection.player }));
    send('JOIN_PARTY_RESPONSE', { isSuccess: true, party: toRecord(party) });
    return updateSearch(party);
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
    updateSearch(party);
  },

  PLAYER_SETTED_READY_FOR_PARTY: ({ connection }) => setReady(connection.party, connection, true),
  PLAYER_SETTED_UNREADY_FOR_PARTY: ({ connection }) => setReady(connection.party, connection, false),
};

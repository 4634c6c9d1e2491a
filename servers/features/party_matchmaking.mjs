import { randomInt } from 'node:crypto';
import { makeMatch } from '../opponents.mjs';
import { findOnline, getPeople, showProgress, tellAll, withBot } from '../rooms.mjs';
import { ServerMatch } from '../server_match.mjs';
import { ZONES } from '../zones.mjs';
import { finishMatch } from './match.mjs';
import { leave } from './party.mjs';

// From a ready party to its match, and back into a running one.
//   1. A search is on while all members are ready. Two parties that search at once play against each other, but a newcomer
//      meets nobody yet.
//   2. Who finds nobody plays against bots: one player on their own device, a party on the game server.
//   3. The game server is told of the match, and the players where it is. When all have connected they play.
//   4. The match is over when the game server says so. Until then who has lost the connection may come back.
//
// A match on the game server is a ServerMatch with its `lobby`, `mapTypeId` and `parties`.

const searching = new Set(); // parties
const matches = new Map(); // by the ids of their players

// ---- The search

export function updateSearch(party) {
  const isWanted = getPeople(party).length > 0 && party.members.every((member) => member.player.isReady);
  if (isWanted === Boolean(party.search || party.match)) return;
  if (isWanted) {
    tellAll(party, 'PARTY_MATCH_MAKING_STARTED');
    search(party);
  } else {
    stopSearch(party);
    breakOff(party);
    tellAll(party, 'PARTY_MATCH_MAKING_CANCELED');
  }
}

// Those whom a search may find by waiting a little.
const isAnybodyElseFree = (party) =>
  findOnline().some((one) => one.party !== party && !one.match && !isPlayingOnServer(one.account.user.id));

// Whoever comes alone to their first match. With a search time of one's own two of them can meet.
const isNewcomer = ({ members }) =>
  members.length === 1 && !members[0].account.matches && !members[0].world.readTrial().searchTime;

function chooseSearchTime(party) {
  if (isNewcomer(party)) return 1000;
  return isAnybodyElseFree(party) ? randomInt(8000, 10000) : randomInt(1500, 3500);
}

function search(party) {
  getPlayers(party).forEach(({ id }) => matches.delete(id)); // who doesn't want to go back into their last one
  const isNew = isNewcomer(party);
  const [opponents] = searching;
  if (opponents && !isNew) return playOnServer([opponents, party]);
  const { searchTime } = getPeople(party)[0].world.readTrial();
  party.search = setTimeout(() => playAgainstBots(party), searchTime ?? chooseSearchTime(party));
  return isNew || searching.add(party);
}

function stopSearch(party) {
  clearTimeout(party.search);
  party.search = null;
  searching.delete(party);
}

const getPlayers = (party) => party?.members.map(withBot) ?? [];

function findMatch(parties) {
  const { account, world } = getPeople(parties[0])[0];
  parties.forEach(stopSearch);
  const match = makeMatch(getPlayers(parties[0]), getPlayers(parties[1]), !account.matches);
  parties.flatMap(getPeople).forEach((member) => { member.rankedLobby = match.lobby; });
  Object.assign(match.lobby.matchOptions, world.readTrial().matchOptions);
  return match;
}

function playAgainstBots(party) {
  if (party.members.length > 1) return playOnServer([party]);
  const [member] = party.members;
  member.match = findMatch([party]);
  member.player.isReady = false;
  return member.send('PARTY_MATCH_FOUND', { rankedLobby: member.match.lobby });
}

// ---- The way to the game server

function playOnServer(parties) {
  const { lobby, mapTypeId } = findMatch(parties);
  const { matchId, players, matchOptions: options } = lobby;
  const people = parties.flatMap(getPeople);
  const members = new Map(people.map((member) => [member.player.id, member]));
  const steps = {
    dedicated: (member, server) => member.send('GAME_SERVER_IS_DEDICATED_FOR_RANKED_LOBBY', server),
    connected: () => begin(match),
    refused: (ids) => refuse(match, ids),
    released: () => tellPlayers(match, 'GAME_SERVER_IS_RELEASED_FROM_RANKED_LOBBY'),
    lost: () => (match.isRunning ? finish(match) : searchAgain(match)),
    ended: (scores) => finish(match, scores),
  };
  const match = new ServerMatch({ world: people[0].world, order: { matchId, players, options }, members, zone: ZONES[0], steps });
  Object.assign(match, { lobby, mapTypeId, parties });
  lobby.isPlayingInGameServer = true;
  members.forEach((member, id) => matches.set(id, match));
  parties.forEach((party) => { party.match = match; });
  tellPlayers(match, 'PARTY_MATCH_FOUND', { rankedLobby: lobby });
  return match.dedicate();
}

function tellPlayers(match, name, body) {
  match.members.forEach((member) => member.send(name, body));
}

function begin(match) {
  match.parties.forEach(forgetReadiness);
  tellPlayers(match, 'RANKED_LOBBY_ALL_PLAYERS_CONNECTED_TO_GAME_SERVER', { matchId: match.lobby.matchId });
}

function forgetReadiness(party) {
  party.match = null;
  party.members.forEach((member) => { member.player.isReady = false; });
}

// ---- What may come between

function forget(match) {
  match.members.forEach((member, id) => {
    if (matches.get(id) === match) matches.delete(id);
  });
}

// Somebody has gone, or has no more wish to play. The others go on searching.
export function breakOff(party, leaver) {
  const { match } = party;
  if (!match) return;
  if (leaver && match.failed.has(leaver.player.id)) {
    match.refuse([leaver.player.id]);
    return;
  }
  match.close();
  searchAgain(match);
}

function searchAgain(match) {
  forget(match);
  match.parties.forEach((party) => { party.match = null; });
  tellPlayers(match, 'RANKED_LOBBY_MATCH_MAKING_BROKEN');
  match.parties.forEach(updateSearch);
}

// Everybody is told their names, and presses Play again.
function refuse(match, ids) {
  forget(match);
  const failedPlayers = ids.map((id) => match.members.get(id).player.username);
  tellPlayers(match, 'RANKED_LOBBY_SOME_PLAYERS_COULD_NOT_CONNECT_TO_GAME_SERVER', { failedPlayers });
  for (const party of match.parties) {
    forgetReadiness(party);
    tellAll(party, 'ALL_PLAYERS_SETTED_UNREADY_FOR_PARTY');
  }
}

// ---- The end

// Without scores it couldn't be played to its end.
function finish(match, scores) {
  for (const [id, member] of match.members) {
    const end = scores && finishMatch(match, scores, member.account, match.world);
    if (end) showProgress(member);
    if (matches.get(id) === match) member.send(end ? 'RANKED_LOBBY_MATCH_END' : 'RANKED_LOBBY_MATCH_FAILED', end);
  }
  match.world.saveInTime();
  forget(match);
  [...match.members.values()].filter(({ mediator: line }) => !line).forEach(leave);
}

// ---- The way back

export const isPlayingOnServer = (userId) => Boolean(matches.get(userId)?.isRunning);

// What the player's game needs to find their running match.
export function findRunningLobby(userId) {
  const match = matches.get(userId);
  if (!match?.isRunning) return {};
  const { gameServer, ...zone } = match.findServer(userId);
  return { rankedLobby: { ...match.lobby, gameServer: { ...gameServer, ...zone } }, machineZoneName: zone.machineZoneName };
}

export const mediator = {
  RANKED_LOBBY_PLAYER_CONNECTED_GAME_SERVER: ({ account }) => matches.get(account.user.id)?.noteConnected(account.user.id),
  RANKED_LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER: ({ account }) => matches.get(account.user.id)?.noteFailed(account.user.id),
};

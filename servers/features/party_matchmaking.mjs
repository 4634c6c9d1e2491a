import { randomInt } from 'node:crypto';
import { CONFIG } from '../config.mjs';
import { makeMatch } from '../opponents.mjs';
import { finishMatch, showProgress } from './match.mjs';
import { isAnybodyElseFree, leave, tellAll } from './party.mjs';

// From a ready party to its match, and back into a running one.
//   1. A search is on while all members are ready. Two parties that search at once play against each other.
//   2. Who finds nobody plays against bots: one player on their own device, a party on the game server.
//   3. The game server is told of the match, and the players where it is. When all have connected they play.
//   4. The match is over when the game server says so. Until then who has lost the connection may come back.
//
// A match on the game server is {lobby, mapTypeId, parties, members, ...}: `members` are the people by their ids, `waiting`
// those of them who haven't connected yet.

const LONGEST_CONNECTING = 20000; // ms
const ZONE = { machineLat: 50.1, machineLon: 8.7, machineZoneName: 'Europe' };
const searching = new Set(); // parties
const matches = new Map(); // by the ids of their players

// ---- The search

export function updateSearch(party) {
  const isWanted = party.members.length > 0 && party.members.every((member) => member.player.isReady);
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

function search(party) {
  getPlayers(party).forEach(({ id }) => matches.delete(id)); // who doesn't want to go back into their last one
  const [opponents] = searching;
  if (opponents) return playOnServer([opponents, party]);
  const { searchTime } = party.members[0].world.readTrial();
  const time = searchTime ?? (isAnybodyElseFree(party) ? randomInt(8000, 10000) : randomInt(1500, 3500));
  party.search = setTimeout(() => playAgainstBots(party), time);
  return searching.add(party);
}

function stopSearch(party) {
  clearTimeout(party.search);
  party.search = null;
  searching.delete(party);
}

const getPlayers = (party) => party?.members.map((member) => member.player) ?? [];

function findMatch(parties) {
  const { account, world } = parties[0].members[0];
  parties.forEach(stopSearch);
  const match = makeMatch(getPlayers(parties[0]), getPlayers(parties[1]), !account.matches);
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
  const members = new Map(parties.flatMap((party) => party.members.map((member) => [member.player.id, member])));
  const match = { ...findMatch(parties), parties, members, world: parties[0].members[0].world, failed: new Set() };
  match.lobby.isPlayingInGameServer = true;
  members.forEach((member, id) => matches.set(id, match));
  parties.forEach((party) => { party.match = match; });
  tellPlayers(match, 'PARTY_MATCH_FOUND', { rankedLobby: match.lobby });
  return dedicate(match);
}

function tellPlayers(match, name, body) {
  match.members.forEach((member) => member.send(name, body));
}

async function dedicate(match) {
  const { lobby, world } = match;
  const { matchId, players, matchOptions: options } = lobby;
  const { config, gameServer: { isTrial = false } = {} } = world.readTrial();
  match.waiting = new Set(match.members.keys());
  try {
    const order = { matchId, players, options, config: { ...CONFIG, ...config }, isTrial };
    match.joinTokens = await world.gameServer.play(order, (report) => hear(match, report));
  } catch (error) {
    console.error(error);
    return hear(match, { event: 'LOST' });
  }
  if (match.isOver) return world.gameServer.cancel(matchId);
  match.timer = setTimeout(() => refuse(match, [...match.waiting]), LONGEST_CONNECTING);
  return match.members.forEach((member) => showServer(match, member));
}

const findServer = ({ world, joinTokens }, id) => ({ ...world.gameServer.getAddress(), joinToken: joinTokens[id] });

function showServer(match, { player, send }) {
  send('GAME_SERVER_IS_DEDICATED_FOR_RANKED_LOBBY', { gameServer: findServer(match, player.id), ...ZONE });
}

function begin(match) {
  match.isRunning = true;
  clearTimeout(match.timer);
  match.parties.forEach(forgetReadiness);
  tellPlayers(match, 'RANKED_LOBBY_ALL_PLAYERS_CONNECTED_TO_GAME_SERVER', { matchId: match.lobby.matchId });
}

function forgetReadiness(party) {
  party.match = null;
  party.members.forEach((member) => { member.player.isReady = false; });
}

// ---- What may come between

function close(match) {
  match.isOver = true;
  clearTimeout(match.timer);
  match.world.gameServer.cancel(match.lobby.matchId);
  match.members.forEach((member, id) => {
    if (matches.get(id) === match) matches.delete(id);
  });
}

// Somebody has gone, or has no more wish to play. The others go on searching.
export function breakOff(party, leaver) {
  const { match } = party;
  if (!match) return;
  if (leaver && match.failed.has(leaver.player.id)) {
    refuse(match, [leaver.player.id]);
    return;
  }
  close(match);
  match.parties.forEach((one) => { one.match = null; });
  tellPlayers(match, 'RANKED_LOBBY_MATCH_MAKING_BROKEN');
  match.parties.forEach(updateSearch);
}

// These players can't connect. Everybody is told their names, and presses Play again.
function refuse(match, ids) {
  close(match);
  const failedPlayers = ids.map((id) => match.members.get(id).player.username);
  tellPlayers(match, 'RANKED_LOBBY_SOME_PLAYERS_COULD_NOT_CONNECT_TO_GAME_SERVER', { failedPlayers });
  for (const party of match.parties) {
    forgetReadiness(party);
    tellAll(party, 'ALL_PLAYERS_SETTED_UNREADY_FOR_PARTY');
  }
}

function hear(match, { event, scores }) {
  if (match.isOver) return;
  if (event === 'ENDED') finish(match, scores);
  if (event !== 'LOST') return;
  if (match.isRunning) {
    finish(match);
  } else if (match.isTriedAgain) {
    breakOff(match.parties[0]);
  } else {
    match.isTriedAgain = true;
    clearTimeout(match.timer);
    tellPlayers(match, 'GAME_SERVER_IS_RELEASED_FROM_RANKED_LOBBY');
    dedicate(match);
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
  match.world.save();
  close(match);
  [...match.members.values()].filter((member) => member.isGone).forEach(leave);
}

// ---- The way back

export const isPlayingOnServer = (userId) => Boolean(matches.get(userId)?.isRunning);

export function comeBackToMatch(member) {
  matches.get(member.player.id).members.set(member.player.id, member);
}

// What the player's game needs to find their running match.
export function findRunningLobby(userId) {
  const match = matches.get(userId);
  if (!match?.isRunning) return {};
  const rankedLobby = { ...match.lobby, gameServer: { ...findServer(match, userId), ...ZONE } };
  return { rankedLobby, machineZoneName: ZONE.machineZoneName };
}

export const mediator = {
  RANKED_LOBBY_PLAYER_CONNECTED_GAME_SERVER: ({ account }) => {
    const match = matches.get(account.user.id);
    if (!match || match.isRunning) return;
    match.waiting.delete(account.user.id);
    if (match.waiting.size === 0) begin(match);
  },

  // Once more. Then it won't be.
  RANKED_LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER: ({ account, connection }) => {
    const { id } = account.user;
    const match = matches.get(id);
    if (!match || match.isRunning) return;
    if (match.failed.has(id)) {
      refuse(match, [id]);
    } else {
      match.failed.add(id);
      showServer(match, connection);
    }
  },
};

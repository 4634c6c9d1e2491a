import { randomInt } from 'node:crypto';
import { isFFA, MODES } from '../data/modes.mjs';
import { findMember, getPeople, tellAll, toMatchPlayer } from '../rooms.mjs';
import { ServerMatch } from '../server_match.mjs';
import { isInCharge, leave } from './lobby.mjs';
import { keepLobbyMatch } from './replays.mjs';

// From a lobby to its match, and back. All members come along: who is on no side watches, and a substitute, too.
//   1. Admin or referee starts it. Everybody on a side must be ready, but those who may start it themselves.
//   2. Until all have connected to the game server, anybody calls it off by not being ready any more, or by going.
//   3. The match ends by itself, or by the admin's wish. Then the lobby is as it was, and nobody is ready.
//
// `lobby.match` is a ServerMatch from the first step to the last.

const [NONE, RED, BLUE] = [0, 1, 2];

export const isPlaying = (lobby) => Boolean(lobby.match?.isRunning);

// Why it can't begin.
export function findObstacle(lobby) {
  const { mapSizeId, mapModeId } = lobby.options;
  const { name, least, most } = MODES[mapModeId];
  if (mapSizeId < least || mapSizeId > most) return `${name} isn't played with ${mapSizeId} on a side. Choose another size!`;
  const seated = lobby.members.map(({ player }) => player).filter(({ team }) => team !== NONE);
  if (isFFA(lobby) && seated.length < mapSizeId) return `This pitch is for ${mapSizeId} players. Choose a smaller one, or wait for more!`;
  if (!isFFA(lobby) && [RED, BLUE].some((side) => !seated.some(({ team }) => team === side))) return 'Each side needs a player.';
  const late = seated.filter(({ isReady, isAdmin, isReferee }) => !isReady && !isAdmin && !isReferee);
  return late.length > 0 ? `Not ready yet: ${late.map(({ username }) => username).join(', ')}` : null;
}

export function start(starter) {
  const { lobby } = starter;
  if (lobby.match) return null;
  const reason = findObstacle(lobby);
  if (reason) return starter.send('LOBBY_MATCH_STARTING_FAILED', { reason });
  const order = {
    matchId: String(randomInt(1, 2 ** 31)),
    players: lobby.members.map((member) => toMatchPlayer(lobby, member)),
    referees: findReferees(lobby),
    options: { ...lobby.options, ...starter.world.readTrial().matchOptions },
  };
  const members = new Map(getPeople(lobby).map((member) => [member.player.id, member]));
  const steps = {
    dedicated: (member, server) => member.send('GAME_SERVER_IS_DEDICATED_FOR_LOBBY', server),
    connected: () => {
      forgetReadiness(lobby);
      tellAll(lobby, 'LOBBY_ALL_PLAYERS_CONNECTED_TO_GAME_SERVER', { matchId: order.matchId });
    },
    refused: (ids) => refuse(lobby, ids),
    released: () => tellAll(lobby, 'GAME_SERVER_IS_RELEASED_FROM_LOBBY'),
    lost: () => (lobby.match.isRunning ? end(lobby, 'LOBBY_MATCH_FAILED') : giveUp(lobby)),
    ended: (scores) => {
      if (!scores) return end(lobby, 'LOBBY_MATCH_FAILED');
      keepLobbyMatch(order, scores, getPeople(lobby), starter.world);
      return end(lobby, 'LOBBY_MATCH_END', { players: order.players });
    },
  };
  lobby.match = new ServerMatch({ world: starter.world, order, members, zone: lobby.zone, steps });
  tellAll(lobby, 'LOBBY_MATCH_STARTING');
  return lobby.match.dedicate();
}

// Who may pause the match, show cards and move players.
const findReferees = (lobby) => lobby.members.filter(({ player }) => player.isAdmin || player.isReferee).map(({ player }) => player.id);

export function tellReferees(lobby, world) {
  if (lobby.match) world.gameServer.setReferees(lobby.match.order.matchId, findReferees(lobby));
}

function forgetReadiness(lobby) {
  lobby.members.forEach(({ player }) => { player.isReady = false; });
}

// ---- What may come between

// Nothing happens once the match runs.
export function callOff(lobby) {
  if (!lobby.match || isPlaying(lobby)) return;
  lobby.match.close();
  lobby.match = null;
  tellAll(lobby, 'LOBBY_MATCH_STARTING_CANCELED');
}

function giveUp(lobby) {
  callOff(lobby);
  tellAll(lobby, 'LOBBY_MATCH_STARTING_FAILED', { reason: 'The match servers are busy. Try again in a moment!' });
}

function refuse(lobby, ids) {
  const failedPlayers = ids.map((id) => findMember(lobby, id)?.player.username).filter(Boolean);
  lobby.match = null;
  tellAll(lobby, 'LOBBY_SOME_PLAYERS_COULD_NOT_CONNECTED_TO_GAME_SERVER', { failedPlayers });
  forgetReadiness(lobby);
  tellAll(lobby, 'ALL_PLAYERS_SETTED_UNREADY_FOR_LOBBY_MATCH');
}

// ---- While it runs

// Who comes late watches.
export function comeIntoMatch(lobby, member) {
  if (isPlaying(lobby)) lobby.match.admit(member, toMatchPlayer(lobby, member));
}

// Called for who is in the lobby no more.
export function leaveMatch(lobby, { player }) {
  const { match } = lobby;
  if (!match) return;
  if (!match.isRunning && match.failed.has(player.id)) {
    match.close();
    lobby.match = null;
    tellAll(lobby, 'LOBBY_SOME_PLAYERS_COULD_NOT_CONNECTED_TO_GAME_SERVER', { failedPlayers: [player.username] });
  } else if (match.isRunning) {
    match.dismiss(player.id);
    if (match.members.size === 0) end(lobby, 'LOBBY_MATCH_FAILED');
  } else {
    callOff(lobby);
  }
}

// ---- The end

function end(lobby, name, body) {
  lobby.match.close();
  lobby.match = null;
  forgetReadiness(lobby);
  tellAll(lobby, name, body);
  getPeople(lobby).filter(({ mediator: line }) => !line).forEach(leave);
}

const findMatch = ({ lobby }) => lobby?.match;

export const mediator = {
  START_LOBBY_MATCH: ({ member }) => (isInCharge(member) ? start(member) : null),
  LOBBY_PLAYER_CONNECTED_TO_GAME_SERVER: ({ member, account }) => findMatch(member)?.noteConnected(account.user.id),
  LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER: ({ member, account }) => findMatch(member)?.noteFailed(account.user.id),
  CANCEL_LOBBY_MATCH: ({ member: { lobby, player } }) => {
    if (lobby && player.isAdmin && isPlaying(lobby)) end(lobby, 'LOBBY_MATCH_CANCELED');
  },
};

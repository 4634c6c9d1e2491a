import { Server } from 'socket.io';
import { getMember } from './rooms.mjs';

// The voice service: what somebody says in a channel reaches the others there, as plain samples. The game asks
// {join: 'party_12'}, {leave: true} and says {sound}; it hears {joined: 'party_12'}, {refused: 'party_12'}, {left: true}, and
// {from: 1001, sound}.
//
// A channel is a room's, and in a match a side's: "lobby_12_RED". Who belongs there is asked with every sound, so nobody is
// heard any more by a room or a side that they have left, whatever their game does.

const TEAMS = ['NONE', 'RED', 'BLUE', ...Array.from({ length: 14 }, (_, index) => `TEAM_${index + 3}`)];

// The member's room, by the name that channels have for it.
function findRoom({ publicRoom, party, lobby, rankedLobby }, channel) {
  const rooms = [
    publicRoom && `public_${publicRoom.id}`,
    party && `party_${party.id}`,
    lobby && `lobby_${lobby.id}`,
    rankedLobby && `rankedlobby_${rankedLobby.id}`,
  ];
  return rooms.find((room) => room && `${channel}_`.startsWith(`${room}_`));
}

// The game server knows best who is on which side.
function findTeam({ account, player, rankedLobby }, room, world) {
  const { id } = account.user;
  const listed = room.startsWith('ranked') ? rankedLobby.players.find((one) => one.id === id) : player;
  return TEAMS[world.gameServer.teams.get(id) ?? listed?.team ?? 0];
}

function isAtHome(member, channel, world) {
  const room = findRoom(member, channel);
  const isForAll = channel === room && !member.lobby?.match?.isRunning;
  return Boolean(room) && (isForAll || channel === `${room}_${findTeam(member, room, world)}`);
}

export function startVoice(server, world, wire) {
  const io = new Server(server, { path: '/voice/' });
  io.use((socket, next) => {
    const account = world.findAccount(socket.handshake.query.token);
    if (account) socket.data = { member: getMember(world, account) };
    next(account ? undefined : new Error('unknown token'));
  });
  const send = (socket, message) => socket.emit('message', wire.encipher(JSON.stringify(message)));

  io.on('connection', (socket) => {
    const { member } = socket.data;
    const isHere = ({ data }) => isAtHome(data.member, data.channel, world);
    const hear = ({ join, leave, sound }) => {
      if (join) {
        const isTheirs = Boolean(findRoom(member, join));
        socket.data.channel = isTheirs ? join : null;
        send(socket, isTheirs ? { joined: join } : { refused: join });
      }
      if (leave) {
        socket.data.channel = null;
        send(socket, { left: true });
      }
      if (!sound || !isHere(socket)) return;
      for (const other of io.sockets.sockets.values()) {
        if (other !== socket && other.data.channel === socket.data.channel && isHere(other)) send(other, { from: member.account.user.id, sound });
      }
    };
    socket.on('message', (text) => {
      try {
        hear(JSON.parse(wire.decipher(text)));
      } catch (error) {
        wire.reportError(`voice: ${error.stack}`);
      }
    });
  });
}

import { createServer } from 'node:http';
import { Server } from 'socket.io';
import { listen } from './rest.mjs';
import { getMember } from './rooms.mjs';

// What the game says without a body, though the servers' message of that name has one.
const WITHOUT_BODY = ['PLAYER_SETTED_READY_FOR_PARTY', 'PLAYER_SETTED_UNREADY_FOR_PARTY'];

// The mediator or the chat. A handler stands under the name of a message:
//   GET_ZONES_REQUEST: ({message, account, world, send}) => send('GET_ZONES_RESPONSE', {zones: []})
// `member` is the player in the rooms (rooms.mjs), `connection` one object from their coming to their going, for what a
// feature has to remember meanwhile. An account has one of each socket: the next ends the last.
export async function startSocket(socketName, handlers, world, wire, server = createServer()) {
  const rows = wire.catalogue[socketName];
  const idOf = Object.fromEntries(Object.entries(rows).map(([id, row]) => [row.name, Number(id)]));
  const io = new Server(server, { maxHttpBufferSize: 1e7 });

  const isAway = () => world.readTrial().away === socketName;
  setInterval(() => isAway() && io.disconnectSockets(true), 250);
  io.use((socket, next) => {
    socket.data.account = world.findAccount(socket.handshake.query.token);
    if (isAway()) next(new Error('away'));
    else next(socket.data.account ? undefined : new Error('unknown token'));
  });

  const sendBy = (socket) => (name, body = {}) => {
    const message = { type: idOf[name], ...body };
    wire.check(`${socketName} ${name}`, message, [rows[idOf[name]].record], false);
    socket.emit('message', wire.encipher(JSON.stringify(message)));
  };

  io.on('connection', (socket) => {
    const account = socket.data.account;
    const member = getMember(world, account);
    member[socketName]?.end();
    const connection = { send: sendBy(socket), end: () => socket.disconnect(true) };
    member[socketName] = connection;
    socket.on('disconnect', () => {
      member[socketName] = null;
      if (socketName === 'mediator') world.departures.forEach((depart) => depart(member));
    });
    socket.on('message', async (text) => {
      try {
        const message = JSON.parse(wire.decipher(text));
        const row = rows[message.type];
        if (!row) throw new Error(`${message.type} is no message`);
        const records = WITHOUT_BODY.includes(row.name) ? [row.record, 'BaseMediatorSocketData'] : [row.record];
        wire.check(`${socketName} ${row.name}`, message, records, true);
        await handlers[row.name]?.({ message, account, world, member, connection, send: connection.send });
        world.saveInTime();
      } catch (error) {
        wire.reportError(`${socketName}: ${error.stack}`);
      }
    });
  });
  return listen(server);
}

// A real Socket.IO server for the tests: node socket_io_peer.mjs [TRANSPORT] [CERTIFICATE KEY]. Prints its port.
import { createServer } from 'node:http';
import { createServer as createSecureServer } from 'node:https';
import { readFileSync } from 'node:fs';
import { Server } from 'socket.io';

const [transport, certificate, key] = process.argv.slice(2);
const http = certificate
  ? createSecureServer({ cert: readFileSync(certificate), key: readFileSync(key) })
  : createServer();
const io = new Server(http, {
  transports: transport ? [transport] : ['polling', 'websocket'],
  pingInterval: 100,
  pingTimeout: 2000,
});

io.use((socket, next) => {
  const isKnown = socket.handshake.query.token === 'ann & co';
  next(isKnown ? undefined : new Error('nobody we know'));
});

io.on('connection', (socket) => {
  let received = 0;
  socket.on('message', (text) => {
    received += 1;
    if (text === 'count') socket.emit('message', String(received));
    else if (text === 'leave') socket.disconnect(true);
    else if (text === 'nonsense') {
      socket.emit('other', 'x');
      socket.emit('message', { no: 'text' });
      socket.emit('message');
      socket.emit('message', Buffer.from('bytes'));
      socket.emit('message', 'end of nonsense');
    } else if (text.startsWith('burst ')) {
      for (let i = 0; i < Number(text.slice(6)); i += 1) socket.emit('message', `${i}`);
    } else if (!text.startsWith('#')) socket.emit('message', text);
  });
  socket.on('disconnect', () => console.log(`left after ${received}`));
});

http.listen(0, '127.0.0.1', () => console.log(http.address().port));
process.stdin.on('end', () => process.exit()).resume();

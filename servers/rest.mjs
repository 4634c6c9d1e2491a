import { createServer } from 'node:http';
import { text } from 'node:stream/consumers';
import { answerPage, isPage } from './pages.mjs';

// What is asked before anybody is signed in. Everything else that is answered is somebody's.
const OPEN_PATHS = ['config/get', 'config/getForClient', 'auth/guestRegister', 'auth/loginWithSocial', 'auth/logout', 'test/getTestUsers', 'gameEvent/add'];
const REFUSED = { statusCode: 401, success: false, message: 'Unknown token' };

// The game's own name of a path, of one word or two. The record servers and the API's versions differ in what comes
// before it.
function findPath(url, requests) {
  const words = url.split('/');
  return [words.slice(-2).join('/'), words.at(-1)].find((path) => path in requests) ?? url;
}

// A handler answers one path: 'user/checkUsername': ({request, account, world}) => ({isValid: true}). What it
// returns is the answer's record. Paths without a handler whose answer has no fields of its own are answered with success.
export async function startRest(handlers, assets, world, wire) {
  const server = createServer(async (call, reply) => {
    const path = findPath(call.url, wire.catalogue.requests);
    const records = wire.catalogue.requests[path];
    try {
      if (call.method === 'GET') return isPage(call.url) ? answerPage(call.url, reply) : assets.answer(call, reply);
      if (!records) throw new Error('is no path of the game');
      const request = JSON.parse(wire.decipher(await text(call)));
      wire.check(path, request, records.map((row) => row.record), true);
      const trial = world.readTrial();
      if (trial.cutOffBefore === path) return call.socket.destroy();
      const token = call.headers.authorization;
      const account = world.findAccount(token);
      // An empty success would be taken for a present of nothing.
      const isSilent = !(path in handlers) && records.every((row) => Object.keys(wire.catalogue.records[row.response]).length > 2);
      if (isSilent) throw new Error('has an answer that no feature gives');
      const handler = !account && path in handlers && !OPEN_PATHS.includes(path) ? () => REFUSED : handlers[path];
      const { statusCode = 200, ...answer } = (await handler?.({ request, token, account, world, wire })) ?? {};
      const response = { success: true, ...answer };
      wire.check(path, response, records.map((row) => row.response), false);
      world.save();
      if (trial.cutOff === path) return call.socket.destroy();
      reply.statusCode = statusCode;
      reply.end(wire.encipher(JSON.stringify(response)));
    } catch (error) {
      wire.reportError(`${path}: ${error.stack}`);
      reply.statusCode = 500;
      reply.end(wire.encipher(JSON.stringify({ success: false, message: 'The local server failed' })));
    }
  });
  return listen(server);
}

// On this machine only, at a port that the system chooses.
export async function listen(server) {
  await new Promise((resolve) => { server.listen(0, '127.0.0.1', resolve); });
  return `http://127.0.0.1:${server.address().port}`;
}

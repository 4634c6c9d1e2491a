import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { after } from 'node:test';
import { setTimeout as sleep } from 'node:timers/promises';
import WebSocket from 'ws';
import { readSettings } from '../../servers/settings.mjs';
import { Wire } from '../../servers/wire.mjs';

export const CATALOGUE = resolve(process.env.SERVERS_CATALOGUE);
const folders = [];
export function makeFolder() {
  folders.push(mkdtempSync(join(tmpdir(), 'servers-')));
  return folders.at(-1);
}
after(() => folders.forEach((folder) => rmSync(folder, { recursive: true })));

export async function until(what, isSo) {
  for (let i = 0; i < 400; i++, await sleep(50)) if (isSo()) return;
  assert.fail(`${what} didn't come`);
}

// Somebody at the mediator, the chat or the voice service, without the game. The last has no `rows`: its messages are plain.
class Visitor {
  received = [];
  isGone = false;

  constructor(url, token, rows, wire, path) {
    this.wire = wire;
    this.rows = rows;
    this.socket = new WebSocket(`${url.replace('http', 'ws')}${path}?EIO=4&transport=websocket&token=${token}`);
    this.socket.on('message', (data) => this.hear(String(data)));
    this.socket.on('close', () => { this.isGone = true; });
  }

  // Engine.IO's packets: 0 opens, 2 asks whether somebody is there, 4 carries one of Socket.IO: 0 connects, 2 is an event.
  hear(packet) {
    if (packet[0] === '0') this.socket.send('40');
    if (packet[0] === '2') this.socket.send('3');
    if (packet.startsWith('40')) this.isConnected = true;
    if (!packet.startsWith('42')) return;
    const { type, ...message } = JSON.parse(this.wire.decipher(JSON.parse(packet.slice(2))[1]));
    this.received.push(this.rows ? { name: this.rows[type].name, ...message } : message);
  }

  // Like the game it writes every number and switch of a message.
  say(name, message) {
    const [type, { record }] = Object.entries(this.rows).find(([, row]) => row.name === name);
    const zeros = { int: 0, number: 0, bool: false };
    const fields = Object.entries(this.wire.catalogue.records[record]).filter(([, kind]) => kind in zeros);
    const blank = Object.fromEntries(fields.map(([key, kind]) => [key, zeros[kind]]));
    this.send({ ...blank, type: Number(type), ...message });
  }

  send(message) {
    const text = this.wire.encipher(JSON.stringify(message));
    this.socket.send(`42${JSON.stringify(['message', text])}`);
  }

  // The next one of its name; what came before is of no interest.
  async await(name) {
    let index = -1;
    await until(name, () => (index = this.received.findIndex((message) => message.name === name)) >= 0);
    return this.received.splice(0, index + 1).at(-1);
  }
}

// The servers on a folder, and what the game would ask them. `visit('chat', token)` connects somebody.
export async function withServers(folder, talk) {
  const servers = spawn('node', ['servers/main.mjs', folder, CATALOGUE], { stdio: 'inherit' });
  const wire = new Wire(CATALOGUE, readSettings(), makeFolder());
  const visitors = [];
  try {
    await until('the address', () => existsSync(`${folder}/address`));
    const address = readFileSync(`${folder}/address`, 'utf8').trim();
    const ask = async (path, body = {}, token = '') => {
      const call = { method: 'POST', body: wire.encipher(JSON.stringify(body)), headers: { authorization: token } };
      const answer = await fetch(`${address}/api/v1/${path}`, call);
      return { status: answer.status, ...JSON.parse(wire.decipher(await answer.text())) };
    };
    const visit = async (socket, token) => {
      const accessToken = wire.decipher(wire.settings.CONFIG_API_ACCESS_TOKEN);
      const { initConfig } = await ask('config/get', { accessToken, isSendingFromSplash: true });
      const url = initConfig[`${socket}Url`] ?? initConfig.chatUrl;
      const visitor = new Visitor(url, token, wire.catalogue[socket], wire, socket === 'voice' ? '/voice/' : '/socket.io/');
      visitors.push(visitor);
      await until('the connection', () => visitor.isConnected);
      return visitor;
    };
    await talk(ask, visit);
    assert.equal(readFileSync(`${folder}/errors`, 'utf8'), '');
  } finally {
    visitors.forEach(({ socket }) => socket.terminate());
    servers.kill();
    await until('the end', () => servers.signalCode || servers.exitCode !== null);
    rmSync(`${folder}/address`, { force: true });
  }
}

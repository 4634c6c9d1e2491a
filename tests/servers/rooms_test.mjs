import assert from 'node:assert/strict';
import { writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { makeFolder, withServers } from './support.mjs';

test('an account in two copies is there once: the older one loses its connection', async () => {
  const folder = makeFolder();
  writeFileSync(`${folder}/trial.json`, '{"inhabitants": false}');
  await withServers(folder, async (ask, visit) => {
    const join = async (token) => {
      const visitor = await visit('mediator', token);
      visitor.say('JOIN_MEDIATOR_REQUEST');
      await visitor.await('JOIN_MEDIATOR_RESPONSE');
      return visitor;
    };
    const { token: annsToken } = await ask('auth/guestRegister', { deviceType: 3 });
    const { token: bobsToken } = await ask('auth/guestRegister', { deviceType: 3 });
    const ann = await join(annsToken);
    ann.say('CREATE_LOBBY_REQUEST', { maxPlayerCount: 17, mapSizeId: 1, time: 120 });
    const { lobby } = await ann.await('CREATE_LOBBY_RESPONSE');
    const enter = async (visitor) => {
      visitor.say('JOIN_LOBBY_REQUEST', { lobbyId: lobby.id });
      return (await visitor.await('JOIN_LOBBY_RESPONSE')).lobby.players.length;
    };
    const bob = await join(bobsToken);
    assert.equal(await enter(bob), 2);
    const copy = await join(bobsToken);
    await ann.await('PLAYER_LEFT_FROM_LOBBY');
    assert.equal(bob.isGone, true);
    assert.equal(await enter(copy), 2);
  });
});

import assert from 'node:assert/strict';
import { writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { makeFolder, until, withServers } from './support.mjs';

// Two people in a lobby of the first one's.
async function withLobby(talk) {
  const folder = makeFolder();
  writeFileSync(`${folder}/trial.json`, '{"inhabitants": false}');
  await withServers(folder, async (ask, visit) => {
    const join = async (token) => {
      const visitor = await visit('mediator', token);
      visitor.say('JOIN_MEDIATOR_REQUEST');
      await visitor.await('JOIN_MEDIATOR_RESPONSE');
      return visitor;
    };
    const people = [await ask('auth/guestRegister', { deviceType: 3 }), await ask('auth/guestRegister', { deviceType: 3 })];
    const [ann, bob] = [await join(people[0].token), await join(people[1].token)];
    ann.say('CREATE_LOBBY_REQUEST', { maxPlayerCount: 17, mapSizeId: 1, time: 120 });
    const { lobby } = await ann.await('CREATE_LOBBY_RESPONSE');
    const enter = async (visitor) => {
      visitor.say('JOIN_LOBBY_REQUEST', { lobbyId: lobby.id });
      return (await visitor.await('JOIN_LOBBY_RESPONSE')).lobby.players.length;
    };
    assert.equal(await enter(bob), 2);
    await talk({ ann, bob, people, lobby, join, enter, visit });
  });
}

test('an account in two copies is there once: the older one loses its connection', () =>
  withLobby(async ({ ann, bob, people, join, enter }) => {
    const copy = await join(people[1].token);
    await ann.await('PLAYER_LEFT_FROM_LOBBY');
    await until('the end of the older one', () => bob.isGone);
    assert.equal(await enter(copy), 2);
  }));

test('voices stay in the room, and on their side of it', () =>
  withLobby(async ({ ann, people, lobby, visit }) => {
    const voices = [await visit('voice', people[0].token), await visit('voice', people[1].token)];
    const speak = async (channel) => {
      for (const voice of voices) {
        voice.received = [];
        voice.send({ join: channel });
        await until('the answer', () => voice.received.length > 0);
      }
      const [{ joined }] = voices[1].received;
      voices[0].send({ sound: 'AAAA' });
      for (const voice of voices) {
        voice.send({ leave: true });
        await until('the other answer', () => voice.received.at(-1).left);
      }
      return joined ? voices[1].received.filter(({ from }) => from === people[0].user.id).length : 'refused';
    };
    const room = `lobby_${lobby.id}`;
    assert.equal(await speak(room), 1);
    assert.equal(await speak('party_1'), 'refused');
    assert.equal(await speak(`${room}_NONE`), 1);
    ann.say('CHANGE_TEAM', { userId: people[0].user.id, team: 1 });
    await ann.await('TEAM_CHANGED');
    assert.equal(await speak(`${room}_RED`), 0);
    assert.equal(await speak(`${room}_NONE`), 0);
  }));

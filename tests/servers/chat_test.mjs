import assert from 'node:assert/strict';
import { readFileSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { setTimeout as sleep } from 'node:timers/promises';
import { World } from '../../servers/world.mjs';
import { makeFolder, until, withServers } from './support.mjs';

// Somebody with an account, at the mediator and in the chat.
async function bring(ask, visit, countryId) {
  const { token, user } = await ask('auth/guestRegister', { deviceType: 3 });
  return enter(ask, visit, { token, user, countryId });
}

async function enter(ask, visit, { token, user, countryId }) {
  await ask('country/set', { countryId }, token);
  const rooms = await visit('mediator', token);
  rooms.say('JOIN_MEDIATOR_REQUEST');
  const chat = await visit('chat', token);
  chat.say('JOIN_SOCKET_DATA', { username: 'somebody else', level: 99 });
  return { token, user, rooms, chat };
}

function withPeople(countries, trial, talk, folder = makeFolder()) {
  writeFileSync(`${folder}/trial.json`, JSON.stringify(trial));
  return withServers(folder, async (ask, visit) => {
    const people = [];
    for (const countryId of countries) people.push(await bring(ask, visit, countryId));
    await talk(people, ask, visit);
  });
}

const [FRANCE, GERMANY, CHILE] = [17, 18, 9];

test('a party talks among itself, as long as one is in it', () =>
  withPeople([FRANCE, FRANCE, CHILE], { inhabitants: false }, async ([ann, bob, cem]) => {
    ann.rooms.say('CREATE_PARTY_REQUEST', { name: 'Us' });
    const { id: partyId } = (await ann.rooms.await('CREATE_PARTY_RESPONSE')).party;
    const enter = async ({ rooms, chat }) => {
      rooms.say('JOIN_PARTY_REQUEST', { partyId });
      await rooms.await('JOIN_PARTY_RESPONSE');
      chat.say('JOIN_PARTY_CHAT_ROOM', { partyId });
      return (await chat.await('JOIN_PARTY_CHAT_ROOM')).messages.map(({ t }) => t);
    };
    const hear = async ({ chat }) => (await chat.await('PARTY_CHAT_MESSAGE_RECEIVED')).chatMessage;
    const say = ({ chat }, text) => chat.say('SEND_PARTY_CHAT_MESSAGE', { text });

    cem.chat.say('JOIN_PARTY_CHAT_ROOM', { partyId }); // from outside
    say(cem, 'let me in');
    ann.chat.say('JOIN_PARTY_CHAT_ROOM', { partyId });
    say(ann, 'one');
    say(ann, 'two');
    assert.equal((await hear(ann)).t, 'one');
    assert.equal((await hear(ann)).t, 'two');
    assert.deepEqual(await enter(bob), ['one', 'two']);
    say(bob, 'three');
    const line = await hear(ann);
    assert.deepEqual([line.t, line.p.username, line.p.level], ['three', bob.user.username, 1]);
    assert.deepEqual(await hear(bob), line);
    bob.chat.say('CHANGE_TYPING_STATUS', { status: 2 });
    assert.equal((await ann.chat.await('TYPING_STATUS_CHANGED')).playerId, bob.user.id);

    ann.rooms.say('KICK_PLAYER_FROM_PARTY', { userId: bob.user.id });
    await bob.rooms.await('PLAYER_KICKED_FROM_PARTY');
    say(bob, 'you will regret this');
    say(ann, 'quiet now');
    assert.equal((await hear(ann)).t, 'quiet now');
    await sleep(100);
    assert.deepEqual([...bob.chat.received, ...cem.chat.received], []);
  }));

test('a country has a room, Europe one for all, and who is muted is not heard', () => {
  const folder = makeFolder();
  const world = new World(folder, {});
  const moderator = world.createAccount();
  moderator.user.role = { type: 4 };
  const token = world.issueToken(moderator);
  world.save();
  return withPeople([FRANCE, GERMANY, CHILE], { inhabitants: false }, async ([ann, bob, cem], ask, visit) => {
    for (const [{ chat }, countryId] of [[ann, FRANCE], [bob, GERMANY], [cem, CHILE]]) {
      chat.say('JOIN_COUNTRY_CHAT', { countryId });
      await chat.await('JOIN_COUNTRY_CHAT');
    }
    const say = ({ chat }, text) => chat.say('SEND_COUNTRY_CHAT_MESSAGE', { text });
    const hear = async ({ chat }) => (await chat.await('COUNTRY_CHAT_MESSAGE_RECEIVED')).chatMessage;
    say(ann, 'bonjour');
    const line = await hear(bob);
    assert.equal(line.t, 'bonjour');
    say(cem, 'hola');
    assert.equal((await hear(cem)).t, 'hola');

    bob.chat.say('REPORT_CHAT_MESSAGE', { chatMessageId: line.id, reportedPlayerId: cem.user.id });
    await until('the report', () => readFileSync(`${folder}/errors`, 'utf8') || readFileSync(`${folder}/reports`, { encoding: 'utf8', flag: 'a+' }));
    const report = JSON.parse(readFileSync(`${folder}/reports`, 'utf8'));
    assert.deepEqual([report.about, report.text], [ann.user.id, 'bonjour']);

    const mute = { targetUserId: ann.user.id, isMuted: true, muteTime: 60 };
    assert.equal((await ask('user/setMute', mute, cem.token)).status, 400);
    bob.chat.say('CHANGE_USER_MUTE_TYPE', { userId: ann.user.id, isMuted: true }); // is no moderator
    say(ann, 'still here');
    assert.equal((await hear(bob)).t, 'still here');
    assert.equal(bob.chat.received.length, 0);

    const { chat } = await enter(ask, visit, { token, user: moderator.user, countryId: CHILE });
    assert.equal((await ask('user/setMute', mute, token)).status, 200);
    chat.say('CHANGE_USER_MUTE_TYPE', { userId: ann.user.id, isMuted: true });
    const news = await bob.chat.await('USER_MUTE_TYPE_CHANGED');
    assert.deepEqual([news.userId, news.isMuted, news.operationUsername], [ann.user.id, true, moderator.user.username]);
    say(ann, 'can anybody hear me?');
    say(bob, 'silence');
    assert.equal((await hear(bob)).t, 'silence');
    writeFileSync(`${folder}/trial.json`, '{"inhabitants": false, "later": {"minutes": 2}}');
    assert.equal((await bob.chat.await('USER_MUTE_TYPE_CHANGED')).isMuted, false);
    say(ann, 'sorry');
    assert.equal((await hear(bob)).t, 'sorry');
  }, folder);
});

test('nobody is alone: people have talked, talk on, and answer', () =>
  withPeople([FRANCE], { inhabitants: { pace: 20 } }, async ([ann]) => {
    ann.chat.say('JOIN_GLOBAL_CHAT_ROOM_REQUEST');
    const { messages } = await ann.chat.await('JOIN_GLOBAL_CHAT_ROOM_RESPONSE');
    assert.ok(messages.length > 10);
    assert.ok(messages.every(({ d }, index) => d >= (messages[index - 1]?.d ?? 0)), 'the oldest first');
    assert.ok(messages.some(({ is }) => is) && messages.some(({ p }) => p?.isMuted) && messages.some(({ p }) => p?.userStreamerBadges));
    const hear = async () => (await ann.chat.await('GLOBAL_CHAT_MESSAGE_RECEIVED')).chatMessage;
    await hear();
    ann.chat.say('SEND_GLOBAL_CHAT_ROOM_MESSAGE', { text: 'anybody here?' });
    while ((await hear()).p?.id !== ann.user.id);
    assert.ok((await hear()).t);
  }));

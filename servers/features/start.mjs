import { COUNTRIES } from '../data/countries.mjs';
import { register, signIn } from './account.mjs';

// From the first request to the main screen.

// A new build than any: with 0 every client would take the test assets.
const NEVER = 1000000;

export const rest = {
  'config/get': ({ world, request, wire }) => {
    const isAllowed = request.accessToken === wire.decipher(wire.settings.CONFIG_API_ACCESS_TOKEN);
    if (!isAllowed) return { statusCode: 403, success: false, message: 'Unknown access token' };
    return {
      initConfig: {
        apiUrl: world.urls.rest,
        analyticsApiUrl: `${world.urls.rest}/analytics`,
        matchRecordApiUrl: `${world.urls.rest}/records`,
        mediatorUrl: world.urls.mediator,
        chatUrl: world.urls.chat,
        androidForceToTestEnvVersion: NEVER,
        iosForceToTestEnvVersion: NEVER,
      },
    };
  },
  'config/getForClient': ({ world, wire }) => {
    const isCatalogue = (name) => `${name}Version` in wire.catalogue.records.Config;
    const versions = Object.entries(world.initData)
      .filter(([name]) => isCatalogue(name))
      .map(([name, make]) => [`${name}Version`, world.findVersion(name, make({ world }))]);
    return { config: { ...Object.fromEntries(versions), ...world.readConfig() } };
  },

  'auth/guestRegister': ({ world }) => signIn(world, register(world)),
  'auth/refreshToken': ({ account, world }) => signIn(world, account),
  // The game has kept its new token: the older ones have served.
  'auth/verifyReceivedNewToken': ({ account, token }) => {
    account.tokens = [token];
  },
  'auth/logout': ({ account }) => {
    if (account) account.tokens = [];
  },

  // Of the blocks that the request asks for, those that a feature has. The four of the pass share one switch.
  'auth/initData': ({ request, account, world }) => {
    const wanted = Object.entries(world.initData).filter(([name]) => request[name] ?? request.pass);
    const blocks = wanted.map(([name, make]) => [name, make({ request, account, world })]);
    return { ...Object.fromEntries(blocks), serverTime: world.now() };
  },

  'country/set': ({ request, account }) => {
    const { id, lat, lon } = COUNTRIES.find((country) => country.id === request.countryId) ?? COUNTRIES[0];
    Object.assign(account.user, { countryId: id, userLocation: { lat, lon } });
    return { countryId: id, userLocation: account.user.userLocation };
  },
};

export const initData = {
  playerPowerConfig: () => ({}),
  assetServers: ({ world }) => [{ url: world.urls.rest, ip: '127.0.0.1', isMaster: true }],
  countries: () => COUNTRIES,
};

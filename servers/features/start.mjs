import { COUNTRIES, HERO_LEVELS, ITEMS, LEAGUES } from '../world.mjs';

// From the first request to the main screen.

const signIn = (world, account) => ({ user: account.user, token: world.issueToken(account) });
const REFUSED = { statusCode: 401, success: false, message: 'Unknown token' };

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
  'config/getForClient': () => ({ config: { discordUrl: 'https://chat.vexokick.example/', autoRefreshInterval: 5 } }),

  'auth/guestRegister': ({ world }) => signIn(world, world.createAccount()),
  'auth/refreshToken': ({ account, world }) => (account ? signIn(world, account) : REFUSED),
  // The game has kept its new token: the older ones have served.
  'auth/verifyReceivedNewToken': ({ account, token }) => {
    if (!account) return REFUSED;
    account.tokens = [token];
    return {};
  },
  'auth/logout': ({ account }) => {
    if (account) account.tokens = [];
    return {};
  },

  // Of the blocks that the request asks for, those that we have.
  'auth/initData': ({ request, account, world }) => {
    if (!account) return REFUSED;
    const blocks = {
      inventory: account.user.inventory,
      playerPowerConfig: {},
      assetServers: [{ url: world.urls.rest, ip: '127.0.0.1', isMaster: true }],
      countries: COUNTRIES,
      leagues: LEAGUES,
      items: ITEMS,
      characters: {
        success: true,
        heroesItemIds: ITEMS.map((item) => item.id),
        accessoriesItemIds: [],
        heroLevels: HERO_LEVELS,
        characterStoreItems: [],
      },
    };
    const wanted = Object.entries(blocks).filter(([name]) => request[name]);
    return { ...Object.fromEntries(wanted), serverTime: world.now() };
  },

  'country/set': ({ request, account }) => {
    const { id, lat, lon } = COUNTRIES.find((country) => country.id === request.countryId) ?? COUNTRIES[0];
    Object.assign(account.user, { countryId: id, userLocation: { lat, lon } });
    return { countryId: id, userLocation: account.user.userLocation };
  },
  'user/checkSeason': () => ({ isSeasonChanged: false }),
};

export const mediator = {
  GET_ZONES_REQUEST: ({ send }) => send('GET_ZONES_RESPONSE', { zones: [] }),
  GET_ONLINE_COUNT_REQUEST: ({ send, io }) => send('GET_ONLINE_COUNT_RESPONSE', { playerCount: io.sockets.sockets.size }),
  GET_DAILY_LEADERBOARDS_REQUEST: ({ send }) => send('GET_DAILY_LEADERBOARDS_RESPONSE'),
};

export const chat = {};

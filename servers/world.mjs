import { randomUUID } from 'node:crypto';
import { readFileSync, renameSync, writeFileSync } from 'node:fs';

// What all servers share: the accounts, kept in a file, and the catalogues that the game fetches.
export class World {
  urls = {};

  constructor(file) {
    this.file = file;
    try {
      this.accounts = JSON.parse(readFileSync(file, 'utf8')).accounts;
    } catch {
      this.accounts = []; // the first start
    }
  }

  save() {
    writeFileSync(`${this.file}.new`, JSON.stringify({ accounts: this.accounts }, null, 1));
    renameSync(`${this.file}.new`, this.file);
  }

  // An account is {user, tokens, settings, preferences}: `user` as the game knows it.
  findAccount(token) {
    return this.accounts.find((account) => account.tokens.includes(token));
  }

  createAccount() {
    const id = 1 + Math.max(1000, ...this.accounts.map((account) => account.user.id));
    const account = {
      tokens: [],
      user: {
        id,
        createDate: this.now(),
        username: `Player${id}`,
        tag: `VX${id}`,
        inventory: { id, gem: 500, coin: 5000, inventoryItems: [] },
        trophyRoadTrophy: 1,
        maxTrophyRoadTrophy: 1,
        level: 1,
        nextLevelExperience: 100,
        countryId: 1,
        leagueId: 1,
        userLocation: { lat: COUNTRIES[0].lat, lon: COUNTRIES[0].lon },
        isGuest: true,
      },
    };
    this.accounts.push(account);
    return account;
  }

  issueToken(account) {
    const token = randomUUID();
    account.tokens.push(token);
    return token;
  }

  now() {
    return Math.floor(Date.now() / 1000);
  }
}

const country = (id, name, countryCode, languageCode, lat, lon) => ({
  id, name, countryCode, languageCode, flagName: countryCode.toLowerCase(), lat, lon,
});

export const COUNTRIES = [
  country(1, 'United Kingdom', 'GB', 'en', 51.5, -0.1),
  country(2, 'Germany', 'DE', 'de', 52.5, 13.4),
  country(3, 'Türkiye', 'TR', 'tr', 39.9, 32.9),
  country(4, 'Brazil', 'BR', 'pt', -15.8, -47.9),
  country(5, 'Japan', 'JP', 'ja', 35.7, 139.7),
];

export const LEAGUES = [{ id: 1, priority: 1, minTrophy: 0, maxTrophy: 1000000 }];

export const ITEMS = [{ id: 1, type: 75, key: 'hero_default', hero: { id: 1, key: 'hero_default', name: 'Vex' } }];

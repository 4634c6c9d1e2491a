import { COUNTRIES } from './data/countries.mjs';
import { findLeague, getNextLevelExperience } from './data/progress.mjs';
import { takePart } from './features/events.mjs';
import { fetchMost } from './features/passes.mjs';
import { grant } from './features/rewards.mjs';
import { PEOPLE } from './people.mjs';

// Somebody who has played for weeks, to begin where everything is open.

const LEVEL = 16;
const PRESENTS = `hero_morso 3,hero_axi 4,hero_knox 2,card_hero_morso 7,card_hero_axi 30,card_hero_knox 3,card_hero_sola 1
glasses_sport,collar_blue,card_glasses_round 5,ball_mint,ball_comet,ball_royal,gc_stars,gc_phoenix,ge_fire,sb_fire,bt_fire
emoji_cool_2,emoji_lol_2,emoji_sad_2`.split(/[,\n]/);

export function makeVeteran(world, account) {
  const { user } = account;
  account.isVeteran = true;
  account.friends = PEOPLE.filter(({ id }) => id % 22 === 5).slice(0, 45).map(({ id }) => id);
  const { id: countryId, lat, lon } = COUNTRIES.find(({ countryCode }) => countryCode === 'FR');
  const experiences = Array.from({ length: LEVEL - 1 }, (_, index) => getNextLevelExperience(index + 1));
  Object.assign(user, {
    createDate: user.createDate - 40 * 24 * 3600,
    username: 'Lena',
    countryId,
    userLocation: { lat, lon },
    rankedTrophy: 865,
    leagueId: findLeague(865).id,
    trophyRoadTrophy: 1365,
    maxTrophyRoadTrophy: 1440,
    level: LEVEL,
    totalExperience: 120 + experiences.reduce((sum, experience) => sum + experience),
    currentLevelExperience: 120,
    nextLevelExperience: getNextLevelExperience(LEVEL),
    userStatistic: {
      winStreak: 2, maxWinStreak: 7, winRate: 55, totalMatch: 212, totalWin: 117, totalLose: 71, totalDraw: 24,
      totalGoal: 304, totalAssist: 96, seasonTotalGoal: 41, seasonTotalAssist: 12,
    },
  });
  Object.assign(account.userMetrics, { sessionCount: 96, sessionDuration: 57_600, totalMatch: 212, win: 117, lose: 71, draw: 24 });
  grant(world, account, PRESENTS);
  Object.assign(user.inventory, { gem: 326, coin: 18400, cash: 40 });
  fetchMost({ world, account }, 410);
  takePart({ world, account });
}

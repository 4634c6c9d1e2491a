import { randomInt, randomUUID } from 'node:crypto';
import { COUNTRIES, HERO_LEVELS, ITEMS, findLeague } from './world.mjs';

// Whom the mediator finds for a player who looks for a match: bots, as long as there is no game server on which people
// could meet. They are named and dressed like people of about the player's level.

const NAMES = `Lena|kaya07|Big Ben|Mirela|Paulinho|ines_10|Jonas|Aiko|Zoë|tomasz|Nour|EmreGS|Nutmeg Nick|lil panna|Goalinda
xXvolleyXx|Señor Gol|mia.k|Rafa|offside_ollie|Yuki|BananaShot|coach dad|Freya|top_corner|Dmitri|Keeper Kim|Luca|samba94|Priya
No Look Noa|Thierno|wallpass|Elif|Bruno B|tikitaka_tom|Hana|Marek|jojo|Golazo Gus|Anouk|the real Sven|Chidi|Oğuz|Penalty Pete`.split(/[|\n]/);

// The map's own id, players a side, map mode (see src/model/match/map_types.h), and how often it is played.
const MAPS = [
  { mapTypeId: 0, mapSizeId: 1, mapModeId: 0, weight: 4 }, // streetball
  { mapTypeId: 1, mapSizeId: 2, mapModeId: 0, weight: 4 },
  { mapTypeId: 2, mapSizeId: 3, mapModeId: 0, weight: 3 },
  { mapTypeId: 121, mapSizeId: 2, mapModeId: 6, weight: 2 }, // futsal
  { mapTypeId: 122, mapSizeId: 3, mapModeId: 6, weight: 1 },
  { mapTypeId: 40, mapSizeId: 3, mapModeId: 3, weight: 1 }, // league
];
const [RED, BLUE] = [1, 2];

const limit = (value, least, most) => Math.min(Math.max(value, least), most);
const pick = (list) => list[randomInt(list.length)];

// The first match is one against one, the easiest to follow.
function chooseMap(isFirstMatch) {
  return isFirstMatch ? MAPS[0] : pick(MAPS.flatMap((map) => Array(map.weight).fill(map)));
}

// Who has never played wins some 8 of 10 matches against bots of level 1, 7 against level 2 and 4 against level 3, when
// the bots of both sides are equally good. Chance makes the steps small: from one level of the player to the next a
// quarter of the bots get better.
function chooseBotLevel(player, isFirstMatch) {
  return isFirstMatch ? 1 : limit(Math.floor(2 + (player.level - 1) / 4 + Math.random()), 1, 10);
}

function makeBot(id, username, team, player, isFirstMatch) {
  const level = Math.max(1, player.level + randomInt(-1, 3));
  const trophy = Math.max(0, player.trophy + randomInt(-30, 31));
  const own = player.items?.find((item) => item.hero);
  const hero = pick(ITEMS.filter((item) => item.hero.unlockLevel <= level + 3 && item.id !== own?.id));
  const heroLevel = limit((own?.level ?? 1) + randomInt(-1, 2), 1, HERO_LEVELS.at(-1).level);
  return {
    id,
    username,
    team,
    isBot: true,
    botLevel: chooseBotLevel(player, isFirstMatch),
    level,
    trophy,
    leagueId: findLeague(trophy).id,
    countryId: pick(COUNTRIES).id,
    items: [{ ...hero, level: heroLevel }],
  };
}

// A ranked lobby for one player, who plays the match on their own device.
export function findOpponents(player, isFirstMatch) {
  const { mapTypeId, mapSizeId, mapModeId } = chooseMap(isFirstMatch);
  const names = new Set();
  while (names.size < 2 * mapSizeId - 1) names.add(pick(NAMES));
  const firstId = randomInt(1e9, 2e9); // beyond all accounts
  const bots = [...names].map((name, index) => {
    const team = index < mapSizeId - 1 ? RED : BLUE;
    return makeBot(firstId + index, name, team, player, isFirstMatch);
  });
  const lobby = {
    id: randomUUID(),
    matchId: String(randomInt(1, 2 ** 31)),
    players: [{ ...player, team: RED }, ...bots],
    matchOptions: {
      maxPlayerCount: 2 * mapSizeId,
      time: 120,
      extraTime: 1,
      scoreLimit: 5,
      isGoldenGoalEnable: true,
      mapSizeId,
      mapModeId,
      gameModeId: 0,
    },
    isPlayingInGameServer: false,
  };
  return { lobby, mapTypeId };
}

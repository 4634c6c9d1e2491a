import { COUNTRIES } from './countries.mjs';

// The clubs of the local people: name, country, who may join (0 everybody, 1 by invitation, 2 on request), trophies to join,
// members, and what they say of themselves. New ones come last.

const TABLE = `
Harbour FC|FR|2|0|18|Old friends, new goals. We train on Sundays.
Spark United|TR|0|0|24|Fast feet, no fear.
Foundry 1912|GB|2|500|30|We've been kicking since the old days.
North Lions|DE|2|200|17|Roar first, kick later.
Comets|JP|0|0|22|Every night at eight, under the lanterns.
Forest FC|SE|0|0|9|Calm people, hard shots.
Rosewood|ES|0|0|5|All are welcome!
Los Cracks|AR|0|0|21|Mate, música y golazos.
Southern Cross|AU|0|0|12|Up before everybody else.
Edelweiss Kickers|AT|2|0|8|Klein, aber zäh.
Fire Land|AZ|0|0|6|Odlar yurdundan salam!
Brussels Sprouts|BE|0|0|11|Green, small and everywhere.
Praia & Bola|BR|0|0|29|Sand between the toes.
Rose Valley|BG|0|0|4|We smell of victory.
Maple Strikers|CA|0|0|14|Sorry for the goals.
Andes XI|CL|2|0|7|Thin air, thick skin.
Jade Dragons|CN|2|500|26|快乐足球
Café Gol|CO|0|0|13|Wide awake until the last minute.
Adriatic Wave|HR|0|0|10|We come in waves.
Praha Panenkas|CZ|2|0|9|Always down the middle.
Viking Boots|DK|0|0|8|Small country, long throw.
Nile Pharaohs|EG|0|0|16|الكرة للجميع
Sauna Ultras|FI|0|0|6|First we sweat, then we swim.
Les Renards|FR|0|0|15|Malins, rapides, polis.
Kellerkinder|DE|0|0|3|Wir üben noch.
Olive Branch|GR|1|0|5|Peace, but after the match.
Paprika SC|HU|0|0|7|Hot, hotter, us.
Monsoon Masters|IN|0|0|28|We play when it pours.
Garuda Muda|ID|0|0|30|Main bola, main hati.
Emerald Rovers|IE|2|0|8|Grand so far.
Notte Magica|IT|2|200|19|Belli, bravi e in ritardo.
Sakura Eleven|JP|2|1000|20|一期一会
Steppe Eagles|KZ|0|0|5|Far from everything but the goal.
Luchadores|MX|0|0|23|No mask, no match.
Atlas Cedars|MA|0|0|9|Tall and patient.
Polder United|NL|0|0|14|Below the sea, above the rest.
Lagos Lightning|NG|0|0|25|You blink, we score.
Fjord Foxes|NO|1|0|4|Only family. It is a large one.
Orzeł Biały|PL|0|0|17|Gramy do końca.
Fado FC|PT|0|0|11|Sad songs, happy feet.
Carpathian Howl|RO|0|0|6|Full moon, full time.
Desert Falcons|SA|2|0|12|Patience, then speed.
Teranga Stars|SN|0|0|13|You are our guest. Until kick-off.
Belgrade Bounce|RS|0|0|8|It always comes back.
Seoul Mates|KR|2|1000|27|한 판만 더!
Alpine Clockwork|CH|1|500|10|On time since 1:0.
Kyiv Chestnuts|UA|0|0|9|We bloom in May and in extra time.
Thames Otters|GB|0|0|2|Two of us. Room for more.
Big Apple Core|US|0|0|20|The best bit is inside.
Legends Only|US|1|2000|15|You know who you are.`;

// Shape, pattern, icon; colours of rim, ground, pattern and icon; the pattern's angle and size.
const DRAWN = [
  [1, 1, 8, '#FFC629', '#E5484D', '#C22F3B', '#FFFFFF', 0, 50],
  [2, 3, 2, '#FFFFFF', '#3A1C78', '#6A3BD0', '#FFE14A', 0, 50],
  [1, 4, 4, '#C9D3E8', '#39435C', '#55617F', '#FF9F1A', 45, 50],
  [4, 2, 3, '#0B2D66', '#2E86FF', '#7AC4FF', '#FFFFFF', 0, 50],
  [3, 1, 1, '#FFFFFF', '#12275A', '#2B5FB8', '#FFE14A', 30, 50],
  [2, 2, 5, '#0F4D20', '#2FA84F', '#8DE07A', '#FFFFFF', 90, 40],
  [4, 3, 7, '#FFFFFF', '#FF7AA2', '#FFB3CB', '#B3202D', 180, 50],
];
const RIMS = ['#FFFFFF', '#FFC629', '#0B2D66', '#C9D3E8', '#3A1C78'];
const GROUNDS = [
  ['#1E56D8', '#7AC4FF'], ['#B3202D', '#FF7A5C'], ['#0F6B45', '#43D95B'], ['#5A2BC0', '#B58CFF'],
  ['#C96A00', '#FFC15C'], ['#12275A', '#31508F'], ['#0A7C8C', '#6FE3EC'],
];

function draw(index) {
  const [ground, second] = GROUNDS[index % GROUNDS.length];
  return DRAWN[index] ??
    [1 + (index % 10), 1 + ((5 * index) % 12), 1 + ((7 * index) % 30), RIMS[index % RIMS.length], ground, second, '#FFFFFF', (index % 3) * 45, 50];
}

// As the game writes a design.
function toProperty([shape, pattern, icon, borderColor1, patternColor1, patternColor2, iconColor1, patternAngle, patternSize]) {
  return JSON.stringify({
    border: { key: `club_badge_shape_${shape}` },
    pattern: { key: `club_badge_pattern_${pattern}` },
    icon: { key: `club_badge_icon_${icon}` },
    borderColor1, patternColor1, patternColor2, iconColor1,
    iconAngle: 0, patternAngle, patternSize, iconSize: 50, iconPivot: { x: 0, y: 0 }, patternPivot: { x: 0, y: 0 },
  });
}

export const HOME_CLUBS = TABLE.trim().split('\n').map((line, index) => {
  const [name, code, type, requiredTrophies, size, description] = line.split('|');
  const countryId = COUNTRIES.find(({ countryCode }) => countryCode === code).id;
  const badge = { id: index + 1, property: toProperty(draw(index)) };
  return { id: index + 1, name, description, type: Number(type), requiredTrophies: Number(requiredTrophies), countryId, badge, size: Number(size) };
});

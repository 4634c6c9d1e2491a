import { findLeague, getNextLevelExperience } from '../data/progress.mjs';

// The end of a match: its result is kept and rewarded. That of a match that a device has played itself is checked first. A
// feature that has something to add exports `matchEnd`, a function of the account, the outcome and what the player has got
// so far, which returns more fields of the message RANKED_LOBBY_MATCH_END.

const TEAMS = { 1: 'RED', 2: 'BLUE' };
const KEPT = 50;

const countGoals = (scores, team) => scores.filter((score) => score.scoreTeam === team).length;

// What is wrong with a result; nothing when it adds up.
function findFault({ lobby, mapTypeId }, result) {
  if (result.mapTypeId !== mapTypeId) return 'is of another map';
  const wrong = Object.entries(TEAMS).find(([team, name]) => result.teamPoints[name] !== countGoals(result.scores, Number(team)));
  if (wrong) return `has other points than goals for ${wrong[1]}`;
  const isKnown = (id) => lobby.players.some((player) => player.id === id);
  return result.scores.every((score) => isKnown(score.scorePlayerId)) ? null : 'has a goal by a stranger';
}

const REWARDS = {
  won: { rewardTrophy: 25, rewardExperience: 60, rewardCoin: 50 },
  drawn: { rewardTrophy: 5, rewardExperience: 40, rewardCoin: 30 },
  lost: { rewardTrophy: -10, rewardExperience: 25, rewardCoin: 15 },
};

// The account takes what the game will add by itself from the same message.
function reward(user, outcome) {
  const rewards = { ...REWARDS[outcome] };
  const trophy = user.rankedTrophy ?? 0;
  rewards.rewardTrophy = Math.max(rewards.rewardTrophy, -trophy);
  const oldLevel = user.level;
  const oldLeagueId = findLeague(trophy).id;

  user.rankedTrophy = trophy + rewards.rewardTrophy;
  user.trophyRoadTrophy += rewards.rewardTrophy;
  user.maxTrophyRoadTrophy = Math.max(user.maxTrophyRoadTrophy, user.trophyRoadTrophy);
  user.leagueId = findLeague(user.rankedTrophy).id;
  user.inventory.coin += rewards.rewardCoin;
  user.totalExperience = (user.totalExperience ?? 0) + rewards.rewardExperience;
  user.currentLevelExperience = (user.currentLevelExperience ?? 0) + rewards.rewardExperience;
  while (user.currentLevelExperience >= getNextLevelExperience(user.level)) {
    user.currentLevelExperience -= getNextLevelExperience(user.level);
    user.level++;
  }
  user.nextLevelExperience = getNextLevelExperience(user.level);
  const { level: newLevel, leagueId: newLeagueId, totalExperience, currentLevelExperience, nextLevelExperience } = user;
  return { ...rewards, oldLevel, newLevel, oldLeagueId, newLeagueId, totalExperience, currentLevelExperience, nextLevelExperience };
}

// Returns what the player's game is told. `result` is by whom the match was decided: a device or the game server.
export function finishMatch({ lobby, mapTypeId }, { scores, teamPoints, teamRanks }, account, world) {
  const { team } = lobby.players.find((player) => player.id === account.user.id);
  const lead = (teamPoints.RED - teamPoints.BLUE) * (TEAMS[team] === 'RED' ? 1 : -1);
  const outcome = lead > 0 ? 'won' : lead < 0 ? 'lost' : 'drawn';
  const matchId = Number(lobby.matchId);
  const entry = { matchId, date: world.now(), mapTypeId, outcome, scores, teamPoints, teamRanks, players: lobby.players };
  account.matches = [entry, ...(account.matches ?? [])].slice(0, KEPT);
  const rewards = reward(account.user, outcome);
  for (const matchEnd of world.matchEnds) Object.assign(rewards, matchEnd({ account, world, outcome, ...rewards }));
  return { matchId, ...rewards, players: lobby.players };
}

// The others in the party see what somebody has reached.
export function showProgress({ account, player }) {
  const { rankedTrophy: trophy, level, leagueId } = account.user;
  Object.assign(player, { trophy, level, leagueId });
}

export const mediator = {
  // One result for each match. One that doesn't add up is a fault of the game, whose player shall not wait for ever.
  CLIENT_MATCH_RESULT: ({ message, connection, account, world, send }) => {
    const { match } = connection;
    connection.match = null;
    const fault = match ? findFault(match, message) : 'is of no match';
    if (fault) {
      send('RANKED_LOBBY_MATCH_FAILED');
      throw new Error(`The result ${fault}: ${JSON.stringify(message)}`);
    }
    const end = finishMatch(match, message, account, world);
    showProgress(connection);
    send('RANKED_LOBBY_MATCH_END', end);
  },
};

import { chance } from '../calendar.mjs';
import { describeClub, rankClubs } from '../clubs.mjs';
import { HEROES } from '../data/heroes.mjs';
import { PEOPLE } from '../people.mjs';
import { getMember, toPlayer } from '../rooms.mjs';

// The best of the day, for the main screen: who has scored most today, and who has most trophies, players and clubs.

const DAY = 24 * 3600;
const MOST_GOALS = 15;

const findHero = ({ inventory }) => {
  const { itemId, level } = inventory.inventoryItems.find(({ isEquipped }) => isEquipped);
  return { ...HEROES.find(({ id }) => id === itemId), level };
};
const showPerson = (person) => toPlayer(person, [findHero(person)]);

function countGoalsOfToday({ user, matches = [] }, today) {
  const scores = matches.filter(({ date }) => Math.floor(date / DAY) === today).flatMap((match) => match.scores);
  return scores.filter(({ scorePlayerId, isOwnGoal }) => scorePlayerId === user.id && !isOwnGoal).length;
}

export const mediator = {
  GET_DAILY_LEADERBOARDS_REQUEST: ({ world, send }) => {
    const now = world.now();
    const today = Math.floor(now / DAY);
    const players = [
      ...world.accounts.map((account) => (
        { goals: countGoalsOfToday(account, today), trophies: account.user.rankedTrophy ?? 0, show: () => toPlayer(account.user, getMember(world, account).items) })),
      ...PEOPLE.map((person) => (
        { goals: Math.ceil(MOST_GOALS * chance('goals', today, person.id) * (0.3 + (0.7 * (now % DAY)) / DAY)), trophies: person.rankedTrophy, show: () => showPerson(person) })),
    ];
    const sort = (name) => [...players].sort((one, other) => other[name] - one[name]);
    const [king] = sort('goals');
    const best = sort('trophies').slice(0, 3).map(({ trophies, show }, index) => ({ [`topPlayer${index + 1}`]: show(), [`topPlayer${index + 1}Trophy`]: trophies }));
    const clubs = rankClubs().slice(0, 3).map(({ club, totalTrophy, rank }) => ({ [`topClub${rank}`]: describeClub(club), [`topClub${rank}Trophy`]: totalTrophy }));
    send('GET_DAILY_LEADERBOARDS_RESPONSE', Object.assign({ goalKingPlayer: king.show(), goalKingGoals: king.goals }, ...best, ...clubs));
  },
};

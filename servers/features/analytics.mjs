import { appendFileSync } from 'node:fs';

// What is counted of each player, and what the games report of themselves.

// An account from before there were counts begins with its matches.
const findMetrics = (account) =>
  (account.userMetrics ??= { id: account.user.id, totalMatch: account.user.userStatistic?.totalMatch ?? 0 });

const RESULTS = { won: 'win', drawn: 'draw', lost: 'lose' };

// Of a ranked match. The game tells of all others.
export function matchEnd({ account, outcome }) {
  const metrics = findMetrics(account);
  for (const name of ['totalMatch', RESULTS[outcome]]) metrics[name] = (metrics[name] ?? 0) + 1;
}

export const initData = {
  // A start of the game is a session, which the game adds to what it gets.
  userMetrics: ({ request, account }) => {
    const metrics = findMetrics(account);
    const before = { ...metrics };
    if (request.isRequestSendingFromSplash) metrics.sessionCount = (before.sessionCount ?? 0) + 1;
    return before;
  },
};

const TOTALS = ['totalMatch', 'win', 'lose', 'draw', 'adImpression', 'adRevenue'];

export const rest = {
  // Totals, as texts. They only rise: one may be overtaken by the next.
  'userMetrics/update': ({ request, account }) => {
    const metrics = findMetrics(account);
    const before = metrics.totalMatch ?? 0;
    for (const name of TOTALS) metrics[name] = Math.max(metrics[name] ?? 0, Number(request[name] ?? 0));
    const statistic = (account.user.userStatistic ??= {});
    statistic.totalMatch = (statistic.totalMatch ?? 0) + metrics.totalMatch - before;
  },

  // A line an event, in the order in which they happened. They may come after a sign-out, and say themselves whose they are.
  'gameEvent/add': ({ request, world }) => {
    const lines = request.events.map(({ userId, eventName, eventValue, eventDate, eventParams }) => {
      const time = new Date(Number(eventDate) * 1000).toISOString().slice(0, 19).replace('T', ' ');
      return [time, userId, eventName, eventValue, eventParams && JSON.stringify(eventParams)].filter(Boolean).join(' ');
    });
    appendFileSync(`${world.folder}/diary`, lines.map((line) => `${line}\n`).join(''));
  },
};

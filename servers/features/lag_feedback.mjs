// How good the connection of a match on a game server was, as the players' devices have measured it.

const KEPT = 50;

export const rest = {
  'lagFeedback/add': ({ request, account }) => {
    account.lagReports = [request, ...(account.lagReports ?? [])].slice(0, KEPT);
    return {};
  },
};

import { describeMembership } from '../clubs.mjs';
import { findUser, STREAMING_BADGES } from '../people.mjs';
import { showTo } from './friends.mjs';
import { findStanding } from './leagues.mjs';
import { findRole } from './order.mjs';

// What somebody's profile tells.

export const rest = {
  'user/getProfile': ({ request: { userId }, account, world }) => {
    const user = findUser(userId, world);
    if (!user) return { statusCode: 400, success: false, message: 'This player is gone.' };
    const leaderboard = findStanding(user, world);
    if (user === account.user) return { user: { ...user, clubMember: describeMembership(userId), leaderboard } };
    const { createDate, maxTrophyRoadTrophy, userStreamerBadges, isMuted, isBanned } = user;
    const role = { type: findRole(user) };
    return { user: { ...showTo(account, user, world), createDate, maxTrophyRoadTrophy, userStreamerBadges, isMuted, isBanned, role, leaderboard } };
  },
  'badge/getAll': () => ({ badges: STREAMING_BADGES }),
};

import { findUser } from '../people.mjs';
import { getMembers } from '../rooms.mjs';

// Who keeps order, and how: mutes, bans from the public rooms, and roles. See RoleType in src/model/friends/types.h.

const [DEVELOPER, USER, ADMIN, MODERATOR] = [1, 2, 3, 4];

// By my role and the other's: the roles that I may give, and whether I may silence and ban.
const RIGHTS = {
  [DEVELOPER]: { [USER]: { roles: [ADMIN, MODERATOR], isJudge: true }, [MODERATOR]: { roles: [USER] }, [ADMIN]: { roles: [USER] } },
  [ADMIN]: { [USER]: { roles: [MODERATOR], isJudge: true }, [MODERATOR]: { roles: [USER] } },
  [MODERATOR]: { [USER]: { roles: [], isJudge: true } },
};

export const findRole = ({ role }) => role?.type ?? USER;
const findRights = (account, user) => RIGHTS[findRole(account.user)]?.[findRole(user)] ?? { roles: [] };
const REFUSED = { statusCode: 400, success: false, message: "You can't do this to them." };

// ---- Mutes and bans, which end by themselves

const SENTENCES = {
  isMuted: (user, news) => getMembers().forEach((member) => member.chat?.send('USER_MUTE_TYPE_CHANGED', news)),
  isBanned: (user, news) => getMembers().find(({ account }) => account.user === user)?.send('PLAYER_BAN_TYPE_CHANGED', news),
};
const LOOK_INTERVAL = 250; // ms

// `world.kept.sentences` has until when, and who has said so, by field and user.
function judge(field, { targetUserId, isGuilty, seconds }, account, world) {
  const user = findUser(targetUserId, world);
  if (!user || !findRights(account, user).isJudge) return REFUSED;
  user[field] = isGuilty;
  world.kept.sentences[`${field} ${user.id}`] = { end: isGuilty ? world.now() + seconds : null, by: account.user.id };
  return {};
}

// Whether this is what the account has decided last about somebody, which everybody may hear now.
export function isDecided(field, userId, isGuilty, account, world) {
  return world.kept.sentences[`${field} ${userId}`]?.by === account.user.id && Boolean(findUser(userId, world)?.[field]) === isGuilty;
}

function endSentences(world) {
  for (const [key, sentence] of Object.entries(world.kept.sentences)) {
    if (!sentence.end || sentence.end > world.now()) continue;
    const [field, id] = key.split(' ');
    const user = findUser(Number(id), world);
    delete world.kept.sentences[key];
    if (!user) continue;
    user[field] = false;
    SENTENCES[field](user, { userId: user.id, [field]: false });
    world.saveInTime();
  }
}

export const begin = ({ kept }) => { kept.sentences ??= {}; };

let timer = null;
export function arrive({ world }) {
  timer ??= setInterval(() => endSentences(world), LOOK_INTERVAL);
}

export const rest = {
  'user/setMute': ({ request: { targetUserId, isMuted, muteTime }, account, world }) =>
    judge('isMuted', { targetUserId, isGuilty: isMuted, seconds: muteTime }, account, world),
  'user/setBan': ({ request: { targetUserId, isBanned, banTime }, account, world }) =>
    judge('isBanned', { targetUserId, isGuilty: isBanned, seconds: banTime }, account, world),
  'user/setRole': ({ request: { targetUserId, roleType }, account, world }) => {
    const user = findUser(targetUserId, world);
    if (!user || !findRights(account, user).roles.includes(roleType)) return REFUSED;
    user.role = { type: roleType };
    return {};
  },
};

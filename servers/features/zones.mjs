import { findOnline, KINDS } from '../rooms.mjs';
import { ZONES } from '../zones.mjs';

// Which zones there are. A trial closes some, and opens them again: everybody is told at once.

const LOOK_INTERVAL = 500; // ms
let closed = null; // ids

export const getOpenZones = () => ZONES.filter(({ id }) => !closed?.includes(id));

function follow(world) {
  const wanted = world.readTrial().closedZones ?? [];
  const last = closed ?? wanted;
  closed = wanted;
  for (const zone of ZONES) {
    const { id: zoneId } = zone;
    if (last.includes(zoneId) === wanted.includes(zoneId)) continue;
    const isClosed = wanted.includes(zoneId);
    findOnline().forEach((member) => (isClosed ? member.send('ZONE_DEACTIVATED', { zoneId }) : member.send('NEW_ZONE_ACTIVATED', { zone })));
    if (isClosed) KINDS.forEach((kind) => kind.loseZone?.(zoneId, world));
  }
}

export const mediator = {
  GET_ZONES_REQUEST: ({ world, send }) => {
    if (!closed) setInterval(() => follow(world), LOOK_INTERVAL);
    follow(world);
    send('GET_ZONES_RESPONSE', { zones: getOpenZones() });
  },
};

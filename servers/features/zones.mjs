import { ZONES } from '../zones.mjs';
import { loseZone } from './lobby.mjs';
import { online } from './party.mjs';
import { loseZone as closePublicRooms } from './public_rooms.mjs';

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
    online.forEach(({ send }) => (isClosed ? send('ZONE_DEACTIVATED', { zoneId }) : send('NEW_ZONE_ACTIVATED', { zone })));
    if (!isClosed) continue;
    loseZone(zoneId);
    closePublicRooms(zoneId, world);
  }
}

export const mediator = {
  GET_ZONES_REQUEST: ({ world, send }) => {
    if (!closed) setInterval(() => follow(world), LOOK_INTERVAL);
    follow(world);
    send('GET_ZONES_RESPONSE', { zones: getOpenZones() });
  },
};

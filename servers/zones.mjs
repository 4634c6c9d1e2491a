// Where game servers stand, as the players see it. All of them are this computer: its loopback addresses answer pings.
export const ZONES = [
  { id: 1, name: 'Europe', lat: 50.1, lon: 8.7, machineIp: '127.0.0.1' },
  { id: 2, name: 'America', lat: 39, lon: -77.5, machineIp: '127.0.0.2' },
  { id: 3, name: 'Asia', lat: 1.3, lon: 103.8, machineIp: '127.0.0.3' },
];

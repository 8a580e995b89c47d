export const TENNIS_PLAYERS = [
  { playerId: '401', name: 'Mateus Varela', country: 'br', color: '#0B8F4D' },
  { playerId: '402', name: 'Lukas Brandt', country: 'de', color: '#B91C1C' },
  { playerId: '403', name: 'Arjun Menon', country: 'in', color: '#EA7317' },
  { playerId: '404', name: 'Elliot Marsh', country: 'gb', color: '#1E40AF' },
  { playerId: '405', name: 'Nicolas Aubry', country: 'fr', color: '#2563EB' },
  { playerId: '406', name: 'Kenji Asakura', country: 'jp', color: '#BE123C' },
];

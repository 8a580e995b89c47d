import { palette } from './palette';

/** Colours of what lies over pictures and on the fields of a sport. They are the same in the light and in the dark. */
const { neutral0, neutral400, neutral950, medalGoldHi } = palette;

export const mediaOverlayScrim = { light: 'rgba(0,0,0,0.35)', strong: 'rgba(0,0,0,0.45)' };

/** Darkens a picture where text stands on it. */
export const mediaScrimBase = neutral950;

export const mediaLiveDot = '#B91C1C';
export const youtubeRed = '#FF2D3D';

/** An event without a page of its own kind. */
export const mediaHeroSs1 = {
  gradStart: '#0F2A26',
  gradEnd: '#2A5248',
  chipBg: mediaOverlayScrim.strong,
  scoreboardBg: mediaOverlayScrim.light,
  highlight: medalGoldHi,
  text: neutral0,
  muted: neutral400,
};

/** An event's card without a picture. */
export const mediaHeroSs2 = {
  gradStart: '#132B26',
  gradEnd: '#2D5A4E',
  chipBg: mediaOverlayScrim.strong,
  ctaSurface: neutral0,
  ctaText: neutral950,
  text: neutral0,
  volumeLabel: neutral400,
};

export const cricketHero = {
  bg: '#0E1A30',
  card: '#14233F',
  cardBorder: 'rgba(255,255,255,0.08)',
  statsBorder: 'rgba(255,255,255,0.14)',
  divider: 'rgba(255,255,255,0.12)',
  toggleTrack: 'rgba(255,255,255,0.08)',
  toggleActive: neutral0,
  toggleActiveText: neutral950,
  crestTile: neutral0,
};

export const footballHero = {
  bg: '#0C2A1E',
  card: '#133A2A',
  cardBorder: 'rgba(255,255,255,0.08)',
  crestTile: neutral0,
};

export const tennisHero = { bg: '#0B2447', avatarTile: neutral0, ball: '#D4F13A' };

/** Cards of the weather and of channels have colours of their own, one set for each appearance. */
import { palette, type ColorToken } from './palette';

/**
 * Taken from the palette itself and not from the theme, where `neutral0` turns into the dark
 * '#171C24'. Here it is white in both sets, which the text of the dark weather card relies on.
 */
const { neutral0, neutral950 } = palette;

/**
 * Sets the keys for both appearances, as the light set takes its type from this one. Most surfaces
 * are translucent and let the gradient show through.
 */
export const youtubeCardDark = {
  gradStart: '#0F1C38',
  gradEnd: '#0A1328',
  border: 'rgba(84,124,224,0.45)',
  divider: 'rgba(100,140,230,0.22)',
  chip: 'rgba(148,163,184,0.12)',
  chipBorder: 'rgba(148,163,184,0.18)',
  live: '#34D399',
  filterChip: 'rgba(30,41,64,0.85)',
  filterChipText: '#A9B4C8',
  filterChipSelected: 'rgba(72,104,184,0.38)',
  filterChipSelectedBorder: 'rgba(140,170,255,0.65)',
};

/**
 * Both ends of the gradient are white, so the card looks flat although it is described like the
 * dark one.
 */
export const youtubeCardLight: typeof youtubeCardDark = {
  gradStart: neutral0,
  gradEnd: neutral0,
  border: 'rgba(15,23,42,0.10)',
  divider: 'rgba(15,23,42,0.08)',
  chip: 'rgba(15,23,42,0.05)',
  chipBorder: 'rgba(15,23,42,0.10)',
  live: '#10B981',
  filterChip: 'rgba(15,23,42,0.05)',
  filterChipText: '#475569',
  filterChipSelected: 'rgba(37,99,235,0.12)',
  filterChipSelectedBorder: 'rgba(37,99,235,0.45)',
};

interface WeatherCardColors {
  gradStart: string;
  gradEnd: string;
  border: string;
  divider: string;
  panel: string;
  /** "transparent" where the figures of a city have no panel. */
  statsPanel: string;
  text: string;
  muted: string;
  accent: string;
  /**
   * The name of a theme colour, to be looked up in the current theme, while the fields above hold
   * colour values themselves.
   */
  icon: ColorToken;
}

export const weatherCardDark: WeatherCardColors = {
  gradStart: '#0B1530',
  gradEnd: '#1E2F5C',
  border: 'rgba(255,255,255,0.14)',
  divider: 'rgba(255,255,255,0.16)',
  panel: 'rgba(255,255,255,0.12)',
  statsPanel: 'transparent',
  text: neutral0,
  muted: 'rgba(255,255,255,0.72)',
  accent: '#BFDBFE',
  icon: 'textOnMedia',
};

/**
 * `muted` and `accent` are one colour here but two in the dark, so keep them apart where they are
 * used.
 */
export const weatherCardLight: WeatherCardColors = {
  gradStart: neutral0,
  gradEnd: neutral0,
  border: 'rgba(37,99,235,0.14)',
  divider: 'rgba(37,99,235,0.12)',
  panel: '#F2F6FF',
  statsPanel: '#F2F6FF',
  text: neutral950,
  muted: 'rgba(15,23,42,0.55)',
  accent: 'rgba(15,23,42,0.55)',
  icon: 'textPrimary',
};

/**
 * Rain and snow share a colour, and so do fog and storm clouds, in both sets.
 */
export const weatherArtDark = {
  sunCore: '#FCD34D',
  sunRay: '#FBBF24',
  moon: '#C7D2FE',
  sparkle: '#A5B4FC',
  cloud: '#DBEAFE',
  cloudBack: '#BFDBFE',
  cloudStorm: '#CBD5E1',
  fog: '#CBD5E1',
  drop: '#60A5FA',
  flake: '#60A5FA',
  bolt: '#FBBF24',
};

/**
 * Mostly deeper tones than in the dark, where the same shapes stand on a dark card; only `sparkle`
 * is equal in both.
 */
export const weatherArtLight: typeof weatherArtDark = {
  sunCore: '#FBBF24',
  sunRay: '#F59E0B',
  moon: '#818CF8',
  sparkle: '#A5B4FC',
  cloud: '#93C5FD',
  cloudBack: '#60A5FA',
  cloudStorm: '#94A3B8',
  fog: '#94A3B8',
  drop: '#3B82F6',
  flake: '#3B82F6',
  bolt: '#F59E0B',
};

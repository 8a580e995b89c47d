import { palette } from '@/theme/palette';

/** Colours of what lies over pictures. They are the same in the light and in the dark. */
export const mediaOverlayScrim = { light: 'rgba(0,0,0,0.35)', strong: 'rgba(0,0,0,0.45)' };

/** Darkens a picture where text stands on it. */
export const mediaScrimBase = palette.neutral950;

export const mediaLiveDot = '#B91C1C';

/** An event's card without a picture. */
export const mediaHeroSs2 = {
  gradStart: '#132B26',
  gradEnd: '#2D5A4E',
  chipBg: mediaOverlayScrim.strong,
  ctaSurface: palette.neutral0,
  ctaText: palette.neutral950,
  text: palette.neutral0,
  volumeLabel: palette.neutral400,
};

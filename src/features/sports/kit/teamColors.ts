/** The colours of buttons that stand for teams. A colour is "#" and six hex digits. */

/** Written on a team's colour. */
export const teamButtonInk = { onDark: '#FFFFFF', onLight: '#0B0E14' } as const;

export interface TeamTone {
  fill: string;
  text: string;
}

type Color = string | null | undefined;

/** Enough for the large, bold letters of a price. */
const MIN_CONTRAST = 3;
/** Two colours nearer than this look like one team's. */
const MIN_DISTANCE = 100;
/** A dark team on a dark ground, a white one on a light. */
const MIN_DISTANCE_TO_GROUND = 120;

const channels = (color: string) => [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));

/** Relative luminance, as the WCAG define it. */
function luminance(color: string): number {
  const [red = 0, green = 0, blue = 0] = channels(color).map((channel) => {
    const share = channel / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

export function readableTextOn(fill: string): TeamTone['text'] {
  const contrastToWhite = 1.05 / (luminance(fill) + 0.05);
  return contrastToWhite >= MIN_CONTRAST ? teamButtonInk.onDark : teamButtonInk.onLight;
}

/** How different two colours look: the red-mean distance, 0 to 765. */
export function colourDistance(one: string, other: string): number {
  const [red1 = 0, green1 = 0, blue1 = 0] = channels(one);
  const [red2 = 0, green2 = 0, blue2 = 0] = channels(other);
  const mean = (red1 + red2) / 2;
  const red = (2 + mean / 256) * (red1 - red2) ** 2;
  const blue = (2 + (255 - mean) / 256) * (blue1 - blue2) ** 2;
  return Math.sqrt(red + 4 * (green1 - green2) ** 2 + blue);
}

export const teamButtonTone = (fill: Color): TeamTone | null =>
  fill ? { fill, text: readableTextOn(fill) } : null;

/** Whether a shape of this colour needs an outline to be seen on its ground. */
export const isFaintOn = (ground: string, color: string) =>
  colourDistance(ground, color) < MIN_DISTANCE_TO_GROUND;

/** Where two teams wear nearly the same, the second stays neutral. */
export function outcomeTones(home: Color, away: Color) {
  const areAlike = Boolean(home && away && colourDistance(home, away) < MIN_DISTANCE);
  return { home: teamButtonTone(home), away: areAlike ? null : teamButtonTone(away) };
}

import { GLYPHS, KERNING } from './letters';

export const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`;

/** Puts a drawing that was made for a box of `from` units into a square of another size, around a point. */
export const place = (drawing: string, from: number, x: number, y: number, size: number) => {
  const scale = Number((size / from).toFixed(4));
  return `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${scale})">${drawing}</g>`;
};

export const gradient = (id: string, from: string, to: string, turn = 35) =>
  `<linearGradient id="${id}" gradientTransform="rotate(${turn} .5 .5)"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`;

export interface Words {
  x: number;
  /** Of the base line. */
  y: number;
  size: number;
  fill: string;
  anchor?: 'start' | 'middle';
  /** Longer words are written smaller. */
  widest?: number;
}

/** Words as outlines. Letters that aren't known are left out. */
export function write(text: string, { x, y, size, fill, anchor = 'start', widest = Infinity }: Words) {
  let width = 0;
  const letters = Array.from(text).map((letter, i, all) => {
    const { path, width: own } = GLYPHS[letter] ?? { path: '', width: 0 };
    width += KERNING[(all[i - 1] ?? '') + letter] ?? 0;
    const drawn = path && `<path transform="translate(${width})" d="${path}"/>`;
    width += own;
    return drawn;
  });
  const scale = Math.min(size, (widest * 1000) / width) / 1000;
  const left = anchor === 'middle' ? x - (width * scale) / 2 : x;
  return `<g fill="${fill}" transform="translate(${left.toFixed(2)} ${y}) scale(${scale.toFixed(4)})">${letters.join('')}</g>`;
}

/** "#1D4ED8", mixed with black (below 0) or white (above 0). */
export function shade(color: string, by: number) {
  const target = by < 0 ? 0 : 255;
  const part = (at: number) => {
    const value = parseInt(color.slice(at, at + 2), 16);
    return Math.round(value + (target - value) * Math.abs(by))
      .toString(16)
      .padStart(2, '0');
  };
  return `#${part(1)}${part(3)}${part(5)}`;
}

export const isLight = (color: string) =>
  parseInt(color.slice(1, 3), 16) * 0.3 +
    parseInt(color.slice(3, 5), 16) * 0.59 +
    parseInt(color.slice(5, 7), 16) * 0.11 >
  150;

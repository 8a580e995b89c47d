/*
 * Draws flags as bare SVG content, which can be placed in another picture or wrapped by
 * `flagPicture`. Each drawing takes its width, keeps the height of 128 and centres its sign at
 * half the width, so the same code serves squares and wide flags. A country without an entry gets
 * three grey columns.
 */
import { place, svg } from './svg';
import { EMBLEMS } from './symbols';

/**
 * The drawings below also write 128 and its half, 64, as plain numbers; they have to change along
 * with this.
 */
const HEIGHT = 128;

/** Flags of any width, drawn so that their middle tells them. */
const FLAGS: Record<string, (width: number) => string> = {
  ar: (w) => rows(w, '#75AADB', '#F8FAFC', '#75AADB') + disc(w, 15, '#F6B40E'),
  au: (w) => rows(w, '#0B5D3B') + emblem(w, EMBLEMS.star('#FACC15')),
  br: (w) =>
    rows(w, '#009C3B') +
    `<path d="M${w / 2} 14 ${w - 12} 64 ${w / 2} 114 12 64z" fill="#FFDF00"/>` +
    disc(w, 24, '#1D3F94') +
    middle(w, '<path d="M-22-4q24-6 44 12" stroke="#fff" stroke-width="5" fill="none"/>'),
  de: (w) => rows(w, '#1F2937', '#DD0000', '#FFCE00'),
  en: (w) => rows(w, '#F1F5F9') + cross(w, 20, '#CE1124'),
  // Four equal rows, the inner two alike, make one yellow band of 64 between red ones of 32.
  es: (w) =>
    rows(w, '#C60B1E', '#FFC400', '#FFC400', '#C60B1E') +
    middle(w, '<path d="M-12-14h24V3a12 12 0 0 1-24 0z" fill="#C60B1E"/>'),
  fr: (w) => columns(w, '#0055A4', '#F8FAFC', '#EF4135'),
  // White goes under red each time: the cross of 38 below one of 22 leaves a white edge of 8 on
  // both sides.
  gb: (w) =>
    rows(w, '#012169') +
    `<path d="M0 0l${w} 128M${w} 0 0 128" stroke="#fff" stroke-width="20"/><path d="M0 0l${w} 128M${w} 0 0 128" stroke="#C8102E" stroke-width="7"/>` +
    cross(w, 38, '#fff') +
    cross(w, 22, '#C8102E'),
  in: (w) =>
    rows(w, '#FF9933', '#F8FAFC', '#138808') +
    disc(w, 15, 'none', 'stroke="#1E3A8A" stroke-width="4"') +
    disc(w, 4, '#1E3A8A'),
  jp: (w) => rows(w, '#F1F5F9') + disc(w, 28, '#BC002D'),
  ma: (w) =>
    rows(w, '#C1272D') +
    middle(
      w,
      '<path d="m0-30 18 55-47-34h58L-18 25z" fill="none" stroke="#0B6B3A" stroke-width="6" stroke-linejoin="round"/>',
    ),
  nz: (w) => rows(w, '#111827') + emblem(w, EMBLEMS.wheat('#F8FAFC')),
  // The green ends 8 left of the centre, and the yellow circle is centred on that border.
  pt: (w) =>
    rows(w, '#DA291C') +
    `<path d="M0 0h${w / 2 - 8}v128H0z" fill="#046A38"/>` +
    middle(
      w,
      '<circle cx="-8" r="21" fill="#FFE000"/><path d="M-17-10H1V4a9 9 0 0 1-18 0z" fill="#F8FAFC" stroke="#DA291C" stroke-width="4"/>',
    ),
};

/** The content of a flag, 128 units high. */
export const flag = (country: string, width = HEIGHT) =>
  (FLAGS[country] ?? ((w: number) => columns(w, '#94A3B8', '#E2E8F0', '#94A3B8')))(width);

export const flagPicture = (country: string) => svg(192, HEIGHT, flag(country, 192));

/**
 * The extra half unit reaches under the next row, which is painted later, and so hides a hairline
 * between them.
 */
function rows(width: number, ...colors: string[]) {
  const height = HEIGHT / colors.length;
  return colors
    .map((color, i) => `<path d="M0 ${i * height}h${width}v${height + 0.5}H0z" fill="${color}"/>`)
    .join('');
}
/** The middle one is narrower in a square: all three are to be seen when the sides are cut off. */
function columns(width: number, left: string, centre: string, right: string) {
  // At a width of 192 all three are 64 wide. In a square the middle one is 26 and leaves 51 for
  // each side.
  const half = width > HEIGHT ? width / 6 : 13;
  return `${rows(width, centre)}<path d="M0 0h${width / 2 - half}v128H0z" fill="${left}"/><path d="M${width / 2 + half} 0H${width}v128H${width / 2 + half}z" fill="${right}"/>`;
}
function cross(width: number, thick: number, color: string) {
  return `<path d="M${width / 2} 0v128M0 64h${width}" stroke="${color}" stroke-width="${thick}"/>`;
}
/**
 * Moves the origin to the centre, so content uses coordinates on both sides of 0.
 */
function middle(width: number, content: string) {
  return `<g transform="translate(${width / 2} 64)">${content}</g>`;
}
function disc(width: number, r: number, fill: string, more = '') {
  return middle(width, `<circle r="${r}" fill="${fill}" ${more}/>`);
}
function emblem(width: number, drawing: string) {
  return place(drawing, 100, width / 2, 64, 70);
}

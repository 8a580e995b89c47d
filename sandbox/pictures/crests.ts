import { flag } from './flags';
import { EMBLEMS, type Emblem } from './symbols';
import { isLight, place, shade, svg, write } from './svg';

const SIZE = 128;

const field = (color: string) => `<rect width="${SIZE}" height="${SIZE}" fill="${color}"/>`;

/** Nations wear their flag. */
const COUNTRIES: Record<string, string> = {
  IND: 'in',
  AUS: 'au',
  ENG: 'en',
  NZ: 'nz',
  BRA: 'br',
  ARG: 'ar',
  FRA: 'fr',
  ESP: 'es',
  GER: 'de',
  POR: 'pt',
  JPN: 'jp',
  MAR: 'ma',
};

/** Clubs and competitions, by the letters that stand for them. */
const WORN: Record<string, Emblem> = {
  MI: 'wave',
  CSK: 'crown',
  RCB: 'flame',
  KKR: 'helmet',
  DC: 'arch',
  PBKS: 'wheat',
  SRH: 'sunrise',
  GT: 'bolt',
  BTC: 'coin',
  Int: 'globe',
  Wor: 'globe',
  Nat: 'trophy',
};

function clubCrest(letters: string, color: string) {
  const ink = isLight(color) ? '#172554' : '#FFFFFF';
  const emblem = WORN[letters];
  const drawn = emblem
    ? place(EMBLEMS[emblem](ink, color), 100, 64, 64, 62)
    : write(letters, { x: 64, y: 74, size: 34, fill: ink, anchor: 'middle', widest: 60 });
  // The lighter middle is what remains of it in half a circle.
  return `${field(shade(color, -0.25))}<path d="M26 0h76v128H26z" fill="${color}"/>${drawn}`;
}

/** Fills its square to the edges, so that it can be cut to a circle or to half of one. */
export function crest(letters: string, color: string) {
  const country = COUNTRIES[letters];
  const shine = `<linearGradient id="shine" x2="0" y2="1"><stop stop-color="#fff" stop-opacity=".16"/><stop offset="1" stop-opacity=".14"/></linearGradient>`;
  return svg(
    SIZE,
    SIZE,
    `${country ? flag(country) : clubCrest(letters, color)}${shine}${field('url(#shine)')}`,
  );
}

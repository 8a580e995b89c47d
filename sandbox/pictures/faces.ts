/*
 * Draws a portrait of 128 by 128 whose colours and haircut all derive from one hash of the name.
 * The shapes are painted from back to front: ground, shoulders, neck, head, ears, hair, brows,
 * eyes and mouth.
 */
import { hash } from '../random';
import { svg } from './svg';

/**
 * The skin and its darker tone, which colours the neck so that the head stands out.
 */
const SKINS = [
  ['#F1C9A5', '#DDAA80'],
  ['#D9A066', '#BF8450'],
  ['#B4784D', '#98603A'],
  ['#8A5837', '#704427'],
];
const HAIR = ['#1F2937', '#3A2822', '#6B4429', '#111827'];
const CUTS = [
  'M39 60C35 34 46 23 64 23s29 11 25 37c-3-11-7-17-13-21-10 5-22 4-29-1-4 5-6 11-8 22z',
  'M38 62C32 30 46 18 66 19c18 0 28 14 24 43-3-10-5-17-8-22-14 3-26-1-33-8-2 10-8 14-11 30z',
  'M40 54c-1-20 10-30 24-30s25 10 24 30c-5-10-13-15-24-15s-19 5-24 15z',
];

/** A head and shoulders, in colours that belong to the name. */
export function face(name: string) {
  // Shifting the seed keeps hair and cut from simply following the skin. Seed 1000 gives skin 0,
  // hair 125 % 4 = 1, cut 31 % 3 = 1 and hue 280; the clothes get (280 + 170) % 360 = 90.
  const seed = hash(name);
  const [skin, shadow] = SKINS[seed % 4]!;
  const hair = HAIR[(seed >> 3) % 4]!;
  const hue = seed % 360;
  return svg(
    128,
    128,
    `<rect width="128" height="128" fill="hsl(${hue},48%,84%)"/><path d="M14 128c2-26 20-34 40-37h20c20 3 38 11 40 37z" fill="hsl(${(hue + 170) % 360},48%,38%)"/>` +
      `<path d="M52 72h24v20q-12 13-24 0z" fill="${shadow}"/><ellipse cx="64" cy="58" rx="24" ry="28" fill="${skin}"/>` +
      `<circle cx="40" cy="60" r="5" fill="${skin}"/><circle cx="88" cy="60" r="5" fill="${skin}"/><path d="${CUTS[(seed >> 5) % 3]!}" fill="${hair}"/>` +
      `<path d="M51 52q4-3 8 0M69 52q4-3 8 0" stroke="${hair}" stroke-width="2.6" stroke-linecap="round" fill="none"/><circle cx="55" cy="58" r="2.6" fill="#1F2937"/><circle cx="73" cy="58" r="2.6" fill="#1F2937"/>` +
      `<path d="M56 71q8 7 16 0" stroke="#7C2D12" stroke-width="2.6" stroke-linecap="round" fill="none"/>`,
  );
}

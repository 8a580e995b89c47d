import ranges from '../../assets/fonts/ranges.json';

import { fontsToLoad } from './typography';
import type { AppFonts } from './useAppFonts';

type Family = keyof typeof fontsToLoad;

/** Small files for the letters and signs of English, cut out of the full faces by `scripts/fonts.sh`. */
const LETTERS: Record<Family, string> = {
  PlusJakartaSans_400Regular: require('../../assets/fonts/PlusJakartaSans_400Regular.woff2'),
  PlusJakartaSans_500Medium: require('../../assets/fonts/PlusJakartaSans_500Medium.woff2'),
  PlusJakartaSans_600SemiBold: require('../../assets/fonts/PlusJakartaSans_600SemiBold.woff2'),
  PlusJakartaSans_700Bold: require('../../assets/fonts/PlusJakartaSans_700Bold.woff2'),
  PlusJakartaSans_800ExtraBold: require('../../assets/fonts/PlusJakartaSans_800ExtraBold.woff2'),
  Inter_400Regular: require('../../assets/fonts/Inter_400Regular.woff2'),
  Inter_500Medium: require('../../assets/fonts/Inter_500Medium.woff2'),
  Inter_600SemiBold: require('../../assets/fonts/Inter_600SemiBold.woff2'),
  Inter_700Bold: require('../../assets/fonts/Inter_700Bold.woff2'),
};

/** Smaller still: prices have their width from the first moment. */
const FIGURES: Partial<Record<Family, string>> = {
  Inter_400Regular: require('../../assets/fonts/Inter_400Regular-figures.woff2'),
  Inter_500Medium: require('../../assets/fonts/Inter_500Medium-figures.woff2'),
  Inter_600SemiBold: require('../../assets/fonts/Inter_600SemiBold-figures.woff2'),
  Inter_700Bold: require('../../assets/fonts/Inter_700Bold-figures.woff2'),
};

/** Under a name without a face, browsers draw letters with serifs; so each begins with a plain one of the device. */
const DEVICE_FACES = ['Roboto', 'Helvetica Neue', 'Segoe UI', 'Noto Sans', 'Arial', 'DejaVu Sans'];

/** Each file has its weight in itself: a text that asks for that weight must not be made bolder still. */
const ANY_WEIGHT = '1 1000';

/** What Latin names have beside the letters of English. The Indian languages are left to the device. */
const OTHER_LETTERS = 'U+100-8FF, U+1E00-1FFF, U+2000-2BFF';

const smallFaces: FontFace[] = [];

/** The browser fetches a file when it meets one of its characters. Of several that have it, the last one counts. */
function declare(family: Family): void {
  const add = (source: string, unicodeRange: string) => {
    const face = new FontFace(family, source, { weight: ANY_WEIGHT, unicodeRange, display: 'swap' });
    document.fonts.add(face);
    return face;
  };
  const heavy = Number(/\d+/.exec(family)) >= 600 ? DEVICE_FACES.map((name) => `${name} Bold`) : [];
  add([...heavy, ...DEVICE_FACES].map((name) => `local("${name}")`).join(), 'U+0-10FFFF');
  add(`url("${String(fontsToLoad[family])}")`, OTHER_LETTERS); // here an asset is its address
  const figures = FIGURES[family];
  const letters = add(
    `url("${LETTERS[family]}")`,
    figures ? ranges.letters : `${ranges.letters}, ${ranges.figures}`,
  );
  const first = figures ? add(`url("${figures}")`, ranges.figures) : letters;
  smallFaces.push(letters, first);
  // Asked for only when it is drawn with, it would miss the first picture.
  if (FIRST.test(family)) void first.load().catch(() => {});
}

/** Families of the first screen. */
const FIRST = /Sans_[4-7]|Inter_[67]/;

for (const family in fontsToLoad) declare(family as Family);

/**
 * Fetches the small files that no screen has needed yet, so that the next one doesn't begin in the device's letters. Ends
 * with the first that fails: such a face stays lost for this visit, even when the line is back.
 */
export async function fetchLetters(): Promise<void> {
  for (const face of smallFaces) await face.load();
}

/** So nothing waits for a face. */
export const useAppFonts = (): AppFonts => 'loaded';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';

import { fontFamilies, fontsToLoad } from './typography';
import type { AppFonts } from './useAppFonts';

/** How long the first page may stay white for the sake of its letters. */
const PATIENCE_MS = 500;
/** The other faces weigh three times as much, and would take the line from the first screen's own data. */
const LATER_MS = 3000;

const { regular, medium, semiBold, bold } = fontFamilies;
const FIRST = [regular, medium, semiBold, bold];
const LATER = Object.keys(fontsToLoad).filter((family) => !FIRST.includes(family));

const DEVICE_FACES = ['Roboto', 'Helvetica Neue', 'Segoe UI', 'Noto Sans', 'Arial', 'DejaVu Sans'];

/**
 * Lends the name of a face to the device's own plain one, in about the same weight. Under a name without a face,
 * browsers draw letters with serifs, and none at all while its file is loading.
 */
function lend(family: string): FontFace {
  const heavy = Number(/\d+/.exec(family)) >= 600;
  const names = [...DEVICE_FACES.map((name) => `${name} Bold`), ...DEVICE_FACES];
  const sources = (heavy ? names : DEVICE_FACES).map((name) => `local("${name}")`);
  const face = new FontFace(family, sources.join());
  document.fonts.add(face);
  return face;
}

const lent = new Map(Object.keys(fontsToLoad).map((family) => [family, lend(family)]));

async function load(family: string) {
  const file = fontsToLoad[family as keyof typeof fontsToLoad]; // here its address
  const face = await new FontFace(family, `url("${file}")`).load();
  document.fonts.add(face);
  document.fonts.delete(lent.get(family)!);
}

const loadAll = (families: string[]) => Promise.allSettled(families.map(load));

const fonts = createModuleStore<AppFonts>('loading');
const draw = () => fonts.set('loaded');

setTimeout(draw, PATIENCE_MS);
void loadAll(FIRST).then(() => {
  draw();
  setTimeout(() => void loadAll(LATER), LATER_MS);
});

/** Each face comes over the network: the page waits a moment for the first ones, and the others take their place when they arrive. */
export const useAppFonts = (): AppFonts => useModuleStore(fonts);

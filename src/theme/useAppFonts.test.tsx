/*
 * Runs the browser's variant of the font hook on Jest's clock, with a made-up `FontFace` and
 * `document.fonts`. A face that is asked to load leaves its resolver in `arrive` under its family,
 * so the test decides when it comes, and `sourceOf` reads from `drawn` which sources a family has
 * at that moment.
 */
import { act, renderHook } from '@testing-library/react-native';

import type * as phone from './useAppFonts';
import type * as web from './useAppFonts.web';

const REGULAR = 'PlusJakartaSans_400Regular';
const FIGURES = 'Inter_700Bold';

test('in the browser a slow font holds the page for a moment only, and takes its place when it arrives', async () => {
  const arrive = new Map<string, () => void>();
  class Face {
    constructor(
      readonly family: string,
      readonly source: string,
    ) {}
    load() {
      return new Promise((resolve) => arrive.set(this.family, () => resolve(this)));
    }
  }
  const drawn = new Set<Face>();
  const sourceOf = (family: string) =>
    [...drawn].filter((face) => face.family === family).map((f) => f.source);
  // The module makes its faces while it is evaluated, so both globals must stand before
  // `requireActual` below.
  Object.assign(globalThis, { document: { fonts: drawn }, FontFace: Face });

  const { useAppFonts }: typeof phone = jest.requireActual<typeof web>('./useAppFonts.web');
  const { result } = renderHook(useAppFonts);
  expect(result.current).toBe('loading');
  act(() => jest.advanceTimersByTime(500));
  expect(result.current).toBe('loaded');
  expect(sourceOf(REGULAR)).toEqual([expect.stringContaining('local("Roboto")')]);

  expect(arrive.has(FIGURES)).toBe(false); // so as not to slow the first ones down
  // Async, so that what waits on these promises has run before the next line looks.
  await act(async () => arrive.forEach((tell) => tell()));
  expect(sourceOf(REGULAR)).toEqual([expect.stringContaining('url(')]);
  expect(arrive.has(FIGURES)).toBe(false);
  act(() => jest.advanceTimersByTime(3000));
  expect(arrive.has(FIGURES)).toBe(true);
});

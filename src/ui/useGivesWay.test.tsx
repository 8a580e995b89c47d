/*
 * Renders the hook with one pair, renders it again with another, and follows the answer until its
 * rest has run out.
 */
import { act, renderHook } from '@testing-library/react-native';

import { useGivesWay } from './useGivesWay';

// Pairs are [shown, chosen]. From ['7', null] to [null, null] only the shown value goes, so it
// rests; to [null, '7'] the choice changes too, so it doesn't.
test.each<[string, [string | null, string | null], [string | null, string | null], boolean]>([
  ['the market of the chosen line closes', ['400', '400'], ['100', '400'], true],
  ['it opens again', ['100', '400'], ['400', '400'], true],
  ['the user chooses another line', ['400', '400'], ['100', '100'], false],
  ['the next round takes a result away', ['7', null], [null, null], true],
  ['the user closes the result', ['7', null], [null, '7'], false],
  ['a result comes', [null, null], ['7', null], false],
])('%s', (_case, before, after, rests) => {
  const { result, rerender } = renderHook(([shown, chosen]: typeof before) => useGivesWay(shown, chosen), {
    initialProps: before,
  });
  expect(result.current).toBe(false);
  rerender(after);
  expect(result.current).toBe(rests);
  act(() => jest.advanceTimersByTime(900));
  expect(result.current).toBe(rests);
  act(() => jest.advanceTimersByTime(100));
  expect(result.current).toBe(false);
});

/*
 * Drives the hook by hand: a press starts it, and rerenders play the feed's fetches and answers.
 * The tests count the calls of one shared mock to see when the hook asks again by itself and when
 * it stops.
 */
import { act, renderHook } from '@testing-library/react-native';

import { useLoadMore } from './useLoadMore';

const loadMore = jest.fn();
const feed = { hasNextPage: true, isFetching: false, error: null as unknown, loadMore };

type Page = typeof feed & { shown: number };

function open() {
  const initialProps: Page = { ...feed, shown: 3 };
  const page = renderHook(({ shown, ...list }: Page) => useLoadMore(list, shown), { initialProps });
  // Plays one request from start to finish. Both renders are needed, as the hook reacts to
  // `isFetching` turning false, not to new props alone.
  const answer = (last: Partial<Page>) => {
    page.rerender({ ...feed, shown: 3, isFetching: true });
    page.rerender({ ...feed, shown: 3, ...last });
  };
  return { page, answer };
}

// The mock is shared by all tests here, so its count has to start from zero each time.
beforeEach(() => loadMore.mockClear());

test('one press asks on until something new shows', () => {
  const { page, answer } = open();
  act(() => page.result.current.onPress());
  answer({});
  answer({});
  // One call comes from the press and one from each of the two answers that still show 3 items.
  expect(loadMore).toHaveBeenCalledTimes(3);
  expect(page.result.current.loading).toBe(true);
  answer({ shown: 4 });
  expect(page.result.current.loading).toBe(false);
  // The answer with 4 items has ended the press, so falling to 2, below the 3 at the press, starts
  // nothing.
  answer({ shown: 2 }); // markets that end later are no reason to ask again
  expect(loadMore).toHaveBeenCalledTimes(3);
});

test.each([
  ['the lists end', { hasNextPage: false }],
  ['a request fails', { error: new Error('No.') }],
])('it stops when %s', (_case, last) => {
  const { page, answer } = open();
  act(() => page.result.current.onPress());
  answer(last);
  expect(loadMore).toHaveBeenCalledTimes(1);
  expect(page.result.current.loading).toBe(false);
  // A later answer without an error and with more to come must not revive the press that was given
  // up.
  answer({});
  expect(loadMore).toHaveBeenCalledTimes(1);
});

/*
 * Runs the events list against a fake server whose total promises more rows than it has, and
 * checks that loading still comes to an end.
 */
import { act, renderHook } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';
import { pass } from '@/realtime/phone.fixture';

import { anEvent } from '../../../sandbox/samples/markets';
import { useEventsInfinite } from './useEventsInfinite';

test('a list ends with an answer that brings nothing more, whatever its total says', async () => {
  const rows = Array.from({ length: 12 }, (_, at) => anEvent({ eventNo: `${at + 1}` }));
  const limits: number[] = [];
  serve({
    'GET /v1/events': ({ query }) => {
      const limit = Number(query.limit);
      limits.push(limit);
      return { body: { data: rows.slice(0, limit), total: 30 } };
    },
  });
  const list = renderHook(() => useEventsInfinite(), { wrapper: StoreProviders });
  await pass(100);
  // The cap of nine requests lets the test fail instead of running for ever if the end is not
  // noticed.
  while (list.result.current.hasNextPage && limits.length < 9) {
    act(() => list.result.current.loadMore());
    await pass(100);
  }
  expect(list.result.current.events).toHaveLength(12);
  // The second answer grows from 10 rows to 12, so the list goes on; the third still has 12, which
  // is the end although the total is 30.
  expect(limits).toEqual([10, 20, 30]);
});

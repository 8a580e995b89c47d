/*
 * Checks the live price hooks against a real live store instead of a mocked one. Each test mounts
 * a hook under the store's own context, sends catalog marks through `tick`, and then looks at the
 * hook's result or at how often it rendered. Every test makes its own store, so no marks carry
 * over.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { LiveStoreContext, makeLiveStore } from '@/core/store';
import { CATALOG_MARK_CAP, setCatalogMarks } from '@/core/store/live';

import { mapActiveMarketRow } from '@/market/mappers';
import type { CatalogMark } from '@/market/types';
import { useLiveMark, useMarketEntity } from './useLiveMarks';

function withLiveStore() {
  const store = makeLiveStore();
  let seq = 0;
  return {
    tick: (fields: Partial<CatalogMark>) => {
      // A repeated price still arrives as a new mark, with its own number and time.
      seq += 1;
      act(() => {
        store.dispatch(setCatalogMarks([{ v: 1, seq, ts: seq, marketNo: 'M1', ...fields }]));
      });
    },
    wrapper: ({ children }: { children: ReactNode }) => (
      <Provider store={store} context={LiveStoreContext}>
        {children}
      </Provider>
    ),
  };
}

const market = mapActiveMarketRow({ marketNo: 'M1', status: 'open', yesRealtimePrice: '5' });

test('a card is drawn again only when a figure of its own market changes', () => {
  const { tick, wrapper } = withLiveStore();
  const draw = jest.fn(() => useMarketEntity(market));
  const { result } = renderHook(draw, { wrapper });
  expect(result.current).toBe(market);

  tick({ yesRealtimePrice: '6.4' });
  // The tick names only the yes side; the no price is what 6.4 leaves of 10.
  expect(result.current).toMatchObject({ yes: 64, yesPrice: 6.4, noPrice: 3.6 });
  const drawn = draw.mock.calls.length;
  // Only `seq` and `ts` differ here, and `tickFields` leaves both out, so the shallow comparison
  // finds nothing new.
  tick({ yesRealtimePrice: '6.4' });
  tick({ marketNo: 'M2', yesRealtimePrice: '1' });
  expect(draw).toHaveBeenCalledTimes(drawn);
});

test('a card on the screen keeps its price while hundreds of other markets tick', () => {
  const { tick, wrapper } = withLiveStore();
  const { result } = renderHook(() => useMarketEntity(market), { wrapper });
  tick({ yesRealtimePrice: '6.4' });
  // That makes CATALOG_MARK_CAP + 8 other markets, more than the cap by themselves; M1 is the one
  // the mounted hook holds.
  for (let no = 2; no < CATALOG_MARK_CAP + 10; no += 1) tick({ marketNo: `M${no}` });
  expect(result.current.yesPrice).toBe(6.4);
});

test('switched off, the market stays the very same', () => {
  const { tick, wrapper } = withLiveStore();
  const { result } = renderHook(() => useMarketEntity(market, { enabled: false }), { wrapper });
  tick({ yesRealtimePrice: '6.4' });
  expect(result.current).toBe(market);
});

test('the live mark of a market', () => {
  const { tick, wrapper } = withLiveStore();
  const { result } = renderHook(() => [useLiveMark('M1'), useLiveMark(null)], { wrapper });
  tick({ yesRealtimePrice: '6.4' });
  // Unlike the merged market, the pair leaves an untold side null.
  expect(result.current).toEqual([
    { yes: '6.4', no: null },
    { yes: null, no: null },
  ]);
});

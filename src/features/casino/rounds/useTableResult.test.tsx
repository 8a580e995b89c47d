import { act, renderHook } from '@testing-library/react-native';

import { store } from '@/core/store';
import { recordBet } from '@/core/store/casinoBets';
import { StoreProviders } from '@/core/store/StoreProviders';
import { setAppState } from '@/realtime/phone.fixture';
import { listRoundMarkets, tellBetOver } from '@/realtime/toldResults';

import { useTableResult } from './useTableResult';

const openTable = (reveal: { roundNo: string } | null) =>
  renderHook(
    () =>
      useTableResult({ game: 'coin_toss', roundNo: '7', isAwaited: false, reveal, winnerFor: () => 'yes' }),
    { wrapper: StoreProviders },
  );

test('a bet that is paid before its table tells it stays untold, until the user leaves; then it is old news there', () => {
  store.dispatch(
    recordBet({ roundNo: '7', slug: 'coin_toss', side: 'yes', shares: 5, cost: 20, payout: 50 }),
  );
  listRoundMarkets('coin_toss 7', ['M1']);
  const toast = jest.fn(() => true);
  setAppState('active');
  const table = openTable(null);
  act(() => tellBetOver('M1', toast));
  expect(table.result.current.isUntold).toBe(true);
  expect(toast).not.toHaveBeenCalled();
  toast.mockReturnValueOnce(false); // in the background there is nobody to tell
  setAppState('background');
  expect(toast).toHaveBeenCalledTimes(1);
  setAppState('active');
  toast.mockClear();
  act(() => tellBetOver('M1', toast));
  table.unmount();
  expect(toast).toHaveBeenCalledTimes(1);
  expect(openTable({ roundNo: '7' }).result.current.roundResult).toBeNull();
});

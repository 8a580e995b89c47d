/*
 * Checks that a store update draws only the component whose figure changed. Three small readers
 * and the card that holds them note each draw in one array, which every tick empties before it
 * sends a mark.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { liveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { mapActiveMarketRow } from '@/market/mappers';
import type { CatalogMark } from '@/market/types';

import { LiveMarket, useLiveChance, useLivePrice, useLiveStatus, useLiveTraded } from './LiveMarket';

test('a tick draws the parts that show it, and not the card', () => {
  const drawn: string[] = [];
  const Card = () => {
    drawn.push('card');
    // Made inside Card, so a draw of Card would show up here together with its parts.
    return [<Price key="price" />, <Traded key="traded" />, <Status key="status" />];
  };
  const Price = () => {
    drawn.push('price');
    return <Text>{`${useLiveChance()}% ${useLivePrice('yes')} ${useLivePrice('no')}`}</Text>;
  };
  const Traded = () => {
    drawn.push('traded');
    return <Text>{`${useLiveTraded().trades} trades`}</Text>;
  };
  const Status = () => {
    drawn.push('status');
    return <Text>{useLiveStatus().status}</Text>;
  };
  const market = mapActiveMarketRow({ marketNo: 'M1', status: 'open', yesRealtimePrice: '5' });
  render(
    <StoreProviders>
      <LiveMarket market={market}>
        <Card />
      </LiveMarket>
    </StoreProviders>,
  );
  let seq = 0;
  const tick = (fields: Partial<CatalogMark>) => {
    // Emptied in place, as the components keep pushing to this same array.
    drawn.length = 0;
    seq += 1;
    act(() => void liveStore.dispatch(setCatalogMark({ v: 1, seq, ts: seq, marketNo: 'M1', ...fields })));
    return drawn;
  };
  // The price alone gives all three figures: 6.4 is 64%, and NO costs 10 - 6.4 = 3.6.
  expect(tick({ yesRealtimePrice: '6.4' })).toEqual(['price']);
  screen.getByText('64% 6.4 3.6');
  // The price is repeated, so the count is the only difference from the last mark.
  expect(tick({ yesRealtimePrice: '6.4', tradeTotal: 7 })).toEqual(['traded']);
  screen.getByText('7 trades');
  expect(tick({ yesRealtimePrice: '6.4', tradeTotal: 7, status: 'suspended' })).toEqual(['status']);
  screen.getByText('suspended');
});

import { getMockMarketById } from '@/market/mockMarkets';
import { NO_FIGURE } from '@/market/money';
import type { DisplayMarket } from '@/market/types';

import { findCachedMarket } from './findCachedMarket';

/** A title that is the market's own number tells that nothing is known of it yet. */
const unknownMarket = (marketNo: string): DisplayMarket => ({
  id: marketNo,
  kind: 'event',
  category: '',
  tag: '',
  title: marketNo,
  status: 'new',
  statusLabel: '',
  yes: 50,
  yesPrice: 5,
  noPrice: 5,
  volume: NO_FIGURE,
  trades: 0,
});

export const isUnknownMarket = ({ id, title }: DisplayMarket): boolean => title.trim() === id.trim();

/** What can be drawn of a market without asking for it. */
export function provisionalMarket(marketNo: string): { market: DisplayMarket; useLiveData: boolean } {
  const sample = getMockMarketById(marketNo);
  return {
    market: sample ?? findCachedMarket(marketNo) ?? unknownMarket(marketNo),
    useLiveData: !sample,
  };
}

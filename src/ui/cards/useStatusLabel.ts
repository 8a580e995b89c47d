import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { closingSoonFrom } from '@/market/mappers';
import { isMarketTradingInactive } from '@/market/marketStatus';
import type { DisplayMarket } from '@/market/types';

type Market = Pick<DisplayMarket, 'status' | 'statusLabel' | 'apiStatus' | 'closesAtIso'>;

/** For `formatMarketStatusLabel`. A market closes soon when its time has come, not when the next answer says so. */
export function useStatusLabel(market: Market): string {
  const isNearEnd = useDeadlinePassed(closingSoonFrom(market.closesAtIso));
  const isOver = useDeadlinePassed(market.closesAtIso);
  return isNearEnd && !isOver && !isMarketTradingInactive(market) ? 'common.closingSoon' : market.statusLabel;
}

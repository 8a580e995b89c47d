import { createContext, type ReactNode, use, useMemo } from 'react';

import { useMarketEntity } from '@/api/useLiveMarks';
import type { DisplayMarket, TradeSide } from '@/market/types';

type Status = Pick<DisplayMarket, 'status' | 'statusLabel' | 'apiStatus'>;
type Traded = Pick<DisplayMarket, 'volume' | 'trades'>;

// One each, so that a figure draws nothing but the parts that show it.
const Chance = createContext(0);
const YesPrice = createContext(0);
const NoPrice = createContext(0);
const TradedSoFar = createContext<Traded>({ volume: '', trades: 0 });
const CurrentStatus = createContext<Status>({ status: 'closed', statusLabel: '' });

interface Props {
  market: DisplayMarket;
  /** Hidden cards pass false and show the market as it was given. */
  enabled?: boolean;
  children: ReactNode;
}

/**
 * Follows a market for the card inside. The card itself takes what stays of the market; its smallest parts take what
 * ticks, from the hooks below:
 *
 *     const Bar = () => <ProbBar yes={useLiveChance()} />;
 *     <LiveMarket market={market}><Card title={market.title}><Bar /></Card></LiveMarket>
 */
export function LiveMarket({ market, enabled, children }: Props) {
  const { yes, yesPrice, noPrice, volume, trades, ...live } = useMarketEntity(market, { enabled });
  const { status, statusLabel, apiStatus } = live;
  const traded = useMemo(() => ({ volume, trades }), [volume, trades]);
  const current = useMemo(() => ({ status, statusLabel, apiStatus }), [status, statusLabel, apiStatus]);
  return (
    <CurrentStatus value={current}>
      <TradedSoFar value={traded}>
        <Chance value={yes}>
          <YesPrice value={yesPrice}>
            <NoPrice value={noPrice}>{children}</NoPrice>
          </YesPrice>
        </Chance>
      </TradedSoFar>
    </CurrentStatus>
  );
}

/** Of YES, in whole percent. */
export const useLiveChance = () => use(Chance);
/** Rupees a share. */
export const useLivePrice = (side: TradeSide) => use(side === 'yes' ? YesPrice : NoPrice);
export const useLiveTraded = () => use(TradedSoFar);
/** It changes only between suspended and open: a market that ends leaves its list. */
export const useLiveStatus = () => use(CurrentStatus);

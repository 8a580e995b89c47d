import { createContext, type ReactNode, use } from 'react';

import { type BitcoinSpotState, useBitcoinRealtimePrice } from './useBitcoinRealtimePrice';

const Spot = createContext<BitcoinSpotState>({ price: null, delta: null, changePct: null });

interface Props {
  /** Whether the market is about bitcoin at all. */
  enabled: boolean;
  referencePrice?: number;
  children: ReactNode;
}

/** The price comes several times a second: it goes straight to the figures that show it. */
export function BitcoinSpotProvider({ enabled, referencePrice, children }: Props) {
  return <Spot value={useBitcoinRealtimePrice(enabled, referencePrice)}>{children}</Spot>;
}

export const useBitcoinSpot = () => use(Spot);

import { useEffect, useMemo, useRef } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { useLiveHiddenMarketNos } from '@/features/feed/liveEnded';
import type { DisplayMarket } from '@/market/types';

/** So long after its end the live channels would have told of it, and the list would be without it. */
const UNTOLD_MS = 5000;
const LONGEST_WAIT_MS = 3_600_000; // what lies weeks ahead is too much for a phone's timer

type Ending = Pick<DisplayMarket, 'id' | 'closesAtIso'>;

const overdueAtMs = ({ closesAtIso }: Ending) => Date.parse(closesAtIso ?? '') + UNTOLD_MS;

/**
 * Calls back once for the markets that end together: when the live channels tell of it, else by the clock. After a time
 * in the background that is on return.
 */
export function useMarketsEnded(markets: readonly Ending[], enabled: boolean, onEnded: () => void) {
  const marketNos = useMemo(() => markets.map(({ id }) => id), [markets]);
  const told = useLiveHiddenMarketNos(marketNos);
  const known = useRef(new Set<string>());
  const tell = useStableCallback((ended: readonly string[]) => {
    const fresh = ended.filter((key) => !known.current.has(key));
    fresh.forEach((key) => known.current.add(key));
    if (fresh.length > 0) onEnded();
  });

  useEffect(() => {
    if (enabled) tell([...told]);
  }, [enabled, told, tell]);

  useEffect(() => {
    if (!enabled) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    const check = () => {
      const now = Date.now();
      tell(markets.filter((market) => overdueAtMs(market) <= now).map(({ id }) => `${id} by the clock`));
      const next = markets.map(overdueAtMs).filter((atMs) => atMs > now);
      timer = setTimeout(check, Math.min(LONGEST_WAIT_MS, ...next.map((atMs) => atMs - now)));
    };
    check();
    return () => clearTimeout(timer);
  }, [enabled, markets, tell]);
}

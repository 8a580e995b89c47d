/** Markets that ended while a list shows them: the live channels say so long before the list is asked for again. */
import { useEffect, useMemo } from 'react';

import { useLiveSelector } from '@/core/store';
import { type LiveState, useHeldMarks } from '@/core/store/live';
import { isClosedMarketStatus, isDisplayableStatus, isTerminalMarketStatus } from '@/market/marketStatus';
import type { DisplayMarket } from '@/market/types';

type Live = Pick<LiveState, 'realtime'>;

/** Their numbers as one text, so that a price tick does not look like a change. */
export function selectLiveHiddenMarketKey({ realtime }: Live, marketNos: readonly string[]): string {
  const { catalogMarks, marketSnapshots } = realtime;
  return marketNos
    .filter((no) => !isDisplayableStatus(catalogMarks[no]?.status ?? marketSnapshots[no]?.status))
    .join('\n');
}

const NONE: ReadonlySet<string> = new Set();

export function useLiveHiddenMarketNos(marketNos: readonly string[]): ReadonlySet<string> {
  useHeldMarks(marketNos); // once the mark of an ended market is gone, the market would stand there again
  const key = useLiveSelector((state) => selectLiveHiddenMarketKey(state, marketNos));
  return useMemo(() => (key ? new Set(key.split('\n')) : NONE), [key]);
}

const ownNo = ({ id }: Pick<DisplayMarket, 'id'>) => [id];
export const useOpenMarkets = (markets: readonly DisplayMarket[]) => useWithoutLiveEnded(markets, ownNo);

/** The items of which at least one market goes on; the list itself while none has ended. */
export function useWithoutLiveEnded<Item>(
  items: readonly Item[],
  marketNosOf: (item: Item) => readonly string[],
): readonly Item[] {
  const marketNos = useMemo(() => items.flatMap(marketNosOf), [items, marketNosOf]);
  const hidden = useLiveHiddenMarketNos(marketNos);
  return useMemo(() => {
    if (hidden.size === 0) return items;
    return items.filter((item) => {
      const own = marketNosOf(item);
      return own.length === 0 || own.some((marketNo) => !hidden.has(marketNo));
    });
  }, [items, hidden, marketNosOf]);
}

/** Closed may be followed by an end, and by a reopening. */
function stageOf(status: string | null | undefined) {
  if (isTerminalMarketStatus(status)) return 'over';
  return isClosedMarketStatus(status) ? 'closed' : 'trading';
}

/** The markets that have ended, or opened again, since their list was answered; as one text, like those above. */
export function selectNewsOfEnds(
  { realtime: { catalogMarks, marketSnapshots } }: Live,
  markets: readonly Pick<DisplayMarket, 'id' | 'apiStatus'>[],
): string {
  const news = markets.map(({ id, apiStatus }) => {
    const live = catalogMarks[id]?.status ?? marketSnapshots[id]?.status;
    const [listed, now] = [stageOf(apiStatus), stageOf(live)];
    return live && listed !== 'over' && listed !== now ? `${id} ${now}` : '';
  });
  return news.filter(Boolean).join('\n');
}

/** For a list that keeps ended markets: it is asked for again when one ends, since only its answer tells how. */
export function useRefetchOnEnds(markets: readonly DisplayMarket[], refetch: () => unknown): void {
  const marketNos = useMemo(() => markets.map(({ id }) => id), [markets]);
  useHeldMarks(marketNos);
  const news = useLiveSelector((state) => selectNewsOfEnds(state, markets));
  useEffect(() => {
    if (news) void refetch();
  }, [news, refetch]);
}

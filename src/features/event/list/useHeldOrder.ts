import { useMemo, useState } from 'react';

import { type EventRenderItem, inHeldOrder, marketsOfItem } from './eventMarketList';

const NONE: ReadonlyMap<string, number> = new Map();

/**
 * Every answer brings new traded amounts, by which markets are ordered. Cards and chips must not change places while a
 * finger is on its way to one of them: while `holds`, they stay, and new ones come in at the end.
 */
export function useHeldOrder(items: readonly EventRenderItem[], holds: boolean): readonly EventRenderItem[] {
  const [places, setPlaces] = useState(NONE);
  const ordered = useMemo(() => inHeldOrder(items, places), [items, places]);
  const marketNos = ordered.flatMap(marketsOfItem).map(({ id }) => id);
  if (!holds) {
    if (places.size > 0) setPlaces(NONE);
  } else if (marketNos.some((marketNo) => !places.has(marketNo))) {
    const all = new Set([...places.keys(), ...marketNos]);
    setPlaces(new Map([...all].map((marketNo, place) => [marketNo, place])));
  }
  return ordered;
}

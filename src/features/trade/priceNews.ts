import { useEffect, useRef } from 'react';

import type { TradeIntent } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import { rupeesToMinor } from '@/market/money';

import type { OrderDesk } from './orderFigures';

/** Nobody takes in a new price faster, and a thumb that is on its way doesn't stop for it. */
const READING_MS = 400;
const BEARABLE_PERCENT = 5;

/** Whether a share now costs so much more, or brings so much less, that the user has not agreed to it. */
export function isPriceNews(intent: TradeIntent, readPrice: number, price: number): boolean {
  const read = rupeesToMinor(readPrice);
  const loss = intent === 'sell' ? read - rupeesToMinor(price) : rupeesToMinor(price) - read;
  return loss * 100 > read * BEARABLE_PERCENT;
}

interface Sight {
  desk: OrderDesk;
  sinceMs: number;
}

/** The last that the user could read; on a sheet that has just opened, the first. */
const lastRead = (sights: readonly Sight[], nowMs: number) =>
  Math.max(
    0,
    sights.findLastIndex(({ sinceMs }) => nowMs - sinceMs >= READING_MS),
  );

/**
 * Remembers the prices that the sheet shows. The function gives those that the user could read before he pressed; what
 * stands there as he presses, he knows at the next press.
 */
export function useReadDesk(shown: OrderDesk): () => OrderDesk {
  const sights = useRef<Sight[]>([]);
  useEffect(() => {
    if (!shown.context && !shown.isMock) return; // the form isn't drawn yet
    const nowMs = Date.now();
    sights.current = [
      ...sights.current.slice(lastRead(sights.current, nowMs)),
      { desk: shown, sinceMs: nowMs },
    ];
  }, [shown]);

  return useStableCallback(() => {
    const nowMs = Date.now();
    const read = sights.current[lastRead(sights.current, nowMs)]?.desk ?? shown;
    sights.current = [{ desk: shown, sinceMs: nowMs }];
    return read;
  });
}

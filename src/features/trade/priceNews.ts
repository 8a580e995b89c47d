import { useEffect, useRef } from 'react';

import type { TradeIntent } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import { rupeesToMinor } from '@/market/money';

import type { OrderDesk } from './orderFigures';

/** Nobody takes in a new price faster, and a thumb that is on its way doesn't stop for it. */
const READING_MS = 400;
const BEARABLE_PERCENT = 5;
/** A press so soon after the words that tell of a new price was made without them: who waits taps on. */
const TELLING_MS = 1000;
/** So long the user knows the price that he was told of, though it has been another since. */
const KNOWN_MS = 5000;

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
 * Remembers the prices that the sheet shows. The function tells at a press whether they are all news to the user, who is
 * then told: where prices jump to and fro, he isn't held back again for the one that he has been told of.
 */
export function usePriceNews(shown: OrderDesk): (isNewsAfter: (known: OrderDesk) => boolean) => boolean {
  const sights = useRef<Sight[]>([]);
  const told = useRef<{ before: OrderDesk; desk: OrderDesk; atMs: number } | null>(null);
  useEffect(() => {
    if (!shown.context && !shown.isMock) return; // the form isn't drawn yet
    const nowMs = Date.now();
    sights.current = [
      ...sights.current.slice(lastRead(sights.current, nowMs)),
      { desk: shown, sinceMs: nowMs },
    ];
  }, [shown]);

  return useStableCallback((isNewsAfter) => {
    const nowMs = Date.now();
    const toldForMs = told.current ? nowMs - told.current.atMs : Infinity;
    if (told.current && toldForMs < TELLING_MS) return isNewsAfter(told.current.before);
    if (told.current && toldForMs < KNOWN_MS && !isNewsAfter(told.current.desk)) return false;
    const before = sights.current[lastRead(sights.current, nowMs)]?.desk ?? shown;
    if (!isNewsAfter(before)) return false;
    told.current = { before, desk: shown, atMs: nowMs };
    return true;
  });
}

import { useState } from 'react';

import { useRequestedSheet } from '@/ui/sheets/useRequestedSheet';

import { latestExpiryMs } from './orderExpiry';
import { TradeDateTimeSheet } from './TradeDateTimeSheet';
import type { ExpiryPicker, ExpiryPickerOptions } from './useExpiryPicker';

/** An order ends after now, and with its market. */
function limitsOf(closesAtIso: string | null | undefined) {
  const nowMs = Date.now();
  const latestMs = latestExpiryMs(closesAtIso, nowMs);
  return { minDate: new Date(nowMs), maxDate: latestMs === null ? undefined : new Date(latestMs) };
}

/** Browsers have no dialogs of their own for a time; a sheet over the trade sheet asks for it. */
export function useExpiryPicker({ expiresAt, closesAtIso, onPick }: ExpiryPickerOptions): ExpiryPicker {
  // Not there until it is asked for: a sheet is slow to draw, also while nobody sees it.
  const [limits, setLimits] = useState<ReturnType<typeof limitsOf> | null>(null);
  const { sheet } = useRequestedSheet(limits);
  return {
    pick: () => setLimits(limitsOf(closesAtIso)),
    picker: limits && <TradeDateTimeSheet ref={sheet} value={expiresAt} {...limits} onConfirm={onPick} />,
  };
}

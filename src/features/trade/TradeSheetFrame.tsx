import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs } from '@/theme/theme';
import { SheetFrame } from '@/ui/sheets/SheetFrame';

/** How much of the screen the sheet takes: at rest, and with the keyboard open. */
export const TRADE_SHEET_SHARES = [0.9, 0.96] as const;

/** What scrolls in the trade sheet. */
export function TradeSheetFrame({ children }: { children: ReactNode }) {
  const rs = useRs();
  const { bottom } = useSafeAreaInsets();
  const style = {
    gap: rs(16),
    paddingHorizontal: rs(16),
    paddingBottom: Math.max(bottom + rs(16), rs(24)),
  };
  return <SheetFrame contentStyle={style}>{children}</SheetFrame>;
}

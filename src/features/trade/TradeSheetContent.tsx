/*
 * Sets up the state of one trade request and chooses between placeholders, form and error message.
 */
import type { ComponentProps } from 'react';

import { TradeSheetBody } from './TradeSheetBody';
import { useTradeSheetShell } from './tradeSheetContexts';
import { TradeSheetErrorState } from './TradeSheetErrorState';
import { TradeSheetLoadingState } from './TradeSheetLoadingState';
import { TradeSheetProvider } from './TradeSheetProvider';

/** The trade sheet once it knows its market. Every request has one of its own. */
export const TradeSheetContent = (props: Omit<ComponentProps<typeof TradeSheetProvider>, 'children'>) => (
  <TradeSheetProvider {...props}>
    <TradeSheetGate />
  </TradeSheetProvider>
);

/**
 * Loading is asked first, so an old error doesn't show during a new load. An error beside a
 * context that is already there keeps the form, and mock markets skip both checks.
 */
function TradeSheetGate() {
  const { isMock, loading, error, hasContext } = useTradeSheetShell();
  if (!isMock && loading) return <TradeSheetLoadingState />;
  if (isMock || !error || hasContext) return <TradeSheetBody />;
  return <TradeSheetErrorState />;
}

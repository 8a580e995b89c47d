/*
 * Shows a summary card above the rows of closed holdings, with a share sheet over the list. One
 * hook supplies the totals, rows, error and paging, and the list asks for further rows through the
 * props it is given. A row's share button puts a ticket into local state, which the sheet reads;
 * closing the sheet sets it back to null.
 */
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import { marketDetailHref } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { ScreenState } from '@/ui/feedback/ScreenState';
import type { TabListProps } from '@/ui/frames/TabScreen';
import { Box, Text } from '@/ui/primitives';
import type { ShareTicket } from '@/ui/shareTicket/shareTicket';
import { ShareTicketSheet } from '@/ui/shareTicket/ShareTicketSheet';

import { type ClosedHolding, closedHoldingKey } from './closedHoldings';
import { ClosedPortfolioRow } from './ClosedPortfolioRow';
import { HoldingRowSkeleton } from './HoldingRowSkeleton';
import { PortfolioHoldingsList } from './PortfolioHoldingsList';
import { PortfolioSectionEmpty } from './PortfolioSectionEmpty';
import { PortfolioSummaryCard } from './PortfolioSummaryCard';
import { usePortfolioPositions } from './usePortfolioPositions';

/** What became of all that the user no longer holds. */
export function ClosedPositionsList({ list }: { list: TabListProps }) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  // Null while nothing is being shared. The setter itself is handed to the rows as onShare; React
  // keeps its identity, so renderRow need not list it as a dependency.
  const [ticket, setTicket] = useState<ShareTicket | null>(null);
  const closed = usePortfolioPositions();
  const { closedHoldings, closedSummary, loading, error } = closed;
  // Stands in for each total while there is no summary: undefined during loading, 0 afterwards. A
  // real total of 0 is kept, as `??` only replaces null and undefined. After an error without a
  // summary the card gets this 0, but isLoading along with it.
  const total = loading ? undefined : 0;
  // Memoised because renderRow depends on it, and the list builds its own item renderer from
  // renderRow. `void` drops what push returns.
  const openMarket = useCallback((marketNo: string) => void push(marketDetailHref(marketNo)), [push]);
  const renderRow = useCallback(
    (item: ClosedHolding) => <ClosedPortfolioRow item={item} onOpen={openMarket} onShare={setTicket} />,
    [openMarket],
  );
  return (
    <>
      <PortfolioHoldingsList
        list={list}
        header={
          <Box paddingTop="space3" paddingBottom="space3" gap="space3">
            <PortfolioSummaryCard
              invested={closedSummary?.totalInvested ?? total}
              returns={closedSummary?.totalReturns ?? total}
              returnsLabel={t('portfolio.totalReturns')}
              isLoading={!closedSummary && (loading || Boolean(error))}
            />
            {closedHoldings.length > 0 && (
              <Text variant="meta" color="textSecondary" marginHorizontal="pageGutter">
                {t('portfolio.closedReturnsAfterFeeHint')}
              </Text>
            )}
          </Box>
        }
        rows={closedHoldings}
        keyOf={closedHoldingKey}
        renderRow={renderRow}
        empty={
          <ScreenState
            loading={loading || (closed.fetching && Boolean(error))}
            loadingComponent={<Waiting />}
            error={error}
            onRetry={refetchFailed}
          >
            <PortfolioSectionEmpty
              title={t('portfolio.noClosedTrades')}
              description={t('portfolio.closedTradesHint')}
            />
          </ScreenState>
        }
        fetching={closed.fetching}
        error={error}
        hasMore={closed.hasMoreClosed}
        loadMore={closed.loadMoreClosed}
      />
      <ShareTicketSheet ticket={ticket} onClose={() => setTicket(null)} />
    </>
  );
}

/**
 * Declared below its user, which works because it is only read at render, after the module has
 * run.
 */
const Waiting = () => (
  <Box marginHorizontal="pageGutter">
    <HoldingRowSkeleton />
    <HoldingRowSkeleton />
    <HoldingRowSkeleton isLast />
  </Box>
);

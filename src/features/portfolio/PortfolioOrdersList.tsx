/*
 * Lists the user's orders under a header and a filter that both come from the parent. One hook
 * turns the filter into rows and paging state, which the shared list shows and extends. A row's
 * share button stores a ticket here, and the sheet shows it until closing clears it.
 */
import { type ReactNode, useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import type { TextKey } from '@/i18n/types';
import type { OrderRow } from '@/market/types';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { ScreenState } from '@/ui/feedback/ScreenState';
import type { TabListProps } from '@/ui/frames/TabScreen';
import type { ShareTicket } from '@/ui/shareTicket/shareTicket';
import { ShareTicketSheet } from '@/ui/shareTicket/ShareTicketSheet';

import { PortfolioHoldingsList } from './PortfolioHoldingsList';
import { PortfolioOrderRow } from './PortfolioOrderRow';
import { PortfolioSectionEmpty } from './PortfolioSectionEmpty';
import { type PortfolioOrderFilter, usePortfolioOrderPages } from './usePortfolioOrderPages';

interface Props {
  filter: PortfolioOrderFilter;
  list: TabListProps;
  header: ReactNode;
}

/**
 * An empty list says which kind of order is lacking; a filter added without its text fails the
 * type check.
 */
const EMPTY = {
  all: 'portfolio.noOrders',
  matched: 'portfolio.noMatchedOrders',
  unmatched: 'portfolio.noUnmatchedOrders',
} as const satisfies Record<PortfolioOrderFilter, TextKey>;

const keyOf = ({ orderId }: OrderRow) => orderId;

/** The user's orders in all markets; the filled ones are what the user holds. */
export function PortfolioOrdersList({ filter, list, header }: Props) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const [ticket, setTicket] = useState<ShareTicket | null>(null);
  // The remaining fields, fetching among them, are spread into the list as its paging props.
  // `error` is taken out because the empty state needs it too, so it has to be passed on by name.
  const { orders, loading, error, ...more } = usePortfolioOrderPages(filter);
  // Must keep its identity between renders, as the list's item renderer is rebuilt whenever this
  // changes. push goes in as it is, since the row makes the path itself.
  const renderRow = useCallback(
    (order: OrderRow) => <PortfolioOrderRow order={order} onOpenMarket={push} onShare={setTicket} />,
    [push],
  );
  return (
    <>
      <PortfolioHoldingsList
        list={list}
        header={header}
        rows={orders}
        keyOf={keyOf}
        renderRow={renderRow}
        empty={
          <ScreenState
            loading={loading || (more.fetching && Boolean(error))}
            error={error}
            onRetry={refetchFailed}
          >
            <PortfolioSectionEmpty title={t(EMPTY[filter])} />
          </ScreenState>
        }
        error={error}
        {...more}
      />
      <ShareTicketSheet ticket={ticket} onClose={() => setTicket(null)} />
    </>
  );
}

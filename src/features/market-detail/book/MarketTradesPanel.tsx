/*
 * Shows a market's trades one page at a time. The panel holds the page number, and useTradesPage
 * decides where that page's rows come from: the props for the newest, a read by offset for older
 * ones. What comes back also says whether the rows belong to the page asked for, and the range
 * text depends on that. Rows, placeholder, error and empty text are then chosen from this one
 * result.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { MARKET_RECENT_TRADES_LIMIT as PAGE_SIZE } from '@/api/marketDetailData';
import { getErrorMessage } from '@/core/errors';
import type { TextKey } from '@/i18n/types';
import { formatGrouped } from '@/market/money';
import type { DisplayTrade } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { TradeTape } from '@/ui/charts/TradeTape';
import { Box, Text } from '@/ui/primitives';

import { useMarketTrades } from '../marketDataReads';
import { LiveBadge } from './LiveBadge';
import { MarketTabPlaceholderRows } from './MarketTabPlaceholderRows';

interface Props {
  marketNo: string;
  /** The newest, which follow the market by themselves. */
  trades: readonly DisplayTrade[];
  /**
   * Paging rests on this count: it decides whether there is a next page and where the range ends.
   */
  tradeTotal: number;
  yesLabel: string;
  noLabel: string;
  useLiveData: boolean;
  isLive: boolean;
  depthLoaded: boolean;
  tradingInactive?: boolean;
}

/** What has been traded on the market, ten trades a page. */
export function MarketTradesPanel({
  marketNo,
  trades,
  tradeTotal,
  yesLabel,
  noLabel,
  useLiveData,
  isLive,
  depthLoaded,
  tradingInactive = false,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Counted from zero. The tabs unmount this panel when another one is shown, so coming back
  // starts at the newest trades.
  const [page, setPage] = useState(0);
  const offset = page * PAGE_SIZE;
  // With 25 trades, ten a page, the second page has more (20 < 25) and the third has not (30 < 25
  // fails). With exactly 20 the second page is the last, so no empty page follows.
  const hasMore = offset + PAGE_SIZE < tradeTotal;
  const { rows, isOwn, loading, error } = useTradesPage({ marketNo, trades, page });

  const follows = useLiveData && !tradingInactive;
  const waits = follows && !depthLoaded;
  // Texts for a list without rows. Until the depth has loaded it says loading, then connecting
  // while the feed is not live, and after that no trades yet. A market that is inactive or does
  // not use live data goes straight to the last.
  const emptyText: TextKey = waits
    ? 'market.loadingTrades'
    : follows && !isLive
      ? 'market.connectingLive'
      : 'trading.noTradesYet';
  const isLivePage = page === 0 && isLive;

  // While the rows are still those of the page before, counting them would give a wrong end to the
  // range. It is then reckoned from the total: on the third page of 25 trades, min(20 + 10, 25) =
  // 25.
  return (
    <Box>
      {(isLivePage || tradeTotal > PAGE_SIZE) && (
        <Box
          flexDirection="row"
          alignItems="center"
          justifyContent="flex-end"
          gap="space2"
          style={{ marginBottom: rs(10) }}
        >
          <LiveBadge live={isLivePage} />
          {tradeTotal > PAGE_SIZE && (
            <Text variant="caption" fontVariant={['tabular-nums']}>
              {t('market.tradesRange', {
                start: offset + 1,
                end: isOwn ? offset + rows.length : Math.min(offset + PAGE_SIZE, tradeTotal),
                total: formatGrouped(tradeTotal),
              })}
            </Text>
          )}
        </Box>
      )}
      {loading && <MarketTabPlaceholderRows count={PAGE_SIZE} />}
      {!loading && rows.length === 0 && (
        <Box style={{ gap: rs(14) }}>
          <Text variant="body" color="textSecondary" textAlign="center">
            {error ? getErrorMessage(error) : t(emptyText)}
          </Text>
          {waits && !error && <MarketTabPlaceholderRows count={6} />}
        </Box>
      )}
      {!loading && rows.length > 0 && <TradeTape trades={rows} yesLabel={yesLabel} noLabel={noLabel} />}
      {(page > 0 || hasMore) && (
        <Box flexDirection="row" justifyContent="space-between" style={{ marginTop: rs(14) }}>
          <PageButton label={t('market.previous')} shown={page > 0} onPress={() => setPage(page - 1)} />
          <PageButton
            label={t('market.next')}
            color="secondary600"
            shown={hasMore}
            disabled={loading}
            onPress={() => setPage(page + 1)}
          />
        </Box>
      )}
    </Box>
  );
}

const NO_TRADES: readonly DisplayTrade[] = [];

/** The newest trades come from the screen; older ones are asked for, and the page before stays until they are here. */
function useTradesPage({ marketNo, trades, page }: Pick<Props, 'marketNo' | 'trades'> & { page: number }) {
  const isOlder = page > 0;
  // Called on the first page too, because hooks must run in the same order on every render; its
  // result is dropped there.
  const read = useMarketTrades(marketNo, isOlder, PAGE_SIZE, page * PAGE_SIZE);
  if (!isOlder) return { rows: trades, isOwn: true, loading: false, error: null };
  const { data, isOwn, loading, isFetching, error } = read;
  // An error replaces the rows only when this page has none of its own and no request is running.
  // The empty list keeps trades of the previous page from standing under the new page's range.
  if (error && !isOwn && !isFetching) return { rows: NO_TRADES, isOwn, loading: false, error };
  return { rows: data?.data ?? NO_TRADES, isOwn, loading, error: null };
}

interface ButtonProps {
  label: string;
  color?: ColorToken;
  /** Keeps its place all the same. */
  shown: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * A button that isn't shown is transparent, disabled and hidden from screen readers but still laid
 * out, so Next stays at the right edge on the first page.
 */
const PageButton = ({ label, color = 'textSecondary', shown, disabled = false, onPress }: ButtonProps) => (
  <Pressable
    role="button"
    hitSlop={8}
    disabled={!shown || disabled}
    aria-hidden={!shown}
    onPress={onPress}
    style={{ opacity: shown ? 1 : 0 }}
  >
    <Reach />
    <Text variant="ctaLabel" color={color}>
      {label}
    </Text>
  </Pressable>
);

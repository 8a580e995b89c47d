/*
 * Draws each group as a title with its market rows beneath, in the order received. Sorting and
 * dropping empty groups has already happened in groupBitcoinMarkets. A press on a row opens the
 * market, and choosing a side opens the trade sheet for it.
 */
import { CategoryMarketRow } from '@/features/feed/CategoryMarketRow';
import { TopicSectionTitle } from '@/features/feed/topicPageKit';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { Box } from '@/ui/primitives';

import type { BitcoinMarketGroup } from './bitcoinFilters';

/** In design pixels, between what stands on the page. */
export const GROUP_GAP = 14;

export function BitcoinMarketGroups({ groups }: { groups: readonly BitcoinMarketGroup[] }) {
  const { openMarket } = useNavigationGuard();
  const { openTrade } = useTradeSheet();
  // The groups have no wrapper, so the space between them comes from the parent's gap; without
  // groups nothing is drawn.
  return groups.map(({ type, title, markets }) => (
    <Box key={type} style={{ gap: GROUP_GAP }}>
      <TopicSectionTitle>{title}</TopicSectionTitle>
      <Box paddingHorizontal="pageGutter" style={{ gap: 10 }}>
        {markets.map((market) => (
          <CategoryMarketRow
            key={market.id}
            market={market}
            tone="crypto"
            showCategory={false}
            onPress={() => openMarket(market)}
            onTrade={(side) => openTrade(market, side)}
          />
        ))}
      </Box>
    </Box>
  ));
}

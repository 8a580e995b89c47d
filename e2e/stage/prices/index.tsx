import { memo, useEffect } from 'react';

import { FeedList } from '@/features/feed/FeedList';
import { mapActiveMarketRow } from '@/market/mappers';
import type { DisplayMarket } from '@/market/types';
import { useMarketEntity } from '@/api/useLiveMarks';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { MarketCard } from '@/ui/cards/MarketCard';
import { Box } from '@/ui/primitives';

const MARKETS = Array.from({ length: 30 }, (_, index) =>
  mapActiveMarketRow({
    marketNo: `M${index}`,
    title: `Will it rain in Mumbai before ${index + 1} o'clock?`,
    status: 'open',
    yesRealtimePrice: '5',
  }),
);

/** How often each card was drawn, for the benchmark to read. */
const draws: Record<string, number> = {};
Object.assign(globalThis, { draws });

const LiveCard = memo(function LiveCard({ market }: { market: DisplayMarket }) {
  const live = useMarketEntity(market);
  useEffect(() => {
    draws[market.id] = (draws[market.id] ?? 0) + 1;
  });
  return (
    <Box testID={market.id}>
      <MarketCard market={live} />
    </Box>
  );
});

const renderCard = ({ item }: { item: DisplayMarket }) => <LiveCard market={item} />;

/** As many market cards as a phone ever has mounted, with live prices, in the list of the app's long pages. */
export default function Prices() {
  return (
    <Box flex={1} padding="pageGutter">
      <CatalogRealtimeHost />
      <FeedList
        data={MARKETS}
        keyExtractor={({ id }) => id}
        renderItem={renderCard}
        drawDistance={10_000} // all of them
      />
    </Box>
  );
}

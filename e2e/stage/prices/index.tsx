import { memo, useEffect } from 'react';
import { ScrollView } from 'react-native';

import { mapActiveMarketRow } from '@/market/mappers';
import type { DisplayMarket } from '@/market/types';
import { useMarketEntity } from '@/market/useLiveMarks';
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

/** As many market cards as a phone ever has mounted, with live prices. */
export default function Prices() {
  return (
    <ScrollView style={{ flex: 1 }}>
      <CatalogRealtimeHost />
      <Box padding="pageGutter" gap="space3">
        {MARKETS.map((market) => (
          <LiveCard key={market.id} market={market} />
        ))}
      </Box>
    </ScrollView>
  );
}

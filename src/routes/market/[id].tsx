import { Redirect, useLocalSearchParams } from 'expo-router';
import { useMemo } from 'react';

import { MarketDetailScreen } from '@/features/market-detail/MarketDetailScreen';
import { provisionalMarket } from '@/features/market-detail/provisionalMarket';

/** A market opens with what the app knows of it already; its own answer comes later. */
export default function MarketRoute() {
  const { id } = useLocalSearchParams<{ id: string | string[] }>();
  const marketNo = Array.isArray(id) ? id[0] : id;
  const known = useMemo(() => (marketNo ? provisionalMarket(marketNo) : null), [marketNo]);
  if (!known) return <Redirect href="/(tabs)" />;
  return <MarketDetailScreen key={marketNo} {...known} />;
}

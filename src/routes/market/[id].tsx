import { Redirect } from 'expo-router';
import { useMemo } from 'react';

import { MarketDetailScreen } from '@/features/market-detail/MarketDetailScreen';
import { provisionalMarket } from '@/features/market-detail/provisionalMarket';
import { useFirstParams } from '@/navigation/useFirstParams';

/** A market opens with what the app knows of it already; its own answer comes later. */
export default function MarketRoute() {
  const { id, chosen = id } = useFirstParams<'id' | 'chosen'>();
  const known = useMemo(() => (chosen ? provisionalMarket(chosen) : null), [chosen]);
  if (!known) return <Redirect href="/(tabs)" />;
  return <MarketDetailScreen key={id} {...known} />;
}

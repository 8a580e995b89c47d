/*
 * Shows how a market was resolved, or goes to the tabs when no resolution is found.
 */
import { Redirect, useLocalSearchParams } from 'expo-router';

import { MarketResolvedScreen } from '@/features/market-detail/MarketResolvedScreen';
import { getMockMarketResolution } from '@/market/mockMarkets';

/**
 * Just these two exact values mean a loss: `won=0` gives false, while `won=1` or no `won` gives
 * true.
 */
const LOST = ['0', 'false'];

export default function MarketResolvedRoute() {
  const { id, won = '' } = useLocalSearchParams<{ id: string; won?: string }>();
  const resolution = id ? getMockMarketResolution(id, !LOST.includes(won)) : undefined;
  return resolution ? <MarketResolvedScreen resolution={resolution} /> : <Redirect href="/(tabs)" />;
}

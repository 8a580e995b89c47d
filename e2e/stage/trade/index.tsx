/*
 * Lists up to eight active markets, each with its card, the user's activity in it and a button
 * that opens the trade sheet for selling. The query string picks the market, theme and language;
 * the markets come from the API and are mapped before they are filtered.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { ScrollView } from 'react-native';

import { useListActiveMarketsQuery } from '@/api/markets';
import { store } from '@/core/store';
import { setTheme } from '@/core/store/preferences';
import { changeAppLocale } from '@/i18n';
import { mapActiveMarketRow } from '@/market/mappers';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { Button } from '@/ui/buttons/Button';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { MarketCard } from '@/ui/cards/MarketCard';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { Box, Card } from '@/ui/primitives';

/** Markets to trade, with what the user has in each: `/?market=10512&theme=dark&locale=hi`. */
export default function TradePage() {
  const {
    market: wanted,
    theme,
    locale,
  } = useLocalSearchParams<{ market?: string; theme?: 'dark' | 'light'; locale?: string }>();
  // Each setting is applied only when its parameter is there, so an address without them leaves
  // the stored theme and the current language as they are.
  useEffect(() => {
    if (theme) store.dispatch(setTheme(theme));
    if (locale) void changeAppLocale(locale);
  }, [theme, locale]);
  const { openTrade } = useTradeSheet();
  const { data } = useListActiveMarketsQuery({ limit: 100, offset: 0 });
  // Empty until the query has data. `wanted` is compared with the mapped id and must be among the
  // 100 rows asked for; without it every row passes, and the page draws the first 8.
  const markets = (data?.data ?? []).map(mapActiveMarketRow).filter(({ id }) => !wanted || id === wanted);
  return (
    <MarketActivityProvider>
      <ScrollView>
        <Box padding="pageGutter" gap="space3" backgroundColor="surfacePage" minHeight={852}>
          {markets.slice(0, 8).map((market) => (
            <Card key={market.id} padding="cardPadding" gap="space3">
              <MarketCard market={market} onTrade={(side) => openTrade(market, side)} />
              <MarketActivitySection market={market} />
              <Button
                size="sm"
                variant="secondary"
                title="Sell all"
                onPress={() => openTrade(market, 'yes', null, null, null, 'sell')}
              />
            </Card>
          ))}
        </Box>
      </ScrollView>
    </MarketActivityProvider>
  );
}

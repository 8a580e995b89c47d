/*
 * Draws the market, event, position, order book, promo and settings cards on one scrolling page,
 * with data chosen to strain them: over-long texts, images that don't load, empty books, a zero
 * profit and a large loss. Variants are made by spreading a mock and replacing a few fields, so
 * the shared mocks stay unchanged. Presses that are recorded replace the text at the top, which
 * therefore shows just the latest one, such as `open` or a side followed by the market's id.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';

import type { PromoPlacement } from '@/api/releases';
import { MOCK_MARKETS, MOCK_ORDER_BOOK, MOCK_POSITION } from '@/market/mockMarkets';
import { useTheme } from '@/theme/theme';
import { EventCard } from '@/ui/cards/EventCard';
import { MarketCard } from '@/ui/cards/MarketCard';
import { MarketCardSkeleton } from '@/ui/cards/MarketCardSkeleton';
import { OrderBook } from '@/ui/cards/OrderBook';
import { PositionCard } from '@/ui/cards/PositionCard';
import { PromoBannerCarousel } from '@/ui/cards/PromoBannerCarousel';
import { SectionHeader } from '@/ui/cards/SectionHeader';
import { SettingsMenuRow, SettingsValueRow } from '@/ui/cards/SettingsMenuRow';
import { Box, Text } from '@/ui/primitives';

/**
 * Used for titles, labels, values and a banner's body, to show how each place wraps or cuts a text
 * too long for it.
 */
const LONG =
  'Will the question that somebody wrote in five times as many words as anybody would read come true?';

/**
 * Fills in a whole placement, so a caller names just the fields it is about. `more` is spread last
 * and wins over the defaults: `banner(2, { clickUrl: null })` keeps the title `Banner 2` but loses
 * the link `/`.
 */
const banner = (id: number, more: Partial<PromoPlacement>): PromoPlacement => ({
  id,
  title: `Banner ${id}`,
  body: 'A few words about it',
  imageUrl: null,
  countdownLabel: null,
  countdownEndsAtMs: null,
  ctaLabel: null,
  ctaUrl: null,
  clickUrl: '/',
  displayPath: null,
  showFrequency: 'once',
  updatedAt: '',
  ...more,
});
/**
 * Long texts, then nothing to open, then an image that should fail, as nothing normally listens on
 * port 1. The second carousel gets `slice(1, 2)`, which is banner 2 alone, so a single banner is
 * shown too.
 */
const BANNERS = [
  banner(1, { title: LONG, body: LONG }),
  banner(2, { clickUrl: null }),
  banner(3, { imageUrl: 'http://localhost:1/gone.png' }),
];

/**
 * Both event cards start from this. The first takes it as it is, without a banner; the second puts
 * in a failing image address and a null start.
 */
const event = {
  status: 'closing',
  eventType: 'general_event',
  title: 'Inflation > 5% in March CPI print',
  bannerUrl: null,
  startsAt: '2026-08-03T14:30:00.000Z',
  tradeVolume: '600000.00',
};

export default function Cards() {
  const { colors } = useTheme();
  const [log, setLog] = useState('');
  // Drives the push notifications row. The device access row has the same setter but is disabled
  // with a fixed `false`, so it doesn't follow this state.
  const [alerts, setAlerts] = useState(true);
  // 2.5 hours after the first render (9e6 ms = 9000 s). The lazy initialiser runs once, so the
  // closing time stays put; worked out in the body, it would slip forward with each press that
  // changes `log`.
  const [closesAtIso] = useState(() => new Date(Date.now() + 9e6).toISOString());
  const [first, second, third] = MOCK_MARKETS;
  // With fewer than three mock markets the page stays blank, where the rail below would fail on
  // reading `id` of an undefined market. The check stands after the hooks, which must run in the
  // same order on every render.
  if (!first || !second || !third) return null;

  return (
    <ScrollView style={{ backgroundColor: colors.surfacePage }}>
      <Text testID="log">{log}</Text>
      <PromoBannerCarousel banners={BANNERS} padded />
      <PromoBannerCarousel banners={BANNERS.slice(1, 2)} padded />
      <SectionHeader title="Markets" subtitle="What people trade now" onSeeAll={() => setLog('all')} />
      <Box paddingHorizontal="pageGutter" gap="space3">
        {MOCK_MARKETS.map((market) => (
          <MarketCard
            key={market.id}
            market={{ ...market, closesAtIso }}
            onPress={() => setLog(`open ${market.id}`)}
            onTrade={(side) => setLog(`${side} ${market.id}`)}
          />
        ))}
        <MarketCard
          market={{
            ...second,
            id: 'long',
            kind: 'event',
            title: LONG,
            status: 'suspended',
            statusLabel: 'Paused by the exchange until the result is known',
            tag: 'A rather long category',
            imageUrl: 'http://localhost:1/gone.png',
            trades: 1,
          }}
        />
        <MarketCardSkeleton />
      </Box>
      <SectionHeader title="Rail" dense />
      <ScrollView horizontal contentContainerStyle={{ gap: 12, paddingHorizontal: 16 }}>
        {[first, { ...second, title: LONG }].map((market) => (
          <View key={market.id} style={{ width: 272 }}>
            <MarketCard market={market} layoutMode="rail" />
          </View>
        ))}
        <View style={{ width: 272 }}>
          <MarketCardSkeleton layoutMode="rail" />
        </View>
      </ScrollView>
      <SectionHeader title="Compact" dense />
      <Box flexDirection="row" gap="space2" paddingHorizontal="pageGutter" height={220}>
        <View style={{ flex: 2, height: 220 }}>
          <MarketCard market={{ ...second, closesAtIso }} layoutMode="compact" />
        </View>
        <View style={{ flex: 1, height: 220 }}>
          <MarketCardSkeleton layoutMode="compact" />
        </View>
      </Box>
      <SectionHeader title="Positions" dense />
      <Box paddingHorizontal="pageGutter" gap="space3">
        <PositionCard position={MOCK_POSITION} chancePct={62} potentialPayout={800} onPress={() => {}} />
        <PositionCard
          position={{ ...MOCK_POSITION, pnl: 0, unrealizedPnl: 0, side: 'no', title: LONG }}
          chancePct={50}
        />
        <PositionCard
          position={{ ...MOCK_POSITION, shares: 10, pnl: 40 }}
          invested={0}
          potentialPayout={100}
          isClosed
          settled="won"
        />
        <PositionCard
          position={{ ...MOCK_POSITION, pnl: -123456.5, side: 'no' }}
          isClosed
          marketStatus={4}
          settled="lost"
          settledLabel="Settled on 3 Aug"
        />
      </Box>
      <SectionHeader title="Events" dense />
      <Box flexDirection="row" gap="space3" paddingHorizontal="pageGutter">
        <View style={{ flex: 3 }}>
          <EventCard event={event} layoutMode="rail" onPress={() => {}} />
        </View>
        <View style={{ flex: 2 }}>
          <EventCard event={{ ...event, bannerUrl: 'http://localhost:1/gone.png', startsAt: null }} />
        </View>
      </Box>
      <SectionHeader title="Order book" dense />
      <Box paddingHorizontal="pageGutter" gap="space3">
        <OrderBook contract={MOCK_ORDER_BOOK} />
        <OrderBook contract={{ ...MOCK_ORDER_BOOK, buy: { ...MOCK_ORDER_BOOK.buy, asks: [] } }} size="mini" />
        <OrderBook contract={{ ...MOCK_ORDER_BOOK, buy: { bids: [], asks: [] } }} />
      </Box>
      <SectionHeader title="Settings" dense />
      <Box margin="pageGutter" borderRadius="lg" backgroundColor="surfaceCard">
        <SettingsMenuRow icon="wallet" label="Bank" value="HDFC ••1234" onPress={() => setLog('bank')} />
        <SettingsMenuRow icon="info" label={LONG} value={LONG} valueColor="yes700" />
        <SettingsMenuRow
          icon="bell"
          label="Push notifications"
          toggle={{ value: alerts, onValueChange: setAlerts }}
        />
        <SettingsMenuRow
          icon="lock"
          label="Device access"
          isLast
          toggle={{ value: false, onValueChange: setAlerts, disabled: true }}
        />
      </Box>
      <Box padding="pageGutter">
        <SettingsValueRow label="Entry fee" value="₹49" />
        <SettingsValueRow label={LONG} value={LONG} />
      </Box>
    </ScrollView>
  );
}

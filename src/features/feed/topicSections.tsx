/** The two parts of a topic, on its page of the explore tab and on its own screen. */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import type { DisplayMarket, EventRow } from '@/market/types';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useResponsive, useTheme } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import { CategoryEventCard } from './CategoryEventCard';
import { CategoryMarketRow } from './CategoryMarketRow';
import { TopicSectionTitle } from './topicPageKit';

/** One event takes the page's width; several stand side by side. */
export function EventsSection({ events }: { events: readonly EventRow[] }) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  // In the rail a card is as wide as the smaller of wp(86) and rs(360), so the second is a ceiling
  // however large the first grows.
  const { rs, wp } = useResponsive();
  const { openEvent } = useNavigationGuard();
  // With no events `first` is undefined, with one `others` is empty, and from two on the rail is
  // drawn. The rail maps over `events`, not `others`, so the first card is in it too.
  const [first, ...others] = events;
  // An empty list leaves out the title as well. The check stands below the hooks, which have to
  // run at every render.
  if (!first) return null;
  return (
    <Box gap="space3">
      <TopicSectionTitle>{t('explore.categoryEvents')}</TopicSectionTitle>
      {others.length === 0 ? (
        <Box paddingHorizontal="pageGutter">
          <CategoryEventCard event={first} onPress={() => openEvent(first.eventNo)} />
        </Box>
      ) : (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={{ gap: rs(12), paddingHorizontal: spacing.pageGutter }}
        >
          {events.map((event) => (
            <Box key={event.eventNo} width={Math.min(wp(86), rs(360))}>
              <CategoryEventCard event={event} fill onPress={() => openEvent(event.eventNo)} />
            </Box>
          ))}
        </ScrollView>
      )}
    </Box>
  );
}

/**
 * The caller gives the markets in the order in which they are to stand; nothing here sorts or
 * filters them.
 */
interface MarketsProps {
  markets: readonly DisplayMarket[];
  /** Between the title and the markets. */
  children?: ReactNode;
}

/**
 * Unlike the events above, this part draws its title and children even when there are no markets,
 * so a caller who wants nothing there has to leave the whole section out.
 */
export function MarketsSection({ markets, children }: MarketsProps) {
  const { t } = useTranslation();
  const { openMarket } = useNavigationGuard();
  // A row has two ways out: a press on it opens the market, while its trade action hands the
  // chosen side to the trade sheet and stays on this screen.
  const { openTrade } = useTradeSheet();
  return (
    <Box gap="space3">
      <TopicSectionTitle>{t('explore.categoryMarkets')}</TopicSectionTitle>
      {children}
      <Box paddingHorizontal="pageGutter" style={{ gap: 10 }}>
        {markets.map((market) => (
          <CategoryMarketRow
            key={market.id}
            market={market}
            onPress={() => openMarket(market)}
            onTrade={(side) => openTrade(market, side)}
          />
        ))}
      </Box>
    </Box>
  );
}

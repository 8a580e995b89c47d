/*
 * Lays out a home tab with a hero, category icons, banners, a featured market, a row of events and
 * a list of top markets. The last three get constants as their data and callbacks from here: taps
 * go out through the navigation guard, trades through the trade sheet. The chosen category is the
 * one piece of state held here, and it goes to the icon row alone, so choosing another leaves the
 * markets and events as they are.
 */
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { searchHref } from '@/navigation/links';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs, useTheme } from '@/theme/theme';
import { HomeScreenBanners } from '@/ui/cards/PromoBannerCarousel';
import { TabScreen } from '@/ui/frames/TabScreen';
import { Box } from '@/ui/primitives';

import { HOME_DESIGN_CATEGORIES } from '../homeCategories';
import { HomeCategoryIconRow } from '../HomeCategoryIconRow';
import { HomeExploreHeroPromo } from '../HomeExploreHeroPromo';
import { estimateHomeExploreExpandedChromeBody, HomeExploreStickyChrome } from '../HomeExploreStickyChrome';
import { EventCarousel } from './EventCarousel';
import { HomeFeaturedMarketCard } from './FeaturedMarketCard';
import {
  HOME_EVENT_CAROUSEL_ITEMS,
  HOME_FEATURED_EVENT_SUBTITLE,
  HOME_FEATURED_MARKET,
  HOME_TOP_MARKETS,
} from './homePreviewData';
import { HomeTopMarketsSection } from './HomeTopMarketsSection';

/**
 * Kept outside the component so that the sticky header gets the same array on each render; a
 * literal in the JSX would be a new prop every time.
 */
const NO_PLACEHOLDERS: string[] = [];

/** A design of the home tab with fixed content. The explore screen gives way to it while its switch is on. */
export function HomeExploreScreen() {
  // The header's estimated height is this inset plus the estimate for its body, taken without
  // categories and tags because none are passed to the header here.
  const { top } = useSafeAreaInsets();
  const rs = useRs();
  const { colors, layout } = useTheme();
  const [categoryId, setCategoryId] = useState('all');
  const { openMarket, openEvent, push } = useNavigationGuard();
  const { openTrade } = useTradeSheet();
  // Serves both onPress and onDetails of the card, so the two open the same market.
  const openFeatured = () => openMarket(HOME_FEATURED_MARKET);
  return (
    <TabScreen
      showHeader={false}
      statusBarFillColor={colors.surfacePage}
      statusBarFillColorScrolled={colors.surfaceCard}
      overlayHeader={<HomeExploreStickyChrome searchPlaceholders={NO_PLACEHOLDERS} />}
      overlayHeaderEstimatedHeight={
        top + estimateHomeExploreExpandedChromeBody(rs, { hasCategories: false, hasTags: false })
      }
    >
      <HomeExploreHeroPromo />
      <HomeCategoryIconRow
        categories={HOME_DESIGN_CATEGORIES}
        activeId={categoryId}
        onCategoryPress={({ id }) => setCategoryId(id)}
      />
      <HomeScreenBanners />
      <Box style={{ gap: layout.exploreSectionGap, marginTop: layout.exploreSectionGap }}>
        <Box paddingHorizontal="pageGutter">
          <HomeFeaturedMarketCard
            market={HOME_FEATURED_MARKET}
            eventSubtitle={HOME_FEATURED_EVENT_SUBTITLE}
            onPress={openFeatured}
            onDetails={openFeatured}
            onTrade={(side) => openTrade(HOME_FEATURED_MARKET, side)}
          />
        </Box>
        <EventCarousel events={HOME_EVENT_CAROUSEL_ITEMS} onOpenEvent={openEvent} />
        <Box paddingHorizontal="pageGutter">
          <HomeTopMarketsSection
            items={HOME_TOP_MARKETS}
            onPressMarket={openMarket}
            onSeeAll={() => push(searchHref())}
          />
        </Box>
      </Box>
    </TabScreen>
  );
}

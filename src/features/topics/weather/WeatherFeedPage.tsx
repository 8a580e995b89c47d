/*
 * Turns one shared read of the weather cities into a scrolling list of cards. The cities are
 * narrowed by region, then by the home search, and the hot ones are put in front; what is left
 * feeds both the list and the empty state. The same read gives the region counts for the chips.
 * The scroll position and the top of the list go down to each card.
 */
import { useCallback, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import type { WeatherCity } from '@/api/sports';
import { filterBySearchText, isSearchActive, useHomeSearchQuery } from '@/features/feed/feedSearch';
import { useTopicRefreshControl } from '@/features/feed/topicPageKit';
import { TopicPageScroll } from '@/features/feed/TopicPageScroll';
import { useTopicPageScroll } from '@/features/feed/useTopicPageScroll';
import { useInFront } from '@/navigation/useInFront';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs, useTheme } from '@/theme/theme';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { Box } from '@/ui/primitives';

import { CardSkeletons } from '../CardSkeletons';
import { ExplorePathBanners } from '../ExplorePathBanners';
import type { TopicPageProps } from '../topicFeed';
import { useRefreshing } from '../useRefreshing';
import { useWeatherCities } from './useWeatherCities';
import { WeatherCityCard } from './WeatherCityCard';
import { WeatherRegionChips } from './WeatherRegionChips';
import {
  effectiveWeatherRegion,
  filterCitiesByRegion,
  pinHotCitiesFirst,
  type WeatherRegion,
  weatherRegionCounts,
} from './weatherRegions';

/**
 * The search looks at these two texts, so a city can be found by its country too.
 */
const textsOf = ({ name, country }: WeatherCity) => [name, country];

/** The weather of the cities that there are markets about. */
export function WeatherFeedPage({ contentTopPadding, scrollY, isActive }: TopicPageProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const { layout } = useTheme();
  // An inactive page hands skipToken to the query, so it asks for nothing.
  const { cities, loading, error, refetch } = useWeatherCities(isActive);
  const isInFront = useInFront();

  // The raw choice, where null stands for all cities. It is kept even when its region drops out of
  // the data.
  const [selected, setSelected] = useState<WeatherRegion | null>(null);
  const regions = useMemo(() => weatherRegionCounts(cities), [cities]);
  // With "europe" chosen and no European city in the newest answer, this is null and all cities
  // show. Once one is back, "europe" applies again without a new tap.
  const region = effectiveWeatherRegion(selected, regions);
  const searchQuery = useHomeSearchQuery();
  const shown = useMemo(
    () => pinHotCitiesFirst(filterBySearchText(filterCitiesByRegion(cities, region), searchQuery, textsOf)),
    [cities, region, searchQuery],
  );

  // While a refresh runs, the loading flag is held back below, so the skeletons don't replace the
  // list.
  const { refreshing, refresh } = useRefreshing(refetch);
  // The key is the region in effect, not the raw choice, so it also changes when a chosen region
  // loses its cities.
  const { scrollRef, onScroll } = useTopicPageScroll({
    isActive,
    scrollY,
    searchQuery,
    filterKey: region,
    ready: shown.length > 0,
  });
  const refreshControl = useTopicRefreshControl({
    isActive,
    refreshing,
    onRefresh: refresh,
    contentTopPadding,
  });
  // A card's own layout is measured from the Box around the list, so the y of that Box is needed
  // to place it on the page. The padding stands in until the first layout.
  const [listTop, setListTop] = useState(contentTopPadding);
  const { openEvent } = useNavigationGuard();
  const openCity = useCallback(({ eventNo }: WeatherCity) => void openEvent(eventNo), [openEvent]);

  return (
    <TopicPageScroll
      {...{ scrollRef, onScroll, refreshControl, isActive, contentTopPadding }}
      gap={layout.exploreSectionGap}
    >
      <ExplorePathBanners />
      {regions.length > 1 && (
        <WeatherRegionChips regions={regions} selected={region} onSelect={setSelected} />
      )}
      <ScreenState
        loading={loading && !refreshing}
        loadingComponent={<CardSkeletons height={rs(150)} />}
        error={cities.length === 0 ? error : null}
        errorTitle={t('explore.categoryLoadError')}
        onRetry={refetchFailed}
        empty={shown.length === 0}
        emptyTitle={t('explore.searchNoResultsTitle')}
        emptyDescription={t('explore.searchNoResultsBody')}
        emptyComponent={
          isSearchActive(searchQuery) ? undefined : (
            <EmptyStateCard
              icon="cloudSun"
              title={t('weather.emptyTitle')}
              description={t('weather.emptyBody')}
            />
          )
        }
      >
        <Box
          paddingHorizontal="pageGutter"
          style={{ gap: rs(12) }}
          onLayout={({ nativeEvent }) => setListTop(nativeEvent.layout.y)}
        >
          {shown.map((city) => (
            <WeatherCityCard
              key={city.cityId}
              city={city}
              onPress={openCity}
              scrollY={scrollY}
              listTop={listTop}
              animate={isActive && isInFront}
            />
          ))}
        </Box>
      </ScreenState>
    </TopicPageScroll>
  );
}

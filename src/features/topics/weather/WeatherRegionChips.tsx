/*
 * Offers the regions as one group of filter chips, led by a chip for all cities.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { FeedFilterChips } from '@/features/feed/FeedFilterChips';

import type { WeatherRegion, WeatherRegionCount } from './weatherRegions';

interface Props {
  regions: readonly WeatherRegionCount[];
  /**
   * Null marks the chip for all cities.
   */
  selected: WeatherRegion | null;
  onSelect: (region: WeatherRegion | null) => void;
}

export const WeatherRegionChips = memo(function WeatherRegionChips({ regions, selected, onSelect }: Props) {
  const { t } = useTranslation();
  // The first chip has the id null, which matches no region. Selecting it therefore falls through
  // the lookup in onSelect and reports null.
  const groups = useMemo(() => {
    const chips = regions.map(({ region }) => ({ id: region, label: t(`weather.region.${region}`) }));
    return [{ key: 'regions', chips: [{ id: null, label: t('weather.allCities') }, ...chips] }];
  }, [regions, t]);
  return (
    <FeedFilterChips
      groups={groups}
      selectedId={selected}
      onSelect={(id) => onSelect(regions.find(({ region }) => region === id)?.region ?? null)}
    />
  );
});

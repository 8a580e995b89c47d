/*
 * Shows the weather of one city as a card with a single button for all of it. The weather code
 * becomes a condition, which chooses both the pictures and the words, and the readings pass
 * through formatters into a row of figures. The card hands its layout to the viewport hook, and
 * the large picture moves only while that hook finds the card in view and the page allows
 * movement.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import type { SharedValue } from 'react-native-reanimated';

import type { WeatherCity } from '@/api/sports';
import { hotTagOf } from '@/market/categoryList';
import { formatEventType } from '@/market/mappers';
import { useRs } from '@/theme/theme';
import { HotCategoryBadges } from '@/ui/cards/HotCategoryBadges';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { CardButton } from '../CardButton';
import { useInViewport } from './useInViewport';
import { WeatherArt } from './WeatherArt';
import { weatherCondition } from './weatherConditions';
import { formatRain, formatTemp, formatWhole } from './weatherFormats';
import { WeatherGradient } from './WeatherGradient';
import { useWeatherPalette } from './weatherPalette';
import { WeatherStatRow } from './WeatherStatRow';

interface Props {
  city: WeatherCity;
  /**
   * Is given the city, so one function can serve a whole list. A new function at each render of
   * the list would defeat the memo.
   */
  onPress: (city: WeatherCity) => void;
  /**
   * A shared value, so scrolling alone does not render the card again.
   */
  scrollY: SharedValue<number>;
  /** Where the list of cards begins on the page. */
  listTop: number;
  /** Somebody looks at the page; whether at this card, it finds out by itself. */
  animate: boolean;
}

/** The weather of a city now, which leads to its markets. */
export const WeatherCityCard = memo(function WeatherCityCard({
  city,
  onPress,
  scrollY,
  listTop,
  animate,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const colors = useWeatherPalette();
  const { inView, onLayout } = useInViewport(scrollY, listTop);
  const { weather, name } = city;
  const { key: condition } = weatherCondition(weather?.weatherCode);
  // A city may come without weather. The card is still drawn then, with null for day or night and
  // undefined handed to the formatters.
  const art = { condition, isDay: weather?.isDay ?? null };
  // A style given after this spread replaces the one inside it, which is why the texts below name
  // LETTER_ROOM.style again beside their colour.
  const text = { ...LETTER_ROOM, numberOfLines: 1 };
  const hotTag = hotTagOf(city.hotTagSlugs);
  // A palette without a panel says "transparent". The padding is then left out as well, so the
  // figures line up with the rows above.
  const hasPanel = colors.statsPanel !== 'transparent';
  // Of the two pictures only the larger is ever animated; the small one beside the words stays
  // still. The gradient's id carries the city's id, so that cards on one page do not share it. The
  // button's label joins the name and the condition.
  return (
    <Box
      padding="space3"
      gap="space3"
      borderWidth={1}
      borderRadius="lg"
      overflow="hidden"
      onLayout={onLayout}
      style={{ borderColor: colors.border }}
    >
      <WeatherGradient id={`weather-city-grad-${city.cityId}`} />
      {hotTag && <HotCategoryBadges hotTag={hotTag} category={formatEventType('weather').toUpperCase()} />}
      <Box flexDirection="row" alignItems="center" gap="space2">
        <Icon name="mapPin" size={rs(16)} color={colors.icon} />
        <Text variant="bodyStrong" flex={1} {...text} style={[LETTER_ROOM.style, { color: colors.text }]}>
          {name}
        </Text>
        <Text variant="caption" style={{ color: colors.muted }}>
          {t('weather.marketsCount', { count: city.openMarketCount })}
        </Text>
        <Icon name="chevRight" size={rs(16)} color={colors.icon} />
      </Box>
      <Box flexDirection="row" alignItems="center" gap="space2">
        <WeatherArt {...art} size={rs(24)} />
        <Text variant="label" flex={1} {...text} style={[LETTER_ROOM.style, { color: colors.text }]}>
          {t(`weather.${condition}`)}
        </Text>
        <WeatherArt {...art} size={rs(50)} animated={animate && inView} />
      </Box>
      <Box
        borderRadius="md"
        style={
          hasPanel && {
            backgroundColor: colors.statsPanel,
            paddingHorizontal: rs(12),
            paddingVertical: rs(10),
          }
        }
      >
        <WeatherStatRow
          items={[
            { label: t('weather.temperature'), value: formatTemp(weather?.tempC), unit: '°C' },
            { label: t('weather.humidity'), value: formatWhole(weather?.humidityPct, '%') },
            { label: t('weather.cloudCover'), value: formatWhole(weather?.cloudCover, '%') },
            { label: t('weather.rainAmount'), value: formatRain(weather?.rainMm), unit: 'mm' },
          ]}
        />
      </Box>
      <CardButton label={`${name}, ${t(`weather.${condition}`)}`} onPress={() => onPress(city)} />
    </Box>
  );
});

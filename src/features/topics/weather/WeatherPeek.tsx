/*
 * Shows one city's weather in a floating peek, small as a bubble and large as a card. Both are
 * built from the same city and share artOf, so their pictures agree. Figures go through the
 * weather formats, which turn a missing reading into NO_VALUE, and the card checks for that value
 * to leave out units and the feels-like line.
 */
import { useTranslation } from 'react-i18next';

import type { WeatherCity } from '@/api/sports';
import { useRs } from '@/theme/theme';
import { FloatingPeek, PEEK_BUBBLE_SIZE } from '@/ui/FloatingPeek';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { WeatherArt } from './WeatherArt';
import { weatherCondition } from './weatherConditions';
import { formatRain, formatTemp, formatWhole, NO_VALUE } from './weatherFormats';
import type { WeatherStat } from './WeatherStatRow';

interface Props {
  city: WeatherCity;
}

/**
 * Handed over as it is, while the sizes inside the bubble and the card go through rs.
 */
const CARD_WIDTH = 236;

/** The weather of a city in a bubble, which opens into a card with its figures. */
export function WeatherPeek({ city }: Props) {
  const { t } = useTranslation();
  return (
    <FloatingPeek
      expandedWidth={CARD_WIDTH}
      labels={{
        show: t('weather.peekShow'),
        hide: t('weather.peekHide'),
        dragHint: t('event.scorePeekDragHint'),
      }}
      bubble={<WeatherPeekBubble city={city} />}
      card={<WeatherPeekCard city={city} />}
    />
  );
}

/**
 * Code 61 with isDay false gives "rain" and false. A city without weather gives "unknown" and
 * null, which artScene draws as a single cloud.
 */
const artOf = ({ weather }: WeatherCity) => ({
  condition: weatherCondition(weather?.weatherCode).key,
  isDay: weather?.isDay ?? null,
});

/**
 * Shows whole degrees: 26.6 reads "27°". Without a reading NO_VALUE stands alone, as the suffix is
 * added to numbers only.
 */
export function WeatherPeekBubble({ city }: Props) {
  const rs = useRs();
  // The content fills a square of the peek's own bubble size, scaled by rs, so art and figure sit
  // in its middle.
  const size = rs(PEEK_BUBBLE_SIZE);
  return (
    <Box alignItems="center" justifyContent="center" style={{ width: size, height: size }}>
      <WeatherArt {...artOf(city)} size={rs(24)} />
      <Text variant="captionStrong" color="textPrimary" fontVariant={['tabular-nums']} numberOfLines={1}>
        {formatWhole(city.weather?.tempC, '°')}
      </Text>
    </Box>
  );
}

/**
 * Each row of PeekStats uses the label as its key, so the three labels within a row must differ.
 */
export function WeatherPeekCard({ city }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { name, country, weather } = city;
  // The condition also serves as a translation key further down, so each condition key, "unknown"
  // included, needs a text under "weather.".
  const art = artOf(city);
  // Formatted before the JSX so that it can be compared with NO_VALUE. A reading of 0 becomes
  // "0.0" and keeps its line; only a missing one drops it.
  const feelsLike = formatTemp(weather?.feelsLikeC);
  return (
    <Box padding="space3" gap="space2">
      <Box flexDirection="row" alignItems="center" gap="space1">
        <Icon name="mapPin" size={rs(14)} color="textSecondary" />
        <Text variant="captionStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
          {country ? `${name}, ${country}` : name}
        </Text>
        <Icon name="chevUp" size={rs(14)} color="textSecondary" />
      </Box>
      <Box flexDirection="row" alignItems="center" gap="space2">
        <Text variant="h1" fontVariant={['tabular-nums']}>
          {formatWhole(weather?.tempC, '°')}
        </Text>
        <Box flex={1} minWidth={0}>
          <Text variant="captionStrong" {...LETTER_ROOM} numberOfLines={1}>
            {t(`weather.${art.condition}`)}
          </Text>
          {feelsLike !== NO_VALUE && (
            <Text variant="meta" {...LETTER_ROOM} numberOfLines={1}>
              {t('weather.feelsLike', { temp: feelsLike })}
            </Text>
          )}
        </Box>
        <WeatherArt {...art} size={rs(30)} />
      </Box>
      <Rule />
      <PeekStats
        items={[
          { label: t('weather.humidity'), value: formatWhole(weather?.humidityPct, '%') },
          { label: t('weather.wind'), value: formatWhole(weather?.windKmh), unit: 'km/h' },
          { label: t('weather.rainAmount'), value: formatRain(weather?.rainMm), unit: 'mm' },
        ]}
      />
      <Rule />
      <Text variant="metaStrong">{t('weather.today')}</Text>
      <PeekStats
        items={[
          { label: t('weather.high'), value: formatTemp(weather?.today?.highC), unit: '°C' },
          { label: t('weather.low'), value: formatTemp(weather?.today?.lowC), unit: '°C' },
          { label: t('weather.rainChance'), value: formatWhole(weather?.today?.rainChancePct, '%') },
        ]}
      />
    </Box>
  );
}

/**
 * Rule and PeekStats are constants declared below the card that uses them. That works because the
 * card reads them when it renders, after the module has run.
 */
const Rule = () => <Box height={1} backgroundColor="surfaceDivider" />;

/** In the theme's own colours: the card lies over other screens. */
const PeekStats = ({ items }: { items: readonly WeatherStat[] }) => (
  <Box flexDirection="row" gap="space1">
    {items.map(({ label, value, unit }) => (
      <Box key={label} flex={1} minWidth={0}>
        <Text variant="footnote" {...LETTER_ROOM} numberOfLines={1}>
          {label}
        </Text>
        <Text variant="captionStrong" fontVariant={['tabular-nums']} numberOfLines={1}>
          {value}
          {unit && value !== NO_VALUE && <Text variant="footnote">{` ${unit}`}</Text>}
        </Text>
      </Box>
    ))}
  </Box>
);

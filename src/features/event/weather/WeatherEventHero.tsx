/*
 * Draws the top of a weather event: a row with the place and the day, then the city's figures or a
 * skeleton while they are awaited. useCity finds the event's city in the list of all cities and
 * keeps the last match for when that list is empty. Being in front is what lets the cities be
 * asked for, and together with the hero being in sight it lets the large picture move. Missing
 * weather is passed down as null, and the figures turn into dashes where they are formatted.
 */
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { WeatherCity } from '@/api/sports';
import { timeFormatter } from '@/core/localTime';
import { readText } from '@/core/read';
import { useInFront } from '@/navigation/useInFront';
import { useWeatherCities } from '@/features/topics/weather/useWeatherCities';
import { WeatherArt } from '@/features/topics/weather/WeatherArt';
import { weatherCondition } from '@/features/topics/weather/weatherConditions';
import { formatRain, formatTemp, formatWhole, NO_VALUE } from '@/features/topics/weather/weatherFormats';
import { WeatherGradient } from '@/features/topics/weather/WeatherGradient';
import { useWeatherPalette } from '@/features/topics/weather/weatherPalette';
import { WeatherStatRow } from '@/features/topics/weather/WeatherStatRow';
import type { EventMetadata } from '@/market/types';
import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { type HeroScroll, useHeroInSight } from '../header/useHeroInSight';

interface Props extends HeroScroll {
  eventNo: string;
  title: string;
  metadata: EventMetadata | null | undefined;
  onBack: () => void;
}

/** The top of a weather event's screen: its city with the weather there now and today. */
export function WeatherEventHero({ eventNo, title, metadata, onBack, ...scroll }: Props) {
  const rs = useRs();
  // The inset goes into the padding and not around the box, so the gradient reaches up behind the
  // status bar.
  const { top } = useSafeAreaInsets();
  const isSeen = useHeroInSight(scroll);
  const isInFront = useInFront();
  const { city, isAwaited } = useCity(eventNo, isInFront);
  // The metadata counts only when the city is not known. Its place name is followed by || and not
  // ??, so that an empty text gives way to the title as well.
  const place = city?.name ?? (readText(metadata?.locationName) || title);
  return (
    <Box
      overflow="hidden"
      style={{ paddingTop: top + rs(4), paddingBottom: rs(18), paddingHorizontal: rs(14), gap: rs(14) }}
    >
      <WeatherGradient id={`weather-event-grad-${eventNo}`} />
      <TopRow
        place={city?.country ? `${place}, ${city.country}` : place}
        localDate={readText(metadata?.localDate)}
        onBack={onBack}
      />
      {isAwaited && !city ? (
        <WeatherSkeleton />
      ) : (
        <Weather weather={city?.weather ?? null} animated={isSeen && isInFront} />
      )}
    </Box>
  );
}

/** Nothing is asked for while nobody looks, and the last answer stays. */
function useCity(eventNo: string, isInFront: boolean) {
  const { cities, loading } = useWeatherCities(isInFront);
  const listed = cities.find((city) => city.eventNo === eventNo);
  const [last, setLast] = useState(listed);
  // An empty list says that nothing is known, not that the city is gone, so the last match steps
  // in. A filled list without the city is an answer: it yields undefined and clears the last match
  // too.
  const isKnown = cities.length > 0;
  // Set while rendering, so React renders again at once and then finds both the same. This settles
  // only if the list keeps its objects between renders; entries rebuilt each time would make it
  // loop.
  if (isKnown && listed !== last) setLast(listed);
  // Out of front no request may be running, so loading alone would not tell that an answer is
  // still to come, and the hero would claim that there is no weather. In front, an empty list that
  // is no longer loading is taken as final.
  return { city: isKnown ? listed : last, isAwaited: !isKnown && (loading || !isInFront) };
}

const formatDay = timeFormatter({ weekday: 'short', day: 'numeric', month: 'short' });

/** A calendar date is the same day everywhere, so it is read at noon of the phone's own. */
function dayLabel(localDate: string): string | null {
  // A bare date would be parsed as midnight UTC, which is still the day before in zones west of
  // it. With a time and no zone it is local, so 2028-01-08 stays 8 January. An empty or unreadable
  // text gives an invalid date, and the row then goes without a day.
  const noon = new Date(`${localDate}T12:00:00`);
  return Number.isNaN(noon.getTime()) ? null : formatDay(noon);
}

interface TopRowProps {
  place: string;
  localDate: string;
  onBack: () => void;
}

function TopRow({ place, localDate, onBack }: TopRowProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const colors = useWeatherPalette();
  const day = useMemo(() => dayLabel(localDate), [localDate]);
  // The place takes the width that is left and is cut to one line, so a long name does not push
  // the day out of the row.
  return (
    <Box flexDirection="row" alignItems="center" gap="space2" style={{ minHeight: rs(36) }}>
      <Pressable
        role="button"
        aria-label={t('common.goBack')}
        hitSlop={8}
        onPress={onBack}
        style={{ width: rs(32), height: rs(32), alignItems: 'center', justifyContent: 'center' }}
      >
        <Reach />
        <Icon name="chevLeft" size={rs(22)} color={colors.icon} />
      </Pressable>
      <Icon name="mapPin" size={rs(18)} stroke={2.2} color={colors.icon} />
      <Text variant="h3" flex={1} numberOfLines={1} style={[LETTER_ROOM.style, { color: colors.text }]}>
        {place}
      </Text>
      {day && (
        <Text variant="caption" numberOfLines={1} style={{ color: colors.muted }}>
          {day}
        </Text>
      )}
    </Box>
  );
}

/** As high as the weather will be, so that the markets below it stay where they are. */
function WeatherSkeleton() {
  const rs = useRs();
  // The real layout is drawn unseen with no weather, and its height carries the block laid over
  // it. This follows the font size and the screen's scale, which a fixed height would not.
  // aria-hidden keeps its dashes from being read aloud.
  return (
    <Box aria-hidden>
      <Box opacity={0} style={{ gap: rs(14) }}>
        <Weather weather={null} animated={false} />
      </Box>
      <SkeletonBlock height="100%" borderRadius="lg" style={StyleSheet.absoluteFill} />
    </Box>
  );
}

interface WeatherProps {
  weather: WeatherCity['weather'];
  animated: boolean;
}

/** A dash stands for each figure that nobody has measured. */
function Weather({ weather, animated }: WeatherProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const colors = useWeatherPalette();
  // One key picks both the picture and the text, so the two can't disagree. Without a code it
  // leads to the text for unavailable weather.
  const { key: condition } = weatherCondition(weather?.weatherCode);
  // Null keeps "not known" apart from false, which would mean night.
  const art = { condition, isDay: weather?.isDay ?? null };
  // Kept in a variable because the dash is tested for below: a sentence around a missing figure
  // would make no sense, so the whole line goes. A value of -2.24 reads -2.2.
  const feelsLike = formatTemp(weather?.feelsLikeC);
  const today = weather?.today;
  // The picture appears twice, and only the large one is told to move. The signs % and ° are
  // handed to the formatter, which drops them when it writes a dash; mm, km/h and °C go to the row
  // as units of their own.
  return (
    <>
      <Box flexDirection="row" alignItems="center" gap="space3">
        <Text
          fontFamily="PlusJakartaSans_800ExtraBold"
          fontSize={rs(56)}
          lineHeight={rs(62)}
          fontVariant={['tabular-nums']}
          numberOfLines={1}
          style={{ color: colors.text }}
        >
          {formatWhole(weather?.tempC, '°')}
        </Text>
        <Box flex={1} minWidth={0} gap="space1">
          <Box flexDirection="row" alignItems="center" gap="space2">
            <WeatherArt {...art} size={rs(26)} />
            <Text
              variant="labelStrong"
              flex={1}
              numberOfLines={2}
              style={[LETTER_ROOM.style, { color: colors.text }]}
            >
              {t(`weather.${condition}`)}
            </Text>
          </Box>
          {feelsLike !== NO_VALUE && (
            <Text variant="caption" numberOfLines={2} style={[LETTER_ROOM.style, { color: colors.muted }]}>
              {t('weather.feelsLike', { temp: feelsLike })}
            </Text>
          )}
        </Box>
        <WeatherArt {...art} size={rs(96)} animated={animated} />
      </Box>
      <Box borderRadius="md" padding="space3" style={{ backgroundColor: colors.panel }}>
        <WeatherStatRow
          items={[
            { label: t('weather.cloudCover'), value: formatWhole(weather?.cloudCover, '%') },
            { label: t('weather.rainAmount'), value: formatRain(weather?.rainMm), unit: 'mm' },
            { label: t('weather.humidity'), value: formatWhole(weather?.humidityPct, '%') },
            { label: t('weather.wind'), value: formatWhole(weather?.windKmh), unit: 'km/h' },
          ]}
        />
      </Box>
      <Box gap="space2">
        <Text variant="captionStrong" style={{ color: colors.accent }}>
          {t('weather.today')}
        </Text>
        <WeatherStatRow
          items={[
            { label: t('weather.high'), value: formatTemp(today?.highC), unit: '°C' },
            { label: t('weather.low'), value: formatTemp(today?.lowC), unit: '°C' },
            { label: t('weather.rainChance'), value: formatWhole(today?.rainChancePct, '%') },
          ]}
        />
      </Box>
    </>
  );
}

/*
 * Lays out labelled figures in equal columns with a thin divider between neighbours, in the
 * weather card's colours. Its item type also serves the peek card, which draws its figures in
 * theme colours instead.
 */
import { Fragment } from 'react';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { NO_VALUE } from './weatherFormats';
import { useWeatherPalette } from './weatherPalette';

export interface WeatherStat {
  /**
   * Also the key of its column, so labels in one row must be unique.
   */
  label: string;
  /**
   * Already formatted. NO_VALUE here means there is no reading.
   */
  value: string;
  /**
   * Drawn after a space, and left out beside NO_VALUE so that a dash never carries a unit.
   */
  unit?: string;
}

/** Figures of the weather side by side. */
export function WeatherStatRow({ items }: { items: readonly WeatherStat[] }) {
  const rs = useRs();
  const colors = useWeatherPalette();
  return (
    <Box flexDirection="row">
      {items.map(({ label, value, unit }, at) => (
        <Fragment key={label}>
          {at > 0 && <Box width={1} style={{ marginHorizontal: rs(10), backgroundColor: colors.divider }} />}
          <Box flex={1} minWidth={0}>
            <Text variant="meta" style={[LETTER_ROOM.style, { color: colors.accent }]} numberOfLines={1}>
              {label}
            </Text>
            <Text
              variant="labelStrong"
              fontVariant={['tabular-nums']}
              style={[LETTER_ROOM.style, { color: colors.text }]}
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.7}
            >
              {value}
              {unit && value !== NO_VALUE && (
                <Text variant="meta" style={{ color: colors.muted }}>
                  {` ${unit}`}
                </Text>
              )}
            </Text>
          </Box>
        </Fragment>
      ))}
    </Box>
  );
}

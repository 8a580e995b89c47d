/*
 * Draws the banner at the head of the copy trading page: a title and subtitle beside a small
 * chart. The chart is built from constants in drawing units, and only its outer size is scaled to
 * the screen.
 */
import { useTranslation } from 'react-i18next';
import Svg, { Path, Rect } from 'react-native-svg';

import { useRs, useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

export function CopyHeroBanner() {
  const { t } = useTranslation();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      padding="space4"
      borderRadius="lg"
      backgroundColor="secondary50"
    >
      <Box flex={1} gap="space1">
        <Text variant="h3">{t('copy.heroTitle')}</Text>
        <Text variant="caption">{t('copy.heroSubtitle')}</Text>
      </Box>
      <GrowthDrawing />
    </Box>
  );
}

/**
 * These are also the `viewBox`, so bars and lines keep their plain coordinates whatever `rs` makes
 * of the size.
 */
const WIDTH = 96;
const HEIGHT = 64;
const FLOOR = 60;
/**
 * `y` is the top of a bar and its height is `FLOOR - y`, so 38, 28 and 16 give heights of 22, 32
 * and 44, all standing on 60. `x` serves as the key too and must differ from bar to bar.
 */
const BARS = [
  { x: 4, y: 38, color: 'secondary100' },
  { x: 26, y: 28, color: 'secondary200' },
  { x: 48, y: 16, color: 'actionYes500' },
] as const;
/**
 * The rising line and its arrowhead: the corner of the second path, 88 6, is where the first one
 * ends, so both must move together.
 */
const TREND = ['M8 30 L34 18 L58 24 L88 6', 'M76 6 L88 6 L88 18'];

function GrowthDrawing() {
  const { colors } = useTheme();
  const rs = useRs();
  return (
    <Svg width={rs(WIDTH)} height={rs(HEIGHT)} viewBox={`0 0 ${WIDTH} ${HEIGHT}`} aria-hidden>
      {BARS.map(({ x, y, color }) => (
        <Rect key={x} x={x} y={y} width={16} height={FLOOR - y} rx={3} fill={colors[color]} />
      ))}
      {TREND.map((line) => (
        <Path
          key={line}
          d={line}
          fill="none"
          stroke={colors.actionYes600}
          strokeWidth={3}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ))}
    </Svg>
  );
}

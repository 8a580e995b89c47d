import Svg, { Path } from 'react-native-svg';

import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import { Box, Text } from '../primitives';

interface GaugeTone {
  fill: ColorToken;
  text: ColorToken;
}

/** The colours of a YES chance, in percent. */
export function gaugeTone(pct: number): GaugeTone {
  if (pct < 30) return { fill: 'actionNo500', text: 'actionNo700' };
  if (pct < 60) return { fill: 'warning500', text: 'warning700' };
  return { fill: 'actionYes500', text: 'actionYes700' };
}

const WIDTH = 48;
const HEIGHT = 28;
const CENTER = 24;
const RADIUS = 20;
const STROKE = 3.5;

/** Over the top, from the left end to the given share of the half circle. */
function arc(share: number): string {
  const angle = Math.PI * (1 - share);
  const x = CENTER + RADIUS * Math.cos(angle);
  const y = CENTER - RADIUS * Math.sin(angle);
  return `M${CENTER - RADIUS} ${CENTER}A${RADIUS} ${RADIUS} 0 0 1 ${x.toFixed(2)} ${y.toFixed(2)}`;
}

const TRACK = arc(1);

/** A small half circle that fills with the YES chance. */
export function ProbGauge({ pct }: { pct: number }) {
  const rs = useRs();
  const { colors, textVariants } = useTheme();
  const shown = Math.min(100, Math.max(0, Math.round(pct)));
  const tone = gaugeTone(shown);
  const size = { width: rs(WIDTH), height: rs(HEIGHT) };
  return (
    <Box {...size} flexShrink={0}>
      <Svg
        {...size}
        viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
        fill="none"
        strokeWidth={STROKE}
        strokeLinecap="round"
      >
        <Path d={TRACK} stroke={colors.neutral200} />
        {shown > 0 && <Path d={arc(shown / 100)} stroke={colors[tone.fill]} />}
      </Svg>
      <Box position="absolute" left={0} right={0} top={rs(9)}>
        <Text
          variant="metaStrong"
          color={tone.text}
          textAlign="center"
          fontVariant={['tabular-nums']}
          allowFontScaling={false} // larger letters would not fit under the arc
        >
          {shown}
          <Text fontSize={rs(7)} lineHeight={textVariants.metaStrong.lineHeight} color={tone.text}>
            %
          </Text>
        </Text>
      </Box>
    </Box>
  );
}

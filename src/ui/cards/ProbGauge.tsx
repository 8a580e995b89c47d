import { createContext, memo, use } from 'react';
import Svg, { Path } from 'react-native-svg';

import type { ColorToken } from '@/theme/palette';
import { type Theme, useRs, useTheme } from '@/theme/theme';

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

/** The chance goes straight to what shows it, so that a tick draws no frames. */
const Chance = createContext(0);

/** A small half circle that fills with the YES chance. */
export const ProbGauge = ({ pct }: { pct: number }) => (
  <Chance value={Math.min(100, Math.max(0, Math.round(pct)))}>
    <Gauge />
  </Chance>
);

const Gauge = memo(function Gauge() {
  const rs = useRs();
  const theme = useTheme();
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
        <Path d={TRACK} stroke={theme.colors.neutral200} />
        <Filled colors={theme.colors} />
      </Svg>
      <Box position="absolute" left={0} right={0} top={rs(9)}>
        <Figure signSize={rs(7)} signLineHeight={theme.textVariants.metaStrong.lineHeight} />
      </Box>
    </Box>
  );
});

function Filled({ colors }: Pick<Theme, 'colors'>) {
  const pct = use(Chance);
  return pct > 0 && <Path d={arc(pct / 100)} stroke={colors[gaugeTone(pct).fill]} />;
}

function Figure({ signSize, signLineHeight }: { signSize: number; signLineHeight?: number }) {
  const pct = use(Chance);
  const color = gaugeTone(pct).text;
  return (
    <Text
      variant="metaStrong"
      color={color}
      textAlign="center"
      fontVariant={['tabular-nums']}
      allowFontScaling={false} // larger letters would not fit under the arc
    >
      {pct}
      <Text fontSize={signSize} lineHeight={signLineHeight} color={color}>
        %
      </Text>
    </Text>
  );
}

import { memo, useId } from 'react';
import { Defs, LinearGradient, Stop } from 'react-native-svg';

import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

import { AnimatedCircle, AnimatedPath } from './animatedShapes';
import { useMorphingLine } from './useMorphingLine';

interface Props {
  /** Coordinates of at least two points. */
  xs: readonly number[];
  ys: readonly number[];
  /** Where the area under the line ends. */
  baseY: number;
  morphMs: number;
  curved: boolean;
  color: ColorToken;
  thickness: number;
  filled: boolean;
  /** A dot at its end. */
  dotted: boolean;
}

/** The line of a chart, to be put into its drawing. Apart from the chart, so that picking points leaves it alone. */
export const MorphingLine = memo(function MorphingLine({
  xs,
  ys,
  baseY,
  morphMs,
  curved,
  color,
  thickness,
  filled,
  dotted,
}: Props) {
  const ink = useTheme().colors[color];
  // On the web the drawings of all screens share one page, and of two equal names that of a hidden screen may win.
  const gradientId = `velun-line-${color}-${useId()}`;
  const { lineProps, areaProps, dotProps } = useMorphingLine(xs, ys, baseY, morphMs, curved);
  return (
    <>
      {filled && (
        <>
          <Defs>
            <LinearGradient id={gradientId} x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={ink} stopOpacity={0.22} />
              <Stop offset="1" stopColor={ink} stopOpacity={0} />
            </LinearGradient>
          </Defs>
          <AnimatedPath animatedProps={areaProps} fill={`url(#${gradientId})`} />
        </>
      )}
      <AnimatedPath
        animatedProps={lineProps}
        stroke={ink}
        strokeWidth={thickness}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
      {dotted && <AnimatedCircle animatedProps={dotProps} r={3.5} fill={ink} />}
    </>
  );
});

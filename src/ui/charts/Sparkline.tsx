/*
 * Draws a series as a small SVG line, with a tint below it unless fill is off. The values lose
 * their gaps, are thinned out and become coordinates in a box 100 units wide, and one path string
 * made from these serves both the line and the tint. It measures nothing, since the SVG stretches
 * the box.
 */
import { useId } from 'react';
import Svg, { Defs, LinearGradient, Path, type PathProps, Stop } from 'react-native-svg';

import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

import { withoutGaps } from './chartMath';
import {
  downsampleSparklinePoints,
  smoothPathFromCoords,
  sparklineCoords,
  straightPathFromCoords,
} from './sparklinePath';

interface Props {
  /** Oldest first. */
  points: readonly number[];
  color?: ColorToken;
  height?: number;
  /** Tints the area under the line. */
  fill?: boolean;
  strokeDasharray?: PathProps['strokeDasharray'];
  smooth?: boolean;
  maxPoints?: number;
}

const VIEW_WIDTH = 100; // stretched to the container

/** A small still chart that says how something went, without any figures. */
export function Sparkline({
  points,
  color = 'yes500',
  height = 36,
  fill = true,
  strokeDasharray,
  smooth = false,
  maxPoints = 0,
}: Props) {
  const ink = useTheme().colors[color];
  const gradientId = `spark-${color}-${useId()}`; // drawings on the web share their names
  const values = downsampleSparklinePoints(withoutGaps(points), maxPoints);
  // Reached when the series holds no finite number at all. It has to stay below the hooks, which
  // must run in every render.
  if (values.length === 0) return null;

  const inset = smooth ? 8 : 3;
  const coords = sparklineCoords(values, VIEW_WIDTH, height, inset);
  // The smooth curve gets the same inset as its limits: at height 36 these are 8 and 28. The tint
  // appends both bottom corners to this string, so it must begin at the left end and stay open.
  const line = smooth
    ? smoothPathFromCoords(coords, undefined, { min: inset, max: height - inset })
    : straightPathFromCoords(coords);
  return (
    <Svg width="100%" height={height} viewBox={`0 0 ${VIEW_WIDTH} ${height}`} preserveAspectRatio="none">
      {fill && (
        <>
          <Defs>
            <LinearGradient id={gradientId} x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={ink} stopOpacity={0.18} />
              <Stop offset="1" stopColor={ink} stopOpacity={0} />
            </LinearGradient>
          </Defs>
          <Path d={`${line} L ${VIEW_WIDTH} ${height} L 0 ${height} Z`} fill={`url(#${gradientId})`} />
        </>
      )}
      <Path
        d={line}
        stroke={ink}
        strokeWidth={1.5}
        vectorEffect="non-scaling-stroke" // the stretched box would thicken every steep part
        strokeLinecap="round"
        strokeLinejoin="round"
        strokeDasharray={strokeDasharray}
        fill="none"
      />
    </Svg>
  );
}

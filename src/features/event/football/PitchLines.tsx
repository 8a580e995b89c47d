/*
 * Draws the pitch as one SVG: turf stripes, outline, halfway line and circle, then the markings of
 * both ends. Everything is in units of a 100 by 180 drawing that is stretched over the surrounding
 * view.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { footballPitch } from '@/features/sports/kit/footballPitch';

/** The units of the drawing. */
export const PITCH_WIDTH = 100;
/**
 * FootballPitch takes its aspect ratio from these two numbers.
 */
export const PITCH_HEIGHT = 180;

const MIDDLE = PITCH_HEIGHT / 2;
/**
 * Ten bands of 18 fill the 180 units. The odd ones are painted, from 18–36 up to 162–180, and the
 * view's own turf colour shows between them.
 */
const BAND = 18;
const STRIPES = [1, 3, 5, 7, 9];
const { line, turfStripe } = footballPitch;

/** The markings, over the whole of the view around. */
export const PitchLines = memo(function PitchLines() {
  // The drawing is stretched without keeping its ratio, so circles stay round only in a view of
  // 100 to 180.
  return (
    <Svg
      aria-hidden
      width="100%"
      height="100%"
      viewBox={`0 0 ${PITCH_WIDTH} ${PITCH_HEIGHT}`}
      preserveAspectRatio="none"
      fill="none"
      stroke={line}
      strokeWidth={0.45}
      style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
    >
      {STRIPES.map((band) => (
        <Rect key={band} y={band * BAND} width={PITCH_WIDTH} height={BAND} fill={turfStripe} stroke="none" />
      ))}
      <Rect x={2} y={2} width={96} height={176} />
      <Path d={`M2 ${MIDDLE}H98`} />
      <Circle cx={50} cy={MIDDLE} r={13} />
      <Circle cx={50} cy={MIDDLE} r={0.7} fill={line} />
      <End />
      <End isBottom />
    </Svg>
  );
});

/** One goal's markings. */
function End({ isBottom = false }: { isBottom?: boolean }) {
  // Mirrors a top position to the bottom end. A rectangle is placed by its upper edge, so its
  // height is subtracted too: at(2, 28) is 2 at the top and 180 - 2 - 28 = 150 at the bottom.
  const at = (y: number, height = 0) => (isBottom ? PITCH_HEIGHT - y - height : y);
  // The arc belongs to a circle of radius 12 around the spot at 20. Mirroring reverses its bend,
  // so the sweep flag flips to keep it curving towards the middle.
  return (
    <>
      <Rect x={21} y={at(2, 28)} width={58} height={28} />
      <Rect x={36} y={at(2, 10)} width={28} height={10} />
      <Circle cx={50} cy={at(20)} r={0.7} fill={line} />
      <Path d={`M43.4 ${at(30)}A12 12 0 0 ${isBottom ? 1 : 0} 56.6 ${at(30)}`} />
    </>
  );
}

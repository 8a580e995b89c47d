/*
 * Draws a round stepped platform from ellipses and paths in fixed coordinates. It returns bare
 * shapes, so it has to be placed inside an Svg. Later shapes cover earlier ones, which is why the
 * floor rings come first, then the tiers from the lowest and widest up, and last the rings on the
 * top face.
 */
import { memo } from 'react';
import { Defs, Ellipse, G, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';

import { useTheme } from '@/theme/theme';

/**
 * The middle of all the ellipses: the widest one reaches from 416 - 398 = 18 to 814. The orb has
 * its own constant of the same value, and both must change together to stay aligned.
 */
const CX = 416;

/**
 * The front edge of an ellipse, drawn from its left end to its right. The sweep flag 0 takes the
 * arc through the bottom: for the lowest tier from 86 to 746, passing 1544 + 90 = 1634.
 */
const lowerHalf = (cy: number, rx: number, ry: number) =>
  `M${CX - rx} ${cy}A${rx} ${ry} 0 0 0 ${CX + rx} ${cy}`;

/** The side of a round tier, as high as `wall`. */
export const ellipseWallPath = (cx: number, cy: number, rx: number, ry: number, wall: number) =>
  `M${cx - rx} ${cy}A${rx} ${ry} 0 0 0 ${cx + rx} ${cy}v${wall}A${rx} ${ry} 0 0 1 ${cx - rx} ${cy + wall}Z`;

/** From the floor up. */
const TIERS = [
  { cy: 1544, rx: 330, ry: 90, wall: 26 },
  { cy: 1508, rx: 266, ry: 72, wall: 26 },
  { cy: 1474, rx: 208, ry: 56, wall: 22 },
];

/**
 * Takes no props, so a parent's render does not repeat it; a theme change does. Within a tier the
 * face is painted over the wall's upper part. The second tier's wall ends in front at 1508 + 72 +
 * 26 = 1606, still on the lowest face, whose edge is at 1634.
 */
export const FuturisticPlatform = memo(function FuturisticPlatform() {
  const { splashPlatform, splashPlatformEdge, splashBackdropDeep, splashGlow } = useTheme().colors;
  // Without `fill: 'none'` a ring would be filled black, the SVG default, and hide what lies
  // beneath.
  const outline = { cx: CX, fill: 'none' };
  return (
    <>
      <Defs>
        <LinearGradient id="splashWall" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={splashPlatformEdge} stopOpacity={0.85} />
          <Stop offset="0.14" stopColor={splashPlatformEdge} stopOpacity={0.4} />
          <Stop offset="0.45" stopColor={splashPlatform} />
          <Stop offset="1" stopColor={splashBackdropDeep} />
        </LinearGradient>
        <RadialGradient id="splashFace" cx="0.5" cy="0.42" fx="0.5" fy="0.42" r="0.62">
          <Stop offset="0" stopColor={splashPlatform} />
          <Stop offset="1" stopColor={splashBackdropDeep} />
        </RadialGradient>
      </Defs>
      <Ellipse
        {...outline}
        cy={1592}
        rx={398}
        ry={110}
        stroke={splashPlatformEdge}
        strokeWidth={3}
        opacity={0.35}
      />
      <Ellipse
        {...outline}
        cy={1578}
        rx={364}
        ry={100}
        stroke={splashPlatformEdge}
        strokeWidth={2}
        opacity={0.55}
      />
      <Ellipse {...outline} cy={1566} rx={348} ry={95} stroke={splashGlow} strokeWidth={1.5} opacity={0.35} />
      {TIERS.map(({ cy, rx, ry, wall }) => (
        <G key={cy}>
          <Path d={ellipseWallPath(CX, cy, rx, ry, wall)} fill="url(#splashWall)" />
          <Ellipse cx={CX} cy={cy} rx={rx} ry={ry} fill="url(#splashFace)" />
          <Ellipse
            {...outline}
            cy={cy}
            rx={rx}
            ry={ry}
            stroke={splashPlatformEdge}
            strokeWidth={2}
            opacity={0.85}
          />
          <Path
            d={lowerHalf(cy, rx, ry)}
            fill="none"
            stroke={splashGlow}
            strokeWidth={4}
            strokeLinecap="round"
            opacity={0.45}
          />
        </G>
      ))}
      <Ellipse
        {...outline}
        cy={1470}
        rx={150}
        ry={40}
        stroke={splashPlatformEdge}
        strokeWidth={1.5}
        opacity={0.5}
      />
      <Ellipse
        {...outline}
        cy={1466}
        rx={104}
        ry={28}
        stroke={splashPlatformEdge}
        strokeWidth={1}
        opacity={0.3}
      />
    </>
  );
});

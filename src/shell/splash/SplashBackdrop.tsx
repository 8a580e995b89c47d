/*
 * Paints the scenery behind the splash: a vertical sky, three soft glows, faint curved lines from
 * both sides and scattered dots. It returns bare SVG elements, so it must stand inside an Svg
 * whose viewBox is the splash canvas, in whose units the numbers here are given. Colours come from
 * the theme, while shapes and opacities are fixed.
 */
import { memo } from 'react';
import { Circle, Defs, Ellipse, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';

import { useTheme } from '@/theme/theme';

import { SPLASH_REF_HEIGHT, SPLASH_REF_WIDTH } from './useSplashLayout';

/** Lines that come in from a side and run down past the platform. */
const LEFT_FLOWS = [
  'M-40 1180C180 1140 330 1340 210 1650',
  'M-40 1240C190 1200 346 1390 230 1680',
  'M-40 1300C200 1260 362 1440 250 1700',
  'M-40 1360C210 1320 378 1490 270 1720',
];
/**
 * These start at x 872, 40 units beyond the canvas width of 832, just as the left ones start at
 * -40, so the line ends stay out of sight.
 */
const RIGHT_FLOWS = [
  'M872 1150C660 1110 520 1330 630 1640',
  'M872 1210C668 1170 538 1380 645 1670',
  'M872 1270C676 1230 556 1430 660 1700',
  'M872 1330C684 1290 574 1480 678 1725',
];

/** x, y, radius and opacity. */
const PARTICLES = [
  [128, 1102, 3, 0.5],
  [268, 1052, 2, 0.35],
  [352, 1148, 4, 0.7],
  [300, 1268, 2.5, 0.45],
  [236, 1420, 3, 0.4],
  [520, 1112, 2.5, 0.4],
  [566, 1210, 3.5, 0.6],
  [604, 1330, 2, 0.35],
  [470, 1330, 2.5, 0.5],
  [690, 1052, 2, 0.3],
  [158, 990, 2, 0.3],
  [742, 1420, 2.5, 0.35],
] as const;

/**
 * Without props, memo keeps this large tree from being drawn again with its parent; a change of
 * theme still gets through.
 */
export const SplashBackdrop = memo(function SplashBackdrop() {
  const { colors } = useTheme();
  const { splashBackdrop, splashBackdropDeep, splashGlow, splashGlowAlt, splashHaze } = colors;
  // The radial gradients name no centre or radius and so stretch with the ellipse they fill. Their
  // last stop has opacity 0, without which the ellipses would show a hard rim. The group's opacity
  // multiplies that of its lines: 0.5 times 0.16 leaves 0.08.
  return (
    <>
      <Defs>
        <LinearGradient id="splashSky" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={splashBackdropDeep} />
          <Stop offset="0.42" stopColor={splashBackdrop} />
          <Stop offset="1" stopColor={splashBackdropDeep} />
        </LinearGradient>
        <RadialGradient id="splashCrown">
          <Stop offset="0" stopColor={splashGlow} stopOpacity={0.06} />
          <Stop offset="1" stopColor={splashGlow} stopOpacity={0} />
        </RadialGradient>
        <RadialGradient id="splashFloor">
          <Stop offset="0" stopColor={splashHaze} stopOpacity={0.55} />
          <Stop offset="0.55" stopColor={splashHaze} stopOpacity={0.2} />
          <Stop offset="1" stopColor={splashHaze} stopOpacity={0} />
        </RadialGradient>
        <RadialGradient id="splashCore">
          <Stop offset="0" stopColor={splashGlow} stopOpacity={0.22} />
          <Stop offset="1" stopColor={splashGlow} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect width={SPLASH_REF_WIDTH} height={SPLASH_REF_HEIGHT} fill="url(#splashSky)" />
      <Ellipse cx={416} cy={620} rx={430} ry={300} fill="url(#splashCrown)" />
      <Ellipse cx={416} cy={1520} rx={520} ry={330} fill="url(#splashFloor)" />
      <Ellipse cx={416} cy={1200} rx={330} ry={260} fill="url(#splashCore)" />
      <G opacity={0.5}>
        {[...LEFT_FLOWS, ...RIGHT_FLOWS].map((line, index) => (
          <Path
            key={line}
            d={line}
            fill="none"
            stroke={index < LEFT_FLOWS.length ? splashGlow : splashGlowAlt}
            strokeWidth={1}
            opacity={0.16}
          />
        ))}
      </G>
      {PARTICLES.map(([x, y, radius, opacity]) => (
        <Circle key={`${x} ${y}`} cx={x} cy={y} r={radius} fill={splashGlow} opacity={opacity} />
      ))}
    </>
  );
});

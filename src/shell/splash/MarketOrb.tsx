/*
 * Draws the glowing ball of the splash screen and the rings around it, as two separate pieces for
 * an enclosing Svg. Circles and dots are computed from the shared centre, but the arcs, the zigzag
 * and its arrowhead are written in absolute coordinates. Moving the centre or changing a radius
 * therefore means rewriting those paths too.
 */
import { memo } from 'react';
import { Circle, Defs, Path, RadialGradient, Stop } from 'react-native-svg';

import { useTheme } from '@/theme/theme';

const ORB_CX = 416;
const ORB_CY = 1198;
/**
 * The halo's radius is 82 * 1.75 = 143.5, just inside the outer ring of 148. It begins to fade at
 * half of that, 71.75, still behind the ball.
 */
const ORB_R = 82;
const CENTER = { cx: ORB_CX, cy: ORB_CY };

/** Angle in radians, clockwise, then the radius of the dot's ring and its own. */
const RING_DOTS = [
  [-0.5, 148, 4],
  [0.35, 148, 3],
  [2.1, 122, 3.5],
  [3.6, 148, 3],
  [4.4, 122, 4],
  [5.4, 148, 2.5],
] as const;

/**
 * The arcs retrace parts of the rings: the first starts at 416 - 148 = 268 and ends at 1198 + 148
 * = 1346. A dot with angle 0.35 on that ring lands near 555, 1249, below the centre line because y
 * grows downwards. Angles serve as keys and must differ.
 */
export const MarketRings = memo(function MarketRings() {
  const { splashGlow, splashGlowAlt } = useTheme().colors;
  const arc = { fill: 'none', strokeLinecap: 'round' } as const;
  return (
    <>
      <Circle {...CENTER} r={148} fill="none" stroke={splashGlow} strokeWidth={1.5} opacity={0.3} />
      <Circle {...CENTER} r={122} fill="none" stroke={splashGlowAlt} strokeWidth={1} opacity={0.22} />
      <Circle {...CENTER} r={104} fill="none" stroke={splashGlow} strokeWidth={1} opacity={0.16} />
      <Path
        {...arc}
        d="M268 1198A148 148 0 0 0 416 1346"
        stroke={splashGlow}
        strokeWidth={2.5}
        opacity={0.7}
      />
      <Path
        {...arc}
        d="M538 1198A122 122 0 0 0 478 1303"
        stroke={splashGlowAlt}
        strokeWidth={2}
        opacity={0.55}
      />
      {RING_DOTS.map(([angle, ring, radius]) => (
        <Circle
          key={angle}
          cx={ORB_CX + Math.cos(angle) * ring}
          cy={ORB_CY + Math.sin(angle) * ring}
          r={radius}
          fill={splashGlow}
          opacity={0.75}
        />
      ))}
    </>
  );
});

export const CentralMarketOrb = memo(function CentralMarketOrb() {
  const { splashGlow, splashGlowAlt, splashOrbCore, splashOrbShell, textOnMedia } = useTheme().colors;
  // Open paths are filled too unless told otherwise, so `fill: 'none'` keeps the zigzag a line.
  const stroke = {
    fill: 'none',
    stroke: textOnMedia,
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
  } as const;
  // Stroked twice, pale at 13 and solid at 8, for a soft edge. The arrowhead's corner at 454 1166
  // covers its end, so they move together.
  const zigzag = 'M372 1218L398 1190L418 1210L452 1168';
  return (
    <>
      <Defs>
        <RadialGradient id="splashHalo">
          <Stop offset="0.5" stopColor={splashGlow} stopOpacity={0.45} />
          <Stop offset="0.78" stopColor={splashGlowAlt} stopOpacity={0.22} />
          <Stop offset="1" stopColor={splashGlowAlt} stopOpacity={0} />
        </RadialGradient>
        <RadialGradient id="splashOrb" cx="0.36" cy="0.3" fx="0.36" fy="0.3" r="0.78">
          <Stop offset="0" stopColor={splashOrbCore} />
          <Stop offset="0.55" stopColor={splashOrbCore} stopOpacity={0.85} />
          <Stop offset="1" stopColor={splashOrbShell} />
        </RadialGradient>
      </Defs>
      <Circle {...CENTER} r={ORB_R * 1.75} fill="url(#splashHalo)" />
      <Circle {...CENTER} r={ORB_R} fill="url(#splashOrb)" />
      <Circle {...CENTER} r={ORB_R} fill="none" stroke={splashGlow} strokeWidth={2} opacity={0.9} />
      <Path {...stroke} d="M334 1192A82 82 0 0 1 446 1122" strokeWidth={3} opacity={0.35} />
      <Path {...stroke} d={zigzag} strokeWidth={13} opacity={0.25} />
      <Path {...stroke} d={zigzag} strokeWidth={8} />
      <Path {...stroke} d="M430 1168L454 1166L452 1190" strokeWidth={8} />
    </>
  );
});

/*
 * Draws a decorative picture in theme colours on one fixed grid, which the view box scales to the
 * width asked for. The two cogwheels are worked out as path strings once, when the module loads;
 * the other shapes are written out in the drawing itself. Later shapes cover earlier ones, so the
 * order of the elements matters.
 */
import Svg, { Circle, G, Line, Path, Rect } from 'react-native-svg';

import { useTheme } from '@/theme/theme';

/**
 * 1.2, which is also 254.4 / 212. As long as both agree, the view box fills the picture without an
 * empty margin.
 */
const ASPECT = 240 / 200;
/** The outermost ring is a little higher than the 240 × 200 on which all else is drawn. */
const VIEW = '-7.2 -6 254.4 212';

/** The outline of a cogwheel: each tooth stands on the inner circle and narrows towards the outer one. */
export function gearPath(
  centreX: number,
  centreY: number,
  innerRadius: number,
  outerRadius: number,
  teeth: number,
): string {
  const step = (2 * Math.PI) / teeth;
  // Each corner as a share of a step and a radius. With 8 teeth a step is 45°, so a tooth is 27°
  // wide at its foot and 15.3° at its tip.
  const corners = [
    [-0.3, innerRadius],
    [-0.17, outerRadius],
    [0.17, outerRadius],
    [0.3, innerRadius],
  ] as const;
  const points = Array.from({ length: teeth }, (_tooth, index) =>
    corners.map(([shift, radius]) => {
      // Shifts count from the middle of the tooth, and tooth 0 points to the right, along the x
      // axis.
      const angle = (index + shift) * step;
      const x = centreX + Math.cos(angle) * radius;
      const y = centreY + Math.sin(angle) * radius;
      return `${x.toFixed(2)} ${y.toFixed(2)}`;
    }),
  );
  // The corners follow one another around the wheel, and Z joins the last to the first. The small
  // wheel has 6 × 4 = 24 of them and begins with M78.36 147.98.
  return `M${points.flat().join('L')}Z`;
}

/**
 * The hubs drawn further down repeat these centres as plain numbers, so a wheel and its circles
 * must be moved together.
 */
const SMALL_GEAR = gearPath(66, 152, 13, 18, 6);
const LARGE_GEAR = gearPath(170, 138, 25, 32, 8);

/** A page under repair. */
export function MaintenanceIllustration({ width }: { width: number }) {
  const { brand500, brand600, surfaceCard, surfaceDivider, borderStrong, textSecondary } = useTheme().colors;
  return (
    <Svg
      width={width}
      height={width / ASPECT}
      viewBox={VIEW}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      <Circle cx={120} cy={100} r={92} fill={brand500} opacity={0.1} />
      <Circle
        cx={120}
        cy={100}
        r={104}
        fill="none"
        stroke={brand500}
        strokeOpacity={0.28}
        strokeDasharray="3 7"
        strokeLinecap="round"
      />

      <Rect
        x={34}
        y={34}
        width={172}
        height={112}
        rx={16}
        fill={surfaceCard}
        stroke={borderStrong}
        strokeWidth={1.5}
      />
      {[52, 64, 76].map((x) => (
        <Circle key={x} cx={x} cy={51} r={3.5} fill={borderStrong} />
      ))}
      <Line x1={34} y1={66} x2={206} y2={66} stroke={surfaceDivider} strokeWidth={1.5} />
      <Rect x={52} y={80} width={92} height={8} rx={4} fill={surfaceDivider} />
      <Rect x={52} y={98} width={136} height={8} rx={4} fill={surfaceDivider} />
      <Rect x={52} y={116} width={64} height={8} rx={4} fill={surfaceDivider} />
      <Rect x={52} y={98} width={84} height={8} rx={4} fill={brand500} />

      <Path
        d={SMALL_GEAR}
        fill={brand500}
        fillOpacity={0.4}
        stroke={surfaceCard}
        strokeWidth={2}
        strokeLinejoin="round"
      />
      <Circle cx={66} cy={152} r={5} fill={surfaceCard} />
      <Path d={LARGE_GEAR} fill={brand600} stroke={surfaceCard} strokeWidth={3} strokeLinejoin="round" />
      <Circle cx={170} cy={138} r={11} fill={surfaceCard} />
      <Circle cx={170} cy={138} r={4.5} fill={brand500} />

      <G transform="translate(206 30) rotate(40)">
        <Rect x={-6} width={12} height={28} rx={6} fill={brand500} />
        <Rect x={-2} y={28} width={4} height={22} rx={2} fill={textSecondary} />
        <Rect x={-3.5} y={48} width={7} height={6} rx={1.5} fill={textSecondary} />
      </G>
      <G fill={brand500}>
        <Circle cx={30} cy={110} r={3} opacity={0.5} />
        <Circle cx={214} cy={96} r={2.5} opacity={0.5} />
        <Circle cx={46} cy={26} r={2} opacity={0.4} />
      </G>
    </Svg>
  );
}

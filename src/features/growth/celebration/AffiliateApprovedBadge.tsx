/*
 * Draws the approval badge as one SVG with an icon laid over it. The shapes use fixed coordinates
 * in a box of 200 by 150, which the viewBox scales to the width that is asked for. Order matters:
 * glow, confetti, ribbons and leaves come first, so the seal and its disc cover their inner ends,
 * and the tick lies on top.
 */
import { View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  Polygon,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';

import { Icon } from '@/ui/primitives';

/**
 * The size of the drawing and the centre of the seal. Glow, leaves, seal and icon follow the
 * centre; ribbons, confetti and tick have coordinates of their own and would stay behind if it
 * moved.
 */
const [WIDTH, HEIGHT, X, Y] = [200, 150, 100, 66];
const GOLD = '#FFD66B';
/**
 * Left, top, width, height, turn in degrees and colour. Each piece turns about its own middle, and
 * its left and top make its key, so no two may share both.
 */
const CONFETTI = [
  [30, 22, 10, 4, 40, '#F7B733'],
  [160, 18, 11, 4, -30, '#F06A9A'],
  [18, 64, 9, 4, -55, '#F7B733'],
  [176, 58, 9, 3.5, 60, '#E58BD8'],
  [44, 92, 7, 3.5, 20, '#3DDC97'],
  [166, 96, 7, 3.5, -20, '#4FC3F7'],
] as const;

/**
 * For Math.cos and Math.sin; the rotate() of SVG takes degrees, which is why the leaves are kept
 * in those.
 */
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/**
 * Six leaves on the left from 118 to 212 degrees, 18.8 apart, each with a mirror image at 180
 * minus its angle: 118 pairs with 62, and 212 with -32. As y grows downwards, 118 lies at the
 * lower left. The tilt of 20 changes sign with the side.
 */
function laurelLeaves() {
  return Array.from({ length: 6 }, (_, leaf) => 118 + (94 * leaf) / 5).flatMap((angle) => [
    { at: angle, turn: angle - 20 },
    { at: 180 - angle, turn: 180 - angle + 20 },
  ]);
}

/** A seal with eighteen waves. */
const SEAL = Array.from({ length: 145 }, (_, j) => {
  // 144 steps make eight points to a wave; the 145th point closes the ring on the first.
  const t = (2 * Math.PI * j) / 144;
  // Swings between 41.36 and 46.64, so the edge stays outside the disc of 34.32 and inside the
  // leaves' circle of 57.
  const radius = 44 + 2.64 * Math.cos(18 * t);
  return `${(X + radius * Math.cos(t)).toFixed(2)},${(Y + radius * Math.sin(t)).toFixed(2)}`;
}).join(' ');

/**
 * The height follows from the width: 126 wide gives 94.5 high.
 */
export function AffiliateApprovedBadge({ width }: { width: number }) {
  const height = (width * HEIGHT) / WIDTH;
  // In pixels of the screen, not of the drawing, because the icon is a view above the SVG. At a
  // width of 126 it is 33, and its left edge is 63 - 16.5 = 46.5, which centres it on the seal.
  const icon = Math.round(width * 0.26);
  return (
    <View aria-hidden style={{ width, height }}>
      <Svg width={width} height={height} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
        <Defs>
          <RadialGradient id="seal-glow" cx="0.5" cy="0.45" r="0.5">
            <Stop offset="0" stopColor={GOLD} stopOpacity={0.55} />
            <Stop offset="1" stopColor={GOLD} stopOpacity={0} />
          </RadialGradient>
          <LinearGradient id="seal-edge" x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={GOLD} />
            <Stop offset="1" stopColor="#F5B12E" />
          </LinearGradient>
          <LinearGradient id="seal-disc" x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor="#F5B12E" />
            <Stop offset="1" stopColor="#E08A12" />
          </LinearGradient>
        </Defs>
        <Circle cx={X} cy={Y} r={83.6} fill="url(#seal-glow)" />
        {CONFETTI.map(([x, y, w, h, angle, color]) => (
          <Rect
            key={`${x} ${y}`}
            x={x}
            y={y}
            width={w}
            height={h}
            rx={1.5}
            fill={color}
            transform={`rotate(${angle} ${x + w / 2} ${y + h / 2})`}
          />
        ))}
        <Polygon points="76,96 66,140 80,132 90,142 98,104" fill="#E39A1C" />
        <Polygon points="124,96 134,140 120,132 110,142 102,104" fill="#B86F0A" />
        {laurelLeaves().map(({ at, turn }) => {
          // The middle of the leaf, which is also the point it turns about. For 118 degrees that
          // is about 73.24, 116.33.
          const [x, y] = [X + 57 * Math.cos(radians(at)), Y + 57 * Math.sin(radians(at))];
          return (
            <Ellipse
              key={at}
              cx={x}
              cy={y}
              rx={4.2}
              ry={9}
              fill="#F2BE3A"
              transform={`rotate(${turn.toFixed(1)} ${x.toFixed(2)} ${y.toFixed(2)})`}
            />
          );
        })}
        <Polygon points={SEAL} fill="url(#seal-edge)" />
        <Circle cx={X} cy={Y} r={34.32} fill="url(#seal-disc)" />
        <Circle cx={X} cy={Y} r={34.32} fill="none" stroke={GOLD} strokeWidth={2} opacity={0.7} />
        <G>
          <Circle cx={130} cy={96} r={13} fill="#FFFFFF" />
          <Circle cx={130} cy={96} r={10.5} fill="#2EBD59" />
          <Path
            d="M125 96l3.6 3.8l6.6 -7.2"
            stroke="#FFFFFF"
            strokeWidth={2.6}
            strokeLinecap="round"
            strokeLinejoin="round"
            fill="none"
          />
        </G>
      </Svg>
      <View
        style={{
          position: 'absolute',
          left: (width * X) / WIDTH - icon / 2,
          top: (height * Y) / HEIGHT - icon / 2,
        }}
      >
        <Icon name="handshake" size={icon} stroke={2.2} color="textOnMedia" />
      </View>
    </View>
  );
}

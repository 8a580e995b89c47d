/*
 * Draws the two decorative charts of the splash screen, a falling one on the left and a rising one
 * on the right, from fixed coordinates. Both lay a trend line over the candles and nodes over the
 * line, and need an enclosing Svg. As y grows downwards, larger numbers mean a lower price.
 */
import { memo } from 'react';
import { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

import { useTheme } from '@/theme/theme';

/** Top and bottom of the body, then of the wick. */
type Candle = readonly [number, number, number, number];

/**
 * From one candle's left side to the next; with bodies 15 wide, gaps of 11 remain.
 */
const CANDLE_STEP = 26;

/**
 * The wick is painted first and the body over it, centred as 6.5 + 2 + 6.5 = 15. The ninth falling
 * candle starts at 2 + 8 * 26 = 210.
 */
function CandleRail({
  x,
  candles,
  tones,
}: {
  x: number;
  candles: readonly Candle[];
  tones: [string, string];
}) {
  return candles.map(([bodyTop, bodyBottom, wickTop, wickBottom], index) => {
    const left = x + index * CANDLE_STEP;
    // Colours alternate by position and say nothing about up or down.
    const tone = tones[index % 2];
    return (
      <G key={left} opacity={0.52}>
        <Rect x={left + 6.5} y={wickTop} width={2} height={wickBottom - wickTop} fill={tone} opacity={0.55} />
        <Rect x={left} y={bodyTop} width={15} height={bodyBottom - bodyTop} rx={2} fill={tone} />
      </G>
    );
  });
}

/** x, y and radius. */
type TrendNode = readonly [number, number, number];

/**
 * Two pale discs lie under the solid one: radius 10 gives 24, 15 and 10. x is the key, so nodes of
 * one list must not share it.
 */
function TrendNodes({ nodes, color }: { nodes: readonly TrendNode[]; color: string }) {
  return nodes.map(([x, y, radius]) => (
    <G key={x}>
      <Circle cx={x} cy={y} r={radius * 2.4} fill={color} opacity={0.14} />
      <Circle cx={x} cy={y} r={radius * 1.5} fill={color} opacity={0.25} />
      <Circle cx={x} cy={y} r={radius} fill={color} />
    </G>
  ));
}

interface TrendProps {
  /**
   * Names the gradient that the line refers to, so it must be unique within the Svg.
   */
  id: string;
  line: string;
  color: string;
  /** Where it is faint. */
  from: 'left' | 'right';
}

function TrendLine({ id, line, color, from }: TrendProps) {
  // Fractions of the line's own box; swapping them turns the fade round. Both charts are faint at
  // the outer side and full towards the middle.
  const [x1, x2] = from === 'left' ? [0, 1] : [1, 0];
  // Used for two strokes: a wide pale one as a glow, then the thin line.
  const look = { d: line, fill: 'none', stroke: `url(#${id})` };
  return (
    <>
      <Defs>
        <LinearGradient id={id} x1={x1} y1="0" x2={x2} y2="0">
          <Stop offset="0" stopColor={color} stopOpacity={0.35} />
          <Stop offset="1" stopColor={color} stopOpacity={1} />
        </LinearGradient>
      </Defs>
      <Path {...look} strokeWidth={9} opacity={0.18} />
      <Path {...look} strokeWidth={3} />
    </>
  );
}

/**
 * A wick must enclose its body: the first body spans 700 to 800, its wick 684 to 822.
 */
const FALLING: Candle[] = [
  [700, 800, 684, 822],
  [762, 862, 744, 882],
  [802, 890, 786, 906],
  [770, 842, 756, 860],
  [832, 930, 814, 950],
  [870, 940, 856, 958],
  [900, 976, 886, 992],
  [858, 930, 846, 946],
  [930, 1000, 916, 1016],
];
/**
 * Placed by hand on the line, whose path ends at 374 1014 like the last node, so change both
 * together.
 */
const FALLING_NODES: TrendNode[] = [
  [16, 850, 11],
  [189, 932, 13],
  [374, 1014, 8],
];

export const LeftMarketChart = memo(function LeftMarketChart() {
  const { splashChartLine, splashChartAccent, splashGlow } = useTheme().colors;
  return (
    <>
      <CandleRail x={2} candles={FALLING} tones={[splashChartLine, splashChartAccent]} />
      <TrendLine
        id="splashFalling"
        line="M-24 838C60 878 120 902 190 932S322 992 374 1014"
        color={splashGlow}
        from="left"
      />
      <TrendNodes nodes={FALLING_NODES} color={splashGlow} />
    </>
  );
});

const RISING: Candle[] = [
  [880, 944, 866, 958],
  [848, 912, 834, 926],
  [800, 872, 786, 888],
  [820, 882, 804, 896],
  [748, 832, 734, 848],
  [718, 800, 704, 818],
  [688, 772, 676, 788],
];
/**
 * The last node sits at 636 932, where the path, written from right to left, ends.
 */
const RISING_NODES: TrendNode[] = [
  [772, 872, 12],
  [636, 932, 7],
];

export const RightMarketChart = memo(function RightMarketChart() {
  const { splashChartLine, splashGlowAlt } = useTheme().colors;
  return (
    <>
      <CandleRail x={668} candles={RISING} tones={[splashGlowAlt, splashChartLine]} />
      <TrendLine
        id="splashRising"
        line="M856 806C812 848 792 866 760 878S700 902 636 932"
        color={splashGlowAlt}
        from="right"
      />
      <TrendNodes nodes={RISING_NODES} color={splashGlowAlt} />
    </>
  );
});

/*
 * Draws the picture for an empty portfolio in a square of 192 units; the caller's props come after
 * the defaults, so another width and height scale the whole drawing.
 */
import Svg, { Circle, G, Line, Path, Rect, type SvgProps } from 'react-native-svg';

/**
 * Heights of the dashed lines, 32 apart, within the panel that reaches from 32 to 160.
 */
const GUIDES = [64, 96, 128];

/** A line that rises, with a plus at its end. */
export const SvgIllustrationEmptyPortfolio = (props: SvgProps) => (
  <Svg width={192} height={192} viewBox="0 0 192 192" fill="none" {...props}>
    <Rect x={16} y={32} width={160} height={128} rx={20} fill="#EEF4FF" />
    {GUIDES.map((y) => (
      <Line key={y} x1={32} x2={160} y1={y} y2={y} stroke="#B8D0FF" strokeDasharray="3 5" />
    ))}
    <G stroke="#1F4FD1" strokeLinecap="round" strokeLinejoin="round">
      <Path d="M32 132 56 110 80 118 104 86 128 96 160 70" strokeWidth={3} />
      <Circle cx={160} cy={70} r={6} fill="#FFFFFF" strokeWidth={3} />
      <Path d="M156 70h8M160 66v8" strokeWidth={2.5} />
    </G>
  </Svg>
);

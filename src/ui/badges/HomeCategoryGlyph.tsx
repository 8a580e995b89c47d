/*
 * Finds a glyph for a category and draws it in lines. homeCategoryGlyphName turns loose text into
 * a glyph name or null, and the component hands a name to drawing, which returns bare shapes for a
 * 24 by 24 box. The Svg around them sets colour and pen, and shapes inherit these unless they
 * bring their own. The paths of the football are worked out once, when the module loads, and its
 * art is exported for use inside other drawings.
 */
import { memo } from 'react';
import Svg, { Circle, Ellipse, G, Line, Path, Rect, type SvgProps } from 'react-native-svg';

const GLYPHS = ['all', 'cricket', 'football', 'tennis', 'bitcoin', 'youtube', 'weather'] as const;
export type HomeCategoryGlyphName = (typeof GLYPHS)[number];

/** In this order: a category may be named after two subjects. */
const RULES: [RegExp, HomeCategoryGlyphName][] = [
  [/bitcoin|^(btc|crypto)$/, 'bitcoin'],
  [/cricket/, 'cricket'],
  [/football|soccer/, 'football'],
  [/tennis/, 'tennis'],
  [/youtube|^yt$/, 'youtube'],
  [/weather/, 'weather'],
  [/^all_markets$/, 'all'],
];

/** The drawing for a category's id, event type or label. */
export function homeCategoryGlyphName(category: string | null | undefined): HomeCategoryGlyphName | null {
  const text = category?.trim().toLowerCase() ?? '';
  // An exact glyph name wins over the rules, and the first rule that fits wins over later ones.
  // "Soccer League" gives football, "crypto" gives bitcoin, but "crypto news" fits nothing and
  // gives null, because that form must match the whole text.
  return GLYPHS.find((name) => name === text) ?? RULES.find(([form]) => form.test(text))?.[1] ?? null;
}

export const FOOTBALL_BALL_RADIUS = 9.1;
const CENTER = 12;

/**
 * Degrees run clockwise from the top, hence the sine for x and the negative cosine for y, which
 * grows downwards. With radius 3, 0 degrees gives "12 9" and 90 degrees gives "15 12". Rounding to
 * two places keeps the paths short.
 */
const onCircle = (degrees: number, radius: number) => {
  const angle = (degrees * Math.PI) / 180;
  const at = (offset: number) => Number((CENTER + offset * radius).toFixed(2));
  return `${at(Math.sin(angle))} ${at(-Math.cos(angle))}`;
};
/**
 * Five corners, 72 degrees apart, the first at the top. Patch, spokes and rim all use them, so
 * they stay in line with each other.
 */
const CORNERS = [0, 72, 144, 216, 288];
const BALL = {
  patch: `M${CORNERS.map((degrees) => onCircle(degrees, 3)).join('L')}Z`,
  spokes: CORNERS.map((degrees) => `M${onCircle(degrees, 3)}L${onCircle(degrees, 6.9)}`).join(''),
  rim: CORNERS.map((degrees) => {
    // Each rim patch spans 30 degrees of the ball's edge: the corner at 72 runs from 57 to 87. Its
    // point lies at 6.9, where the spoke ends, and the arc has the radius of the ball, so it
    // follows the outline.
    const [from, to] = [degrees - 15, degrees + 15].map((side) => onCircle(side, FOOTBALL_BALL_RADIUS));
    return `M${onCircle(degrees, 6.9)}L${from}A${FOOTBALL_BALL_RADIUS} ${FOOTBALL_BALL_RADIUS} 0 0 1 ${to}Z`;
  }).join(''),
};

/** Draws into the 24 by 24 box of the drawing around it. */
export const FootballBallArt = ({ ink, fill = 'none' }: { ink: string; fill?: string }) => (
  <G stroke={ink} strokeLinecap="round" strokeLinejoin="round">
    <Circle cx={CENTER} cy={CENTER} r={FOOTBALL_BALL_RADIUS} strokeWidth={1.7} fill={fill} />
    <Path d={BALL.patch + BALL.rim} fill={ink} strokeWidth={1} />
    <Path d={BALL.spokes} strokeWidth={1.4} />
  </G>
);

/**
 * Takes any string, as the component does. Only the football needs the colour itself, because it
 * fills its patches; the others draw with the inherited stroke.
 */
function drawing(name: string, color: string) {
  switch (name) {
    case 'all':
      // Four squares, 7 wide, starting at 3 and 14: they end at 10 and 21, which leaves a gap of 4
      // and a margin of 3 on every side.
      return [3, 14].flatMap((x) =>
        [3, 14].map((y) => <Rect key={`${x} ${y}`} x={x} y={y} width={7} height={7} rx={1.5} />),
      );
    case 'cricket':
      return (
        <>
          <Path d="M6.5 14.5 16.4 4.6a2.1 2.1 0 0 1 3 3L9.5 17.5ZM6.5 14.5 3.5 17.5" />
          <Circle cx={18} cy={18} r={2.2} />
        </>
      );
    case 'football':
      return <FootballBallArt ink={color} />;
    case 'tennis':
      return (
        <>
          <G transform="rotate(45 10.5 10.5)">
            <Ellipse cx={10.5} cy={6.2} rx={4.2} ry={5.6} />
            <Path d="M9 1.2v10M12 1.2v10M6.6 4.6h7.8M6.6 7.8h7.8" strokeWidth={1.1} />
            <Path d="M8.6 11.2 10.5 14l1.9-2.8" strokeWidth={1.6} />
            <Line x1={10.5} y1={14} x2={10.5} y2={20} strokeWidth={2} />
          </G>
          <Circle cx={18} cy={18} r={3.2} />
          <Path d="M15.9 15.9a3 3 0 0 1 0 4.2M20.1 15.9a3 3 0 0 0 0 4.2" strokeWidth={1.1} />
        </>
      );
    case 'bitcoin':
      return (
        <>
          <Circle cx={12} cy={12} r={9} />
          <Path
            d="M9.5 7.8h3.4a2.1 2.1 0 0 1 0 4.2H9.5ZM9.5 12h4a2.1 2.1 0 0 1 0 4.2h-4ZM11 6.3v1.5M13 6.3v1.5M11 16.2v1.5M13 16.2v1.5"
            strokeWidth={1.5}
          />
        </>
      );
    case 'youtube':
      return (
        <>
          <Rect x={2.5} y={6} width={19} height={12} rx={3.5} />
          <Path d="M10 9.5v5l4.5-2.5Z" />
        </>
      );
    case 'weather':
      return (
        <>
          <Path d="M7 15.5a4 4 0 0 1-.3-8 5.4 5.4 0 0 1 10.4 1.1 3.5 3.5 0 0 1 .4 6.9Z" />
          <Path d="M8.6 18 7.6 20.5M12.6 18l-1 2.5M16.6 18l-1 2.5" strokeWidth={1.5} />
        </>
      );
    default:
      return <Path d="M5 19 19 5M10 5h9v9" />;
  }
}

interface Props {
  /** A name without a drawing gives an arrow. */
  name: string;
  size: number;
  /** A colour value. */
  color: string;
}

const PEN: SvgProps = { fill: 'none', strokeWidth: 1.9, strokeLinecap: 'round', strokeLinejoin: 'round' };

/**
 * Its props are plain strings and a number, so memo spares a new drawing whenever the parent
 * renders with equal values.
 */
export const HomeCategoryGlyph = memo(function HomeCategoryGlyph({ name, size, color }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" stroke={color} {...PEN}>
      {drawing(name, color)}
    </Svg>
  );
});

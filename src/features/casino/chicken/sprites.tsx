/** The still pictures of the road. Whoever uses them moves them. */
import { memo, type ReactNode } from 'react';
import { View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  G,
  Line,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';

import { Text } from '@/ui/primitives';

/**
 * Shared by outlines, wheels, the flag's dark squares and the shadow of the manhole label, so a
 * change here shows in all of them.
 */
const INK = '#2B2B33';
const GLASS = '#BFE3FF';

/**
 * A gradient for use inside Defs, painted elsewhere through url(#id). The end point picks the
 * direction: (0, 1) runs top to bottom without across, (1, 0) left to right for 'x', and (1, 1)
 * corner to corner for 'xy'.
 */
const Fade = ({ id, from, to, across }: { id: string; from: string; to: string; across?: 'x' | 'xy' }) => (
  <LinearGradient id={id} x1="0" y1="0" x2={across ? '1' : '0'} y2={across === 'x' ? '0' : '1'}>
    <Stop offset="0" stopColor={from} />
    <Stop offset="1" stopColor={to} />
  </LinearGradient>
);

/** The hen, on her way to the right. */
export const ChickenSprite = memo(function ChickenSprite({
  size,
  dazed = false,
}: {
  /**
   * Side of the square picture. The paths use a fixed grid of 100 by 100, so at size 50 a stroke
   * of 1 is half a unit wide.
   */
  size: number;
  /**
   * Swaps the three circles of the open eye for one curved stroke, a closed lid. Nothing else in
   * the picture changes.
   */
  dazed?: boolean;
}) {
  // Later shapes cover earlier ones, so the order is part of the drawing: legs and tail lie behind
  // the body, the wing on it, then neck and head, then comb, wattle and beak, and the eye last.
  // Moving the body to the end would hide the wing and the tops of the legs.
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Defs>
        <RadialGradient id="hen-body" cx="0.55" cy="0.35" rx="0.6" ry="0.65">
          <Stop offset="0" stopColor="#FFFFFF" />
          <Stop offset="0.6" stopColor="#F6F1E8" />
          <Stop offset="1" stopColor="#D9CFBF" />
        </RadialGradient>
        <Fade id="hen-wing" from="#FBF8F2" to="#D6CCBB" />
        <Fade id="hen-tail" from="#E9E1D3" to="#FFFFFF" across="xy" />
        <Fade id="hen-comb" from="#F0453B" to="#B81D17" />
        <Fade id="hen-leg" from="#F2B84B" to="#C98A22" across="x" />
      </Defs>
      <G stroke="url(#hen-leg)" strokeLinecap="round" fill="none">
        <Path d="M45 74L43.1 89M56 74L58.1 89" strokeWidth={3.2} />
        <Path
          d="M43 89L36.5 91.5M43 89L40.5 93.5M43 89L46 93.5M43 89L50 91M58 89L51.8 92M58 89L56 93.5M58 89L61.5 93.5M58 89L65 91"
          strokeWidth={2.2}
        />
      </G>
      <Path
        d="M43.2 79L46 79.4M42.6 84L45.4 84.4M55.2 79.4L58 79M56 84.4L58.8 84"
        stroke="#B47A1C"
        strokeWidth={0.8}
        opacity={0.6}
      />
      <G stroke="#C9BEAC" strokeWidth={0.8} strokeLinejoin="round">
        <Path d="M36 56C24 56 12 50 6 40C18 40 30 44 38 50Z" fill="#EFE8DC" />
        <Path d="M36 53C25 49 13 40 10 28C21 32 32 40 38 48Z" fill="url(#hen-tail)" />
        <Path d="M36 50C29 42 21 32 20 20C29 27 35 36 38 45Z" fill="#FFFFFF" />
        <Path d="M35 57C25 60 14 58 7 52C18 49 29 51 37 54Z" fill="url(#hen-tail)" />
      </G>
      <Path
        d="M27 56C27 43 40 37 52 38C66 39 74 47 74 57C74 69 63 77 50 77C36 77 27 69 27 56Z"
        fill="url(#hen-body)"
        stroke="#CBBFAD"
        strokeWidth={1}
      />
      <Path d="M72 60C70 70 61 76 50 76C60 73 67 68 72 60Z" fill="#D9CFBF" opacity={0.7} />
      <Path
        d="M38 73C41 75 45 76 48 75.5M51 75.5C54 75.5 58 74.5 60 72.5"
        stroke="#D3C8B6"
        strokeWidth={0.9}
        fill="none"
      />
      <Path
        d="M36 55C37 47 47 44 55 47C61 49 63 54 60 59C55 67 41 70 36.5 62C35 60 35 57 36 55Z"
        fill="url(#hen-wing)"
        stroke="#C7BBA8"
        strokeWidth={0.9}
      />
      <Path
        d="M41 53C46 56 53 57 58 55M40 57.5C46 61 52 61.5 57 59.5M41 62C45 65 50 65.5 54 63.5"
        stroke="#C7BBA8"
        strokeWidth={0.9}
        fill="none"
      />
      <Path d="M36.4 60C38 64 41 66.5 45 67C41 68.5 36.5 66 35.6 62Z" fill="#E4DACA" />
      <Path
        d="M58 46C62 42 65 36 66 29C67 22 73 18.8 78 20C83 21.5 85 27 83.5 32C82 38 77 45 71 49C66 51.5 60 50 58 46Z"
        fill="url(#hen-body)"
        stroke="#CBBFAD"
        strokeWidth={1}
      />
      <Path d="M66 41L68.5 43M69 37L71.5 39M71.5 42L73.8 43.6" stroke="#D5CABA" strokeWidth={0.8} />
      <Path
        d="M67.5 21.5C66 16 69 12.5 72 15.5C72.5 10 77.5 8.8 79 14C81.5 11.5 85 14.5 83 20.5C78 18 72 18.5 67.5 21.5Z"
        fill="url(#hen-comb)"
        stroke="#9E1712"
        strokeWidth={0.8}
      />
      <Ellipse cx={78.5} cy={27.5} rx={4.6} ry={4} fill="#E2524A" opacity={0.75} />
      <Path
        d="M80 32.5C83 32 84.5 35 83.8 38C83.2 40.8 79.8 41.4 78.6 38.6C77.8 36.5 78.4 33.5 80 32.5Z"
        fill="url(#hen-comb)"
        stroke="#9E1712"
        strokeWidth={0.7}
      />
      <Path
        d="M83 26.6C86.5 26.4 89 28 90.5 30.2L83.2 30.3Z"
        fill="#E9A63C"
        stroke="#B9791E"
        strokeWidth={0.6}
      />
      <Path
        d="M83.3 30.3L89 30.3C87.5 32 85.3 32.5 83.4 32.2Z"
        fill="#D18C2A"
        stroke="#B9791E"
        strokeWidth={0.6}
      />
      <Circle cx={85} cy={28} r={0.55} fill="#8A5A14" />
      {dazed ? (
        <Path d="M76 27Q78.5 29 81 27" stroke="#3A2A1A" strokeWidth={1.4} strokeLinecap="round" fill="none" />
      ) : (
        <>
          <Circle cx={78.6} cy={27} r={2.3} fill="#D98A1C" stroke="#5A3A12" strokeWidth={0.5} />
          <Circle cx={78.9} cy={27} r={1.25} fill="#1A1208" />
          <Circle cx={79.4} cy={26.4} r={0.45} fill="#FFFFFF" />
        </>
      )}
    </Svg>
  );
});

export type Vehicle = 'car' | 'van' | 'truck';

/** How many times longer it is than wide. */
const LENGTHS: Record<Vehicle, number> = { car: 1.55, van: 1.75, truck: 2.3 };
/**
 * Callers use this to work out how far a car must drive, and CarSprite to size the picture. Both
 * need the same ratio, or the car would not be where its length says: a truck 70 wide is 161 long.
 */
export const carLength = (kind: Vehicle): number => LENGTHS[kind];

interface BoxProps {
  /**
   * In units of the drawing it is placed in, not of the screen.
   */
  at: [x: number, y: number, width: number, height: number];
  r: number;
  fill: string;
  /**
   * Width of the outline; 0, the default, leaves it out.
   */
  line?: number;
  opacity?: number;
}

/**
 * The rounded rectangle from which the cars and the barricade are built. The outline is centred on
 * the edge, so a line of 2.5 reaches 1.25 beyond the box.
 */
const Panel = ({ at: [x, y, width, height], r, fill, line = 0, opacity = 1 }: BoxProps) => (
  <Rect
    x={x}
    y={y}
    width={width}
    height={height}
    rx={r}
    fill={fill}
    opacity={opacity}
    stroke={line > 0 ? INK : 'none'}
    strokeWidth={line}
  />
);

/**
 * A pair for each y, at x 2 to 9 and 51 to 58, which mirror each other about the middle of a 60
 * wide car. A body must be drawn after its wheels: the car's starts at x 6 and leaves only their
 * outer edge in sight.
 */
const Wheels = ({ ys }: { ys: number[] }) =>
  ys.flatMap((y) => [2, 51].map((x) => <Panel key={`${x} ${y}`} at={[x, y, 7, 14]} r={3} fill={INK} />));

/**
 * Two lamps at x 12 to 22 and 38 to 48, again mirrored about 30. They sit near the lower end
 * because the cars drive down the screen.
 */
const Lights = ({ y }: { y: number }) =>
  [12, 38].map((x) => <Panel key={x} at={[x, y, 10, 5]} r={2} fill="#FFF6C9" line={1.5} />);

/**
 * Drawn in a space 60 wide and 60 * LENGTHS high: 93 for the car, 105 for the van, 138 for the
 * truck. A shape must end within that height or it is cut off, so a new length needs a new drawing
 * and the other way round.
 */
const BODIES: Record<Vehicle, (color: string) => ReactNode> = {
  // The body ends at y 89 of 93. The roof, slightly see-through, lies between the rear window and
  // the windscreen, and the windscreen is the lower one.
  car: (color) => (
    <>
      <Wheels ys={[14, 62]} />
      <Panel at={[6, 4, 48, 85]} r={14} fill={color} line={2.5} />
      <Panel at={[12, 18, 36, 16]} r={5} fill={GLASS} line={2} />
      <Panel at={[12, 40, 36, 22]} r={6} fill={color} line={1.5} opacity={0.85} />
      <Panel at={[12, 64, 36, 12]} r={4} fill={GLASS} line={2} />
      <Lights y={82} />
    </>
  ),
  // The body ends at y 102 of 105. A white panel at a quarter opacity lightens the roof whatever
  // the colour, and the only window is the windscreen.
  van: (color) => (
    <>
      <Wheels ys={[16, 76]} />
      <Panel at={[5, 3, 50, 99]} r={10} fill={color} line={2.5} />
      <Panel at={[10, 10, 40, 58]} r={5} fill="#FFFFFF" opacity={0.25} />
      <Panel at={[10, 72, 40, 14]} r={4} fill={GLASS} line={2} />
      <Lights y={93} />
    </>
  ),
  // The cargo box ends at y 88 and the cab starts at 92, so a gap shows between them. Only the cab
  // takes the colour; two pairs of wheels belong to the box and the third to the cab.
  truck: (color) => (
    <>
      <Wheels ys={[12, 50, 104]} />
      <Panel at={[4, 2, 52, 86]} r={6} fill="#F1F1F4" line={2.5} />
      <Path d="M6 30H54M6 58H54" stroke="#E6E4EE" strokeWidth={2} />
      <Panel at={[7, 92, 46, 42]} r={9} fill={color} line={2.5} />
      <Panel at={[12, 104, 36, 14]} r={4} fill={GLASS} line={2} />
      <Lights y={126} />
    </>
  ),
};

/** Seen from above, on its way down the screen. */
export const CarSprite = memo(function CarSprite({
  width,
  kind,
  color,
}: {
  width: number;
  kind: Vehicle;
  color: string;
}) {
  // The viewBox has the same proportions as the picture, so a unit is width / 60 both ways and
  // nothing is stretched or padded.
  const length = carLength(kind);
  return (
    <Svg width={width} height={width * length} viewBox={`0 0 60 ${60 * length}`}>
      {BODIES[kind](color)}
    </Svg>
  );
});

/**
 * Slanted bars as path data, 16 apart and 7 wide, each leaning 10 to the right. For k = 0 it reads
 * M8 27L18 7H25L15 27Z: from the lower left up to 18, across to 25 and down to 15. They keep to y
 * 7 to 27, inside the plank's 6 to 28.
 */
const STRIPES = [0, 1, 2, 3, 4, 5].map(
  (k) => `M${8 + 16 * k} 27L${18 + 16 * k} 7H${25 + 16 * k}L${15 + 16 * k} 27Z`,
);

export const BarricadeSprite = memo(function BarricadeSprite({ width }: { width: number }) {
  // The legs come first so that the plank covers their tops. The plank's outline is drawn a second
  // time without a fill, because the stripes have painted over the first one. The height of 0.42 *
  // width matches the viewBox of 100 by 42.
  return (
    <Svg width={width} height={0.42 * width} viewBox="0 0 100 42">
      <Defs>
        <Fade id="barricade-top" from="#FFD36B" to="#F2A93B" />
      </Defs>
      <Panel at={[12, 24, 10, 16]} r={2} fill="#C9CCD8" line={2} />
      <Panel at={[78, 24, 10, 16]} r={2} fill="#C9CCD8" line={2} />
      <Panel at={[3, 6, 94, 22]} r={4} fill="url(#barricade-top)" line={2.5} />
      <Path d={STRIPES.join('')} fill="#3A3B4A" opacity={0.85} />
      <Panel at={[3, 6, 94, 22]} r={4} fill="none" line={2.5} />
    </Svg>
  );
});

/** Marks the place of a lane, with the lane's number. */
export const ManholeSprite = memo(function ManholeSprite({ size, label }: { size: number; label?: string }) {
  // The lid is taken out of the layout, so the box centres the label alone, right over it. The
  // grooves run from y 20 to 34 and from 66 to 80 and leave the middle free for the number.
  // Without a label only the lid is drawn; a label too wide for one line is shrunk to fit.
  return (
    <View style={{ width: size, height: size, alignItems: 'center', justifyContent: 'center' }}>
      <Svg width={size} height={size} viewBox="0 0 100 100" style={{ position: 'absolute' }}>
        <Circle cx={50} cy={50} r={47} fill="#5D5E68" stroke="#45464F" strokeWidth={4} />
        <Circle cx={50} cy={50} r={39} fill="#6B6C76" stroke="#53545D" strokeWidth={3} />
        {[30, 40, 50, 60, 70].flatMap((x) =>
          [20, 66].map((y) => (
            <Line
              key={`${x} ${y}`}
              x1={x}
              x2={x}
              y1={y}
              y2={y + 14}
              stroke="#55565F"
              strokeWidth={5}
              strokeLinecap="round"
            />
          )),
        )}
      </Svg>
      {label !== undefined && (
        <Text
          variant="diceHeading"
          color="diceOnDark"
          numberOfLines={1}
          adjustsFontSizeToFit
          style={{
            fontSize: 0.22 * size,
            lineHeight: 0.28 * size,
            textShadowColor: INK,
            textShadowRadius: 3,
          }}
        >
          {label}
        </Text>
      )}
    </View>
  );
});

export const FeatherSprite = memo(function FeatherSprite({ size }: { size: number }) {
  // Twice as wide as high, like its viewBox, so size is the length of the feather and not its
  // height.
  return (
    <Svg width={size} height={0.5 * size} viewBox="0 0 40 20">
      <Path d="M2 10Q18 -2 38 8Q20 20 2 10Z" fill="#FFFFFF" stroke="#CFCFD8" strokeWidth={1.5} />
      <Line x1={4} y1={10} x2={34} y2={9} stroke="#CFCFD8" strokeWidth={1.2} />
    </Svg>
  );
});

export const FlagSprite = memo(function FlagSprite({ size }: { size: number }) {
  // The drawing is 50 by 60 in a square box, so it is scaled by size / 60 and centred, with a
  // twelfth of size left free on either side. The dark squares are those with an even row plus
  // column: 0 and 2 in the first row, 1 and 3 in the second. Four columns of 8 and three rows of 7
  // fill the cloth of 32 by 21 exactly.
  return (
    <Svg width={size} height={size} viewBox="0 0 50 60">
      <Rect x={10} y={4} width={4} height={54} rx={2} fill="#9A9AA6" />
      <Rect x={14} y={6} width={32} height={21} fill="#FFFFFF" stroke={INK} strokeWidth={1.5} />
      {[0, 1, 2].flatMap((row) =>
        [0, 1, 2, 3]
          .filter((column) => (row + column) % 2 === 0)
          .map((column) => (
            <Rect
              key={`${row} ${column}`}
              x={14 + 8 * column}
              y={6 + 7 * row}
              width={8}
              height={7}
              fill={INK}
            />
          )),
      )}
    </Svg>
  );
});

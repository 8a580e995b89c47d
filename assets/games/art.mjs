/** The nine games as pictures of one family: flat colours, light from the upper left, a sunburst behind. 300 × 400. */

const [CX, CY] = [150, 178]; // the tile's caption covers what lies below 300
/**
 * Two decimals keep the markup short and turn floating-point dust such as 6e-17, the cosine of
 * 90°, into a plain 0.
 */
const round = (value) => Math.round(value * 100) / 100;
/**
 * Angles are in degrees from the right-hand side and grow clockwise, because SVG's y axis points
 * down: at(90, 10) gives "0 10" and at(-90, 10) gives "0 -10". The result is one "x y" string that
 * goes straight into path data; a caller that needs the two numbers apart must split it at the
 * space.
 */
const at = (angle, radius, x = 0, y = 0) => {
  const turn = (angle * Math.PI) / 180;
  return `${round(x + radius * Math.cos(turn))} ${round(y + radius * Math.sin(turn))}`;
};
/**
 * Joins the pieces with nothing between them, since an array put straight into a template string
 * would leave commas in the markup.
 */
const times = (count, draw) => Array.from({ length: count }, (_, index) => draw(index)).join('');
/**
 * A slice from the centre (x, y) out to an arc. The arc flags "0 1" mean the short way round,
 * clockwise, so `to` must be greater than `from` by less than 180°. In the sunburst each ray spans
 * 15° and the next starts 30° on; its radius of 330 goes beyond the farthest corner, which is
 * about 268 from the centre.
 */
const wedge = (from, to, radius, fill, x = 0, y = 0) =>
  `<path d="M${x} ${y}L${at(from, radius, x, y)}A${radius} ${radius} 0 0 1 ${at(to, radius, x, y)}Z" fill="${fill}"/>`;
/**
 * SVG applies these from right to left: the content is scaled, then turned about its own origin,
 * then moved. Subjects can therefore be drawn around 0 0, and x and y remain in the units of the
 * surrounding drawing whatever the size.
 */
const placed = (x, y, turn, size, content) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})">${content}</g>`;

/** From dark at the edge to light behind the subject. */
const burst = ([dark, mid, light]) => `
  <rect width="300" height="400" fill="${dark}"/>
  ${times(12, (ray) => wedge(ray * 30 + 6, ray * 30 + 21, 330, mid, CX, CY))}
  <circle cx="${CX}" cy="${CY}" r="128" fill="${mid}"/>
  <circle cx="${CX}" cy="${CY}" r="98" fill="${light}"/>`;

/**
 * The tips lie 10 units from the middle, so a size of 1.3 reaches 13. The control points at 1.6
 * pull the sides inwards; larger ones would make the star fatter.
 */
const sparkle = (x, y, size, fill = '#FFFFFF') =>
  placed(
    x,
    y,
    0,
    size,
    `<path d="M0-10Q1.6-1.6 10 0 1.6 1.6 0 10-1.6 1.6-10 0-1.6-1.6 0-10Z" fill="${fill}"/>`,
  );

/**
 * `width` is the radius, not the full width: 104 gives an ellipse 208 wide, with a vertical radius
 * of 16.64.
 */
const shadow = (x, y, width, fill) =>
  `<ellipse cx="${x}" cy="${y}" rx="${width}" ry="${width * 0.16}" fill="${fill}"/>`;

/**
 * Has no fill of its own, so it takes that of the group around it. The coin relies on this to draw
 * it twice, a dark copy lower right and a pale one upper left, which makes the relief look raised.
 */
const MOUNTAINS = '<path d="M-10-30 22 32H-38Z" opacity=".62"/><path d="M11-13 38 32H-18Z"/>';

/** A coin seen a little from its side. */
const coin = (x, y, turn, size, squash = 1) =>
  placed(
    x,
    y,
    turn,
    size,
    `<g transform="scale(${squash} 1)">
      ${times(8, (layer) => `<circle cx="${(8 - layer) * 1.7}" cy="${(8 - layer) * 0.9}" r="72" fill="${layer % 2 === 1 ? '#B96A0C' : '#D98A16'}"/>`)}
      <circle r="72" fill="#FFC933"/><path d="M-72 0A72 72 0 0 1 50.9-50.9L-50.9 50.9A72 72 0 0 1-72 0Z" fill="#FFE07A"/>
      <circle r="56" fill="#F2A71B"/><circle r="53" fill="#FFD04A"/>
      <g fill="#C77A0E" transform="translate(0 2)">${MOUNTAINS}</g><g fill="#FFF3C4" transform="translate(-2 -1)">${MOUNTAINS}</g>
    </g>`,
  );

/**
 * Centres of the pips for each number, as shares of a face's side from 0 to 1. `die` draws in the
 * same unit square and then skews it, so nothing here depends on the size or tilt of a die. The
 * keys end at 6; another number would make `die` throw.
 */
const PIPS = {
  1: [[0.5, 0.5]],
  2: [
    [0.28, 0.28],
    [0.72, 0.72],
  ],
  3: [
    [0.26, 0.26],
    [0.5, 0.5],
    [0.74, 0.74],
  ],
  4: [
    [0.28, 0.28],
    [0.72, 0.28],
    [0.28, 0.72],
    [0.72, 0.72],
  ],
  5: [
    [0.26, 0.26],
    [0.74, 0.26],
    [0.5, 0.5],
    [0.26, 0.74],
    [0.74, 0.74],
  ],
  6: [
    [0.28, 0.22],
    [0.72, 0.22],
    [0.28, 0.5],
    [0.72, 0.5],
    [0.28, 0.78],
    [0.72, 0.78],
  ],
};

/** Its top, left and right faces, each in a square of its own that is laid onto the cube. */
function die(x, y, turn, size, pips, [edge, ...faces], ink) {
  // Cosine and sine of 30°: seen this way, a cube with sides of 1 has a hexagon as its outline,
  // with its corners 1 from the origin.
  const [w, h] = [0.866, 0.5];
  // The six numbers of a matrix say where the square's horizontal side goes, where its vertical
  // side goes, and where its corner 0 0 lands. For the top face the middle (0.5, 0.5) comes to x =
  // 0.433 + 0.433 - 0.866 = 0 and y = -0.25 + 0.25 - 0.5 = -0.5, straight above the centre of the
  // cube.
  const planes = [`${w} ${-h} ${w} ${h} ${-w} ${-h}`, `${w} ${h} 0 1 ${-w} ${-h}`, `${w} ${-h} 0 1 0 0`];
  // Planes, pips and face colours are matched by index, so all three must keep the order top,
  // left, right. The colour list has the edge colour before these three.
  const sides = planes.map(
    (plane, side) => `<g transform="matrix(${plane})">
      <rect x=".03" y=".03" width=".94" height=".94" rx=".17" fill="${faces[side]}"/>
      ${PIPS[pips[side]].map(([u, v]) => `<circle cx="${u}" cy="${v}" r=".105" fill="${ink}"/>`).join('')}</g>`,
  );
  // The hexagon behind the faces shows through the narrow gaps between them as the edges. Its
  // thick, round-jointed stroke softens the corners, and the scale of .94 makes up for it: .94
  // plus half the scaled stroke, .06, comes back to about 1.
  const outline = `<path d="M0-1 ${w}${-h} ${w} ${h} 0 1 ${-w} ${h} ${-w}${-h}Z" fill="${edge}" stroke="${edge}" stroke-width=".13" stroke-linejoin="round" transform="scale(.94)"/>`;
  return placed(x, y, turn, size, outline + sides.join(''));
}

/**
 * Drawn around 0 0 and without a fill, so that `card` can reuse one shape large in the middle and
 * small in two corners, coloured by its group.
 */
const SUITS = {
  heart: '<path d="M0 30C-44 0-34-30-15-30-5-30 0-22 0-17 0-22 5-30 15-30 34-30 44 0 0 30Z"/>',
  spade: '<path d="M0-32C42-4 36 20 17 20 9 20 4 16 2 11L9 32H-9L-2 11C-4 16-9 20-17 20-36 20-42-4 0-32Z"/>',
  diamond: '<path d="M0-34Q12-14 26 0 12 14 0 34-12 14-26 0-12-14 0-34Z"/>',
};
/**
 * Moves to a pivot at 150 340, turns there, and only then goes 162 up, so cards with different
 * turns spread like a hand held at the bottom. With a turn of 0 the middle is at 150 178, the
 * centre of the sunburst; with 29 it is at about 229 198. The second small suit is turned by 180
 * to stand upside down, as on a real card.
 */
const card = (turn, suit, ink) =>
  `<g transform="translate(150 340) rotate(${turn}) translate(0 -162)">
    <rect x="-48" y="-70" width="100" height="144" rx="15" fill="#0A1F66" opacity=".45"/>
    <rect x="-48" y="-70" width="96" height="138" rx="14" fill="#FFFFFF"/>
    <path d="M48 8V54A14 14 0 0 1 34 68H-34A14 14 0 0 1-48 54Z" fill="#E3E9FF"/>
    <g fill="${ink}">${placed(0, 2, 0, 0.92, SUITS[suit])}${placed(-33, -51, 0, 0.3, SUITS[suit])}${placed(33, 49, 180, 0.3, SUITS[suit])}</g>
  </g>`;

/**
 * Discs are painted from the largest to the smallest, each covering the middle of the one before.
 * The pockets are full slices up to 94, of which the disc of 66 leaves only a ring; the dividers
 * start at 58 so that their inner ends are hidden too.
 */
const rouletteWheel = () => {
  const pockets = 24;
  const step = 360 / pockets;
  // Pocket 0 alone is green and the others alternate. Its neighbours 1 and 23 are both red, but
  // with the green between them no two pockets of one colour touch.
  const color = (index) => (index === 0 ? '#27B35A' : index % 2 === 1 ? '#E5313B' : '#232338');
  return placed(
    150,
    180,
    -12,
    1,
    `
    <circle cy="9" r="113" fill="#6B3410"/><circle r="112" fill="#A9571C"/><circle r="104" fill="#FFCB45"/><circle r="98" fill="#7A3A12"/>
    ${times(pockets, (index) => wedge(index * step, (index + 1) * step, 94, color(index)))}
    ${times(pockets, (index) => `<path d="M${at(index * step, 58)}L${at(index * step, 94)}" stroke="#FFCB45" stroke-width="2.4"/>`)}
    <circle r="66" fill="#FFCB45"/><circle r="62" fill="#8C4516"/><circle r="62" fill="#A9571C" clip-path="inset(0 0 50% 0)"/>
    ${times(4, (arm) => `<g transform="rotate(${arm * 90 + 20})"><rect x="-5" y="-50" width="10" height="50" rx="5" fill="#FFCB45"/><circle cy="-48" r="10" fill="#FFE28A"/></g>`)}
    <circle r="23" fill="#E39A1A"/><circle r="19" fill="#FFCB45"/><circle cx="-5" cy="-6" r="8" fill="#FFF0BE"/>
    <circle cx="57" cy="-55" r="12" fill="#10101F" opacity=".45"/><circle cx="54" cy="-59" r="12" fill="#FFFFFF"/><circle cx="57" cy="-56" r="8" fill="#DDE3F5"/><circle cx="51" cy="-62" r="5" fill="#FFFFFF"/>`,
  );
};

/**
 * Clockwise from the top. `prizeWheel` gives each colour a fixed 30°, so there must be twelve, and
 * the last one is next to the first: equal neighbours would look like one wide slice.
 */
const SLICES = [
  '#FFC933',
  '#3D63F5',
  '#21B573',
  '#3D63F5',
  '#A04BE8',
  '#3D63F5',
  '#21B573',
  '#3D63F5',
  '#21B573',
  '#A04BE8',
  '#21B573',
  '#3D63F5',
];
/**
 * Slice 0 runs from -105° to -75°, so its middle is at the top, below the pointer that is painted
 * last. The bulbs sit at -90° and every 30° on, over the middles of the slices rather than the
 * dividers, at 103, within the gold rim between 96 and 110. A circle needs its coordinates apart,
 * hence the splitting of what `at` returns.
 */
const prizeWheel = () => `
  <path d="M112 262H188L206 318H94Z" fill="#5B1480"/><path d="M112 262H150V318H94Z" fill="#7A22A6"/>
  ${placed(
    150,
    176,
    0,
    1,
    `
    <circle cy="7" r="111" fill="#B96A0C"/><circle r="110" fill="#FFC933"/><circle r="96" fill="#8A4B07"/>
    ${SLICES.map((fill, index) => wedge(index * 30 - 105, index * 30 - 75, 93, fill)).join('')}
    ${times(12, (index) => `<path d="M0 0L${at(index * 30 - 105, 93)}" stroke="#FFFFFF" stroke-width="3"/>`)}
    <path d="M-93 0A93 93 0 0 1 93 0Q0-26-93 0Z" fill="#FFFFFF" opacity=".16"/>
    ${times(12, (index) => `<circle cx="${at(index * 30 - 90, 103).split(' ')[0]}" cy="${at(index * 30 - 90, 103).split(' ')[1]}" r="4.6" fill="${index % 2 === 1 ? '#FFF6D2' : '#FF5E7E'}"/>`)}
    <circle cy="3" r="27" fill="#8A4B07"/><circle r="27" fill="#FFFFFF"/><circle r="20" fill="#FF4468"/><circle cx="-5" cy="-6" r="7" fill="#FF9DB1"/>`,
  )}
  <path d="M128 44H172L150 92Z" fill="#B3123A" stroke="#B3123A" stroke-width="8" stroke-linejoin="round"/>
  <path d="M130 42H170L150 84Z" fill="#FF4468" stroke="#FF4468" stroke-width="8" stroke-linejoin="round"/>`;

/**
 * Painted from back to front: the tail and legs come before the body, which hides their upper
 * ends. The grey shade repeats the body's lower contour number by number, so a change to one must
 * be made in the other. The feet end near 184 + 96 × 1.06 = 286, just above the shadow that the
 * picture puts at 290; moving the bird means moving that too.
 */
const chicken = () =>
  placed(
    132,
    184,
    0,
    1.06,
    `
  <path d="M-52 8C-92 4-98-26-86-42-80-30-74-28-68-28-76-40-72-54-62-60-58-44-44-34-34-22Z" fill="#E4E8F5"/>
  <g stroke="#F08A12" stroke-width="8" stroke-linecap="round" stroke-linejoin="round" fill="none">
    <path d="M-14 62L-30 84-46 80M-30 84L-36 95"/><path d="M20 62L34 86 52 84M34 86L44 96"/></g>
  <path d="M-62 8C-62 52-32 72 4 72 44 72 66 46 64 8 62-28 66-80 26-82-8-84-10-44-24-26-34-14-62-22-62 8Z" fill="#FFFFFF"/>
  <path d="M-62 8C-62 52-32 72 4 72 44 72 66 46 64 8 58 36 34 54 0 52-32 50-52 34-62 8Z" fill="#DDE3F3"/>
  <path d="M-34 2C-34 32-8 44 14 34 26 28 28 14 20 6 8 14-12 12-34 2Z" fill="#C9D2EA"/>
  <path d="M4-78C-6-94 6-106 16-98 18-112 36-112 38-98 50-102 56-86 44-76Z" fill="#F0323C"/>
  <path d="M62-50L92-38 62-28Z" fill="#FFB020" stroke="#FFB020" stroke-width="6" stroke-linejoin="round"/><path d="M62-37L92-38 62-28Z" fill="#E88A0C" stroke="#E88A0C" stroke-width="4" stroke-linejoin="round"/>
  <path d="M58-22C72-20 72 2 60 4 50 0 50-18 58-22Z" fill="#F0323C"/>
  <circle cx="36" cy="-48" r="14" fill="#1B1E3D"/><circle cx="41" cy="-53" r="5" fill="#FFFFFF"/><circle cx="32" cy="-42" r="2.6" fill="#FFFFFF"/>
  <path d="M20-70L36-66" stroke="#1B1E3D" stroke-width="5" stroke-linecap="round"/>`,
  );

/**
 * The origin is the middle of the car, not the ground: its wheels end at 39. At a y of 214 and a
 * size of 0.8 that is 245, which fits the shadow drawn at 246.
 */
const car = (x, y, size) =>
  placed(
    x,
    y,
    0,
    size,
    `
  <path d="M-42-4C-40-34-30-38 0-38S40-34 42-4Z" fill="#B71A2B"/><path d="M-32-8C-30-28-24-31 0-31S30-28 32-8Z" fill="#BFE6FF"/><path d="M-32-8C-30-28-24-31-6-31L-18-8Z" fill="#E6F6FF"/>
  <rect x="-52" y="-8" width="104" height="36" rx="13" fill="#F0323C"/><rect x="-52" y="10" width="104" height="18" rx="9" fill="#C91F32"/>
  <circle cx="-36" cy="6" r="9" fill="#FFF3B0"/><circle cx="36" cy="6" r="9" fill="#FFF3B0"/><rect x="-18" y="6" width="36" height="10" rx="5" fill="#7D0F1E"/>
  <rect x="-44" y="24" width="20" height="15" rx="5" fill="#1B1E3D"/><rect x="24" y="24" width="20" height="15" rx="5" fill="#1B1E3D"/>`,
  );

/**
 * Drawn upright with its nose at 0 -100, then turned 42° to the right, which brings the nose to
 * about 236 82. The yellow trail in the picture ends at 118 214, hidden behind the rocket's tail,
 * so a new place or turn needs a new trail. Each light shape is followed by a darker one over its
 * right half.
 */
const rocket = () =>
  placed(
    158,
    168,
    42,
    1.16,
    `
  <path d="M-22 66C-30 96-14 118 0 142 14 118 30 96 22 66Z" fill="#FF6A2B"/><path d="M-13 66C-18 88-8 102 0 118 8 102 18 88 13 66Z" fill="#FFD04A"/>
  <path d="M-28 18C-54 30-56 60-50 78L-22 58Z" fill="#E5313B"/><path d="M28 18C54 30 56 60 50 78L22 58Z" fill="#A8172F"/>
  <path d="M0-100C-34-66-40-20-24 62H24C40-20 34-66 0-100Z" fill="#FFFFFF"/><path d="M0-100C34-66 40-20 24 62H4C20-10 18-66 0-100Z" fill="#CFD6F2"/>
  <path d="M0-100C-17-83-27-64-31-42H31C27-64 17-83 0-100Z" fill="#FF4B55"/><path d="M0-100C17-83 27-64 31-42H13C12-64 8-84 0-100Z" fill="#C91F3B"/>
  <circle cy="-8" r="21" fill="#FFC933"/><circle cy="-8" r="15" fill="#2A2FA8"/><path d="M-15-8A15 15 0 0 1 8-21Z" fill="#7FD4FF"/>
  <rect x="-24" y="54" width="48" height="14" rx="6" fill="#3B2F8F"/><path d="M-5 22H5V74L0 84-5 74Z" fill="#E5313B"/>`,
  );

/**
 * The handle reaches 8 units into the blade, which is painted later and covers the joint. The five
 * bands of the grip start at -116 and go down by 12 to -68, just above the blade at -66.
 */
const bat = () =>
  placed(
    196,
    150,
    38,
    1,
    `
  <rect x="-8" y="-128" width="16" height="70" rx="8" fill="#1C2A6B"/>${times(5, (band) => `<path d="M-8 ${-116 + band * 12}L8 ${-122 + band * 12}" stroke="#5C74E8" stroke-width="4"/>`)}
  <path d="M-9-66H9L26-44V98Q26 116 0 116T-26 98V-44Z" fill="#F3C67B"/><path d="M0-66H9L26-44V98Q26 116 0 116Z" fill="#D99B45"/>
  <path d="M-26-14H26V18H-26Z" fill="#F0323C"/><path d="M0-14H26V18H0Z" fill="#B71A2B"/>`,
  );
/**
 * The stitches follow the seam. Its curve from -10 -65 through the control point 30 0 to -10 65
 * equals x = 10 - 20 × (y / 65)², and 65² / 20 is about 211. For the last stitch y is 55 and x is
 * 10 - 3025 / 211 = -4.34. Whoever bends the seam must work out this formula anew.
 */
const cricketBall = () =>
  placed(
    116,
    214,
    -24,
    1,
    `
  <circle r="66" fill="#A3122A"/><path d="M-66 0A66 66 0 0 1 46-47Q52 26-30 59A66 66 0 0 1-66 0Z" fill="#E5313B"/>
  <path d="M-56-16A58 58 0 0 1-20-54Q-36-38-56-16Z" fill="#FF8A8F"/>
  <path d="M-10-65Q30 0-10 65" stroke="#8C0F24" stroke-width="5" fill="none"/>
  <g stroke="#FFE9C9" stroke-width="4" stroke-linecap="round">${times(11, (stitch) => {
    const y = stitch * 11 - 55;
    const x = round(10 - (y * y) / 211);
    return `<path d="M${x - 14} ${y - 3}L${x - 6} ${y + 2}M${x + 6} ${y + 2}L${x + 14} ${y - 3}"/>`;
  })}</g>`,
  );
/**
 * These coordinates are those of the whole picture, with no `placed` around them. The dark strip
 * starts 6 into each stump and is 5 wide, ending flush with its 11. The second bail turns about
 * its own middle, 101 47, so it seems to fly off.
 */
const stumps =
  () => `${[52, 78, 104].map((x) => `<rect x="${x}" y="64" width="11" height="200" rx="5" fill="#FFD98E"/><rect x="${x + 6}" y="64" width="5" height="200" rx="2" fill="#D99B45"/>`).join('')}
  <rect x="50" y="56" width="32" height="10" rx="5" fill="#FFC933"/><rect x="85" y="42" width="32" height="10" rx="5" fill="#FFC933" transform="rotate(-24 101 47)"/>`;

/**
 * Mirrored around the middle one. `plinkoBoard` centres them by subtracting 2 from the index,
 * which holds for five buckets: their middles are at 54, 102, 150, 198 and 246.
 */
const BUCKETS = ['#FFC933', '#FF7A2B', '#21B5A3', '#FF7A2B', '#FFC933'];
/**
 * Each row has one peg more than the row above and is centred on 150: row 0 has pegs at 127 and
 * 173, row 4 has six from 35 to 265. The path's dashes of 1 with round caps come out as dots, and
 * the ball is painted last to cover the peg it strikes.
 */
const plinkoBoard = () => `
  ${times(5, (row) =>
    times(row + 2, (peg) => {
      const [x, y] = [150 + (peg - (row + 1) / 2) * 46, 92 + row * 38];
      return `<circle cx="${x + 2}" cy="${y + 4}" r="9" fill="#5A0B57" opacity=".55"/><circle cx="${x}" cy="${y}" r="9" fill="#F3D9FF"/><circle cx="${x - 2.5}" cy="${y - 2.5}" r="4" fill="#FFFFFF"/>`;
    }),
  )}
  ${BUCKETS.map((fill, index) => `<g transform="translate(${150 + (index - 2) * 48} 286)"><path d="M-21-14H21L17 26H-17Z" fill="${fill}" stroke="${fill}" stroke-width="4" stroke-linejoin="round"/><path d="M-21-14H21L20-3H-20Z" fill="#3D0640" opacity=".3"/></g>`).join('')}
  <path d="M120 26Q170 30 168 66T196 118" stroke="#FFFFFF" stroke-width="6" stroke-dasharray="1 15" stroke-linecap="round" fill="none" opacity=".9"/>
  <circle cx="201" cy="150" r="25" fill="#5A0B57" opacity=".5"/><circle cx="197" cy="144" r="25" fill="#E39A1A"/><circle cx="195" cy="142" r="22" fill="#FFC933"/><circle cx="188" cy="134" r="9" fill="#FFF0BE"/>`;

/**
 * Each key is the name of the file that `draw.mjs` writes, and its ending decides the format. Each
 * value is only the inside of an SVG of 300 × 400. Later markup covers earlier markup, so the
 * sunburst, which fills the whole picture, must come first, and a shadow goes before what stands
 * on it.
 */
export const ART = {
  'crash-thumbnail.webp': `${burst(['#25147A', '#3420A3', '#4A32CF'])}
    <circle cx="58" cy="80" r="30" fill="#FF9A4D"/><path d="M30 72A30 30 0 0 1 84 66Q52 62 30 72Z" fill="#FFC38A"/><path d="M14 96Q58 94 104 62" stroke="#FFD9B0" stroke-width="7" stroke-linecap="round" fill="none"/>
    <path d="M-10 330Q86 320 118 214" stroke="#FFC933" stroke-width="12" stroke-linecap="round" fill="none"/>
    ${rocket()}${sparkle(256, 240, 1.3)}${sparkle(128, 40, 0.8)}${sparkle(40, 184, 1, '#FFE07A')}${sparkle(206, 292, 0.8, '#FFE07A')}`,
  'dice-thumbnail.webp': `${burst(['#A3121F', '#C41F2B', '#E23B3F'])}${shadow(150, 292, 104, '#7D0B17')}
    ${die(192, 138, 14, 66, [5, 3, 6], ['#FFE9A8', '#FFD75E', '#F2A71B', '#D98A16'], '#7A2A06')}
    ${die(112, 206, -9, 82, [6, 2, 4], ['#FFFFFF', '#FFFFFF', '#E6E1F0', '#C9C2DC'], '#C41F2B')}
    ${sparkle(52, 84, 1.5)}${sparkle(254, 232, 1.1, '#FFE07A')}${sparkle(118, 52, 0.8, '#FFE07A')}`,
  'cointoss-thumbnail.webp': `${burst(['#04625E', '#067D76', '#0C9F93'])}${shadow(150, 300, 70, '#034743')}
    <g stroke="#FFFFFF" stroke-width="7" stroke-linecap="round" fill="none" opacity=".75"><path d="M40 226Q24 168 52 112"/><path d="M262 232Q280 170 250 116"/><path d="M62 246Q52 222 50 196"/><path d="M242 250Q252 226 254 200"/></g>
    ${coin(220, 70, 24, 0.42, 0.5)}${coin(146, 184, -14, 1.16)}${sparkle(74, 74, 1.5)}${sparkle(238, 262, 1.1, '#FFE07A')}`,
  'flush-thumbnail.webp': `${burst(['#12329C', '#1B44C4', '#2F62EE'])}
    ${placed(15, 18, 0, 0.9, `${card(-29, 'spade', '#1B1E3D')}${card(29, 'diamond', '#F0323C')}${card(0, 'heart', '#F0323C')}`)}
    ${sparkle(46, 62, 1.3, '#FFE07A')}${sparkle(256, 56, 1)}${sparkle(150, 44, 0.8)}`,
  'roulette-thumbnail.webp': `${burst(['#0A5233', '#0F6B44', '#178A59'])}${shadow(150, 304, 96, '#063822')}${rouletteWheel()}${sparkle(42, 60, 1.2, '#FFE07A')}${sparkle(262, 292, 0.9)}`,
  'wheel-thumbnail.png': `${burst(['#4A1070', '#641A94', '#8229BD'])}${shadow(150, 318, 84, '#330A50')}${prizeWheel()}${sparkle(38, 56, 1.2, '#FFE07A')}${sparkle(264, 62, 0.9)}`,
  'chicken-thumbnail.png': `${burst(['#0E8FC4', '#1CA4DB', '#49BFEF'])}
    <path d="M0 182Q150 160 300 182V210H0Z" fill="#3DB85C"/><path d="M0 200H300V400H0Z" fill="#4B4F73"/><path d="M0 194H300V206H0Z" fill="#FFF3D6"/>
    ${times(5, (dash) => `<rect x="${dash * 74 - 24}" y="306" width="44" height="10" rx="5" fill="#FFFFFF"/>`)}
    ${shadow(252, 246, 42, '#33365A')}${car(252, 214, 0.8)}${shadow(136, 290, 70, '#33365A')}${chicken()}
    <g stroke="#FFFFFF" stroke-width="7" stroke-linecap="round"><path d="M16 222H38"/><path d="M6 244H42"/><path d="M18 266H46"/></g>${sparkle(44, 58, 1.2)}${sparkle(250, 70, 1, '#FFE07A')}`,
  'zorbat-thumbnail.png': `${burst(['#083B7A', '#0C519F', '#1A6FCB'])}
    <path d="M0 262Q150 236 300 262V400H0Z" fill="#1E9E4F"/><path d="M96 252H204L238 400H62Z" fill="#E8C88A"/>
    ${stumps()}${bat()}${shadow(120, 284, 58, '#9C7A3C')}${cricketBall()}${sparkle(264, 204, 0.9)}${sparkle(30, 44, 1, '#FFE07A')}`,
  'plinko-cover.webp': `${burst(['#8A0F7D', '#A91B97', '#CC33B4'])}${plinkoBoard()}${sparkle(48, 76, 1.3)}${sparkle(254, 66, 1, '#FFE07A')}`,
};

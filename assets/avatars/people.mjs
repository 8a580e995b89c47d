/** Draws the app's premade faces: a head and shoulders for each role, in a box of 240 by 240. */

const SKINS = [
  ['#F6CFAE', '#E3B08B'],
  ['#E8B48C', '#D0956B'],
  ['#CF9468', '#B4784D'],
  ['#AD744B', '#925C37'],
  ['#8A5837', '#714428'],
  ['#643E28', '#4F2E1C'],
];
/**
 * People name their hair by these keys. A key that is missing here would put the word "undefined"
 * into the drawing as a colour.
 */
const HAIR = {
  black: '#231C1F',
  dark: '#3A2822',
  brown: '#6B4429',
  auburn: '#8E3F24',
  blond: '#D9A441',
  grey: '#A9AFBA',
  white: '#E6E9EF',
  teal: '#1E9BA1',
  pink: '#DD5694',
};
/**
 * The dark tone of eyes, mouths and frames. It also serves as the brow colour of people with black
 * hair.
 */
const INK = '#2A2230';

/**
 * The shape helpers return SVG text, so shapes are combined by joining strings, and what comes
 * later in the string lies on top. `more` goes into the tag as it is, for extra attributes.
 */
const path = (d, fill, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`;
const line = (d, stroke, width, more = '') =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
const circle = (x, y, r, fill, more = '') => `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${more}/>`;
const oval = (x, y, rx, ry, fill, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`;
const rect = (x, y, w, h, r, fill, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}" ${more}/>`;
/**
 * Draws the shape where it is and once more mirrored, x becoming 240 - x: an eye at 103 gets its
 * twin at 137. The middle of the face is therefore x 120, and a shape given here should be the one
 * for a single side.
 */
const both = (shape) => `${shape}<g transform="matrix(-1 0 0 1 240 0)">${shape}</g>`;

/**
 * The outline beneath all the clothes. It closes along the bottom edge at 240, so the body is cut
 * off by the box and not by a visible line.
 */
const SHOULDERS = 'M34 240C34 202 66 190 99 182L141 182C174 190 206 202 206 240Z';
/**
 * The outer edge of the hair, from the left temple at 75,112 over the top to the right temple at
 * 165,112. It is left open: a style adds its own hairline back to 75,112 and closes the path, so
 * this text has to come first in the path.
 */
const CROWN = 'M75 112C68 60 94 46 120 46C146 46 172 60 165 112';

/** Behind the head, and over it. */
const STYLES = {
  // Each style returns a pair even where a half is empty, because drawPerson takes it apart by
  // position.
  none: () => ['', ''],
  short: (c) => ['', path(`${CROWN}C161 98 157 88 150 82C132 86 104 86 88 80C81 88 78 98 75 112Z`, c)],
  parted: (c) => ['', path(`${CROWN}C162 98 160 90 154 84C130 88 108 82 98 70C94 84 80 92 75 112Z`, c)],
  quiff: (c) => [
    '',
    path(
      'M75 112C70 84 78 66 88 62C92 40 132 30 158 48C170 60 170 88 165 112C162 98 158 88 150 80C130 84 104 82 90 76C80 88 78 98 75 112Z',
      c,
    ),
  ],
  // Slightly see-through, so that a little of the skin colour comes through the cropped hair.
  buzz: (c) => ['', path(`${CROWN}C163 92 152 74 120 74C88 74 77 92 75 112Z`, c, 'opacity=".92"')],
  // Eight overlapping curls along an arc, then one filled shape over the gaps between them and the
  // forehead.
  curly: (c) => [
    '',
    [
      [82, 92],
      [84, 74],
      [96, 60],
      [112, 52],
      [130, 52],
      [146, 60],
      [157, 74],
      [159, 92],
    ]
      .map(([x, y]) => circle(x, y, 15, c))
      .join('') + path('M84 84C90 62 150 62 156 84C140 78 100 78 84 84Z', c),
  ],
  // The circle reaches from x 58 to 182, wider than the head, which is drawn over its middle; the
  // second shape supplies the hairline.
  afro: (c) => [circle(120, 86, 62, c), path(`${CROWN}C161 96 152 84 120 84C88 84 79 96 75 112Z`, c)],
  long: (c) => [
    path(
      'M64 190C54 120 62 44 120 44C178 44 186 120 176 190C168 202 152 204 140 200L100 200C88 204 72 202 64 190Z',
      c,
    ),
    path(`${CROWN}C160 98 152 84 134 72C116 88 92 90 82 94C78 100 76 106 75 112Z`, c),
  ],
  wavy: (c) => [
    path(
      'M60 184C46 168 64 152 56 132C52 82 74 42 120 42C166 42 188 82 184 132C176 152 194 168 180 184C172 202 150 200 142 194L98 194C90 200 68 202 60 184Z',
      c,
    ),
    path(`${CROWN}C162 96 150 80 122 68C106 86 88 90 80 96C77 102 76 106 75 112Z`, c),
  ],
  bob: (c) => [
    path(
      'M66 152C58 96 70 44 120 44C170 44 182 96 174 152C170 164 156 164 150 160L90 160C84 164 70 164 66 152Z',
      c,
    ),
    path(`${CROWN}C158 92 150 84 120 84C90 84 82 92 75 112Z`, c),
  ],
  // The knot spans y 19 to 61 and the crown begins near 46, so just its upper part shows above the
  // hair.
  bun: (c) => [circle(120, 40, 21, c), path(`${CROWN}C160 94 148 76 120 70C92 76 80 94 75 112Z`, c)],
  ponytail: (c) => [
    path('M150 62C190 60 200 110 184 158C178 168 168 160 170 150C176 118 168 92 150 84Z', c),
    path(`${CROWN}C160 94 148 78 120 72C92 78 80 94 75 112Z`, c),
  ],
  pigtails: (c) => [
    both(path('M82 92C50 84 40 116 50 150C56 158 66 152 68 142C68 124 74 112 84 108Z', c)),
    path(`${CROWN}C160 96 146 84 122 66C98 84 80 96 75 112Z`, c),
  ],
  // Four beads of the braid, 12 apart and 22 tall so that they overlap, each narrower and a little
  // further right than the one above: centres run from 162,146 to 168,182. The hair behind the
  // head is painted after them and hides where the braid begins.
  braid: (c) => [
    [166, 178, 190, 202].map((y, at) => oval(162 + at * 2, y - 20, 13 - at, 11, c)).join('') +
      path('M66 140C60 90 74 44 120 44C166 44 180 90 174 150L160 150L80 140Z', c),
    path(`${CROWN}C160 96 148 82 120 64C92 82 80 96 75 112Z`, c),
  ],
  // Hair at the sides alone. It lies behind the head, which covers its inner edge, and the top of
  // the head stays bare.
  sides: (c) => [both(path('M80 128C66 124 66 92 80 84C84 96 84 112 80 128Z', c)), ''],
  // The one style that uses the second colour, for the folds. Here `c` is the cloth rather than
  // the hair, which drawPerson arranges through `cloth`.
  turban: (c, shade) => [
    '',
    path('M72 98C62 56 88 30 120 30C152 30 178 56 168 98C150 82 136 78 120 66C104 78 90 82 72 98Z', c) +
      line('M80 84C90 60 108 48 120 46M160 84C150 60 132 48 120 46M120 66V46', shade, 3),
  ],
};

/**
 * Finished strings rather than functions, since a mouth does not depend on the person. They are
 * built while the module loads, so the helpers and INK must be defined above.
 */
const MOUTHS = {
  smile: line('M106 139C112 146 128 146 134 139', INK, 3.4),
  grin: path(
    'M103 136C110 139 130 139 137 136C136 150 104 150 103 136Z',
    '#FFF',
    `stroke="${INK}" stroke-width="2.6"`,
  ),
  open: path('M108 137C114 139 126 139 132 137C131 149 109 149 108 137Z', '#8F2F3A'),
  calm: line('M109 141H131', INK, 3.4),
  smirk: line('M108 141C116 144 126 143 133 137', INK, 3.4),
  lips: path('M108 140C114 135 118 137 120 138C122 137 126 135 132 140C126 148 114 148 108 140Z', '#C2414E'),
};

/**
 * These are functions because a beard takes the colour of the person's hair.
 */
const BEARDS = {
  moustache: (c) =>
    path(
      'M98 134C104 126 116 126 120 130C124 126 136 126 142 134C134 137 126 136 120 134C114 136 106 137 98 134Z',
      c,
    ),
  // The path has a second outline around the mouth, and the even-odd rule turns it into a hole.
  // Without that rule the hole could be filled and the beard would cover the lips.
  full: (c) =>
    path(
      'M77 118C80 134 84 128 98 128C108 124 132 124 142 128C156 128 160 134 163 118C164 150 146 170 120 170C94 170 76 150 77 118ZM106 138C112 146 128 146 134 138C128 134 112 134 106 138Z',
      c,
      'fill-rule="evenodd"',
    ),
  goatee: (c) => path('M106 150C112 154 128 154 134 150C134 164 128 169 120 169C112 169 106 164 106 150Z', c),
  // The shape of a beard at low opacity, so the skin shows through as a shadow.
  stubble: (c) =>
    path(
      'M78 122C84 136 98 130 120 130C142 130 156 136 162 122C162 150 146 167 120 167C94 167 78 150 78 122Z',
      c,
      'opacity=".22"',
    ),
};

/**
 * One lens is drawn and mirrored, and the bridge is added separately to meet both. For the round
 * pair the lens ends at 102 + 14 = 116 and its twin starts at 124, which are the ends of the
 * bridge. Clear lenses have a fill opacity of .35 so that the eyes stay visible; the `dark` and
 * `code` ones are opaque and hide them.
 */
const GLASSES = {
  round:
    both(circle(102, 114, 14, '#FFFFFF', `fill-opacity=".35" stroke="${INK}" stroke-width="3"`)) +
    line('M116 112C118 109 122 109 124 112', INK, 3),
  square:
    both(rect(87, 103, 29, 22, 6, '#FFFFFF', `fill-opacity=".35" stroke="${INK}" stroke-width="3.4"`)) +
    line('M116 110H124', INK, 3.4),
  dark:
    both(path('M86 104H117V114C117 128 88 128 86 114Z', INK)) +
    line('M78 106H162', INK, 4) +
    both(line('M93 110L99 108', '#8C93A6', 3)),
  code:
    both(rect(86, 102, 30, 23, 5, '#0C3B2E', `stroke="${INK}" stroke-width="3"`)) +
    both(line('M92 109H106M92 114H101M92 119H109', '#4BE3A0', 2)) +
    line('M116 110H124', INK, 3),
};

/**
 * `skin` is an index into SKINS, of which the darker tone is used, for the nose. Features on both
 * sides are drawn for the left and mirrored, and the mouth comes last, over the cheeks.
 */
function face({ skin, mouth = 'smile', brows = INK, lashes }) {
  const [, shade] = SKINS[skin];
  return (
    both(circle(103, 114, 4.6, INK) + line('M94 101C98 97 106 97 111 100', brows, 3.6)) +
    (lashes ? both(line('M97 112L92 109M98 109L95 105', INK, 2.4)) : '') +
    line('M120 116C122 122 123 126 118 127', shade, 3) +
    both(oval(93, 130, 7, 4.4, '#E8636B', 'opacity=".22"')) +
    MOUTHS[mouth]
  );
}

// Clothes, from the neck down.
const tee = (c, trim = c) => path(SHOULDERS, c) + line('M97 183C106 200 134 200 143 183', trim, 6);
/**
 * The button line is black at an alpha of 22 hex, about 13 percent, so it darkens whatever colour
 * the shirt has and needs no colour of its own.
 */
const shirt = (c, collar = '#FFF') =>
  path(SHOULDERS, c) +
  both(path('M100 180L120 204L102 212L92 186Z', collar)) +
  line('M120 206V240', '#00000022', 3);
/**
 * Leaving out `tie` or passing null gives an open collar, to which a caller can add a bow. The
 * lapels are half-clear black, so they follow the colour of the suit.
 */
const suit = (c, tie, lapel = '#00000030') =>
  path(SHOULDERS, c) +
  path('M98 182L120 240L142 182Z', '#FFF') +
  both(path('M98 181L120 240L104 240L84 196Z', lapel)) +
  (tie ? path('M114 196H126L124 206L130 232L120 240L110 232L116 206Z', tie) : '');
/**
 * Two triangles that meet at 120,196, with the knot painted over the point where they touch.
 */
const bow = (c) => path('M120 196L102 187V206ZM120 196L138 187V206Z', c) + circle(120, 196.5, 5, c);
/**
 * `under` is the colour that shows in the opening at the neck; the coat itself is the same for
 * everyone who wears it.
 */
const coat = (under) =>
  path(SHOULDERS, '#F4F7FB') +
  path('M99 182L120 226L141 182Z', under) +
  both(path('M99 181L120 228L106 236L86 192Z', '#DDE5EF')) +
  line('M120 228V240', '#C9D3E0', 3);
/**
 * A shield placed by x and y, 20 wide and 22 tall: it reaches 10 above the given point and 12
 * below it.
 */
const badge = (x, y, c) =>
  path(
    `M${x} ${y - 10}L${x + 10} ${y - 6}V${y + 2}C${x + 10} ${y + 8} ${x} ${y + 12} ${x} ${y + 12}C${x} ${y + 12} ${x - 10} ${y + 8} ${x - 10} ${y + 2}V${y - 6}Z`,
    c,
  );
/**
 * `s` is the full length of an arm, and an arm is a third as thick. With s 15 the two bars are 5
 * by 15 and 15 by 5, both centred on the point.
 */
const cross = (x, y, s, c) =>
  rect(x - s / 6, y - s / 2, s / 3, s, 1, c) + rect(x - s / 2, y - s / 6, s, s / 3, 1, c);
/**
 * Ten corners, alternately a tip and a notch, joined into one closed outline.
 */
const star = (x, y, r, c) =>
  path(
    Array.from({ length: 10 }, (_, at) => {
      // Odd corners are the notches, at 45 percent of the radius: 4.95 for a star of 11.
      const away = at % 2 === 1 ? r * 0.45 : r;
      // Corners are 36 degrees apart. The quarter turn taken off puts the first at the top,
      // because y grows downwards: a star at 150,66 with radius 11 starts at 150.0,55.0.
      const turn = (Math.PI * at) / 5 - Math.PI / 2;
      return `${at > 0 ? 'L' : 'M'}${(x + away * Math.cos(turn)).toFixed(1)} ${(y + away * Math.sin(turn)).toFixed(1)}`;
    }).join('') + 'Z',
    c,
  );

// Hats.
const cap = (c, peak, mark = '') =>
  path('M74 90C70 52 94 38 120 38C146 38 170 52 166 90C136 80 104 80 74 90Z', c) +
  path('M72 92C100 78 140 78 168 92C174 98 168 102 160 100C134 92 106 92 80 100C72 102 66 98 72 92Z', peak) +
  mark;
/**
 * Unlike in `cap`, `mark` has no default here: a caller that wants no emblem has to pass an empty
 * string.
 */
const peaked = (c, band, mark) =>
  path('M60 66C70 34 170 34 180 66C176 78 168 80 164 82H76C72 80 64 78 60 66Z', c) +
  path('M76 78H164V92H76Z', band) +
  path('M78 90C104 84 136 84 162 90C166 102 150 104 120 102C90 104 74 102 78 90Z', '#1B1F2A') +
  mark;
/**
 * `tall` lifts the puffs and the upper edge of the white part while the band keeps its place, so
 * the hat stretches instead of floating off the head. With 6 the edge moves from 50 to 44 and the
 * bottom stays at 84.
 */
const toque = (tall = 0) =>
  circle(92, 46 - tall, 22, '#FFF') +
  circle(120, 38 - tall, 25, '#FFF') +
  circle(148, 46 - tall, 22, '#FFF') +
  path(`M80 ${50 - tall}H160L162 84H78Z`, '#FFF') +
  path('M78 72H162V88C136 82 104 82 78 88Z', '#DCE4EE');
const beanie = (c, cuff) =>
  path('M74 92C68 50 94 34 120 34C146 34 172 50 166 92Z', c) + rect(69, 78, 102, 20, 9, cuff);
const fedora = (c, band) =>
  path('M80 78C80 40 98 34 120 42C142 34 160 40 160 78Z', c) +
  path('M80 66H160V80H80Z', band) +
  oval(120, 82, 70, 11, c);
const headphones = (c) => line('M70 112C66 30 174 30 170 112', c, 9) + both(rect(60, 98, 18, 34, 8, c));
/**
 * The arm of the microphone is not mirrored, so it sits on one side and ends just beside the
 * mouth.
 */
const headset = (c) => headphones(c) + line('M70 130C72 150 88 156 100 152', c, 4) + circle(102, 151, 5, c);
/**
 * Five petals, 72 degrees apart and 9 from the centre. The angles are in degrees and converted for
 * Math.cos; the yellow heart goes on last and covers the inner edges.
 */
const flower = (x, y, c) =>
  [0, 72, 144, 216, 288]
    .map((a) => circle(x + 9 * Math.cos((a * Math.PI) / 180), y + 9 * Math.sin((a * Math.PI) / 180), 7, c))
    .join('') + circle(x, y, 5, '#FFD166');
const earrings = (c) => both(circle(79, 134, 5, c));

/** For each role three people: [skin, hair style, hair colour, what else differs]. */
export const ROLES = {
  actor: {
    people: [
      [1, 'quiff', 'black', { mouth: 'smirk' }],
      [3, 'parted', 'dark', { beard: 'stubble' }],
      [4, 'short', 'black', { mouth: 'grin', glasses: 'dark' }],
    ],
    // `n` is the person's place in `people`, so the lists of colours here and below must keep the
    // same order as the people. The suit gets no tie because the bow takes its place.
    wear: (n) => suit(['#20242F', '#5B1F2E', '#EDEFF4'][n]) + bow(['#C9A227', '#14161D', '#14161D'][n]),
  },
  actress: {
    people: [
      [1, 'wavy', 'dark'],
      [2, 'long', 'black'],
      [4, 'afro', 'black'],
    ],
    female: true,
    // SKIN is no colour: drawPerson replaces the word with the person's tone. It does so for
    // `wear` alone, so it must not be used in `over` or `back`.
    wear: (n) =>
      path(SHOULDERS, ['#C42B45', '#6B3FA0', '#E0A526'][n]) +
      path('M88 186C94 214 146 214 152 186L141 182H99Z', 'SKIN'),
    over: (n) => earrings('#F2C230') + star([150, 92, 148][n], 66, 11, '#FFD447'),
  },
  athlete: {
    people: [
      [2, 'short', 'black'],
      [4, 'ponytail', 'black', { female: true }],
      [0, 'curly', 'brown', { mouth: 'grin' }],
    ],
    // Starts from bare shoulders and lays the vest over them, then the ribbon, then the medal on
    // the ribbon's crossing.
    wear: (n) =>
      path(SHOULDERS, 'SKIN') +
      path(
        'M72 240C74 214 84 196 90 187H106C110 206 130 206 134 187H150C156 196 166 214 168 240Z',
        ['#E23E3E', '#1F6FEB', '#18A35B'][n],
      ) +
      line('M98 186L118 222M142 186L122 222', '#F4B400', 5) +
      circle(120, 228, 11, '#FFCB2E', 'stroke="#D99A00" stroke-width="3"'),
    over: (n) =>
      path('M74 92C100 78 140 78 166 92V80C140 66 100 66 74 80Z', ['#FFFFFF', '#FFD447', '#E23E3E'][n]),
  },
  boy: {
    people: [
      [1, 'short', 'brown', { mouth: 'grin' }],
      [3, 'curly', 'black', { mouth: 'open' }],
      [0, 'parted', 'auburn'],
    ],
    young: true,
    wear: (n) =>
      path(SHOULDERS, ['#2F80ED', '#F2994A', '#27AE60'][n]) +
      [206, 222, 238].map((y) => line(`M40 ${y}H200`, '#FFFFFF55', 6)).join('') +
      line('M97 183C106 200 134 200 143 183', '#FFF', 6),
    // Just the first boy has a cap; the hair of the other two stays uncovered.
    over: (n) => (n === 0 ? cap('#E23E3E', '#B92C2C', circle(120, 58, 9, '#FFF')) : ''),
  },
  chef: {
    people: [
      [1, 'short', 'dark', { beard: 'moustache' }],
      [3, 'bob', 'black', { female: true }],
      [4, 'buzz', 'black', { beard: 'full' }],
    ],
    wear: (n) =>
      path(SHOULDERS, '#F7F9FC') +
      path('M94 183L120 206L146 183L150 196L120 216L90 196Z', ['#D8343F', '#2F80ED', '#F2A33A'][n]) +
      both(circle(106, 228, 4, '#8B94A5')),
    over: (n) => toque([0, 6, 2][n]),
  },
  criminal: {
    people: [
      [1, 'none', 'dark', { mouth: 'smirk', beard: 'stubble' }],
      [3, 'none', 'black', { mouth: 'calm' }],
      [0, 'bob', 'auburn', { mouth: 'smirk', female: true }],
    ],
    wear: () =>
      path(SHOULDERS, '#F2F3F6') + [200, 218, 236].map((y) => line(`M30 ${y}H210`, '#23262F', 9)).join(''),
    // The mask is painted over the finished face and covers its eyes, so they are drawn again on
    // top. The third person keeps the hair free and gets no beanie, which is why the beanie's
    // colour lists have two entries.
    over: (n) =>
      path(
        'M76 104C90 98 108 98 120 104C132 98 150 98 164 104C164 124 146 130 132 122C124 118 116 118 108 122C94 130 76 124 76 104Z',
        '#23262F',
      ) +
      both(oval(103, 113, 8, 6.4, '#FFF') + circle(104, 113, 3.6, INK)) +
      (n === 2 ? '' : beanie(['#3A4152', '#7A2431'][n], ['#2A303E', '#5C1A25'][n])),
  },
  dancer: {
    people: [
      [2, 'bun', 'black', { female: true }],
      [0, 'bun', 'blond', { female: true }],
      [4, 'quiff', 'black'],
    ],
    wear: (n) =>
      path(SHOULDERS, 'SKIN') +
      path(
        'M74 240C76 216 84 204 92 196C106 216 134 216 148 196C156 204 164 216 166 240Z',
        ['#D6336C', '#F4A6C0', '#14A3A8'][n],
      ) +
      both(line('M90 200L98 184', ['#D6336C', '#F4A6C0', '#14A3A8'][n], 5)),
    // The third dancer wears a headband, so the lists for the flower hold values for the first two
    // alone.
    over: (n) =>
      n === 2
        ? path('M74 94C100 80 140 80 166 94V84C140 70 100 70 74 84Z', '#F5C13C')
        : flower([152, 90][n], 66, ['#FF5D73', '#FFFFFF'][n]) + earrings('#F2C230'),
  },
  doctor: {
    people: [
      [2, 'parted', 'black', { glasses: 'square' }],
      [1, 'long', 'dark', { female: true }],
      [4, 'short', 'grey', { beard: 'moustache' }],
    ],
    wear: (n) =>
      coat(['#4C9BE8', '#2BB0A6', '#7A8CF0'][n]) +
      line('M96 186C92 214 100 226 110 224M144 186C150 206 146 214 146 220', '#39414F', 5) +
      circle(146, 225, 8, '#C5CEDA', 'stroke="#39414F" stroke-width="3.4"'),
  },
  girl: {
    people: [
      [1, 'pigtails', 'brown'],
      [3, 'braid', 'black', { mouth: 'grin' }],
      [0, 'bob', 'blond', { mouth: 'open' }],
    ],
    young: true,
    female: true,
    wear: (n) =>
      tee(['#F06595', '#9775FA', '#22B8CF'][n], '#FFF') +
      path(
        'M120 230C108 220 108 210 115 210C119 210 120 214 120 214C120 214 121 210 125 210C132 210 132 220 120 230Z',
        '#FFF',
      ),
    // `ribbon` draws two triangles that meet in a knot at x,y, for either one bow or a mirrored
    // pair.
    over: (n) => {
      const ribbon = (x, y, c) =>
        path(`M${x} ${y}L${x - 14} ${y - 9}V${y + 9}ZM${x} ${y}L${x + 14} ${y - 9}V${y + 9}Z`, c) +
        circle(x, y, 4, c);
      // The first girl has a bow on each side and takes the other branch, so the first entry of
      // both lists is never read. It keeps the remaining entries in step with `n`.
      return n === 0
        ? both(ribbon(80, 98, '#FF4D6D'))
        : ribbon([0, 148, 92][n], 62, ['', '#FFD447', '#FF4D6D'][n]);
    },
  },
  grandma: {
    people: [
      [1, 'bun', 'white', { glasses: 'round' }],
      [3, 'curly', 'grey', { glasses: 'round' }],
      [0, 'bob', 'white', { glasses: 'square' }],
    ],
    female: true,
    old: true,
    // The pearls take their x from one list and their height from the other by position. Both run
    // symmetrically around 120: the ones at 100 and 140 hang at 189, the middle two at 202.
    wear: (n) =>
      path(SHOULDERS, ['#8E6BBF', '#2E9E8F', '#D46A7E'][n]) +
      both(path('M98 183L116 240H60C60 214 78 192 98 183Z', '#FFFFFF40')) +
      [100, 107, 115, 125, 133, 140]
        .map((x, at) => circle(x, [189, 197, 202, 202, 197, 189][at], 4.6, '#FFF8E8'))
        .join(''),
  },
  grandpa: {
    people: [
      [1, 'sides', 'white', { beard: 'moustache', glasses: 'round' }],
      [3, 'sides', 'grey', { beard: 'full' }],
      [2, 'turban', 'white', { beard: 'full', cloth: ['#D9822B', '#B56518'] }],
    ],
    old: true,
    wear: (n) =>
      shirt('#F4EFE4', '#FFF') +
      both(path('M98 183L112 240H36C38 204 68 192 98 183Z', ['#7A5B43', '#3F6B56', '#44567A'][n])) +
      both(circle(104, 228, 3.6, '#FFFFFF90')),
  },
  hacker: {
    people: [
      [1, 'parted', 'dark', { glasses: 'code' }],
      [3, 'buzz', 'black', { glasses: 'code', beard: 'goatee' }],
      [0, 'bob', 'teal', { glasses: 'code', female: true }],
    ],
    // The inside of the hood. `back` is painted before everything else, so hair and head lie in
    // front of it.
    back: (n) =>
      path('M56 200C40 110 62 28 120 28C178 28 200 110 184 200Z', ['#2B3245', '#1F2A24', '#33264A'][n]),
    wear: (n) =>
      path(SHOULDERS, ['#38415A', '#2C3D34', '#46346A'][n]) + both(line('M106 198V222', '#E7EAF2', 4)),
    // The rim of the hood, over the hair. Its colours repeat those in `wear`, and the two lists
    // have to change together or hood and jumper no longer match.
    over: (n) =>
      path(
        'M56 150C46 80 72 28 120 28C168 28 194 80 184 150C180 96 160 52 120 52C80 52 60 96 56 150Z',
        ['#38415A', '#2C3D34', '#46346A'][n],
      ),
    calm: true,
  },
  hairStylist: {
    people: [
      [1, 'wavy', 'pink', { female: true }],
      [2, 'quiff', 'teal', { beard: 'stubble' }],
      [4, 'afro', 'auburn', { female: true }],
    ],
    wear: (n) =>
      tee(['#F8F9FB', '#23262F', '#F6D6DE'][n]) +
      path('M86 240V208C100 216 140 216 154 208V240Z', ['#23262F', '#C0584A', '#5A3C8C'][n]) +
      both(line('M90 210L98 184', ['#23262F', '#C0584A', '#5A3C8C'][n], 5)) +
      line('M106 236L118 216M118 236L106 216', '#D9DEE7', 4) +
      circle(104, 238, 4, '#D9DEE7') +
      circle(120, 238, 4, '#D9DEE7') +
      rect(132, 214, 7, 24, 2, '#F2C230'),
  },
  janitor: {
    people: [
      [2, 'short', 'grey', { beard: 'moustache' }],
      [4, 'buzz', 'black'],
      [1, 'ponytail', 'brown', { female: true }],
    ],
    wear: (n) =>
      shirt('#DDE6F0', '#C8D4E2') +
      path('M84 240V204H156V240Z', ['#2D5D8C', '#3A7D5C', '#B5652B'][n]) +
      both(line('M90 206L94 186', ['#2D5D8C', '#3A7D5C', '#B5652B'][n], 9) + circle(91, 210, 4, '#F2C230')) +
      rect(108, 216, 24, 16, 3, '#FFFFFF40'),
    // The caps repeat the colours of the dungarees, person by person.
    over: (n) => cap(['#2D5D8C', '#3A7D5C', '#B5652B'][n], ['#204464', '#2A5B43', '#86491D'][n]),
  },
  mailman: {
    people: [
      [1, 'short', 'brown'],
      [3, 'short', 'black', { beard: 'moustache' }],
      [4, 'braid', 'black', { female: true }],
    ],
    wear: (n) =>
      shirt(['#4A7FC1', '#3E6FA8', '#5B8FD0'][n], '#35609A') + line('M62 204L170 240', '#8A5A34', 11),
    // Takes no `n`: all three have the same hat, whatever the colour of their shirt.
    over: () =>
      peaked(
        '#2F5C97',
        '#24497A',
        rect(108, 50, 24, 17, 2, '#FFF') + line('M109 52L120 60L131 52', '#C43D3D', 2.6),
      ),
  },
  mayor: {
    people: [
      [1, 'parted', 'grey'],
      [3, 'bob', 'black', { female: true }],
      [4, 'sides', 'grey', { beard: 'moustache' }],
    ],
    // The null is for the second person, who wears the suit without a tie. The chain is drawn
    // after the suit, and the medal covers its lowest point.
    wear: (n) =>
      suit(['#2B3550', '#6A2440', '#2F4A3E'][n], ['#B5313B', null, '#C78F1F'][n]) +
      line('M78 196C86 226 104 232 120 234C136 232 154 226 162 196', '#F0BE3C', 8) +
      circle(120, 231, 11, '#F7CF5B', 'stroke="#C9952A" stroke-width="3"'),
  },
  musician: {
    people: [
      [4, 'afro', 'black', { mouth: 'grin' }],
      [1, 'long', 'brown', { beard: 'full' }],
      [2, 'pigtails', 'pink', { female: true }],
    ],
    wear: (n) =>
      tee(['#F2A33A', '#23262F', '#7048E8'][n]) +
      line('M58 210L156 240', '#E4E7EE', 8) +
      path('M126 204V222M126 204L142 200V218', 'none', 'stroke="#FFF" stroke-width="4"') +
      circle(122, 223, 5, '#FFF') +
      circle(138, 219, 5, '#FFF'),
    over: (n) => headphones(['#E23E3E', '#4A5166', '#20C0C7'][n]),
  },
  nurse: {
    people: [
      [1, 'bun', 'dark', { female: true }],
      [3, 'short', 'black'],
      [0, 'bob', 'auburn', { female: true }],
    ],
    wear: (n) =>
      path(SHOULDERS, ['#57B8C9', '#5B8DEF', '#F08FA8'][n]) +
      path('M99 182L120 212L141 182Z', 'SKIN') +
      both(line('M98 184L120 214', '#FFFFFF90', 5)) +
      rect(142, 210, 24, 18, 3, '#FFFFFF60'),
    // The second nurse wears a blue cap and the others a white one, so the cross changes colour
    // with it to stay visible: white on blue, teal on white.
    over: (n) =>
      (n === 1
        ? path('M74 92C78 52 96 40 120 40C144 40 162 52 166 92C140 82 100 82 74 92Z', '#5B8DEF')
        : path('M84 74C96 58 144 58 156 74L152 46H88Z', '#FFF')) +
      cross(120, 57, 16, n === 1 ? '#FFF' : '#1E9BA1'),
  },
  paramedic: {
    people: [
      [2, 'short', 'black'],
      [1, 'ponytail', 'blond', { female: true }],
      [4, 'buzz', 'black', { beard: 'full' }],
    ],
    wear: (n) =>
      path(SHOULDERS, ['#1F4E79', '#14532D', '#7F1D1D'][n]) +
      both(
        path('M96 184L110 240H64C64 214 78 194 96 184Z', '#F5D90A') + line('M68 222L108 222', '#E8ECF1', 8),
      ) +
      cross(82, 206, 15, '#1F4E79'),
    over: (n) => cap(['#1F4E79', '#14532D', '#7F1D1D'][n], '#10192B', cross(120, 60, 19, '#FFF')),
  },
  policeOfficer: {
    people: [
      [2, 'short', 'black', { beard: 'moustache' }],
      [1, 'bun', 'dark', { female: true }],
      [4, 'short', 'black'],
    ],
    // The strips on the shoulders turn around 56,208, their own centre, so that they tilt without
    // moving. Mirroring the finished strip makes the other one lean the opposite way.
    wear: (n) =>
      shirt(['#B79A62', '#B79A62', '#33507E'][n], ['#9C8150', '#9C8150', '#26406A'][n]) +
      badge(86, 218, '#F4C430') +
      both(rect(44, 204, 24, 8, 3, '#8B1E2D', 'transform="rotate(-24 56 208)"')),
    over: (n) => peaked(['#A88B55', '#A88B55', '#26406A'][n], '#8B1E2D', badge(120, 64, '#F4C430')),
  },
  president: {
    people: [
      [1, 'parted', 'white'],
      [3, 'short', 'grey'],
      [2, 'bun', 'grey', { female: true }],
    ],
    wear: (n) =>
      suit(['#1E2A47', '#2C2C34', '#9B2335'][n], ['#C62F3B', '#2F6FC4', null][n]) +
      path('M60 214L88 200L104 240H92Z', '#FF9933') +
      path('M66 211L77 205.5L98 240H92Z', '#FFF') +
      circle(158, 212, 5, '#F0BE3C'),
  },
  principal: {
    people: [
      [1, 'sides', 'dark', { glasses: 'square', mouth: 'calm' }],
      [3, 'bun', 'grey', { glasses: 'square', female: true }],
      [4, 'short', 'black', { glasses: 'round', beard: 'goatee' }],
    ],
    // The card is painted after the two cords and covers their ends, which makes it look hung from
    // them.
    wear: (n) =>
      suit(['#6B5137', '#35546B', '#4D4A6D'][n], ['#2F6B4F', null, '#B5313B'][n]) +
      line('M96 188L112 228M144 188L128 228', '#2F80ED', 3.6) +
      rect(106, 222, 28, 20, 3, '#FFF') +
      line('M112 230H128M112 236H122', '#9AA3B2', 2.6),
  },
  spy: {
    people: [
      [1, 'short', 'black', { glasses: 'dark', mouth: 'calm' }],
      [3, 'long', 'black', { glasses: 'dark', female: true }],
      [4, 'short', 'black', { glasses: 'dark', beard: 'goatee', mouth: 'smirk' }],
    ],
    wear: (n) =>
      path(SHOULDERS, ['#B08D57', '#3A3F4D', '#6E6A5E'][n]) +
      path('M99 182L120 232L141 182Z', '#20242F') +
      both(path('M96 170L118 236L84 222L78 190Z', ['#8E6F40', '#2B2F3B', '#55524A'][n])),
    over: (n) => fedora(['#6D5433', '#23262F', '#3F3C35'][n], ['#2A2015', '#7A2431', '#191713'][n]),
  },
  student: {
    people: [
      [2, 'parted', 'black', { glasses: 'round' }],
      [1, 'braid', 'brown', { female: true }],
      [4, 'curly', 'black', { mouth: 'grin' }],
    ],
    young: true,
    wear: (n) =>
      tee(['#F7F8FA', '#FFE08A', '#CDE7FF'][n], ['#C9D0DB', '#E8B93C', '#7FB6EA'][n]) +
      both(path('M88 187L98 183L104 240H80Z', ['#2F80ED', '#E2557A', '#27AE60'][n])),
    // A graduation cap for the third student alone. The tassel's cord starts at 120,58, the middle
    // of the board.
    over: (n) =>
      n === 2
        ? path('M120 34L184 58L120 82L56 58Z', '#23262F') +
          path('M84 70C100 84 140 84 156 70V86C138 96 102 96 84 86Z', '#343946') +
          line('M120 58L172 66V92', '#F2C230', 3.6) +
          circle(172, 95, 5, '#F2C230')
        : '',
  },
  teacher: {
    people: [
      [1, 'long', 'auburn', { glasses: 'square', female: true }],
      [2, 'parted', 'black', { beard: 'full', glasses: 'square' }],
      [4, 'bob', 'black', { female: true, glasses: 'round' }],
    ],
    wear: (n) =>
      shirt('#FFFFFF', '#E8EDF4') +
      both(path('M98 183L110 240H36C38 204 68 192 98 183Z', ['#3B8C6E', '#A35638', '#5A67B5'][n])) +
      rect(150, 206, 7, 34, 3, '#F2C230', 'transform="rotate(16 153 224)"') +
      path('M157 203L161 194L166 205Z', INK),
  },
  waiter: {
    people: [
      [1, 'parted', 'black', { beard: 'moustache' }],
      [3, 'short', 'dark'],
      [0, 'ponytail', 'auburn', { female: true }],
    ],
    // The waistcoat lies over the shirt, and the bow follows so that it stays in front of both.
    wear: (n) =>
      shirt('#FFFFFF', '#EEF1F6') +
      both(path('M92 186L118 240H58C60 214 74 196 92 186Z', ['#20242F', '#6B1F2E', '#27453A'][n])) +
      bow('#14161D') +
      both(circle(112, 232, 0, '#FFF')) +
      path('M150 212H182L178 238H154Z', '#FFFFFF') +
      line('M156 220H176', '#C9D0DB', 3),
  },
  youtuber: {
    people: [
      [2, 'quiff', 'brown', { mouth: 'grin' }],
      [1, 'long', 'pink', { female: true, mouth: 'grin' }],
      [4, 'curly', 'black', { mouth: 'open' }],
    ],
    wear: (n) =>
      tee(['#23262F', '#FFC9DB', '#3B5BDB'][n], '#FFFFFF60') +
      circle(120, 221, 15, '#FFFFFF') +
      path('M115 213L129 221L115 229Z', '#E2557A'),
    over: (n) => headset(['#E8ECF2', '#7048E8', '#14161D'][n]),
  },
};

/** One person as an SVG document with a clear background. */
export function drawPerson(role, number) {
  // An unknown role, or a number outside 0 to 2, makes the lines below throw, so no half-drawn
  // person is returned.
  const look = ROLES[role];
  // The fourth entry may be left out; the empty object then lets the choices below fall through to
  // the role and the defaults.
  const [skin, style, hairName, own = {}] = look.people[number];
  const [tone, shade] = SKINS[skin];
  const hair = HAIR[hairName];
  // The person's own setting goes before the role's, and ?? lets even an explicit false win. It
  // decides about lashes and, for adults, the mouth.
  const female = own.female ?? look.female ?? false;
  // With `cloth` its two colours go to the style in place of the hair's. `hair` itself stays as it
  // is, so a man in a turban still has a beard in his own hair colour.
  const [behind, over] = STYLES[style](own.cloth?.[0] ?? hair, own.cloth?.[1] ?? '#00000030');
  const wrinkles = look.old
    ? both(line('M84 124L90 122M85 130L90 127', shade, 2.4)) + line('M108 88H132', shade, 2.6)
    : '';
  // The first match decides: the person's own mouth, lips for women who are neither young nor old,
  // the role's calm, then a smile. So the first hacker looks calm, the third has lips although the
  // role is calm, and a grandmother smiles.
  const mouth = own.mouth ?? (female && !look.young && !look.old ? 'lips' : look.calm ? 'calm' : 'smile');
  // From back to front: the ears, half hidden by the head, then wrinkles, features, beard, glasses
  // and the front hair. A full beard gets a smile drawn over it whatever mouth was chosen, because
  // the beard comes after the face. Brows are grey for the old, INK with black hair, and otherwise
  // the hair's colour.
  const head = [
    both(circle(78, 118, 10, shade)),
    path(
      'M76 104C76 70 96 54 120 54C144 54 164 70 164 104C164 142 144 168 120 168C96 168 76 142 76 104Z',
      tone,
    ),
    wrinkles,
    face({ skin, mouth, lashes: female, brows: look.old ? '#8E94A0' : hairName === 'black' ? INK : hair }),
    own.beard ? BEARDS[own.beard](hair) + (own.beard === 'full' ? MOUTHS.smile : '') : '',
    own.glasses ? GLASSES[own.glasses] : '',
    over,
  ].join('');
  // Clothes know the person's number but not the skin, so the tone is filled in here, in every
  // place where the word occurs.
  const body = look.wear(number).replaceAll('SKIN', tone);
  // The order of the layers: `back`, hair behind, neck, clothes, head, `over`. The neck has the
  // darker skin tone, as if in the chin's shadow; clothes cover its lower end and the head its
  // upper one. `back` and `over` are optional and add nothing where a role lacks them.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240" viewBox="0 0 240 240">${look.back?.(number) ?? ''}${behind}${path('M102 148H138V186C130 198 110 198 102 186Z', shade)}${body}${head}${look.over?.(number) ?? ''}</svg>`;
}

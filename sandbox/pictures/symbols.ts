/** Filled shapes in a box of 100 by 100: `ink` is what they are drawn in, `ground` what they stand on. */
type Symbol = (ink: string, ground: string) => string;

/**
 * The round caps reach half the stroke's width beyond both ends, so paths must keep that distance
 * from the edge of the box.
 */
const line = (d: string, stroke: string, width: number) =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
const path = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`;
const circle = (x: number, y: number, r: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`;
/**
 * Repeats one drawing at equal angles around a point. The first copy isn't turned, so `draw` shows
 * the piece at the top; a count of 5 turns each next one by 72 degrees.
 */
const around = (count: number, draw: string, cx = 50, cy = 50) =>
  Array.from(
    { length: count },
    (_, i) => `<g transform="rotate(${(360 / count) * i} ${cx} ${cy})">${draw}</g>`,
  ).join('');

/**
 * Open strokes without a fill, shared by the `coin` emblem and the `bitcoin` symbol; a change here
 * shows in both.
 */
const COIN =
  'M40 29v42M34 29h20a10 10 0 0 1 0 20H40M54 49a11 11 0 0 1 2 22H34M45 21v8M55 21v8M45 71v8M55 71v8';

/** What stands on a team's crest. Each is narrow: of a crest in half a circle only the middle shows. */
export const EMBLEMS = {
  // The same wave three times, 24 apart.
  wave: (ink) => [26, 50, 74].map((y) => line(`M16 ${y}q11-17 23 0t23 0 22-4`, ink, 11)).join(''),
  crown: (ink) =>
    path('M18 70 10 30l21 15L50 14l19 31 21-15-8 40z', ink) +
    path('M18 77h64v11H18z', ink) +
    circle(50, 10, 6, ink),
  // The inner flame is painted in `ground` on top of the outer one, so it looks like a hole as
  // long as `ground` is the colour behind the emblem.
  flame: (ink, ground) =>
    path('M54 4c2 20 30 32 30 60a34 34 0 0 1-68 0c0-15 8-25 16-33 1 9 5 14 11 16C41 31 45 15 54 4z', ink) +
    path('M51 50c1 9 14 15 14 27a15 15 0 0 1-30 0c0-10 12-15 16-27z', ground),
  // The opening in `ground` has to follow the shell, which would cover it otherwise.
  helmet: (ink, ground) =>
    path('M50 10c25 0 37 17 37 40v36L62 97V74H38v23L13 86V50c0-23 12-40 37-40z', ink) +
    path('M24 46h52v12H56v26H44V58H24z', ground) +
    path('M46 2h8v20h-8z', ink),
  arch: (ink, ground) =>
    path('M14 24h72v70H14zM8 10h84v10H8z', ink) +
    path('M37 94V62a13 13 0 0 1 26 0v32z', ground) +
    path('M22 32h56v6H22z', ground),
  wheat: (ink) => {
    // Two grains mirrored about the stem at x 50, each tilted by 34 degrees around its own centre.
    const grain = (y: number) =>
      `<ellipse cx="34" cy="${y}" rx="8" ry="14" fill="${ink}" transform="rotate(-34 34 ${y})"/>` +
      `<ellipse cx="66" cy="${y}" rx="8" ry="14" fill="${ink}" transform="rotate(34 66 ${y})"/>`;
    // The pairs are 20 apart but each grain is 30 degrees or more from level and 28 long, so
    // neighbours close up into an ear.
    return (
      line('M50 32v64', ink, 6) +
      `<ellipse cx="50" cy="16" rx="8" ry="15" fill="${ink}"/>` +
      grain(34) +
      grain(54) +
      grain(74)
    );
  },
  sunrise: (ink) =>
    path('M22 68a28 28 0 0 1 56 0z', ink) +
    line('M12 82h76M28 94h44', ink, 7) +
    line('M50 14v13M19 27l9 10M81 27l-9 10M5 54l12 4M95 54l-12 4', ink, 7),
  bolt: (ink) => path('M60 2 16 56h27l-9 42 50-58H55z', ink),
  star: (ink) => path('m50 4 13 30 33 3-25 22 8 33-29-18-29 18 8-33L4 37l33-3z', ink),
  // The star in `ground` comes last, since it lies on the cup.
  trophy: (ink, ground) =>
    path('M26 10h48v28c0 18-10 28-24 28S26 56 26 38z', ink) +
    line('M26 20H12c0 18 6 26 18 28M74 20h14c0 18-6 26-18 28', ink, 7) +
    path('M45 62h10v16h15v12H30V78h15z', ink) +
    path('m50 20 4 9 10 1-7 7 2 10-9-5-9 5 2-10-7-7 10-1z', ground),
  // Scaling by 1.5 and moving by -25 keeps the point 50, 50 in place: 50 * 1.5 - 25 = 50. The
  // stroke grows too, from 7 to 10.5.
  coin: (ink) => `<g transform="translate(-25 -25) scale(1.5)">${line(COIN, ink, 7)}</g>`,
  globe: (ink) =>
    `<circle cx="50" cy="50" r="40" fill="none" stroke="${ink}" stroke-width="7"/>` +
    line('M10 50h80M50 10c-26 24-26 56 0 80M50 10c26 24 26 56 0 80', ink, 6),
} satisfies Record<string, Symbol>;
/**
 * Whoever assigns an emblem by name is held to these keys by the compiler.
 */
export type Emblem = keyof typeof EMBLEMS;

/** What a topic is about. */
export const SYMBOLS = {
  // The pale curves go last because they lie on the red ball.
  cricket: () =>
    path('M22 92 64 34l14 10-42 58z', '#F6C177') +
    path('m64 34 12-17 10 7-8 20z', '#7C2D12') +
    circle(30, 32, 22, '#DC2626') +
    line('M16 22q14 5 24 26M21 16q15 6 25 26', '#FECACA', 2.5),
  // The patch at the top begins at y 6, the ball's upper edge (50 - 44), and is repeated five
  // times around the centre.
  football: () =>
    circle(50, 50, 44, '#fff') +
    path('m50 32 18 13-7 21H39l-7-21z', '#111827') +
    around(5, path('m50 6 13 8-5 9H42l-5-9z', '#111827') + line('M50 22v10', '#111827', 3.5)),
  tennis: () => circle(50, 50, 43, '#D9F24B') + line('M14 27q30 23 0 47M86 27q-30 23 0 47', '#fff', 6),
  bitcoin: () =>
    circle(50, 50, 45, '#F7931A') +
    `<circle cx="50" cy="50" r="37" fill="none" stroke="#FFD08A" stroke-width="3"/>` +
    line(COIN, '#fff', 7),
  // Eight rays, 45 degrees apart. With its cap a ray ends at 21.5, while the disc begins at 28, so
  // a gap remains.
  sun: () => circle(50, 50, 22, '#FDE047') + around(8, line('M50 8v10', '#FDE047', 7)),
  // The yellow disc is painted first, so that the cloud hides part of it.
  cloud: () =>
    circle(68, 32, 18, '#FDE047') +
    path('M28 80a20 20 0 0 1 2-40 26 26 0 0 1 49 7 17 17 0 0 1-1 33z', '#fff'),
  // The outline of `cloud`, 18 higher, which makes room for the drops below.
  rain: () =>
    path('M28 62a20 20 0 0 1 2-40 26 26 0 0 1 49 7 17 17 0 0 1-1 33z', '#fff') +
    line('M32 74l-6 15M52 74l-6 15M72 74l-6 15', '#BAE6FD', 6),
  youtube: () =>
    `<rect x="4" y="20" width="92" height="62" rx="18" fill="#fff"/>` + path('M42 36v30l26-15z', '#DC2626'),
  politics: () =>
    path('M50 6a5 5 0 0 1 5 5v6c16 3 26 14 26 29H19c0-15 10-26 26-29v-6a5 5 0 0 1 5-5z', '#fff') +
    path('M12 50h76v8H12zM18 62h9v22h-9zM36 62h9v22h-9zM55 62h9v22h-9zM73 62h9v22h-9zM8 87h84v8H8z', '#fff'),
  economy: () => path('M10 10h9v71h71v9H10z', '#fff') + line('M30 64 48 44l14 12 24-32', '#FACC15', 9),
  // The spots lie 19 from the centre in both directions, so the pattern is symmetrical.
  casino: () =>
    `<rect x="10" y="10" width="80" height="80" rx="20" fill="#fff"/>` +
    [
      [31, 31],
      [69, 31],
      [50, 50],
      [31, 69],
      [69, 69],
    ]
      .map(([x, y]) => circle(x!, y!, 8.5, '#7E22CE'))
      .join(''),
  // Here `ground` isn't the background but a darker tone for the star on the cup.
  trophy: () => EMBLEMS.trophy('#FACC15', '#A16207'),
  // The stroke's cap ends at 53 + 4 = 57 and the dot begins at 60, which keeps them apart.
  quiz: () =>
    path(
      'M18 12h64a14 14 0 0 1 14 14v36a14 14 0 0 1-14 14H52L30 94V76H18A14 14 0 0 1 4 62V26a14 14 0 0 1 14-14z',
      '#fff',
    ) +
    line('M38 36a12 12 0 1 1 16 11c-3 1-4 3-4 6', '#4F46E5', 8) +
    circle(50, 65, 5, '#4F46E5'),
  // At the base the first figure ends at x 60 and the second begins at 64, so the two don't run
  // together.
  people: () =>
    circle(32, 34, 17, '#fff') +
    path('M4 84c0-18 12-28 28-28s28 10 28 28z', '#fff') +
    circle(70, 40, 14, '#DBEAFE') +
    path('M64 84c1-12-2-19-6-24 22-6 38 4 38 24z', '#DBEAFE'),
} satisfies Record<string, () => string>;
/**
 * A new symbol widens this type, and SCENES in the banners then needs an entry for it before the
 * code compiles.
 */
export type Topic = keyof typeof SYMBOLS;

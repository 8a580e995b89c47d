/*
 * Draws the wide SVG pictures of topics and of meetings between two sides, and the square tiles.
 * `banner` splits a name at its dashes and looks both parts up as sides; when either isn't found,
 * it falls back to a scene. A scene is painted from back to front: gradient, backdrop, a veil if
 * there are words, a pale circle, the symbol, the words. The backdrops are built once, while the
 * module loads, and come from plain arithmetic on an index.
 */
import { GAMES } from '../casino/games';
import { CRICKET_NATIONS, CRICKET_TEAMS } from '../stories/cricket/squads';
import { FOOTBALL_TEAMS } from '../stories/football/squads';
import { TENNIS_PLAYERS } from '../stories/tennis/players';
import { hash } from '../random';
import { crest } from './crests';
import { flag } from './flags';
import { gradient, place, shade, svg } from './svg';
import { SYMBOLS, type Topic } from './symbols';

/**
 * Has to stand above SCENES, whose entries call `stripes`, `bars` and others during loading. Those
 * functions are hoisted, but a `const` can't be read before its line has run.
 */
const WIDTH = 400;
const HEIGHT = 180;
/** What a wide picture shows lies in its middle, 180 by 110: thumbnails cut the sides off, wide cards top and bottom. */
const MIDDLE = { x: WIDTH / 2, y: HEIGHT / 2 };

/** The colours of a topic, and what is seen behind its symbol. */
const SCENES: Record<Topic, { from: string; to: string; behind: string }> = {
  cricket: { from: '#14532D', to: '#4D9A2A', behind: stripes(12) },
  football: { from: '#064E3B', to: '#1B9C5A', behind: stripes(10) + pitch() },
  tennis: {
    from: '#1E3A8A',
    to: '#2F7FD1',
    behind: lines('M30-10v200M370-10v200M30 42h340M30 138h340M200 42v96'),
  },
  bitcoin: { from: '#1C1440', to: '#7C3A12', behind: candles() },
  sun: { from: '#0284C7', to: '#7DD3FC', behind: hills('#0F766E', '#115E59') },
  cloud: { from: '#0369A1', to: '#93C5FD', behind: hills('#1E6B5C', '#155E50') },
  rain: { from: '#1E293B', to: '#64748B', behind: rain() + hills('#334155', '#1E293B') },
  youtube: { from: '#7F1D1D', to: '#E11D48', behind: bars() },
  politics: { from: '#1E1B4B', to: '#4F5BD5', behind: rays() },
  economy: { from: '#134E4A', to: '#0D9488', behind: bars() },
  casino: { from: '#3B0764', to: '#9333EA', behind: rays() },
  trophy: { from: '#312E81', to: '#7C3AED', behind: rays() + confetti() },
  quiz: { from: '#312E81', to: '#6366F1', behind: confetti() },
  people: { from: '#1D4ED8', to: '#38BDF8', behind: rays() },
};

/** The scene of a topic with what it is about in the middle, or where words leave room for it. */
export function scene(topic: Topic, at = { ...MIDDLE, size: 96 }, words = '') {
  // Without words the veil is left out, too. With them it covers the left 40% at opacity .8 and
  // fades to nothing at 80%, that is from x 160 to x 320, so the words stay readable over the
  // backdrop.
  const { from, to, behind } = SCENES[topic];
  return svg(
    WIDTH,
    HEIGHT,
    `${gradient('s', from, to)}<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#s)"/>${behind}` +
      (words &&
        `<linearGradient id="calm"><stop offset=".4" stop-color="${from}" stop-opacity=".8"/><stop offset=".8" stop-color="${from}" stop-opacity="0"/></linearGradient><rect width="${WIDTH}" height="${HEIGHT}" fill="url(#calm)"/>`) +
      `<circle cx="${at.x}" cy="${at.y}" r="${at.size * 0.72}" fill="#fff" fill-opacity=".1"/>` +
      place(SYMBOLS[topic](), 100, at.x, at.y, at.size) +
      words,
  );
}

/** A topic's symbol on a rounded tile. */
export function topicIcon(topic: Topic) {
  // Only the colours are taken: the backdrop is laid out for 400 by 180. The symbol shrinks from
  // 100 to 60, which leaves 18 on each side of the 96.
  const { from, to } = SCENES[topic];
  return svg(
    96,
    96,
    `${gradient('s', from, to)}<rect width="96" height="96" rx="24" fill="url(#s)"/>${place(SYMBOLS[topic](), 100, 48, 48, 60)}`,
  );
}

interface Side {
  /**
   * Six hex digits after a "#", since `shade` reads them in pairs.
   */
  color: string;
  /** 128 by 128. */
  picture: string;
}

/** Two sides on their colours, close enough together that a thumbnail holds both. */
function match(home: Side, away: Side) {
  // The picture shrinks from 128 to 72, just the width of the clip circle of radius 36. The white
  // circle of 39 leaves a rim of 3, and the shadow lies 3 lower. Each side needs an id of its own,
  // or both would refer to the same clip path.
  const disc = ({ picture }: Side, x: number, id: string) =>
    `<clipPath id="${id}"><circle cx="${x}" cy="${MIDDLE.y}" r="36"/></clipPath><circle cx="${x}" cy="${MIDDLE.y + 3}" r="40" fill="#020617" fill-opacity=".25"/>` +
    `<circle cx="${x}" cy="${MIDDLE.y}" r="39" fill="#fff"/><g clip-path="url(#${id})">${place(picture, 128, x, MIDDLE.y, 72)}</g>`;
  // The discs reach from 160 - 40 = 120 to 240 + 40 = 280, so both fit into the middle 180. The
  // seam runs from x 230 at the top to 170 at the bottom and crosses the centre at 200. Each
  // gradient has its darker end away from the seam.
  return svg(
    WIDTH,
    HEIGHT,
    gradient('h', shade(home.color, -0.45), home.color) +
      gradient('a', away.color, shade(away.color, -0.45)) +
      `<path d="M0 0h230l-60 180H0z" fill="url(#h)"/><path d="M230 0h170v180H170z" fill="url(#a)"/>` +
      `<path d="M-20 180 60 0h26L6 180zM44 180 124 0h10L54 180zM314 180 394 0h26l-80 180zM266 180 346 0h10l-80 180z" fill="#fff" fill-opacity=".1"/>` +
      `<path d="m230 0-60 180" stroke="#fff" stroke-width="3"/>` +
      disc(home, 160, 'left') +
      disc(away, 240, 'right'),
  );
}

/** "cricket-MI-CSK" names the topic and who meets; "weather-Pune" or "politics-session" what it is about. */
export function banner(name: string) {
  // Absent parts become empty strings: "weather-Pune" gives "weather", "Pune" and "".
  const [topic = '', one = '', other = ''] = name.split('-');
  // Sides go first, because a full pair decides the picture alone. The later checks see only names
  // where at least one side is unknown.
  const [home, away] = [sideOf(topic, one), sideOf(topic, other)];
  if (home && away) return match(home, away);
  if (one === 'CUP') return scene('trophy');
  if (one === 'quiz') return scene('quiz');
  // The remainder picks one of three skies by the city's name; the hash must be a whole number,
  // not negative, for the index to exist.
  if (topic === 'weather') return scene((['sun', 'cloud', 'rain'] as const)[hash(one) % 3]!);
  return scene(topicOf(topic));
}

/**
 * Null means that no such side is known, which sends `banner` on to a scene. In tennis the name is
 * a country, and the first player listed for it lends the colour.
 */
function sideOf(topic: string, name: string): Side | null {
  if (topic === 'tennis') {
    const player = TENNIS_PLAYERS.find(({ country }) => country === name);
    return player ? { color: player.color, picture: flag(player.country) } : null;
  }
  // Any topic but tennis and cricket searches the football teams. In cricket, teams come before
  // nations if both use the same letters.
  const teams = topic === 'cricket' ? [...CRICKET_TEAMS, ...CRICKET_NATIONS] : FOOTBALL_TEAMS;
  const team = teams.find(({ short }) => short === name);
  return team ? { color: team.color, picture: crest(team.short, team.color) } : null;
}

/**
 * Asked after the games and before SYMBOLS, so an entry here wins over a symbol of the same name.
 */
const KINDS: Record<string, Topic> = {
  t20: 'cricket',
  'test-cricket': 'cricket',
  crypto: 'bitcoin',
  'nations-cup': 'trophy',
  friendlies: 'football',
  weather: 'cloud',
};
/** What stands for a topic, a tag or a game; the rest is public affairs. */
export const topicOf = (name: string): Topic =>
  GAMES.some(({ game }) => game === name)
    ? 'casino'
    : (KINDS[name] ?? (name in SYMBOLS ? (name as Topic) : 'politics'));

/**
 * Paints every other stripe, so `count` has to be even. With 10 each is 40 wide, and they start at
 * 0, 80, 160, 240 and 320.
 */
function stripes(count: number) {
  const width = WIDTH / count;
  return Array.from({ length: count / 2 }, (_, i) => {
    return `<path d="M${i * 2 * width} 0h${width}v${HEIGHT}h-${width}z" fill="#fff" fill-opacity=".06"/>`;
  }).join('');
}
function lines(d: string) {
  return `<path d="${d}" fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="3"/>`;
}
function pitch() {
  return lines('M200-10v200M-10 40h60v100h-60M410 40h-60v100h60M140 90a60 60 0 1 0 120 0 60 60 0 1 0-120 0');
}
/**
 * The middle rises by 5 a step, as y grows downwards, and the sine swings it by up to 22. The wick
 * is twice as long as the body. The last candle starts at 10 + 15 * 25 = 385 and ends at 397, just
 * inside.
 */
function candles() {
  return Array.from({ length: 16 }, (_, i) => {
    const middle = 128 - i * 5 + Math.sin(i * 1.7) * 22;
    const height = 16 + ((i * 7) % 22);
    const color = i % 3 === 1 ? '#FB7185' : '#34D399';
    const x = 10 + i * 25;
    return `<path d="M${x + 6} ${middle - height}v${height * 2}" stroke="${color}" stroke-width="2" opacity=".55"/><rect x="${x}" y="${middle - height / 2}" width="12" height="${height}" rx="2" fill="${color}" opacity=".55"/>`;
  }).join('');
}
/**
 * The far hills are painted first, so that the near ones overlap them.
 */
function hills(near: string, far: string) {
  return `<path d="M0 150q70-40 150-12t130-14 120 4v60H0z" fill="${far}"/><path d="M0 168q90-30 190-10t210-16v40H0z" fill="${near}"/>`;
}
/**
 * The remainders scatter the drops without chance: drop 7 starts at 427 % 400 = 27 and 259 % 130 =
 * 129.
 */
function rain() {
  const drops = Array.from({ length: 26 }, (_, i) => `M${(i * 61) % WIDTH} ${(i * 37) % 130}l-5 15`).join('');
  return `<path d="${drops}" stroke="#BAE6FD" stroke-opacity=".5" stroke-width="2.5" stroke-linecap="round"/>`;
}
/**
 * Each bar is 5 or 22 taller than the one before, from 18 up to 18 + 117 + 16 = 151, which stays
 * below the height of 180.
 */
function bars() {
  return Array.from({ length: 14 }, (_, i) => {
    const height = 18 + i * 9 + ((i * 13) % 17);
    return `<rect x="${8 + i * 28}" y="${HEIGHT - height}" width="20" height="${height}" rx="4" fill="#fff" fill-opacity=".1"/>`;
  }).join('');
}
/**
 * Twelve wedges, 30 degrees apart, with their tips in the centre. They are 280 long and so pass
 * the corners, which are about 219 away.
 */
function rays() {
  return Array.from({ length: 12 }, (_, i) => {
    return `<path d="M200 90 186-190h28z" transform="rotate(${i * 30} 200 90)" fill="#fff" fill-opacity=".07"/>`;
  }).join('');
}
/**
 * Scattered by remainders as in `rain`: piece 5 lies at 445 % 400 = 45 and 265 % 180 = 85, and
 * turns around that corner.
 */
function confetti() {
  const colors = ['#FACC15', '#F472B6', '#38BDF8', '#4ADE80'];
  return Array.from({ length: 30 }, (_, i) => {
    const [x, y] = [(i * 89) % WIDTH, (i * 53) % HEIGHT];
    return `<rect x="${x}" y="${y}" width="9" height="5" rx="1" fill="${colors[i % 4]}" fill-opacity=".75" transform="rotate(${i * 47} ${x} ${y})"/>`;
  }).join('');
}

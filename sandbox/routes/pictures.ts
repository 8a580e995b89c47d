import type { FastifyReply } from 'fastify';
import type { Area } from '../area';
import { GAMES } from '../casino/games';
import { hash } from '../random';

const clean = (text: string) => text.replace(/[^\p{L}\p{N} .#-]/gu, '').slice(0, 24);
const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`;

/** Colours and a symbol for each topic. */
const TOPICS: Record<string, [string, string, string]> = {
  cricket: [
    '#14532D',
    '#65A30D',
    '<circle cx="300" cy="90" r="34" fill="#B91C1C"/><path d="M272 76q28 14 56 28M280 66q28 14 56 28" stroke="#fff" stroke-width="2" fill="none" stroke-dasharray="3 3"/>',
  ],
  football: [
    '#052E16',
    '#16A34A',
    '<circle cx="300" cy="90" r="36" fill="#fff"/><path d="m300 72 17 12-6 20h-22l-6-20z" fill="#111827"/>',
  ],
  tennis: [
    '#1E3A8A',
    '#38BDF8',
    '<circle cx="300" cy="90" r="32" fill="#D9F99D"/><path d="M274 72q22 18 0 38M326 72q-22 18 0 38" stroke="#fff" stroke-width="3" fill="none"/>',
  ],
  bitcoin: [
    '#431407',
    '#F7931A',
    '<path d="m256 116 20-20 16 10 22-32 14 8 18-26" stroke="#fff" stroke-width="6" fill="none" stroke-linecap="round" stroke-linejoin="round"/>',
  ],
  weather: [
    '#0C4A6E',
    '#7DD3FC',
    '<circle cx="282" cy="74" r="24" fill="#FDE047"/><path d="M276 118a20 20 0 0 1 6-39 28 28 0 0 1 52 8 16 16 0 0 1-2 31z" fill="#fff"/>',
  ],
  youtube: [
    '#450A0A',
    '#EF4444',
    '<rect x="256" y="58" width="88" height="62" rx="16" fill="#fff"/><path d="m291 74 24 15-24 15z" fill="#B91C1C"/>',
  ],
  politics: [
    '#1E1B4B',
    '#818CF8',
    '<path d="M252 120h96M260 112V84M284 112V84M316 112V84M340 112V84M252 78h96l-48-26z" stroke="#fff" stroke-width="6" fill="none" stroke-linejoin="round"/>',
  ],
};
TOPICS.casino = [
  '#3B0764',
  '#A855F7',
  '<rect x="262" y="52" width="76" height="76" rx="16" fill="#fff"/><path d="M282 72h.1M318 72h.1M300 90h.1M282 108h.1M318 108h.1" stroke="#581C87" stroke-width="14" stroke-linecap="round"/>',
];
for (const { game } of GAMES) TOPICS[game] = TOPICS.casino;

const topicOf = (name: string) =>
  TOPICS[name] ??
  TOPICS[
    {
      t20: 'cricket',
      crypto: 'bitcoin',
      'test-cricket': 'cricket',
      'nations-cup': 'football',
      friendlies: 'football',
    }[name] ?? 'politics'
  ]!;

/** Stripes, lying or upright; enough to tell the players of a match apart. */
const FLAGS: Record<string, [isUpright: boolean, ...colors: string[]]> = {
  br: [false, '#009C3B', '#FFDF00', '#009C3B'],
  de: [false, '#000000', '#DD0000', '#FFCC00'],
  fr: [true, '#0055A4', '#FFFFFF', '#EF4135'],
  gb: [true, '#012169', '#C8102E', '#012169'],
  in: [false, '#FF9933', '#FFFFFF', '#138808'],
  jp: [false, '#FFFFFF', '#BC002D', '#FFFFFF'],
};
function drawFlag(code: string) {
  const [isUpright, ...colors] = FLAGS[code] ?? [false, '#94A3B8', '#E2E8F0', '#94A3B8'];
  const stripe = (color: string, i: number) =>
    isUpright
      ? `<rect x="${i * 20}" width="20" height="40" fill="${color}"/>`
      : `<rect y="${(i * 40) / 3}" width="60" height="13.4" fill="${color}"/>`;
  return svg(60, 40, colors.map(stripe).join(''));
}

/** Pictures drawn when they are asked for, so that nothing has to be shipped or fetched from elsewhere. */
export const area: Area = (app) => {
  const draw: Record<string, (name: string) => string> = {
    /** "MI-004BA0": letters on a coloured disc. */
    badge(name) {
      const [, letters = '?', color = '475569'] = /^(.*?)-([0-9A-Fa-f]{6})$/.exec(name) ?? [];
      const isLight = parseInt(color.slice(0, 2), 16) * 0.3 + parseInt(color.slice(2, 4), 16) * 0.6 > 150;
      const ink = isLight ? '#111827' : '#FFFFFF';
      const size = [0, 52, 46, 38, 30][letters.length] ?? 26;
      return svg(
        128,
        128,
        `<circle cx="64" cy="64" r="62" fill="#${color}"/><circle cx="64" cy="64" r="52" fill="none" stroke="${ink}" stroke-opacity=".35" stroke-width="3"/>` +
          `<text x="64" y="64" dy=".35em" text-anchor="middle" font-family="Inter,Arial,sans-serif" font-weight="800" font-size="${size}" fill="${ink}">${clean(letters)}</text>`,
      );
    },
    /** A head and shoulders, in colours that belong to the name. */
    face(name) {
      const seed = hash(name);
      const skin = ['#F1C27D', '#C68642', '#8D5524', '#E0AC69'][seed % 4]!;
      const hair = ['#1F2937', '#3F2A1D', '#6B4423'][seed % 3]!;
      return svg(
        128,
        128,
        `<rect width="128" height="128" fill="hsl(${seed % 360},45%,78%)"/><path d="M20 128q4-38 44-38t44 38z" fill="hsl(${seed % 360},50%,38%)"/>` +
          `<rect x="54" y="74" width="20" height="24" fill="${skin}"/><circle cx="64" cy="56" r="25" fill="${skin}"/><path d="M38 56q-2-32 26-32t26 32q-8-16-26-16t-26 16z" fill="${hair}"/>`,
      );
    },
    /** "cricket-MI-CSK": the topic's field with its symbol. */
    banner(name) {
      const [topic = ''] = name.split('-');
      const [from, to, symbol] = topicOf(topic);
      const turn = hash(name) % 60;
      return svg(
        400,
        180,
        `<defs><linearGradient id="g" gradientTransform="rotate(${turn})"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>` +
          `<rect width="400" height="180" fill="url(#g)"/><circle cx="${60 + turn}" cy="190" r="120" fill="#fff" fill-opacity=".06"/><circle cx="${350 - turn}" cy="-20" r="110" fill="#fff" fill-opacity=".08"/>${symbol}`,
      );
    },
    topic(name) {
      const [from, to, symbol] = topicOf(name);
      return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="240 30 120 120"><rect x="240" y="30" width="120" height="120" rx="28" fill="${from}"/><rect x="240" y="30" width="120" height="120" rx="28" fill="${to}" fill-opacity=".45"/>${symbol}</svg>`;
    },
    promo(name) {
      const topics = ['cricket', 'bitcoin', 'weather', 'football', 'cricket', 'youtube'];
      return draw.banner!(`${topics[(Number(name) - 1) % topics.length]}-${name}`);
    },
  };

  const send = (reply: FastifyReply, picture: string) =>
    reply.header('cache-control', 'public, max-age=86400').type('image/svg+xml').send(picture);
  app.get<{ Params: { kind: string; file: string } }>('/pictures/:kind/:file', ({ params }, reply) => {
    const picture = draw[params.kind];
    return picture ? send(reply, picture(params.file.replace(/\.svg$/, ''))) : reply.callNotFound();
  });
  // As the service of country flags names them: its width, then the country.
  app.get<{ Params: { code: string } }>('/:width(^w\\d+$)/:code(^[a-z-]+).png', ({ params }, reply) =>
    send(reply, drawFlag(params.code)),
  );
};

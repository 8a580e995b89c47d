/*
 * Keeps the promotions' texts and draws each as a wide picture. `promotion` sets title and body as
 * outlines on the left and passes them to `scene`, which adds the backdrop and the symbol.
 */
import { scene } from './banners';
import { write } from './svg';
import type { Topic } from './symbols';

interface Promotion {
  title: string;
  body: string;
  topic: Topic;
}

/** What editors advertise; the words stand in its picture, too. */
export const PROMOTIONS = {
  t20: { title: 'T20 nights', body: 'Every over is a new question.', topic: 'cricket' },
  bitcoin: { title: 'Where does BTC close?', body: 'A market every 15 minutes.', topic: 'bitcoin' },
  rain: { title: 'Rain tomorrow?', body: 'Nine cities, one forecast each.', topic: 'rain' },
  friends: {
    title: 'A friend joins, both get ₹50',
    body: 'Share your code from the profile tab.',
    topic: 'people',
  },
  topics: { title: 'Trade what you know', body: 'Cricket, prices, weather and more.', topic: 'trophy' },
  test: { title: 'Final day of the Test', body: 'India lead.', topic: 'cricket' },
  points: { title: 'How points are scored', body: 'Runs, wickets, catches and more.', topic: 'trophy' },
  eleven: { title: 'Pick your eleven', body: 'Captain counts double.', topic: 'cricket' },
  film: { title: 'Fantasy in a minute', body: 'Watch how it works.', topic: 'cricket' },
  audience: { title: 'Earn with your audience', body: 'A share of every trade.', topic: 'people' },
} satisfies Record<string, Promotion>;
/**
 * Follows the keys above; `satisfies` checks the entries without widening the keys to any string.
 */
export type PromotionName = keyof typeof PROMOTIONS;

/** Words to the left, and the symbol where a wide card still shows it. */
export function promotion(name: string) {
  // An unknown name gets the `topics` promotion.
  const { title, body, topic } = (PROMOTIONS as Record<string, Promotion>)[name] ?? PROMOTIONS.topics;
  const words = title.split(' ');
  // Two lines of about the same length, when it is long.
  const half = title.length < 16 ? words.length : Math.ceil(words.length / 2);
  // "Final day of the Test" has five words and splits after the third. A short title leaves the
  // second part empty, which the filter drops.
  const lines = [words.slice(0, half).join(' '), words.slice(half).join(' ')].filter(Boolean);
  // One line stands at 88 with the body at 116; two stand at 70 and 100 with the body at 128.
  const top = lines.length === 1 ? 88 : 70;
  const text =
    lines
      .map((line, i) => write(line, { x: 26, y: top + i * 30, size: 29, fill: '#fff', widest: 240 }))
      .join('') +
    write(body, { x: 26, y: top + lines.length * 30 - 2, size: 13.5, fill: '#ffffffd9', widest: 240 });
  // Words end at 26 + 240 = 266 at the latest, and the symbol begins at 328 - 46 = 282.
  return scene(topic, { x: 328, y: 90, size: 92 }, text);
}

import type { ListedEvent, World } from '../world';
import { chanceAbove } from './chance';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;
const KEPT_MINUTES = 120;

export const CHANNELS = [
  {
    channelId: 'UCstreetpan',
    name: 'Street Pan',
    handle: '@streetpan',
    category: 'entertainment',
    subscribers: 11_840_000,
  },
  {
    channelId: 'UCgullylab',
    name: 'Gully Lab',
    handle: '@gullylab',
    category: 'science-technology',
    subscribers: 4_930_000,
  },
  {
    channelId: 'UCnoonshow',
    name: 'Noon Show Music',
    handle: '@noonshow',
    category: 'music',
    subscribers: 27_650_000,
  },
];

type Channel = (typeof CHANNELS)[number];
export type Counted = 'subscribers' | 'views';

/** What is counted in public: a channel's subscribers, or the views of its newest video. */
const COUNTS = {
  subscribers: (channel: Channel) => ({
    of: channel.name,
    start: channel.subscribers,
    aDay: channel.subscribers * 0.0009,
    step: 10_000,
    subject: { subjectType: 'channel' },
  }),
  views: (channel: Channel) => ({
    of: `The new ${channel.name} video`,
    start: Math.round(channel.subscribers * 0.11),
    aDay: channel.subscribers * 0.03,
    step: 100_000,
    subject: { subjectType: 'video', videoId: `v-${channel.channelId}` },
  }),
} satisfies Record<Counted, (channel: Channel) => object>;

const millions = (count: number) => `${(count / 1e6).toFixed(2)}M`;

/** A number that grows in public, and whether it gets there in time. */
export function openCounter(world: World, channel: Channel, metric: Counted): ListedEvent {
  const { of, start, aDay, step, subject } = COUNTS[metric](channel);
  const random = world.random.fork(`${metric} of ${channel.channelId}`);
  const now = world.now();
  const endsAtMs = now + 5 * DAY_MS;
  const target = Math.ceil((start + 5 * aDay) / step) * step;
  /** Minute by minute; the last one is the present. */
  const counts = Array.from({ length: KEPT_MINUTES }, (_, i) =>
    Math.round(start - ((KEPT_MINUTES - 1 - i) * aDay * MINUTE_MS) / DAY_MS),
  );
  let count = start;
  let seenAtMs = now;

  const event = world.addEvent({
    title: `${of} on the way to ${millions(target)} ${metric}`,
    eventType: 'youtube',
    tags: ['youtube'],
    startsAtMs: now - 3 * DAY_MS,
    endsAtMs,
    bannerUrl: `/pictures/banner/youtube-${channel.name.replaceAll(' ', '-')}.svg`,
    metadata: {
      ...subject,
      metric,
      channelId: channel.channelId,
      targetValue: target,
      comparison: 'gte',
    },
    measure: () => counts,
  });
  const goals = [target - step, target, target + step].map((goal) => {
    const chance = () => chanceAbove(count + ((endsAtMs - seenAtMs) / DAY_MS) * aDay, goal, aDay);
    const market = world.addMarket(event, {
      title: `Will ${of.replace(/^The/, 'the')} pass ${millions(goal)} ${metric} in time?`,
      chance: chance(),
      closesAtMs: endsAtMs,
      opensAtMs: event.startsAtMs,
      description: 'Settles on the number that its public page shows at the closing time.',
      source: 'Public channel page',
      result: () => (count >= goal ? 'yes' : 'no'),
    });
    return { market, chance };
  });
  world.tell({
    step(at) {
      // Numbers move by a few, now and then a few back.
      count += Math.round(((at - seenAtMs) / DAY_MS) * aDay + random.normal() * 2);
      const isNewMinute = Math.floor(at / MINUTE_MS) !== Math.floor(seenAtMs / MINUTE_MS);
      if (!isNewMinute) counts.pop();
      else if (counts.length >= KEPT_MINUTES) counts.shift();
      counts.push(count);
      seenAtMs = at;
      for (const { market, chance } of goals) if (market) market.chance = chance();
    },
    isOver: () => event.status === 'settled',
  });
  return event;
}

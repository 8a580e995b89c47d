/*
 * Simulates public counters of video channels and asks whether they reach a round number within
 * five days. `growthOf` gives the starting number, daily growth and step size, from which
 * `openCounter` derives a target and opens one or three markets. After that, a stepper registered
 * with the world moves the number, keeps its recent history and updates the chances. The markets
 * settle on the same running number.
 */
import type { ListedEvent, World } from '../world';
import { chanceAbove } from './chance';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;
const KEPT_MINUTES = 120;

/** What is counted in public: of a channel, or of one of its newest videos. */
type Count = { metric: 'subscribers' | 'views' } | { metric: 'views' | 'likes' | 'comments'; video: number };

interface Channel {
  channelId: string;
  name: string;
  handle: string | null;
  category: string | null;
  subscribers: number;
  /** What there are events about. */
  counts: readonly Count[];
}

const aChannel = (
  name: string,
  category: string | null,
  subscribers: number,
  counts: readonly Count[],
): Channel => {
  const word = name.toLowerCase().replaceAll(' ', '');
  return { channelId: `UC${word}`, name, handle: `@${word}`, category, subscribers, counts };
};

const SUBSCRIBERS: Count = { metric: 'subscribers' };
/**
 * Videos are numbered from 1, the newest.
 */
const NEWEST: Count = { metric: 'views', video: 1 };

/**
 * A channel may have no counts, and then it has no events. More than three counts mean a single
 * question for each.
 */
export const CHANNELS: readonly Channel[] = [
  aChannel('Street Pan', 'entertainment', 11_840_000, [SUBSCRIBERS, NEWEST]),
  aChannel('Gully Lab', 'science-technology', 4_930_000, [SUBSCRIBERS, NEWEST]),
  aChannel('Noon Show Music', 'music', 27_650_000, [
    SUBSCRIBERS,
    { metric: 'views' },
    ...[1, 2, 3, 4].map((video) => ({ metric: 'views', video }) as const),
    ...[1, 2, 3].map((video) => ({ metric: 'likes', video }) as const),
    ...[1, 2, 3].map((video) => ({ metric: 'comments', video }) as const),
  ]),
  aChannel('Couch Captain', 'gaming', 6_210_000, [{ metric: 'likes', video: 1 }]),
  aChannel('Slow Over', 'sports', 1_480_000, [{ metric: 'comments', video: 1 }]),
  aChannel('Chai Pe Maths with Professor Lakshmi Venkataraman', 'education', 942_000, [SUBSCRIBERS]),
  aChannel('Raag and Riff', 'music', 3_300_000, [{ metric: 'views' }]),
  aChannel('Pixel Panchayat', 'gaming', 512_000, [NEWEST]),
  aChannel('Quiet Kitchen', null, 88_400, []),
];

/** How many there are at first, how many more come in a day, and in what steps people ask for them. */
function growthOf({ subscribers }: Channel, count: Count) {
  if (count.metric === 'subscribers') return { start: subscribers, aDay: subscribers * 0.0009, step: 10_000 };
  // Without a video number, these are the views of the whole channel.
  if (!('video' in count)) return { start: subscribers * 312, aDay: subscribers * 0.3, step: 1_000_000 };
  // Divided by the video's number, so older ones have less. The newest video of a channel with
  // 11,840,000 subscribers starts at 1,302,400 views and gains 260,480 a day.
  const share = { views: 0.11, likes: 0.006, comments: 0.0004 }[count.metric] / count.video;
  const step = { views: 100_000, likes: 5000, comments: 500 }[count.metric];
  return { start: Math.round(subscribers * share), aDay: subscribers * share * 0.2, step };
}

/**
 * Looked up with the video's number less one, so a count may go up to video 4.
 */
const VIDEOS = ['newest video', 'second newest video', 'trailer', 'festival special'];

const short = (count: number) =>
  new Intl.NumberFormat('en', { notation: 'compact', maximumSignificantDigits: 4 }).format(count);

/** A number that grows in public, and whether it gets there in time. */
export function openCounter(world: World, channel: Channel, count: Count): ListedEvent {
  const { channelId, name } = channel;
  const { metric } = count;
  const { start, aDay, step } = growthOf(channel, count);
  const isVideo = 'video' in count;
  const of = isVideo ? `The ${VIDEOS[count.video - 1]} of ${name}` : name;
  const subject = isVideo
    ? { subjectType: 'video', videoId: `v${count.video}-${channelId}` }
    : { subjectType: 'channel' };
  const random = world.random.fork(`${metric} of ${subject.videoId ?? channelId}`);
  const now = world.now();
  const endsAtMs = now + 5 * DAY_MS;
  // The number expected after five days, rounded up to a full step. 11,840,000 subscribers growing
  // by 10,656 a day come to 11,893,280, so the target is 11,900,000.
  const target = Math.ceil((start + 5 * aDay) / step) * step;
  /** Minute by minute; the last one is the present. */
  const counts = Array.from({ length: KEPT_MINUTES }, (_, i) =>
    Math.round(start - ((KEPT_MINUTES - 1 - i) * aDay * MINUTE_MS) / DAY_MS),
  );
  // This and `seenAtMs` are shared by the closures below: the stepper writes them, the chances and
  // results read them.
  let counted = start;
  let seenAtMs = now;

  const event = world.addEvent({
    title: `${of} on the way to ${short(target)} ${metric}`,
    eventType: 'youtube',
    tags: ['youtube'],
    startsAtMs: now - 3 * DAY_MS,
    endsAtMs,
    bannerUrl: `/pictures/banner/youtube-${name.replaceAll(' ', '-')}.svg`,
    metadata: {
      ...subject,
      metric,
      channelId,
      targetValue: target,
      comparison: 'gte',
    },
    // Hands out the live array, which the stepper changes in place; a new array there would not
    // reach this closure's readers of the old one.
    measure: () => counts,
  });
  // Few ask about one of many videos.
  const asked = channel.counts.length > 3 ? [target] : [target - step, target, target + step];
  const goals = asked.map((goal) => {
    // Compares the goal with the number expected at the end: the present one plus growth for the
    // days left.
    const chance = () => chanceAbove(counted + ((endsAtMs - seenAtMs) / DAY_MS) * aDay, goal, aDay);
    const market = world.addMarket(event, {
      title: `Will ${of.replace(/^The/, 'the')} pass ${short(goal)} ${metric} in time?`,
      chance: chance(),
      closesAtMs: endsAtMs,
      opensAtMs: event.startsAtMs,
      description: 'Settles on the number that its public page shows at the closing time.',
      source: 'Public channel page',
      facets: { channel: name, metric },
      // Reaching the goal exactly is a yes, in line with "gte".
      result: () => (counted >= goal ? 'yes' : 'no'),
    });
    return { market, chance };
  });
  world.tell({
    step(at) {
      // Numbers move by a few, now and then a few back.
      counted += Math.round(((at - seenAtMs) / DAY_MS) * aDay + random.normal() * 2);
      const isNewMinute = Math.floor(at / MINUTE_MS) !== Math.floor(seenAtMs / MINUTE_MS);
      // Within the same minute the last entry is replaced. In a new one the oldest makes room,
      // which keeps the list at 120.
      if (!isNewMinute) counts.pop();
      else if (counts.length >= KEPT_MINUTES) counts.shift();
      counts.push(counted);
      // Must follow the growth and the minute check, which need the earlier time, and precede the
      // chances, which need the new one.
      seenAtMs = at;
      for (const { market, chance } of goals) if (market) market.chance = chance();
    },
    isOver: () => event.status === 'settled',
  });
  return event;
}

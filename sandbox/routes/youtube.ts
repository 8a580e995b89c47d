/*
 * Serves channel rows and the live counts behind events. A row joins a fixed channel with its
 * events and prefers the number an event measures over the fixed one, so both show the same count.
 * The live-stats routes read the same measure by event number.
 */
import type { Area } from '../area';
import { notFound } from '../refusal';
import { CHANNELS } from '../stories/youtube';
import { iso } from '../wire/markets';
import { countsOf, eventsOf } from '../wire/topics';

/** Channels, and the numbers in public that events are about. */
export const area: Area = (app, { world }) => {
  const channelRow = (channel: (typeof CHANNELS)[number]) => {
    const { channelId, name, handle, category, subscribers } = channel;
    const events = eventsOf(world, 'youtube').filter(({ metadata }) => metadata.channelId === channelId);
    /** The events' own numbers, where there are any. */
    const counted = (metric: string) =>
      events
        .find(({ metadata }) => metadata.subjectType === 'channel' && metadata.metric === metric)
        ?.measure?.()
        .at(-1);
    const { eventCount, openMarketCount } = countsOf(events);
    // The fallback applies only to a missing count; a measured 0 is kept.
    const subscriberCount = counted('subscribers') ?? subscribers;
    // Some figures are made up from the subscribers: 1,000,000 give 312,000,000 views, unless
    // measured, and 400 + 1,000,000 % 700 = 800 videos.
    return {
      channelId,
      name,
      handle,
      category,
      avatarUrl: `/pictures/badge/${name.slice(0, 2).toUpperCase()}-B91C1C.svg`,
      subscriberCount,
      viewCount: counted('views') ?? subscribers * 312,
      videoCount: 400 + (subscribers % 700),
      eventCount,
      openMarketCount,
      statsUpdatedAt: iso(world.now() - 90_000),
    };
  };
  app.get('/v1/youtube/channels', () => ({ data: CHANNELS.map(channelRow) }));
  app.get<{ Params: { channelId: string } }>('/v1/youtube/channels/:channelId', ({ params }) => {
    const channel = CHANNELS.find(({ channelId }) => channelId === params.channelId);
    if (!channel) throw notFound('Channel');
    return { data: channelRow(channel) };
  });

  // Gives the whole series; live-stats takes its last value. An event that measures nothing is a
  // 404. The function is called apart from its event, so it can't rely on `this`.
  const countOf = (eventNo: string) => {
    const { measure } = world.event(eventNo);
    if (!measure) throw notFound('Count');
    return measure();
  };
  app.get<{ Params: { eventNo: string } }>('/v1/events/:eventNo/live-stats', ({ params }) => ({
    data: { value: countOf(params.eventNo).at(-1) },
  }));
  app.get<{ Params: { eventNo: string } }>('/v1/events/:eventNo/live-stats/history', ({ params }) => ({
    data: countOf(params.eventNo).map((value) => ({ value })),
  }));
};

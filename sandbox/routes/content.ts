/*
 * Answers the home screen of the app as a list of typed sections, in the order they are to be
 * shown. Chips and banner slides are constants, put together once when the module loads, while the
 * hero and the rails are worked out from the world on each request. The handler sorts listed
 * events into live, closing and upcoming ones, and `item` turns an event into the card that the
 * hero and the rails share.
 */
import type { Area } from '../area';
import { rupees, total } from '../book';
import { PROMOTIONS, type PromotionName } from '../pictures/promotions';
import { Refusal } from '../refusal';
import { iso, marketSummary, nameOfTag } from '../wire/markets';
import type { ListedEvent, ListedMarket } from '../world';
import { EVENT_TYPES } from './events';

const tagChip = (tagSlug: string, label: string, emoji: string) => ({
  filterKey: tagSlug,
  label,
  tagSlug,
  action: 'navigate_tag',
  emoji,
  iconKind: 'emoji',
  iconUrl: null,
});
/**
 * The type has to be a key of `EVENT_TYPES`. That record accepts any string as a key, so a
 * misspelt type compiles and gives a chip with an undefined label.
 */
const typeChip = (eventType: string, emoji: string) => ({
  filterKey: eventType,
  label: EVENT_TYPES[eventType],
  eventType,
  emoji,
  iconKind: 'emoji',
  iconUrl: null,
});
/**
 * The name is both the key of the texts and the file name of the picture: 'rain' leads to
 * /pictures/promo/rain.svg. A new promotion needs both.
 */
const slide = (id: number, name: PromotionName, openPath: string) => {
  const { title, body: subtitle } = PROMOTIONS[name];
  return { id, title, subtitle, imageUrl: `/pictures/promo/${name}.svg`, openPath };
};

const CHIPS = [
  typeChip('football', '⚽'),
  typeChip('tennis', '🎾'),
  typeChip('weather', '🌦️'),
  tagChip('t20', 'T20', '🏏'),
  tagChip('nations-cup', 'Nations Cup', '🏆'),
  tagChip('crypto', 'Crypto', '₿'),
  {
    filterKey: 'ranking',
    label: 'Ranking',
    action: 'open_path',
    navigatePath: '/leaderboard',
    emoji: '🥇',
    iconKind: 'emoji',
    iconUrl: null,
  },
];
const SLIDES = [
  slide(1, 't20', '/topic/cricket?eventType=cricket'),
  slide(2, 'bitcoin', '/topic/bitcoin?eventType=bitcoin'),
  slide(3, 'rain', '/topic/weather?eventType=weather'),
];
/** What the cards of a rail show. */
const DISPLAY = { showTimer: true, showVolume: true, showTrades: true, showSave: true };
const RAIL_LENGTH = 8;

/**
 * Counts every market of the event, whatever its status, so closed ones still add to its place in
 * the order.
 */
const tradedIn = ({ markets }: ListedEvent) => total(markets.map(({ tradeVolume }) => tradeVolume));
const byVolume = (a: ListedMarket, b: ListedMarket) => b.tradeVolume - a.tradeVolume;

/** An event as editors place it, with the market that speaks for it. */
function item(event: ListedEvent, market = event.markets.find(({ status }) => status === 'open')) {
  // Goes out twice, as `tradeVolume` and `tradeAmount`, and stands for the whole event. The amount
  // inside `primaryMarket` is that of the one market alone.
  const volume = rupees(tradedIn(event));
  return {
    eventNo: event.eventNo,
    title: event.title,
    status: event.status,
    eventType: event.eventType,
    eventTypeDisplayName: EVENT_TYPES[event.eventType],
    tags: event.tags.map((slug) => ({ slug, name: nameOfTag(slug), iconUrl: null })),
    bannerUrl: event.bannerUrl,
    tradeVolume: volume,
    tradeAmount: volume,
    tradeCount: total(event.markets.map(({ tradeCount }) => tradeCount)),
    startsAt: iso(event.startsAtMs),
    endsAt: iso(event.endsAtMs),
    primaryMarket: market && { ...marketSummary(market), tradeAmount: rupees(market.tradeVolume) },
  };
}

/** Screens that editors publish. */
export const area: Area = (app, { world }) => {
  // `item` is called through an arrow because `map` also passes the index, which would otherwise
  // land in the `market` parameter and push out its default.
  const rail = (title: string, seeAllPath: string, events: ListedEvent[]) => ({
    type: 'event_rail',
    title,
    seeAllPath,
    display: DISPLAY,
    items: events.slice(0, RAIL_LENGTH).map((event) => item(event)),
  });

  app.get<{ Params: { key: string } }>('/v1/cms/screens/:key', ({ params }) => {
    if (params.key !== 'mobile_home') throw new Refusal(404, 'No such screen', { code: 'not_found' });
    const events = [...world.events.values()].filter(({ isListed }) => isListed);
    // The order matters twice: it is that of the "Live now" rail, and it makes the hero the most
    // traded of the featured events, or the most traded of all when none is featured. `filter`
    // returns a new array, so the later sort by end leaves this order alone.
    const live = events.filter(({ status }) => status === 'live').sort((a, b) => tradedIn(b) - tradedIn(a));
    const soon = events
      .filter(({ status }) => status === 'upcoming')
      .sort((a, b) => a.startsAtMs - b.startsAtMs);
    // The next to end: their cards count down.
    const closing = live
      .filter(({ endsAtMs }) => endsAtMs > world.now())
      .sort((a, b) => a.endsAtMs - b.endsAtMs);
    // Picks markets, not events. Two busy markets of one event give two cards, each with its own
    // market passed to `item` as the one that speaks for the event.
    const top = [...world.openMarkets()].sort(byVolume).slice(0, RAIL_LENGTH);
    return {
      key: params.key,
      sections: [
        { type: 'category_chips', chips: CHIPS },
        { type: 'search_bar', suggestions: ['bitcoin', 'rain today', 'a team or a player'] },
        { type: 'banner_carousel', slides: SLIDES },
        {
          type: 'featured_hero',
          item: item(live.find(({ featured }) => featured) ?? live[0]!),
          display: DISPLAY,
        },
        rail('Live now', '/topic/cricket?eventType=cricket', live),
        {
          type: 'market_rail',
          title: 'Top markets',
          tagLabelOverride: 'Top',
          display: DISPLAY,
          items: top.map((market) => item(market.event, market)),
        },
        rail('Closing soon', '/topic/bitcoin?eventType=bitcoin', closing),
        rail('Starting soon', '/topic/football?eventType=football', soon),
      ],
    };
  });
};

/*
 * Answers what can be traded, as a filtered, sorted and paged list of events, as single events,
 * and as the types, tags, categories and facets to browse by. Lists start from `listed`, which
 * leaves out settled and unlisted events. The main list then runs through `matches`, `sortEvents`
 * and `cut` in that order, so paging sees the final order. Catalogue rows are derived from the
 * events at hand, except for the event types, which are fixed.
 */
import { cut, pageOf, type Area } from '../area';
import { facetsOf, namesOfCategory } from '../catalogue';
import { playsTennisIn } from '../stories/tennis/players';
import { eventDetail, eventRow, nameOfTag } from '../wire/markets';
import type { ListedEvent } from '../world';

type Filters = Partial<Record<string, string>>;

/** What can be traded, by the name that the app gives it. */
export const EVENT_TYPES: Record<string, string> = {
  cricket: 'Cricket',
  football: 'Football',
  tennis: 'Tennis',
  bitcoin: 'Bitcoin',
  youtube: 'YouTube',
  weather: 'Weather',
  politics: 'Politics',
  economy: 'Economy',
  general: 'General',
};

/** Events and the catalogue that sorts them. All of it is public. */
export const area: Area = (app, { world, switches }) => {
  // Makes a new array on each call, so callers may sort the result without touching the world.
  const listed = () =>
    [...world.events.values()].filter(({ status, isListed }) => isListed && status !== 'settled');

  app.get<{ Querystring: Filters }>('/v1/events', ({ query }) => {
    const rows = sortEvents(
      listed().filter((event) => matches(event, query)),
      query.sort,
    );
    const isCompact = query.fields === 'compact';
    // `total` counts all that matched, not the page, so the app can tell whether more follows.
    return { data: cut(rows, pageOf(query)).map((event) => eventRow(event, isCompact)), total: rows.length };
  });
  // The app asks for "crypto" here and for "bitcoin" everywhere else.
  app.get<{ Params: { eventType: string } }>('/v1/events/metadata/:eventType', ({ params }) => {
    const eventType = params.eventType === 'crypto' ? 'bitcoin' : params.eventType;
    const events = listed().filter((event) => event.eventType === eventType);
    return { data: events.map(({ eventNo, metadata }) => ({ eventNo, metadata })) };
  });
  app.get<{ Params: { eventNo: string } }>('/v1/events/:eventNo', ({ params }) => {
    // Looked up by number and not through `listed`, so the rule against settled and unlisted
    // events is not applied here.
    return { ok: true, data: eventDetail(world.event(params.eventNo)) };
  });
  app.get<{ Params: { eventNo: string } }>('/v1/events/:eventNo/market-categories', ({ params }) => {
    return { data: categoriesOf([world.event(params.eventNo)]) };
  });

  // Only an explicit false hides something; a flag that was never set means offered. With
  // `filter:tennis` set to false, the type stays in its list with `isActive` false, while
  // categories and facets of a hidden name are dropped.
  const isOffered = (name: string) => switches.flags.get(`filter:${name}`) !== false;
  app.get('/v1/catalog/event-types', () => ({
    data: Object.entries(EVENT_TYPES).map(([eventType, displayName], i) => ({
      eventType,
      displayName,
      iconUrl: `/pictures/topic/${eventType}.svg`,
      isActive: isOffered(eventType),
      sortOrder: i + 1,
    })),
  }));
  const tags = () => {
    // The set removes repeats and keeps the order in which tags first appear among the events.
    const slugs = new Set(listed().flatMap((event) => event.tags));
    return [...slugs].map((slug) => ({
      slug,
      name: nameOfTag(slug),
      iconUrl: `/pictures/topic/${slug}.svg`,
    }));
  };
  app.get('/v1/catalog/event-tags', () => ({ data: tags() }));
  app.get<{ Querystring: Filters }>('/v1/catalog/tags/search', ({ query }) => {
    const page = pageOf(query);
    // Without a search this is an empty string, which every name includes, so all tags are found.
    const words = query.search?.trim().toLowerCase() ?? '';
    const found = tags().filter(({ name }) => name.toLowerCase().includes(words));
    return { data: cut(found, page), total: found.length, ...page };
  });
  // Strict, unlike the main list: there a missing `eventType` means all types, here it is compared
  // as it is and does not widen the result.
  const ofType = ({ eventType }: Filters) => listed().filter((event) => event.eventType === eventType);
  app.get<{ Querystring: Filters }>('/v1/catalog/market-categories', ({ query }) => {
    // Hidden categories go before the numbering, so `sortOrder` has no gaps and the first three
    // that remain are the featured ones.
    const rows = categoriesOf(ofType(query))
      .filter(({ slug }) => isOffered(slug))
      .map((category, i) => {
        const translations = namesOfCategory(category.slug).translations;
        return { ...category, eventType: query.eventType, sortOrder: i + 1, featured: i < 3, translations };
      });
    return { data: rows };
  });
  app.get<{ Querystring: Filters }>('/v1/catalog/market-facets', ({ query }) => ({
    data: facetsOf(ofType(query).flatMap(({ markets }) => markets)).filter(({ key }) => isOffered(key)),
  }));
};

function categoriesOf(events: ListedEvent[]) {
  // Markets without a category put a null into the set, which is filtered out below before names
  // are looked up.
  const slugs = new Set(events.flatMap((event) => event.markets.map((market) => market.categorySlug)));
  return [...slugs]
    .filter((slug) => slug !== null)
    .map((slug) => {
      const { shortName, displayName } = namesOfCategory(slug);
      return { slug, shortName, displayName };
    });
}

function matches(event: ListedEvent, query: Filters) {
  // One parameter may carry several tags: "t20, crypto" becomes two, and an event with either of
  // them passes.
  const tags = query.tag?.split(',').map((tag) => tag.trim());
  if (query.eventType && event.eventType !== query.eventType) return false;
  if (tags && !tagsOf(event).some((tag) => tags.includes(tag))) return false;
  // Different filters add up: an event has to pass each one that is present. An absent or empty
  // parameter is skipped, so `cricketLive` has to be sent as "false" to get the events that are
  // not live.
  return SPORT_FILTERS.every(([name, test]) => !query[name] || test(event, query[name]));
}

/** Those of its markets count too: a card shows them as its own. */
const tagsOf = ({ tags, hotTagSlugs, markets }: ListedEvent) => [
  ...tags,
  ...hotTagSlugs,
  ...markets.flatMap(({ status, tagSlugs }) => (status === 'open' || status === 'suspended' ? tagSlugs : [])),
];

/**
 * Home or away makes no difference. The id is compared whole, not as part of a longer one.
 */
const hasTeam = ({ metadata }: ListedEvent, id: string) =>
  metadata.homeTeamId === id || metadata.awayTeamId === id;
const names = ({ title }: ListedEvent, words: string) =>
  title.toLowerCase().includes(words.trim().toLowerCase());

/** Filters of the sport pages, by the query parameter that carries them. */
const SPORT_FILTERS: [string, (event: ListedEvent, value: string) => boolean][] = [
  ['cricketLive', (event, value) => (event.status === 'live') === (value === 'true')],
  ['cricketTournament', (event, value) => event.metadata.tournamentId === value],
  ['cricketFormat', (event, value) => event.metadata.formatString === value],
  ['cricketTeam', hasTeam],
  ['cricketSearch', names],
  ['footballTournament', (event, value) => event.metadata.tournamentId === value],
  ['footballFuture', (event, value) => (event.metadata.isFuture === true) === (value === 'true')],
  ['footballTeam', hasTeam],
  ['footballSearch', names],
  ['tennisPlayer', playsTennisIn],
  ['tennisSearch', names],
  ['youtubeChannel', (event, value) => event.metadata.channelId === value],
];

/** Live events lead, then what begins or ends soonest. */
function sortEvents(events: ListedEvent[], sort: string | undefined) {
  // Being live is not enough to lead: the event also needs a home team. A live event without teams
  // is ordered by its end among the others.
  const isLiveMatch = (event: ListedEvent) =>
    event.status === 'live' && event.metadata.homeTeamName !== undefined;
  const volume = (event: ListedEvent) => event.markets.reduce((all, market) => all + market.tradeVolume, 0);
  // An upcoming event counts by its start and any other by its end, so both can stand in one
  // order.
  const due = (event: ListedEvent) => (event.status === 'upcoming' ? event.startsAtMs : event.endsAtMs);
  // Sorts the given array in place. A value of `sort` that is not known falls through to the
  // default order.
  return events.sort((a, b) => {
    if (sort === 'newest') return b.createdAtMs - a.createdAtMs;
    if (sort === 'volume' || sort === 'trending') return volume(b) - volume(a);
    // Live matches first, and within each group the earlier time first. Of an upcoming event that
    // starts at 5:00 and a live one without teams that ends at 4:00, the latter leads; a live
    // match that ends at 9:00 comes before both.
    return isLiveMatch(a) === isLiveMatch(b) ? due(a) - due(b) : isLiveMatch(a) ? -1 : 1;
  });
}

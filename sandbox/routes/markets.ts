/*
 * Answers public questions about markets from the state held in memory: filtered lists, details,
 * books, trades and price history. A session is optional and only decides whether the detail shows
 * a bookmark. Trades and prices are read from the newest end of arrays that are stored oldest
 * first. Sampling of prices and filtering of lists are done by the plain functions at the end,
 * which leave the world's arrays unchanged.
 */
import { cut, pageOf, type Area } from '../area';
import { FACE, rupees, type Side } from '../book';
import { bookmarksOf } from '../saved';
import { marketSnapshot, retailBook } from '../wire/books';
import { activeMarketRow, iso, marketDetail, outcomeId, tradeRow } from '../wire/markets';
import type { ListedMarket } from '../world';

type Filters = Partial<Record<string, string>>;

/** Markets: lists, details, books, trades and prices of the past. All of it is public. */
export const area: Area = (app, { world, sessions, live }) => {
  app.get<{ Querystring: Filters }>('/v1/markets/active', ({ query }) => {
    const rows = filterMarkets(
      [...world.events.values()].flatMap((event) => event.markets),
      query,
    );
    return { data: cut(rows, pageOf(query)).map(activeMarketRow), total: rows.length };
  });

  type Named = { Params: { marketNo: string }; Querystring: Filters };
  // A visitor without a session gets the same detail, with the bookmark shown as not set.
  const detailOf = (market: ListedMarket, request: Parameters<typeof sessions.find>[0]) => {
    const account = sessions.find(request);
    return marketDetail(market, account !== null && bookmarksOf(account).has(market.marketNo));
  };
  const tradesOf = ({ marketNo, trades }: ListedMarket, query: Filters) => {
    const { limit, offset } = pageOf(query);
    // The offset counts back from the newest trade. With 25 trades, a limit of 10 and an offset of
    // 10, end is 15, so the trades at 5 to 14 are taken and turned round. An offset past the
    // oldest trade gives an empty page, as both ends are held at 0.
    const end = Math.max(0, trades.length - offset);
    const page = trades.slice(Math.max(0, end - limit), end).reverse();
    return { data: page.map((trade) => tradeRow(marketNo, trade)), total: trades.length, limit, offset };
  };

  app.get<Named>('/v1/markets/:marketNo', (request) => {
    return { ok: true, data: detailOf(world.market(request.params.marketNo), request), locale: 'en' };
  });
  app.get<Named>('/v1/markets/:marketNo/detail-bundle', (request) => {
    const market = world.market(request.params.marketNo);
    // The limit is text because pageOf is given it in the form of a query string.
    const trades = tradesOf(market, { limit: '10' });
    return { ok: true, data: { detail: detailOf(market, request), retailBook: retailBook(market), trades } };
  });
  app.get<Named>('/v1/markets/:marketNo/orderbook/retail', ({ params }) => {
    return { ok: true, data: retailBook(world.market(params.marketNo)) };
  });
  app.get<Named>('/v1/markets/:marketNo/opinion-book', ({ params }) => {
    return {
      ok: true,
      data: marketSnapshot(world.market(params.marketNo), live.nextSeq(), world.now()).book,
    };
  });
  app.get<Named>('/v1/markets/:marketNo/trades', ({ params, query }) => {
    return { ok: true, ...tradesOf(world.market(params.marketNo), query) };
  });
  app.get<Named>('/v1/markets/:marketNo/price-history', ({ params, query }) => {
    const market = world.market(params.marketNo);
    const { limit } = pageOf(query, 200);
    // The limit is shared by the two outcomes, so each gets half, rounded up: 200 gives 100 prices
    // each. Only the yes price is stored; the no price is what remains of FACE, so the two chances
    // at any moment add up to 1.
    const side = (key: Side) =>
      wayOf(market, Math.ceil(limit / 2)).map(({ atMs, yes }) => {
        const price = key === 'yes' ? yes : FACE - yes;
        return {
          marketNo: market.marketNo,
          outcomeId: outcomeId(market.marketNo, key),
          tsUnix: Math.floor(atMs / 1000),
          chance: price / FACE,
          price: rupees(price),
          createdAt: iso(atMs),
        };
      });
    return { ok: true, data: [...side('yes'), ...side('no')], total: market.history.length * 2 };
  });
  app.get<Named>('/v1/markets/:marketNo/yes-price-history', ({ params, query }) => {
    const market = world.market(params.marketNo);
    const points = wayOf(market, pageOf(query, 500).limit);
    return {
      ok: true,
      marketNo: market.marketNo,
      points: points.map(({ atMs, yes }) => ({ t: Math.floor(atMs / 1000), v: yes / 10 })),
    };
  });
};

/** So many prices of a market's whole life, the more the newer: charts show the last hour as well as all of it. */
function wayOf({ history }: ListedMarket, count: number) {
  // The place is counted back from the newest price, and its distance grows with the square of i.
  // With 101 prices and a count of 10 the distances are 0, 1, 4, 9, 16, 25, 36, 49, 64 and 81.
  // Taking at least i keeps rounding from picking a price twice, and when the history is no longer
  // than the count every price is returned. The final reverse puts the oldest first.
  const newest = history.length - 1;
  return Array.from({ length: Math.min(count, history.length) }, (_, i) => {
    return history[newest - Math.max(i, Math.round(newest * (i / count) ** 2))]!;
  }).reverse();
}

/** Every filter narrows the list; an unknown one does nothing. */
function filterMarkets(markets: ListedMarket[], query: Filters): ListedMarket[] {
  // An absent or empty parameter gives null, which switches its filter off. Otherwise one match
  // among the comma-separated parts is enough.
  const list = (text: string | undefined) => (text ? text.split(',').map((part) => part.trim()) : null);
  const [numbers, categories, tags] = [list(query.marketNos), list(query.categorySlug), list(query.tag)];
  const words = query.search?.trim().toLowerCase();
  const facets = Object.entries(parseFacets(query.facets));
  const rows = markets.filter(({ event, ...market }) => {
    if (!event.isListed || (market.status !== 'open' && market.status !== 'suspended')) return false;
    if (numbers && !numbers.includes(market.marketNo)) return false;
    if (query.eventNo && event.eventNo !== query.eventNo) return false;
    if (query.eventType && event.eventType !== query.eventType) return false;
    if (query.metadataType && event.metadata.type !== query.metadataType) return false;
    // The word none selects markets that have no category.
    if (categories && !categories.includes(market.categorySlug ?? 'none')) return false;
    // A tag may come from the event, from its hot tags or from the market itself.
    if (tags && ![...event.tags, ...event.hotTagSlugs, ...market.tagSlugs].some((tag) => tags.includes(tag)))
      return false;
    if (words && !`${market.title} ${event.title} ${market.labels.yes ?? ''}`.toLowerCase().includes(words))
      return false;
    // All facets must match, but each may list several accepted values. Without facets this is
    // true for every market.
    return facets.every(([key, values]) => values.includes(market.facets[key] ?? ''));
  });
  // The filter above made a new array, so sorting in place can't reorder the caller's. Any sort
  // value other than the two named ones means by volume, highest first; without one the given
  // order stays.
  if (query.sort === 'newest') return rows.sort((a, b) => b.opensAtMs - a.opensAtMs);
  if (query.sort === 'closing') return rows.sort((a, b) => a.closesAtMs - b.closesAtMs);
  return query.sort ? rows.sort((a, b) => b.tradeVolume - a.tradeVolume) : rows;
}

function parseFacets(text: string | undefined): Record<string, string[]> {
  try {
    // Lets a facet be one value or a list and turns all values into text, since they are compared
    // with strings: {"overs":20} becomes {"overs":["20"]}. Text that isn't JSON, or is JSON null,
    // throws inside the try and ends as no facets at all, so it doesn't narrow the list.
    const facets = JSON.parse(text ?? '{}') as Record<string, string | string[]>;
    return Object.fromEntries(
      Object.entries(facets).map(([key, value]) => [key, [value].flat().map(String)]),
    );
  } catch {
    return {};
  }
}

/*
 * Keeps a signed-in user's market filters behind HTTP routes that list, create, change and delete
 * them. The routes edit the array from filtersOf and its objects in place, with no save step, so
 * they rely on getting the same array for an account on each request. Routes that take a filter id
 * look it up among the caller's own filters only, so another user's id is refused just like an
 * unknown one.
 */
import { randomUUID } from 'node:crypto';
import type { Area } from '../area';
import { notFound, Refusal } from '../refusal';
import { filtersOf } from '../saved';

const MOST_FILTERS = 20;
const MOST_MARKETS = 100;

/**
 * The pattern asks for at least one character that is not white space, so trimming a name in the
 * handlers can't leave it empty.
 */
const properties = {
  name: { type: 'string', pattern: '\\S', maxLength: 24 },
  criteria: { type: 'object' },
};
type Changes = { name?: string; criteria?: object };
type OfFilter = { Params: { id: string }; Body: Changes };
type OfMarket = { Params: { id: string; marketNo: string } };

/** Filters that a user has saved: lists of markets, and searches. */
export const area: Area = (app, { world, sessions }) => {
  const own = (request: Parameters<typeof sessions.require>[0] & { params: { id: string } }) => {
    const filter = filtersOf(sessions.require(request)).find(({ id }) => id === request.params.id);
    if (!filter) throw notFound('Filter');
    return filter;
  };

  app.get('/v1/me/market-filters', (request) => ({ data: filtersOf(sessions.require(request)) }));
  app.post<{ Body: Changes & { name: string } }>(
    '/v1/me/market-filters',
    { schema: { body: { type: 'object', required: ['name'], properties } } },
    (request) => {
      const filters = filtersOf(sessions.require(request));
      if (filters.length >= MOST_FILTERS)
        throw new Refusal(409, `You can keep up to ${MOST_FILTERS} filters.`, { code: 'filter_limit' });
      const { name, criteria = null } = request.body;
      // Any object counts as criteria, even one without keys, because objects are truthy.
      const kind = criteria ? 'query' : 'list';
      filters.push({ id: randomUUID(), name: name.trim(), kind, criteria, marketNos: [] });
      return { data: filters.at(-1) };
    },
  );
  app.patch<OfFilter>(
    '/v1/me/market-filters/:id',
    { schema: { body: { type: 'object', properties } } },
    (request) => {
      const filter = own(request);
      // A field left out keeps its present value, so a body with only a name leaves the criteria
      // alone.
      const { name = filter.name, criteria = filter.criteria } = request.body;
      return { data: Object.assign(filter, { name: name.trim(), criteria }) };
    },
  );
  app.delete<OfFilter>('/v1/me/market-filters/:id', (request) => {
    const filter = own(request);
    const filters = filtersOf(sessions.require(request));
    // The filter came from this same array, so indexOf finds it; a copy would give -1 and remove
    // the last filter instead.
    filters.splice(filters.indexOf(filter), 1);
    return { ok: true };
  });

  app.post<OfMarket>('/v1/me/market-filters/:id/markets/:marketNo', (request) => {
    const filter = own(request);
    const { marketNo } = world.market(request.params.marketNo);
    // Checked before the limit, so adding a market again succeeds even when the filter is full.
    if (filter.marketNos.includes(marketNo)) return { data: filter };
    if (filter.marketNos.length >= MOST_MARKETS)
      throw new Refusal(409, `A filter holds up to ${MOST_MARKETS} markets.`, { code: 'filter_full' });
    filter.marketNos.push(marketNo);
    return { data: filter };
  });
  app.delete<OfMarket>('/v1/me/market-filters/:id/markets/:marketNo', (request) => {
    const filter = own(request);
    // No market lookup here: a number can be removed even if the world no longer knows that
    // market.
    filter.marketNos = filter.marketNos.filter((marketNo) => marketNo !== request.params.marketNo);
    return { data: filter };
  });
};

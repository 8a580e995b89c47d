import { coerceMarketFilters } from './filters';

test.each<[string, object, object]>([
  [
    'a saved search',
    {
      kind: 'query',
      criteria: { q: ' rain ', categorySlugs: ['', 'a'], facets: { over: ['6'], side: [''] } },
    },
    { kind: 'query', criteria: { v: 1, q: 'rain', categorySlugs: ['a'], facets: { over: ['6'] } } },
  ],
  [
    'a search of a whole event type',
    { kind: 'query', criteria: { eventType: 'cricket', categorySlugs: [''], facets: { side: [] } } },
    { kind: 'query', criteria: { v: 1, eventType: 'cricket' } },
  ],
  ['a search for nothing', { kind: 'query', criteria: { q: '  ' } }, { kind: 'list', criteria: null }],
  ['a list with criteria', { kind: 'list', criteria: { q: 'rain' } }, { kind: 'list', criteria: null }],
])('%s', (_case, fields, expected) => {
  const [filter] = coerceMarketFilters({ data: [{ id: 'f', name: '', ...fields }] });
  expect(filter).toEqual({ id: 'f', name: '', marketNos: [], ...expected });
});

/*
 * Checks how saved filters are read, and that creating one stays correct when the server's answers
 * are lost. A fake server stands in for the network, and timers are faked so that the waiting
 * between tries passes at once. The creation tests go through the real store and the module's own
 * memory of unsettled creations, which outlives a single call; that memory is what they are about.
 */
import { type FakeAnswer, OFFLINE, serve } from '@/auth/fakeServer.fixture';
import { changeSession } from '@/core/session';
import { store } from '@/core/store';

import { coerceMarketFilters, filtersApi } from './filters';

jest.mock('@/auth/tokenStore', () => ({ ensureFreshAccessToken: async () => ({ accessToken: 't' }) }));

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
  // The fields of a row are spread last, so they add to a bare filter with an empty name, which is
  // allowed.
  const [filter] = coerceMarketFilters({ data: [{ id: 'f', name: '', ...fields }] });
  expect(filter).toEqual({ id: 'f', name: '', marketNos: [], ...expected });
});

test('a filter whose creation nobody could tell the end of is there once, however often it is sent', async () => {
  jest.useFakeTimers();
  const held: object[] = [];
  let isListDown = true;
  serve({
    'GET /v1/me/market-filters': () => (isListDown ? OFFLINE : { body: { data: held } }),
    'POST /v1/me/market-filters': ({ body }) => {
      // The server keeps the filter although the sender learns nothing of it. A second POST that
      // got through would leave two entries here.
      held.push({ id: `f-${held.length}`, kind: 'list', marketNos: [], ...body });
      return OFFLINE; // the answer is lost
    },
  });
  const create = async () => {
    const sent = store.dispatch(filtersApi.endpoints.createMarketFilter.initiate({ name: 'Rain' }));
    await jest.advanceTimersByTimeAsync(10_000);
    return sent;
  };
  expect((await create()).error).toBeDefined();
  // This try looks at the list before it sends, since the first ended unsettled; the list is down,
  // so it fails without another POST.
  expect((await create()).error).toBeDefined();
  isListDown = false;
  await jest.advanceTimersByTimeAsync(10_000);
  expect((await create()).data).toMatchObject({ name: 'Rain' });
  expect(held).toHaveLength(1);
  jest.useRealTimers();
});

test('a filter that the last user could not save is not looked for among those of the next', async () => {
  jest.useFakeTimers();
  const theirs = { id: 'theirs', name: 'Rain', kind: 'list', marketNos: ['1'] };
  let created: FakeAnswer = OFFLINE;
  serve({
    'GET /v1/me/market-filters': () => (created === OFFLINE ? OFFLINE : { body: { data: [theirs] } }),
    'POST /v1/me/market-filters': () => created,
  });
  const create = () => store.dispatch(filtersApi.endpoints.createMarketFilter.initiate({ name: 'Rain' }));
  const last = create();
  await jest.advanceTimersByTimeAsync(100);
  // The user changes while the creation is still being tried, so its unclear end must not be
  // remembered.
  changeSession();
  await jest.advanceTimersByTimeAsync(20_000);
  expect((await last).error).toBeDefined();
  created = { body: { data: { ...theirs, id: 'new' } } };
  // Had the wish been remembered, the look at the list would have found the next user's own "Rain"
  // and answered "theirs".
  expect((await create()).data).toMatchObject({ id: 'new' });
  jest.useRealTimers();
});

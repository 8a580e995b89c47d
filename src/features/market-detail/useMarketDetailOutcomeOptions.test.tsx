/*
 * Feeds the hook a faked event answer, once for a football match and once for a cricket one, and
 * checks the order, the chip labels and the title of what comes back. The markets go in as AWAY,
 * DRAW, HOME, so the expected HOME, DRAW, AWAY can only come from the sport's own sorting.
 */
import { act, renderHook } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapEventMarketSummary } from '@/market/mappers';
import { pass } from '@/realtime/phone.fixture';

import { aMarketSummary, anEvent } from '../../../sandbox/samples/markets';
import { aFootballDocument } from '../../../sandbox/samples/topics';
import { useMarketDetailOutcomeOptions } from './useMarketDetailOutcomeOptions';

const group = { groupKey: 'result', categorySlug: 'match_winner' };
/**
 * Market numbers double as outcomes here, so the id HOME in the expected text is the home side's
 * market.
 */
const football = aFootballDocument({
  marketIndex: ['AWAY', 'DRAW', 'HOME'].map((outcome) => ({
    marketNo: outcome,
    family: 'match_result',
    outcome,
  })),
});
const cricket = { DRAW: 'Will the match end in a draw?' };

beforeAll(() => initI18n());
// Both cases are served under the same route and share one store; without the reset the second
// could be answered from the first one's cache.
afterEach(() => act(() => void store.dispatch(userApi.util.resetApiState())));

test.each([
  ['football', { eventType: 'football', metadata: null, football }, {}, 'HOME BRA, DRAW Draw, AWAY JPN'],
  [
    'cricket',
    anEvent(),
    {
      ...cricket,
      HOME: 'Will Mumbai Indians win the match?',
      AWAY: 'Will Chennai Super Kings win the match?',
    },
    'HOME MI, DRAW Draw, AWAY CSK',
  ],
])(
  'the outcomes of a %s match stand in its order, by their short names',
  async (_sport, event, titles, shown) => {
    // Football passes no titles, so each market is titled by its number, and BRA or JPN must come
    // from the match.
    const markets = ['AWAY', 'DRAW', 'HOME'].map((marketNo) =>
      aMarketSummary({ ...group, marketNo, title: (titles as Record<string, string>)[marketNo] ?? marketNo }),
    );
    // In the same group but closed: it would show up as a fourth entry if the status filter let it
    // through.
    const closed = aMarketSummary({ ...group, marketNo: 'over', status: 'closed' });
    const answer = { ...anEvent(), ...event, markets: [...markets, closed] };
    serve({ 'GET /v1/events/501': { body: { data: answer } } });
    // The page shows AWAY, the first one fed in and the last one sorted, hence index 2 below. Its
    // title differs from the fetched one, which tells whose fields win.
    const market = { ...mapEventMarketSummary(markets[0]!, anEvent()), title: 'Its own title' };
    const { result } = renderHook(() => useMarketDetailOutcomeOptions(market), { wrapper: StoreProviders });
    await pass(1000);
    expect(result.current.map(({ id, chipLabel }) => `${id} ${chipLabel}`).join(', ')).toBe(shown);
    expect(result.current[2]?.title).toBe('Its own title');
  },
);

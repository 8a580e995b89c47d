import { act, renderHook, waitFor } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';

import { retainableMetadata, roundTiming } from './roundClock';
import type { CasinoGameMetadata } from './roundDocument';
import { type CasinoRoundBundle, useCasinoRound } from './useCasinoRound';

const PLAIN: CasinoRoundBundle<CasinoGameMetadata> = {
  parse: (document) => document as CasinoGameMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
};

test('a game that pauses is not asked again and again for its next round', async () => {
  const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();
  const round = { roundNo: '7', opensAt: minutesAgo(6), closesAt: minutesAgo(5) };
  const metadata = { game: 'dice', questions: [], intervalSeconds: 5, currentRound: round, lastRound: round };
  const requests = serve({ 'GET /v1/casino/dice/round': { body: { data: { metadata, markets: [] } } } });
  const table = renderHook(() => useCasinoRound('dice', PLAIN), { wrapper: StoreProviders });
  await waitFor(() => expect(table.result.current.meta?.currentRound?.roundNo).toBe('7'));
  await act(async () => jest.advanceTimersByTimeAsync(15_000));
  expect(requests).toHaveLength(1);
});

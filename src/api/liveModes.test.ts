/*
 * Checks how the state of the channel and a held snapshot decide the live mode, and how that mode
 * sets the age at which fetched data is stale.
 */
import { resolveMarketDetailLiveMode, resolveWsLiveMode, staleTimeForLiveMode } from './liveModes';

test.each([
  ['open, nothing has come', true, 'open', false, 'bootstrap'],
  ['open, with a snapshot', true, 'open', true, 'live'],
  ['closed, a snapshot is still held', true, 'closed', true, 'degraded'],
  ['connecting again', true, 'connecting', true, 'bootstrap'],
  ['not wanted', false, 'open', true, 'bootstrap'],
] as const)('live mode: %s', (_case, enabled, status, hasSnapshot, mode) => {
  expect(resolveWsLiveMode(enabled, status, hasSnapshot)).toBe(mode);
});

test('a market without its detail is not live yet', () => {
  // All else speaks for "live": the missing detail alone counts as not enabled, which is looked at
  // before the channel's status.
  const screen = { enabled: true, hasDetail: false, liveStatus: 'open', hasLiveSnapshot: true } as const;
  expect(resolveMarketDetailLiveMode(screen)).toBe('bootstrap');
});

test('fetched data never ages while the channel is live', () => {
  expect([staleTimeForLiveMode('degraded', 15_000), staleTimeForLiveMode('live', 15_000)]).toEqual([
    15_000,
    Infinity,
  ]);
});

/*
 * Pins the text of the lobby tile for the over game against a fixed clock. Each case lays a few
 * fields over an idle tile and expects the real English wording, so the translations must be
 * loaded before the cases run.
 */
import { i18n, initI18n } from '@/i18n';

import { overGameCaption } from './caption';

const NOW = Date.parse('2026-01-10T10:00:00Z');
const inMinutes = (minutes: number) => new Date(NOW + minutes * 60_000).toISOString();
/**
 * Minutes count from NOW: 3061 is two days (2880) plus 181 minutes, so 2d 3h with the odd minute
 * dropped.
 */
const next = (minutes: number) => ({ teamA: 'IND', teamB: 'AUS', startsAt: inMinutes(minutes) });
/**
 * Two minutes exceed the 90 seconds up to which a countdown is shown; one minute doesn't.
 */
const betting = (minutes: number) => ({ opensAt: inMinutes(0), closesAt: inMinutes(minutes) });

beforeAll(() => initI18n('en'));

test.each([
  ['several matches', { liveMatches: 3 }, null, '3 matches live'],
  [
    'bets until the over ends',
    { liveMatches: 1, currentRound: betting(2) },
    '1:20 left to trade',
    'Betting open',
  ],
  [
    'bets until a time',
    { liveMatches: 1, currentRound: betting(1) },
    '0:42 left to trade',
    '0:42 left to trade',
  ],
  ['an over being bowled', { liveMatches: 1 }, null, 'Over in play'],
  ['a match later today', { nextMatch: next(90) }, null, 'Next in 1h 30m\nIND vs AUS'],
  ['a match in two days', { nextMatch: next(3061) }, null, 'Next in 2d 3h\nIND vs AUS'],
  ['a match that is late', { nextMatch: next(-1) }, null, 'Starting soon\nIND vs AUS'],
])('%s', (_case, told, timeLeft, caption) => {
  const tile = { liveMatches: 0, currentRound: null, nextMatch: null, ...told };
  expect(overGameCaption(tile, timeLeft, NOW, i18n.t)).toBe(caption);
});

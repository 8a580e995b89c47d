/*
 * Checks the small readers and formatters of the fantasy area: failures, banners, entries,
 * investment boards, the order and phase of matches, and display texts. The tests pass plain
 * objects, often with broken fields, and compare what comes out. Where time matters, they hand
 * over a fixed NOW and build instants around it with a helper, so the results do not depend on the
 * day they run.
 */
import { ApiError } from '@/core/errors';

import { asFantasyBanners, fantasyBannerAction } from './banners';
import { asFantasyContestDetail, asFantasyEntries } from './entries';
import { fantasyFailureKey } from './failures';
import {
  formatFantasyCredits,
  formatFantasyMatchDate,
  formatFantasyPoints,
  formatMatchDetail,
} from './format';
import { asFantasyInvestmentLeaderboardView, tierRankLabel, timeLeft } from './investmentLeaderboards';
import type { FantasyHomeMatch } from './matches';
import { fantasyMatchPhase, groupMyMatchesByStatus, upcomingFantasyMatches } from './phases';

const NOW = Date.parse('2027-01-01T10:00:00Z');
/**
 * An ISO instant so many hours from NOW; negative hours lie in the past.
 */
const at = (hours: number) => new Date(NOW + hours * 3_600_000).toISOString();

// The code is tried as well as the message, and an unknown code still lets the sentence decide.
// The last row guards the lookup: every plain object inherits a "constructor", so a bare property
// access would find something there.
test.each([
  [
    'its code',
    new ApiError('x', 400, { code: 'credit_cap', message: 'Contest is full' }),
    'fantasy.errCreditCap',
  ],
  ['its sentence', new ApiError('x', 409, { code: 'other', message: 'Contest is full' }), 'fantasy.errFull'],
  ['nothing in lower case', new ApiError('contest is full', 409, null), null],
  [
    'nothing that records have by nature',
    new ApiError('x', 400, { code: 'constructor', message: 'y' }),
    null,
  ],
])('a refusal is known by %s', (_case, failure, key) => expect(fantasyFailureKey(failure)).toBe(key));

test('banners come sealed, and lead where they say', () => {
  const banner = { id: '1', title: 'A', mediaUrl: 'https://pictures/a.png' };
  const [route, nowhere, film] = asFantasyBanners({
    data: [
      { ...banner, linkUrl: '/fantasy/points' },
      { ...banner, linkUrl: '//elsewhere' },
      { ...banner, mediaType: 'video' },
      { ...banner, mediaUrl: 'ftp://pictures/a.png' },
    ],
  });
  expect(fantasyBannerAction(route!)).toEqual({ kind: 'route', href: '/fantasy/points' });
  // "//elsewhere" begins with a slash like a route, but such an address names another host, so it
  // must not lead anywhere.
  expect(fantasyBannerAction(nowhere!)).toBeNull();
  // A video without a link of its own opens its media address.
  expect(fantasyBannerAction(film!)).toEqual({ kind: 'url', url: banner.mediaUrl });
});

test('an entry has what was sent, and no figure in place of the rest', () => {
  // The number 7 must come out as the text "7", and points that are no number as null. A 0 there
  // would look like a real score.
  const [entry] = asFantasyEntries([{ entryNo: 7, status: 'live', contestTitle: null, points: 'x' }]);
  expect(entry).toMatchObject({ entryNo: '7', contestTitle: '', points: null, lineup: [] });
  expect(formatFantasyPoints(entry!.points)).toBe('—');
  // The null row disappears, while a row with nothing but an entry number stays, with an empty
  // name and null points.
  const detail = asFantasyContestDetail({ contest: {}, leaderboard: [{ entryNo: '1' }, null] });
  expect(detail.leaderboard).toMatchObject([{ entryNo: '1', displayName: '', points: null }]);
});

test('a leaderboard keeps the rows that can be ranked', () => {
  // The tier from 4 to 3 runs backwards and is dropped. The other proves that ranks sent as text
  // are read and that a negative amount is raised to 0.
  const leaderboard = {
    id: 'L1',
    status: 'live',
    prizeTiers: [
      { fromRank: 4, toRank: 3 },
      { fromRank: '1', toRank: '1', amountMinor: -5 },
    ],
  };
  // Only the first row has a whole rank of at least 1; "1.5" and 0 are left out.
  const rows = [
    { rank: 1, userId: 'u42' },
    { rank: '1.5', userId: 'u43' },
    { rank: 0, userId: 'u44' },
  ];
  // The total was sent as 0 but one row survives, so it becomes 1. No standing of the user was
  // sent, which gives null.
  expect(asFantasyInvestmentLeaderboardView({ leaderboard, rows, total: 0 })).toMatchObject({
    leaderboard: { prizeTiers: [{ fromRank: 1, toRank: 1, amountMinor: 0 }] },
    rows: [{ displayName: 'User u42' }],
    total: 1,
    me: null,
  });
  expect(tierRankLabel({ fromRank: 2, toRank: 10, amountMinor: 0 })).toBe('#2–10');
  // These hours cover each branch: more than a day, two part hours that round up, and an end that
  // has passed.
  expect([25, 1.5, 0.2, -0.1].map((hours) => timeLeft(at(hours), NOW))).toEqual([
    { days: 1 },
    { hours: 2 },
    { hours: 1 },
    null,
  ]);
});

/**
 * Builds a match from the few fields that matter to a test. It starts one hour ahead by default,
 * so two matches without fields of their own tie on their start.
 */
const match = (cricketMatchId: string, fields: Partial<FantasyHomeMatch> = {}) =>
  ({ cricketMatchId, scheduledAt: at(1), tournamentName: '', ...fields }) as FantasyHomeMatch;

test('pinned matches come first, then the earliest; one without a date comes last', () => {
  // The rows are out of order on purpose. "first" has no priority and counts as 1, ahead of
  // "second" with 2; "a" and "b" start together and fall back to their ids; "locked" closed an
  // hour ago and drops out.
  const rows = [
    match('dateless', { scheduledAt: '' }),
    match('late', { scheduledAt: at(3) }),
    match('b'),
    match('a'),
    match('second', { isPinned: true, pinPriority: 2 }),
    match('first', { isPinned: true }),
    match('locked', { lineupLockAt: at(-1) }),
  ];
  const order = upcomingFantasyMatches(rows, NOW).map((one) => one.cricketMatchId);
  expect(order).toEqual(['first', 'second', 'a', 'b', 'late', 'dateless']);
});

test('a called-off match is over before it has begun', () => {
  expect(fantasyMatchPhase({ matchStatus: 'cancelled' }, false)).toBe('over');
  // A start time that the server names is enough for "live", even while the status still says
  // upcoming and the schedule has not been reached.
  expect(fantasyMatchPhase({ matchStatus: 'upcoming', startedAt: '2026-05-01T14:00:00Z' }, false)).toBe(
    'live',
  );
  // The first is live by its status and the second by its schedule, which passed an hour ago. The
  // third has no date, so its start never passes and it stays upcoming.
  const rows = [
    match('1', { matchStatus: 'live' }),
    match('2', { scheduledAt: at(-1) }),
    match('3', { scheduledAt: '' }),
  ];
  const { upcoming, live } = groupMyMatchesByStatus(rows, NOW);
  expect([live.length, upcoming.length]).toEqual([2, 1]);
});

test('figures and dates are short', () => {
  // Math.round takes halves upwards: 122.5 becomes 123 and gives 12.3, but -12.5 becomes -12 and
  // gives -1.2.
  expect([12.25, 12, -1.25].map(formatFantasyPoints)).toEqual(['12.3', '12', '-1.2']);
  expect([9, 8.5].map(formatFantasyCredits)).toEqual(['9', '8.5']);
  // A date and time without a zone is read as local time, so this holds in whatever zone the test
  // runs.
  expect(formatFantasyMatchDate('2025-03-05T12:00:00')).toBe('05 Mar, 2025');
  expect(formatMatchDetail({ subtitle: ' 1st T20 ', formatStr: 'T20' })).toBe('1st T20 · T20');
  expect(formatMatchDetail({ subtitle: '' })).toBeNull();
});

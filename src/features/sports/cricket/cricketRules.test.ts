/*
 * Checks the cricket rules that need no screen: which side a result market is about, which team
 * stands beside which answer, how scores and colours find their teams, when a match counts as
 * started and what the filter chips ask for. Many cases share one sample event, with Mumbai
 * Indians (MI) at home and Chennai Super Kings (CSK) away. Variations are spread copies, so the
 * shared event stays as it is for the next test. The tests of time bring their own clock.
 */
import i18next from 'i18next';

import { EMPTY_CRICKET_FILTERS } from '@/api/sports';
import { en } from '@/i18n/en';
import { mapEventMarketSummary } from '@/market/mappers';
import type { MatchLiveSnapshot } from '@/market/liveTypes';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { cricketAnswerTeams } from './cricketCardTeams';
import {
  cricketChoiceOf,
  cricketEventFilters,
  cricketFilterKey,
  effectiveCricketChip,
  hasLiveCricket,
} from './cricketFilters';
import { buildCricketMatchList, eventArrivedAtMs } from './cricketMatchList';
import { cricketResultSide, orderCricketResultMarkets, withCricketMatchResultChip } from './cricketResults';
import { cricketMatchPhase, cricketScheduledAt } from './cricketStart';
import { cricketScoreSides, cricketTeamTones, eventCricketTeamColors } from './cricketTeams';

/**
 * An instance of its own leaves the shared i18next one alone. It holds the app's English texts, so
 * the expected `Draw` below depends on them.
 */
const i18n = i18next.createInstance();
// Handing back the promise makes Jest wait for the texts before the first test runs.
beforeAll(() => i18n.init({ lng: 'en', resources: { en: { translation: en } } }));

const event = anEvent();
const { metadata } = event;
/**
 * The lower case matters: sides are matched whatever the case, and a chip that falls back on the
 * title repeats the name as written here.
 */
const HOME = 'Will mumbai indians win the match?';
const AWAY = 'Will Chennai Super Kings win the match?';
const DRAW = 'Will the match end in a draw?';

test.each([
  [HOME, 'home'],
  [AWAY, 'away'],
  [DRAW, 'draw'],
  ['Will Kolkata win the match?', null],
  ['Will Mumbai Indians win the toss?', null],
  ['क्या Mumbai Indians मैच जीतेगी?', null],
])('%s is about %s', (title, side) => {
  // The spaces around the home name are trimmed before it is compared. The toss gives null because
  // the pattern wants the whole sentence, up to `win the match?`.
  expect(cricketResultSide(title, { ...metadata, homeTeamName: ' Mumbai Indians ' })).toBe(side);
  // Without metadata no team can be matched, but the draw is known by its fixed title alone.
  expect(cricketResultSide(title, null)).toBe(side === 'draw' ? 'draw' : null);
});

test('results stand in the order of the match, unless one is of somebody else', () => {
  const titled = (...titles: string[]) => titles.map((title) => ({ title }));
  const order = (...titles: string[]) =>
    orderCricketResultMarkets(titled(...titles), metadata).map(({ title }) => title);
  expect(order(AWAY, DRAW, HOME)).toEqual([HOME, DRAW, AWAY]);
  // Kolkata is no side of this event, so the whole list stays as it came; sorted, it would begin
  // with HOME.
  expect(order(AWAY, 'Will Kolkata win the match?', HOME)[0]).toBe(AWAY);
});

test.each([
  [HOME, metadata, 'MI'],
  [HOME, { ...metadata, homeTeamShortName: ' ' }, 'mumbai indians'],
  [DRAW, metadata, 'Draw'],
  ['Will it rain?', metadata, undefined],
])('the chip of %s', (title, details, chip) => {
  const market = mapEventMarketSummary(aMarketSummary({ title, groupKey: 'results' }), event);
  // A blank short name is trimmed to nothing and gives way to the name in the title, hence `mumbai
  // indians`.
  expect(withCricketMatchResultChip(market, details, i18n.t).chipLabel).toBe(chip);
  // A market outside a group gets no chip, even if its title names a side.
  expect(
    withCricketMatchResultChip({ ...market, groupKey: null }, details, i18n.t).chipLabel,
  ).toBeUndefined();
});

describe('YES stands beside a team only where it means that this team wins', () => {
  const labels = { yesOutcomeLabel: 'Chennai Super Kings', noOutcomeLabel: 'Mumbai Indians' };
  const none = { yesOutcomeLabel: undefined, noOutcomeLabel: undefined };
  const yesNo = { yesOutcomeLabel: 'Yes', noOutcomeLabel: 'No' };
  const hindi = 'क्या Chennai Super Kings मैच जीतेगी?';
  test('two teams with the same letters are told apart by their names alone', () => {
    // With `CSK` as the short name of both, that answer can't single out one team, and the Hindi
    // title gives no help. The full name still fits just one.
    const alike = { ...event, metadata: { ...metadata, homeTeamShortName: 'CSK' } };
    const market = { title: hindi, categorySlug: 'match_winner', noOutcomeLabel: 'No' };
    const own = (yesOutcomeLabel: string) =>
      cricketAnswerTeams({ ...market, yesOutcomeLabel }, alike)?.teams[0].name;
    expect([own('CSK'), own('Chennai Super Kings')]).toEqual([undefined, 'Chennai Super Kings']);
  });

  test.each([
    ['the home team’s', { title: HOME, ...none }, 'MI CSK'],
    ['the away team’s', { title: AWAY, ...none }, 'CSK MI'],
    ['a match that may be drawn', { title: AWAY, noOutcomeLabel: 'Not Chennai' }, 'CSK'],
    ['one whose answers gainsay its title: the', { title: HOME, ...labels }, null],
    ['the draw’s', { title: DRAW, ...labels }, null],
    ['a team’s that doesn’t play', { title: 'Will Kolkata win the match?', ...labels }, null],
    ['one in Hindi, by its answers', { title: hindi, ...labels }, 'CSK MI'],
    ['one in Hindi that answers yes and no', { title: hindi, ...yesNo }, null],
    ['one on something else', { title: 'Who hits more sixes?', ...labels, categorySlug: 'sixes' }, null],
  ])('%s market', (_case, market, shown) => {
    // The category stands before the spread, so that a case can bring its own, as the one on sixes
    // does.
    const found = cricketAnswerTeams({ categorySlug: 'match_winner', ...market }, event);
    const [yes, no] = found?.teams ?? [];
    // Writes the answer as one string: the code of YES, then that of NO only where `noIsTeam`
    // holds. `CSK` alone comes from `Not Chennai`, which doesn't name Mumbai; null means that no
    // team may be shown.
    expect(found && [yes!.code, ...(found.noIsTeam ? [no!.code] : [])].join(' ')).toBe(shown);
  });
});

test('scores and colours go to their teams, whatever the order of the buttons', () => {
  const line = {
    homeTeam: 'India',
    homeShortName: 'IND',
    awayTeam: 'Australia',
    awayShortName: 'AUS',
    note: null,
  };
  // The star and the brackets are taken off: `*145/3 (18.2 ov)` becomes 145/3 and 18.2. A side
  // without a score keeps its place with a dash.
  const sides = cricketScoreSides({ ...line, homeScore: '*145/3 (18.2 ov)', awayScore: null });
  expect(sides).toEqual([
    { name: 'India', code: 'IND', score: '145/3', overs: '18.2' },
    { name: 'Australia', code: 'AUS', score: '—', overs: '' },
  ]);
  // `yellow` is no hex colour, so the away side has none, while the home colour comes back in
  // lower case.
  const colors = eventCricketTeamColors({ cricketTeamColors: { home: '#1652F0', away: 'yellow' } });
  const fills = (...names: [string, string]) =>
    cricketTeamTones([{ name: names[0] }, { name: names[1] }], sides, colors)?.map(
      (tone) => tone?.fill ?? null,
    );
  expect(fills('India', 'Australia')).toEqual(['#1652f0', null]);
  expect(fills('Australia', 'India')).toEqual([null, '#1652f0']);
  // Answers that name neither team get no tones at all, rather than colours by position.
  expect(fills('Yes', 'No')).toBeUndefined();
  expect(eventCricketTeamColors({ cricketTeamColors: { home: '#12' } })).toBeNull();
});

test('a score line is as old as the first answer that held it', () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValueOnce(1000).mockReturnValue(2000);
  const [held, other] = [anEvent(), anEvent()];
  buildCricketMatchList([held]);
  // The clock gives 1000 once and 2000 from then on. This second list reads it for `other` alone,
  // as `held` already has its arrival.
  buildCricketMatchList([held, other]);
  expect([held, other, anEvent()].map(eventArrivedAtMs)).toEqual([1000, 2000, null]);
  clock.mockRestore();
});

const NOW = Date.parse('2028-01-07T14:00:00.000Z');
/**
 * The cast hides that only these fields exist, so a phase rule that reads another one needs it
 * added here. A `runs` of 0 is a score; null is none.
 */
const aReading = (runs: number | null, scoresFull: string | null = null) =>
  ({
    liveScore: runs === null ? null : { runs },
    matchInfo: { teamA: { scoresFull }, teamB: {} },
  }) as MatchLiveSnapshot;

test.each([
  ['without a stream, before the start', null, 1, 'upcoming'],
  ['without a stream, at the start', null, 0, 'live'],
  ['without a stream or a start', null, null, 'live'],
  ['with a reading but no score, before the start', aReading(null), 1, 'upcoming'],
  ['with a reading but no score, at the start', aReading(null), 0, 'starting'],
  ['with a score before the start', aReading(0), 1, 'live'],
  ['with a finished innings', aReading(null, '120/8 (20)'), 0, 'live'],
])('a match %s', (_case, snapshot, startsInMs, phase) => {
  // `soon` can't be parsed as a date and stands for an unknown start. An offset of 0 is the very
  // moment of the start and counts as begun, while 1 ms ahead is still upcoming.
  const scheduledAt = startsInMs === null ? 'soon' : new Date(NOW + startsInMs).toISOString();
  expect(cricketMatchPhase({ scheduledAt, snapshot, now: NOW })).toBe(phase);
});

test('the start is the one of the match, else the one of its event', () => {
  expect(cricketScheduledAt({ metadata: { scheduledAt: 'a' }, startsAt: 'b' })).toBe('a');
  // An empty string counts as no start, just like a missing one.
  expect(cricketScheduledAt({ metadata: { scheduledAt: '' }, startsAt: 'b' })).toBe('b');
});

describe('the chips of the page', () => {
  // The id holds a colon, the same sign that parts kind from value in a chip's key, so only the
  // first colon may split it.
  const cup = { tournamentId: 'a:1', name: 'Cup', imageUrl: null, openMarketCount: 1 };
  const filters = { ...EMPTY_CRICKET_FILTERS, tournaments: [{ ...cup, eventCount: 1, liveEventCount: 0 }] };

  test.each([
    [null, null],
    ['live', null],
    ['tournament:', null],
    [':a', null],
    ['ground:a', null],
    ['tournament:a:1', { kind: 'tournament', value: 'a:1' }],
  ])('%s', (key, choice) => {
    expect(cricketChoiceOf(key)).toEqual(choice);
  });

  test('a chip counts as long as the server offers it', () => {
    const chip = (key: string, showLive = false) => effectiveCricketChip(key, filters, showLive);
    // `tournament:b` isn't among the filters and falls back to null, all matches. `live` depends
    // on `showLive` alone, not on the counts in `filters`.
    expect([chip('tournament:a:1'), chip('tournament:b'), chip('live'), chip('live', true)]).toEqual([
      'tournament:a:1',
      null,
      null,
      'live',
    ]);
    const t20 = { format: 'T20', eventCount: 1, liveEventCount: 1 };
    expect([hasLiveCricket(filters), hasLiveCricket({ ...filters, formats: [t20] })]).toEqual([false, true]);
  });

  // A team goes before a text, and a text before the chip: `live` with `Mumbai` and `t1` asks for
  // `t1` only.
  test.each([
    ['all matches, while some are live', [null, '', null, true], { cricketLive: false }, null],
    ['all matches', [null], undefined, null],
    ['live', ['live', '', null, true], { cricketLive: true }, 'live'],
    ['a tournament', ['tournament:a:1'], { cricketTournament: 'a:1' }, 'tournament:a:1'],
    ['a search', ['live', ' mi ', null, true], { cricketSearch: 'mi' }, 'search:mi'],
    ['a team', ['live', 'Mumbai', 't1', true], { cricketTeam: 't1' }, 'search-team:t1'],
  ] as const)('%s', (_case, [key, text, teamId, showLive], query, identity) => {
    expect(cricketEventFilters(key, text, teamId, showLive)).toEqual(query);
    expect(cricketFilterKey(key, text, teamId)).toBe(identity);
  });
});

/*
 * Pins the time rules of football and tennis matches as pure functions of a match and a given
 * "now". The kick-off part covers phases, countdowns, day labels and the wait until the next
 * change, which the clocks use to set their timers. The football and tennis parts cover the state
 * shown and how often a match is fetched again. Many rows sit on a limit or one millisecond beside
 * it, so a changed comparison shows up.
 */
import { i18n, initI18n } from '@/i18n';

import { aFootballDocument, aFootballState } from '../../../../sandbox/samples/topics';
import { coerceFootballMatch } from './footballMatch';
import { finishedWinner, footballMatchState, footballRefreshMs, shouldFollowLive } from './footballState';
import {
  formatCountdown,
  formatKickoff,
  kickoffDayLabel,
  kickoffPhase,
  minutesToKickoff,
  msUntilKickoffClockChange,
  msUntilKickoffTimerChange,
  secondsToKickoff,
} from './kickoff';
import type { TennisMatch } from './tennisMatch';
import { msUntilTennisStateChange, tennisMatchState, tennisRefreshMs } from './tennisState';

// The expected texts below are English, and kickoffDayLabel gets its words through i18n.t.
beforeAll(() => initI18n('en'));

const KICKOFF = '2028-01-07T13:30:00.000Z';
/**
 * The instant that many milliseconds before kick-off. A negative number gives one after it.
 */
const before = (ms: number) => Date.parse(KICKOFF) - ms;
const HOUR = 3_600_000;
const MINUTE = 60_000;

// Minutes count from 3 hours before and seconds from 24, so two days ahead the waits are 45 and 24
// hours. Parts round up: 125,000 ms is 3 minutes, which turns to 2 after 5,000 ms. From kick-off
// "starting" lasts ten minutes. A null wait means that nothing will change any more.
test.each([
  // ms to kick-off, phase, minutes, seconds, next minute, next second
  ['two days before', 48 * HOUR, 'scheduled', null, null, 45 * HOUR, 24 * HOUR],
  ['when the minutes begin', 3 * HOUR, 'scheduled', 180, 10_800, MINUTE, 1000],
  ['a moment earlier', 3 * HOUR + 1, 'scheduled', null, 10_801, 1, 1],
  ['within a minute', 125_000, 'scheduled', 3, 125, 5000, 1000],
  ['on the minute', 120_000, 'scheduled', 2, 120, MINUTE, 1000],
  ['a moment before', 1, 'scheduled', 1, 1, 1, 1],
  ['at the kick-off', 0, 'starting', null, null, 600_000, 600_000],
  ['ten minutes late', -600_000, 'delayed', null, null, null, null],
])('%s', (_case, ms, phase, minutes, seconds, nextMinute, nextSecond) => {
  const now = before(ms);
  expect(kickoffPhase(KICKOFF, now)).toBe(phase);
  expect(minutesToKickoff(KICKOFF, now)).toBe(minutes);
  expect(secondsToKickoff(KICKOFF, now)).toBe(seconds);
  expect(msUntilKickoffClockChange(KICKOFF, now)).toBe(nextMinute);
  expect(msUntilKickoffTimerChange(KICKOFF, now)).toBe(nextSecond);
});

// Fractions are cut off: 3725.9 is 1 hour, 2 minutes and 5 seconds. Negative time stops at zero,
// and hours run past 23 instead of turning into days.
test.each([
  [3725.9, '01:02:05'],
  [-5, '00:00:00'],
  [86_400, '24:00:00'],
])('%s seconds count down as %s', (seconds, text) => {
  expect(formatCountdown(seconds)).toBe(text);
});

// The day is the calendar day in the viewer's zone, not a distance in hours. "Now" is 17:00 in
// India, so a kick-off seven and a half hours later is already tomorrow there, yet today in UTC.
test.each([
  // 19:00 in India, half an hour after local midnight, and the same instant elsewhere
  ['19:00', KICKOFF, 'Asia/Kolkata', { kind: 'today' }],
  ['00:30', '2028-01-07T19:00:00.000Z', 'Asia/Kolkata', { kind: 'tomorrow' }],
  ['19:00', '2028-01-07T19:00:00.000Z', 'UTC', { kind: 'today' }],
  ['19:00', '2028-01-09T13:30:00.000Z', 'Asia/Kolkata', { kind: 'date', label: 'Sun 9 Jan' }],
])('a kick-off at %s (%s, %s)', (time, kickoffAt, timeZone, day) => {
  const options = { locale: 'en-GB', timeZone };
  expect(formatKickoff(kickoffAt, before(2 * HOUR), options)).toEqual({ day, time });
});

// The Indian locale may write a small "pm", which the formatter has to raise. A time that cannot
// be parsed gives null instead of a broken label.
test('the twelve-hour clock has no leading zero and capitals', () => {
  const options = { locale: 'en-IN', timeZone: 'Asia/Kolkata', hour12: true };
  expect(formatKickoff(KICKOFF, before(0), options)?.time).toMatch(/^7:00\sPM$/);
  expect(formatKickoff('soon', before(0), options)).toBeNull();
});

// The day is "tomorrow" in each row. It shows only for a scheduled match without minutes, since
// starting and delayed come before minutes and minutes before the day. Whole hours drop the
// minutes: 60 is "In 1h", 125 is "In 2h 5m".
test.each([
  ['starting', 5, 'Starting'],
  ['delayed', null, 'Delayed'],
  ['scheduled', null, 'Tomorrow'],
  ['scheduled', 59, 'In 59m'],
  ['scheduled', 60, 'In 1h'],
  ['scheduled', 125, 'In 2h 5m'],
] as const)('%s with %s minutes to go reads %s', (phase, minutes, text) => {
  expect(kickoffDayLabel({ day: { kind: 'tomorrow' }, time: '19:00' }, { phase, minutes }, i18n.t)).toBe(
    text,
  );
});

/**
 * Null means no live state at all, while an object overrides single fields of the sample. The
 * assertion holds because the sample has an id and two teams.
 */
const aMatch = (live: object | null, kickoffAt: string | null = KICKOFF) =>
  coerceFootballMatch(aFootballDocument({ live: live && { ...aFootballState(), ...live }, kickoffAt }))!;

// toMatchObject compares just the fields a row lists. The period label is matched as a whole, so
// "HT break" is not half-time. Without live data a running match hides its score but a finished
// one keeps it. Penalties need both sides, and a status outside the known list is read as
// "unknown" and counts as upcoming.
test.each([
  ['added time', { minute: 45, injuryMinutes: 3 }, { minuteLabel: "45+3'", halfTime: false }],
  ['no added time', { minute: 45, injuryMinutes: 0 }, { minuteLabel: "45'" }],
  ['half-time', { minute: null, periodLabel: 'HT' }, { minuteLabel: null, halfTime: true }],
  ['half-time in words', { periodLabel: 'Half-time' }, { halfTime: true }],
  ['another break', { periodLabel: 'HT break' }, { halfTime: false }],
  ['scores nobody sends', { hasLiveData: false }, { kind: 'live', score: null }],
  [
    'a final score',
    { status: 'finished', hasLiveData: false },
    { ending: 'fullTime', score: { home: 1, away: 0 } },
  ],
  [
    'half a shoot-out',
    { status: 'finished', extraTime: true, penaltiesHome: 4 },
    { ending: 'extraTime', penalties: null },
  ],
  ['a word of its own', { status: 'postponed' }, { kind: 'upcoming' }],
])('%s', (_case, live, state) => {
  expect(footballMatchState(aMatch(live))).toMatchObject(state);
});

// Penalties matter only here, where the score is level: 3 to 4 gives it to the away side. Null
// stands for a draw.
test('a shoot-out decides a level match', () => {
  const level = { home: 1, away: 1 };
  expect(finishedWinner({ score: level, penalties: { home: 3, away: 4 } })).toBe('away');
  expect(finishedWinner({ score: level, penalties: null })).toBeNull();
  expect(finishedWinner({ score: { home: 2, away: 1 } })).toBe('home');
});

// Zero means no further request. Polling opens exactly 12 hours before kick-off at five minutes,
// well ahead of following the live channel, which at that point is still off. Both stop one
// millisecond after 3 hours late, unless the match is known to be in play.
test.each([
  ['twelve hours before', null, 12 * HOUR, 300_000, false],
  ['a moment earlier', null, 12 * HOUR + 1, 0, false],
  ['half an hour before', null, HOUR / 2, 30_000, true],
  ['three hours late', null, -3 * HOUR, 30_000, true],
  ['later still', null, -3 * HOUR - 1, 0, false],
  ['in play', { status: 'live' }, -HOUR, 20_000, true],
  ['over', { status: 'finished' }, -2 * HOUR, 0, false],
])('football is asked for again %s', (_case, live, ms, refreshMs, isFollowed) => {
  expect(footballRefreshMs(aMatch(live), before(ms))).toBe(refreshMs);
  expect(shouldFollowLive(aMatch(live), before(ms))).toBe(isFollowed);
});

// No window can be worked out without a kick-off, so the first match is not polled. The second has
// a live state and is asked for every 30 seconds.
test('a match without a time is asked for only while it is played', () => {
  expect(footballRefreshMs(aMatch(null, null), before(0))).toBe(0);
  expect(footballRefreshMs(aMatch({}, null), before(0), true)).toBe(30_000);
});

/**
 * The cast hides that only three fields are set. A rule that begins to read another one would get
 * undefined here.
 */
const aTennisMatch = (completion: string | null) =>
  ({ startsAt: KICKOFF, completion, score: null }) as TennisMatch;

// Either the event's status or the completion can end a match. A start that has passed does not
// begin it: without a completion it stays upcoming an hour later. Six hours after the start even a
// "live" one is over, so a feed gone silent cannot keep it in play.
test.each([
  ['before it', null, 'live', null, HOUR, 'upcoming', 0],
  ['soon', null, 'live', null, HOUR / 2, 'upcoming', 60_000],
  ['late', null, 'live', null, -HOUR, 'upcoming', 60_000],
  ['in play', 'live', 'live', null, -HOUR, 'inPlay', 30_000],
  ['settled while "live"', 'live', 'ended', null, -HOUR, 'over', 0],
  ['after a retirement', 'retired', 'live', null, -HOUR, 'over', 0],
  ['six hours on', 'live', 'live', null, -6 * HOUR - 1, 'over', 0],
])('tennis %s', (_case, completion, eventStatus, winnerTradable, ms, kind, refreshMs) => {
  const match = aTennisMatch(completion);
  const now = before(ms);
  expect(tennisMatchState({ match, eventStatus, winnerTradable, now }).kind).toBe(kind);
  expect(tennisRefreshMs(match, eventStatus, now)).toBe(refreshMs);
});

// The same data with null is in play in the table above, so false alone ends the match.
test('a tennis match whose winner is paid out is over', () => {
  const seen = { match: aTennisMatch('live'), eventStatus: 'live', now: before(-HOUR) };
  expect(tennisMatchState({ ...seen, winnerTradable: false }).kind).toBe('over');
});

// The waits lead to three instants: one hour before the start, one millisecond after it, and one
// millisecond past six hours after it. From 7 hours ahead the first is 6 hours off. Beyond the
// last there is nothing to wait for.
test.each([
  [600_000, 600_001],
  [7 * HOUR, 6 * HOUR],
  [-HOUR, 5 * HOUR + 1],
  [-7 * HOUR, null],
])('with %s ms to go, a tennis match may change in %s', (ms, wait) => {
  expect(msUntilTennisStateChange(KICKOFF, before(ms))).toBe(wait);
});

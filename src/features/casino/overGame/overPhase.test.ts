/*
 * Follows overs from the raw document to what the screen tells of them. Most fixtures go through
 * the real parser, so its defaults and fallbacks are tested along with the phase, news and history
 * rules. The push test compares raw documents instead, because that check works on unparsed data.
 */
import {
  runRate,
  teamNames,
  zbAnnounced,
  zbMatchHistory,
  zbPushNeedsMarkets,
  zbRoundPhase,
} from './overPhase';
import { overTiming, parseZorbatMetadata } from './zorbatDocument';

/**
 * Betting lasts 30 seconds and everything belongs to match 9 unless a test overrides it.
 */
const over = (no: number, more = {}) => ({
  roundNo: String(no),
  opensAt: '2026-03-01T12:00:00Z',
  closesAt: '2026-03-01T12:00:30Z',
  over: no,
  matchId: '9',
  ...more,
});
const told = (more: object) => parseZorbatMetadata({ game: 'zorbat', ...more });

test('an over is read with what it lacks, and not at all without its number', () => {
  // The empty label and the bare number are dropped; the wicket stays, with 0 for its missing
  // runs.
  const balls = [{ label: '4', runs: '4' }, { label: '' }, 7, { label: 'W' }];
  expect(told({ currentRound: over(3, { balls }) })?.currentRound).toMatchObject({
    runsLine: 7.5,
    balls: [
      { label: '4', runs: 4 },
      { label: 'W', runs: 0 },
    ],
  });
  expect(told({ currentRound: over(3, { over: 'abc' }) })?.currentRound).toBeNull();
});

test('the over before is news while its own match goes on', () => {
  // No lastRound is sent, so the parser takes the first of the recent overs for it.
  const meta = (last: object) =>
    told({ currentRound: over(4), recent: [last, over(2), over(1, { matchId: '8' })] });
  expect(zbAnnounced(meta(over(3)), 'betting')?.over).toBe(3);
  expect(zbAnnounced(meta(over(3, { matchId: '8' })), 'betting')).toBeNull();
  expect(zbAnnounced(meta(over(3)), 'live')).toBeNull();
  expect(zbMatchHistory(meta(over(3))).map((one) => one.over)).toEqual([3, 2]);
  // Without a current over, the match itself supplies the id that the last over is compared with.
  const ended = told({ match: { matchId: '9' }, recent: [over(20)] });
  expect(zbAnnounced(ended, 'waiting')?.over).toBe(20);
});

test('bets are taken until the over before has ended', () => {
  const meta = told({ currentRound: over(4) });
  const closesAtMs = Date.parse('2026-03-01T12:00:30Z');
  expect(zbRoundPhase(meta!.currentRound, closesAtMs - 1)).toBe('betting');
  // The closing moment itself already counts as live.
  expect(zbRoundPhase(meta!.currentRound, closesAtMs)).toBe('live');
  expect(overTiming(meta)).toMatchObject({
    rollsAtMs: closesAtMs,
    rollEndsAtMs: closesAtMs,
    hasResult: false,
  });
});

test('news of another over needs its markets', () => {
  const held = { currentRound: over(4) };
  expect(zbPushNeedsMarkets(held, { currentRound: over(4) })).toBe(false);
  expect(zbPushNeedsMarkets(held, { currentRound: over(5) })).toBe(true);
  expect(zbPushNeedsMarkets(held, { currentRound: over(5, { settled: true }) })).toBe(false);
  expect(zbPushNeedsMarkets({}, { currentRound: over(5) })).toBe(true);
});

test('a run rate counts balls', () => {
  // 15.3 overs are 15 * 6 + 3 = 93 balls, and 120 * 6 / 93 gives 7.74.
  expect([runRate(120, 15.3), runRate(45, 6), runRate(0, 0)]).toEqual(['7.74', '7.50', null]);
});

test('teams without names are called after the title', () => {
  const match = (title: string) => told({ match: { matchId: '9', title } })!.match;
  expect(teamNames(match('India vs. Australia'))).toEqual(['India', 'Australia']);
  expect(teamNames(match('Warm-up'))).toEqual(['Warm-up', '—']);
});

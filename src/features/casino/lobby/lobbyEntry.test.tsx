/*
 * Checks which moment the lobby waits for next and how its raw rows are read. Times are seconds
 * after one fixed start, so that a case can be followed in small numbers.
 */
import { lobbyBackstopMs, readLobbyEntry, soonestLobbyBoundary } from './lobbyEntry';

const START = Date.parse('2026-01-10T10:00:00Z');
const after = (seconds: number) => START + seconds * 1000;

/**
 * The next round opens intervalSeconds after the close: with the default 5, a close at 10 means an
 * opening at 15.
 */
const aGame = (closesAfter: number | null, intervalSeconds = 5) => ({
  intervalSeconds,
  currentRound:
    closesAfter === null
      ? null
      : {
          roundNo: '7',
          opensAt: new Date(START).toISOString(),
          closesAt: new Date(after(closesAfter)).toISOString(),
        },
});

// At 30 the first game's opening at 15 has gone by, so the close at 60 counts. At 90 both
// openings, 25 and 15, have gone by, and the earlier one is taken.
test.each([
  ['the first close of all games', [aGame(20), aGame(10)], 0, { atMs: after(10), opens: false }],
  ['the next round of a game that has closed', [aGame(20), aGame(10)], 12, { atMs: after(15), opens: true }],
  [
    'never a time gone by while another game goes on',
    [aGame(10), aGame(60)],
    30,
    { atMs: after(60), opens: false },
  ],
  [
    'the first time gone by when all games have stopped',
    [aGame(20), aGame(10)],
    90,
    { atMs: after(15), opens: true },
  ],
  ['nothing without a round', [aGame(null)], 0, null],
])('the lobby waits for %s', (_case, games, seconds, boundary) => {
  expect(soonestLobbyBoundary(games, after(seconds))).toEqual(boundary);
});

test('an entry is read field by field, and the quickest game sets the pace', () => {
  const dice = readLobbyEntry({
    game: 'dice',
    bettingSeconds: 55,
    intervalSeconds: 5,
    currentRound: { roundNo: 7 },
  });
  const slow = readLobbyEntry({ game: 'wheel', roundSeconds: 90, intervalSeconds: '10', liveMatches: 2.9 });
  // A round without its opening and closing times is null as a whole.
  expect(dice).toMatchObject({ currentRound: null, displayName: null, roundMs: 60_000 });
  // An interval written as text falls back to 5 seconds, and 2.9 matches are cut to 2.
  expect(slow).toMatchObject({ intervalSeconds: 5, liveMatches: 2, roundMs: 90_000 });
  expect(readLobbyEntry({ game: 3 })).toBeNull();
  // The pace of 0 is left out; otherwise it would be the smallest.
  expect(lobbyBackstopMs([dice!, slow!, { roundMs: 0 }])).toBe(60_000);
});

/*
 * Checks how raw server records become match states, match lists, squads and player details, and
 * how often a match is asked for again. The reader tests send fields under different names and
 * with wrong types, and state what is kept, defaulted or left out. The polling tests take one
 * match through its stages at a fixed NOW.
 */
import { asFantasyHomeMatches, asFantasyMyMatches } from './matches';
import {
  asFantasyMatchState,
  fantasyListPollMs,
  fantasyPollMs,
  fantasyScreenPollMs,
  isFantasyMatchLocked,
  isFantasyMatchStarted,
} from './matchState';
import { asFantasyPlayerDetail, asFantasyPlayersPayload } from './players';

const NOW = Date.parse('2027-01-01T10:00:00Z');
/**
 * Offsets are in minutes here; at(-1) is one minute before NOW.
 */
const at = (minutes: number) => new Date(NOW + minutes * 60_000).toISOString();

// A flag sent as text is ignored, while null is a valid lock time and so wins over the second
// name. A refresh time must be above zero, and a bare score document is wrapped in a response only
// when it has match_info.
test.each([
  [{ lineups_locked: 'true' }, {}],
  [{ lineupLockAt: null, lineup_lock_at: at(1) }, { lineupLockAt: null }],
  [{ refresh_seconds: '15' }, { refreshSeconds: 15 }],
  [{ refreshSeconds: -5 }, {}],
  [{ liveScore: { response: null } }, { liveScore: { response: null } }],
  [{ live_score: { match_info: {} } }, { liveScore: { response: { match_info: {} } } }],
  [{ liveScore: { score: 1 } }, {}],
])('state of %j', (sent, state) => expect(asFantasyMatchState(sent)).toEqual(state));

test('a match is asked for while teams can change and while it is played, and now and then in between', () => {
  const ahead = { refreshSeconds: 15, matchStatus: 'upcoming', lineupLockAt: at(10) };
  // The flag says open, but the lock time passed a minute ago, and either one is enough to lock
  // the match.
  const locked = { ...ahead, lineupLockAt: at(-1), lineupsLocked: false };
  expect(isFantasyMatchLocked(locked, NOW)).toBe(true);
  // Polling runs before the lock, rests at 0 between lock and start, and resumes when the match is
  // live; 15 seconds become 15,000 ms.
  expect(
    [ahead, locked, { ...locked, matchStatus: 'live' }].map((state) => fantasyPollMs(state, NOW)),
  ).toEqual([15_000, 0, 15_000]);
  expect(fantasyScreenPollMs(locked, NOW)).toBe(60_000);
  expect(fantasyScreenPollMs({ ...locked, matchStatus: 'finished' }, NOW)).toBe(0);
  // The list takes the shortest wait of 30,000, 0 and 15,000. The 0 means no polling and must not
  // win as the minimum.
  expect(fantasyListPollMs([{ ...ahead, refreshSeconds: 30 }, locked, ahead], NOW)).toBe(15_000);
  // With no state at all the schedule alone decides, and an empty schedule never counts as passed.
  expect(isFantasyMatchStarted(null, at(-1), NOW)).toBe(true);
  expect(isFantasyMatchStarted(null, '', NOW)).toBe(false);
});

test('matches are read under either name of a field, and only with a text for an id', () => {
  // The id ' 42 ' is trimmed and kept. The numeric 42 is not a text, so that match is dropped.
  expect(asFantasyHomeMatches({ matches: [{ cricket_match_id: ' 42 ' }, { cricketMatchId: 42 }] })).toEqual([
    {
      cricketMatchId: '42',
      tournamentName: '',
      subtitle: null,
      formatStr: null,
      formatKey: null,
      scheduledAt: '',
      homeTeamName: '',
      awayTeamName: '',
      homeShortName: '',
      awayShortName: '',
      lineupsOut: false,
    },
  ]);
  const read = (fields: object) => asFantasyMyMatches([{ cricketMatchId: '1', ...fields }])[0];
  // A null count stays off the match, while an empty text counts as 0.
  expect(read({ contestCount: null })).not.toHaveProperty('contestCount');
  expect(read({ contestCount: '' })).toMatchObject({ contestCount: 0 });
  // The priority must be a real number, so the text '5' is left out.
  expect(read({ isPinned: true, pinPriority: '5' })).not.toHaveProperty('pinPriority');
  // A blank note is passed over and the next name that holds text is used.
  expect(read({ toss_note: '  ', tossDecision: 'Home chose to bat' })).toMatchObject({
    tossNote: 'Home chose to bat',
  });
  // The snake_case team_count is not read here, which leaves 0, while the text '2' is read as a
  // number.
  expect(read({ team_count: 3, contestsJoined: '2' })).toMatchObject({ teamCount: 0, contestsJoined: 2 });
});

test('the squad brings its own rules, and players who can be told apart', () => {
  // The squad mixes naming styles, lower-case roles and defective players to show which of them
  // the reader still accepts.
  const { rules, players } = asFantasyPlayersPayload({
    data: {
      rules: {
        squad_size: '11',
        credit_cap: 100,
        maxFromOneTeam: 7,
        captainMultiplier: 'abc',
        captain_multiplier: 3,
        roles: { wk: { min: 1, max: 4 } },
      },
      players: [
        { pid: '1', role: 'bowl', player: { photo: '//pictures/1.png' }, announcedXi: false, playing: true },
        { pid: '2', role: 'Bowler' },
        { pid: 7, role: 'BAT' },
        { id: '3', role: 'AR', team: { code: 'MI' }, imageUrl: 'http://pictures/3.png', announcedXi: '1' },
      ],
    },
  });
  // captainMultiplier is present but unreadable, so the default of 2 applies and the 3 under the
  // other name is not used. Roles without limits get NaN, which differs from a limit of 0.
  expect(rules).toEqual({
    squadSize: 11,
    creditCap: 100,
    maxFromOneSide: 7,
    captainMultiplier: 2,
    viceCaptainMultiplier: 1.5,
    roles: {
      WK: { min: 1, max: 4 },
      BAT: { min: Number.NaN, max: Number.NaN },
      AR: { min: Number.NaN, max: Number.NaN },
      BOWL: { min: Number.NaN, max: Number.NaN },
    },
  });
  // Player '2' has a role outside the known codes and player 7 a numeric id, so both are missing.
  // For the first, announcedXi: false outweighs playing: true.
  expect(players).toMatchObject([
    { pid: '1', role: 'BOWL', imageUrl: 'https://pictures/1.png', announcedXi: false },
    { pid: '3', teamShortName: 'MI', imageUrl: 'https://pictures/3.png', announcedXi: true },
  ]);
});

test('a player without a summary has that of the matches', () => {
  // The points add up to 25 over two matches, an average of 12.5. The selection share is averaged
  // over the one match that has it, giving 20 and not 10. An unknown role falls back to BAT here.
  const history = [{ points: 10, selectedByPct: 20 }, { points: 15 }];
  expect(asFantasyPlayerDetail({ role: 'coach', history })).toMatchObject({
    role: 'BAT',
    summary: { matchesPlayed: 2, totalPoints: 25, avgPoints: 12.5, avgSelectedByPct: 20 },
  });
});

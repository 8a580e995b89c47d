/*
 * Holds the team rules, the scoring and the neighbouring entry helpers to worked numbers, with
 * plain objects and no rendering. The small builders fill in the fields that a test doesn't care
 * about, so that what a test spells out is what decides its outcome. The team tests share one set
 * of rules, and where a limit matters they override it in a copy, which leaves the shared object
 * as it was. The last two tests turn to contest entries and to the money needed to join.
 */
import { bestPaidEntry, entriesLeft, type FantasyEntry, joinQuote, walletBalanceMinor } from './entries';
import type { FantasyPlayer, FantasyRole, FantasyTeamRules } from './players';
import {
  buildTeamView,
  canAddPick,
  displayPoints,
  type FantasyPick,
  fantasyShortName,
  fantasySideIndex,
  lineupViolations,
  teamPoints,
  teamViolations,
} from './teamRules';

const band = (min: number, max: number) => ({ min, max });
const RULES: FantasyTeamRules = {
  squadSize: 11,
  creditCap: 100,
  maxFromOneSide: 7,
  captainMultiplier: 2,
  viceCaptainMultiplier: 1.5,
  roles: { WK: band(1, 4), BAT: band(1, 6), AR: band(1, 4), BOWL: band(1, 6) },
};

/**
 * Builds picks by role, with ids such as BAT0 and BAT1. The side alternates within each role,
 * starting with MI, so 1 WK, 4 BAT, 2 AR and 4 BOWL come to 6 from MI and 5 from CSK, under the
 * limit of 7. At 9 credits each those eleven cost 99.
 */
const picks = (counts: Partial<Record<FantasyRole, number>>, credits = 9): FantasyPick[] =>
  (Object.entries(counts) as [FantasyRole, number][]).flatMap(([role, count]) =>
    Array.from({ length: count }, (_, i) => ({
      id: `${role}${i}`,
      role,
      credits,
      teamCode: i % 2 === 0 ? 'MI' : 'CSK',
    })),
  );
const pick = (role: FantasyRole, fields: Partial<FantasyPick> = {}): FantasyPick => ({
  id: 'new',
  role,
  credits: 8,
  teamCode: 'CSK',
  ...fields,
});

test('a team that costs exactly the cap is allowed, however its tenths add up', () => {
  // On paper these add up to exactly 100, so a trace left by binary addition would be enough to
  // push the team over the cap.
  const tenths = [7, 7.3, 7.4, 9.9, 9.1, 8.7, 10.3, 9.6, 10.2, 10.1, 10.4];
  const team = picks({ WK: 1, BAT: 4, AR: 2, BOWL: 4 }).map((one, i) => ({ ...one, credits: tenths[i]! }));
  expect(lineupViolations(team, RULES)).toEqual([]);
  expect(lineupViolations(team, { ...RULES, creditCap: 99.9 })).toEqual(['credits']);
});

test('what a team breaks is told once each, in order', () => {
  // Ten picks at 11 credits cost 110, five keepers pass the limit of 4, AR and BOWL are empty, and
  // all ten are from MI. The side is still reported once, not once for each pick.
  const oneSided = picks({ WK: 5, BAT: 5 }, 11).map((one) => ({ ...one, teamCode: 'MI' }));
  expect(lineupViolations(oneSided, RULES)).toEqual(['count', 'credits', 'roles', 'side']);
  const legal = picks({ WK: 1, BAT: 4, AR: 2, BOWL: 4 });
  // One player can't hold both posts, though he is in the team and the lineup is otherwise legal.
  expect(teamViolations({ picks: legal, captainId: 'BAT0', viceCaptainId: 'BAT0' }, RULES)).toEqual([
    'captain',
  ]);
  expect(teamViolations({ picks: legal, captainId: 'BAT0', viceCaptainId: 'AR0' }, RULES)).toEqual([]);
  // Without a known squad size no team can be called complete, so the count fails even for eleven.
  expect(lineupViolations(legal, { ...RULES, squadSize: Number.NaN })).toEqual(['count']);
});

test('a place that is owed to another role is not given away', () => {
  // Ten picks leave one place, and the keeper is still owed. Another BAT would stay within its own
  // limit of 6 but take that last place.
  const ten = picks({ BAT: 4, AR: 2, BOWL: 4 });
  expect(canAddPick(ten, pick('BAT'), RULES)).toBe(false);
  expect(canAddPick(ten, pick('WK'), RULES)).toBe(true);
  // The ten cost 90, so 10.1 more makes 100.1, just over the cap.
  expect(canAddPick(ten, pick('WK', { credits: 10.1 }), RULES)).toBe(false);
  // Seven from MI is the most allowed: an eighth is refused, while a player whose side is unknown
  // counts towards no side.
  const seven = picks({ BAT: 4, AR: 3 }).map((one) => ({ ...one, teamCode: 'MI' }));
  expect(canAddPick(seven, pick('WK', { teamCode: 'MI' }), RULES)).toBe(false);
  expect(canAddPick(seven, pick('WK', { teamCode: '' }), RULES)).toBe(true);
  // The id alone decides that a player is already picked, whatever role the candidate claims.
  expect(canAddPick(seven, pick('WK', { id: 'BAT0' }), RULES)).toBe(false);
});

test('the captain counts double, the vice-captain one and a half times, cut to whole points', () => {
  expect([7, 7.5].map((points) => displayPoints(points, 'c', 'c', 'v', RULES))).toEqual([14, 15]);
  // 7 × 1.5 is 10.5 and is cut to 10; 7.5 × 1.5 is 11.25 and is cut to 11.
  expect([7, 7.5].map((points) => displayPoints(points, 'v', 'c', 'v', RULES))).toEqual([10, 11]);
  const team = ['c', 'v', 'x'].map((id) => ({ id, points: 7 }));
  // 14 for the captain, 10 for the vice-captain and 7 for the third make 31.
  expect(teamPoints(team, 'c', 'v', RULES)).toBe(31);
});

test('a team is seen against the squad as it is now', () => {
  const player = { pid: '1', role: 'WK', teamShortName: 'MI', credit: '9.5' } as FantasyPlayer;
  // The second player is in the saved lineup but not in the squad, so he counts as missing and
  // leaves the vice-captain null.
  const team = { lineup: ['1', 'gone'], captainPid: '1', viceCaptainPid: 'gone' };
  expect(buildTeamView(team, new Map([['1', player]]), ['CSK', 'MI'])).toMatchObject({
    captain: player,
    viceCaptain: null,
    sides: [
      { code: 'CSK', count: 0 },
      { code: 'MI', count: 1 },
    ],
    credits: 9.5,
    missing: 1,
  });
  expect(['asha   devi', 'ravi prakash rao', 'kumar', ' '].map(fantasyShortName)).toEqual([
    'A devi',
    'R rao',
    'kumar',
    '',
  ]);
  // The third side falls back to the first colour, and so does a code that isn't in the order.
  expect(['A', 'B', 'C', 'D'].map((code) => fantasySideIndex(['A', 'B', 'C'], code))).toEqual([0, 1, 0, 0]);
});

const entry = (fields: Partial<FantasyEntry>): FantasyEntry => ({
  entryNo: '1',
  teamLabel: 'T1',
  status: 'paid',
  points: 0,
  lineup: [],
  captainPid: '',
  viceCaptainPid: '',
  ...fields,
});

test('refused and refunded entries take no place', () => {
  const entries = ['paid', 'pending_payment', 'rejected', 'voided'].map((status) => entry({ status }));
  const left = (maxEntriesPerUser: number | null) =>
    entriesLeft({ maxEntriesPerUser, spotsLeft: 7, entries });
  // Two of the four entries count. No limit leaves the 7 open spots, a limit of 3 leaves 1, and a
  // limit of 1 gives 0 rather than a negative number.
  expect([null, 3, 1].map(left)).toEqual([7, 1, 0]);
  // A rank of 0 doesn't win as the lowest number, and a better rank on an unpaid entry is passed
  // over.
  const ranked = [
    entry({ entryNo: 'a', rank: 0 }),
    entry({ entryNo: 'b', rank: 7 }),
    entry({ entryNo: 'c', rank: 1, status: 'pending_payment' }),
  ];
  expect(bestPaidEntry(ranked)?.entryNo).toBe('b');
});

test('a price is held against the money that is known', () => {
  const wallets = [{ walletType: 'Deposited', balance: '₹9.75' }] as never;
  expect(walletBalanceMinor(wallets, true)).toBe(975);
  expect(walletBalanceMinor([], false)).toBeNull();
  // Three entries at 300 cost 900, which is 400 more than the 500 in hand. The fee may come as
  // text.
  expect(joinQuote({ feeMinor: '300', count: 3, balanceMinor: 500 })).toEqual({
    free: false,
    totalMinor: 900,
    shortfallMinor: 400,
    enough: false,
  });
  // An unknown balance doesn't count as too little.
  expect(joinQuote({ feeMinor: 300, count: 3, balanceMinor: null })).toMatchObject({ enough: true });
});

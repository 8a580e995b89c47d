/*
 * Follows an export from the server's answer through the check, the CSV text and the file name to
 * the base64 that the phone gets. The expected texts are written out in full, so a change to
 * quoting, order or line ends shows at once.
 */
import { asTeamsExport, buildTeamsCsv, teamsFileName } from './teamsCsv';
import { toBase64Utf8 } from './textFile';

/**
 * Each name tries one rule: quotes and a comma, an empty name that gives way to the pid, and a
 * leading `=`.
 */
const PLAYERS = [
  { pid: 'k', role: 'WK', fullName: 'Kim Rao' },
  { pid: 'b', role: 'BAT', fullName: 'Bo "Bat", Jr' },
  { pid: 'a', role: 'AR', fullName: '' },
  { pid: 'w', role: 'BOWL', fullName: '=Will' },
];
const csvOf = (...teams: object[]) =>
  buildTeamsCsv(asTeamsExport({ contestNo: 'C-1', players: PLAYERS, teams }));

test('a team is a record of seventeen cells, its players by role, in a text that spreadsheets read and never run', () => {
  const [header, team, rest] = csvOf({
    rank: null,
    displayName: '@ravi',
    teamLabel: 'T=1',
    points: -2.5,
    captainPid: 'gone',
    viceCaptainPid: 'k',
    lineup: ['w', 'k', 'gone', 'b', 'a'],
  }).split('\r\n');
  expect(header).toMatch(/^\uFEFFRank,Name,Team,Points,Captain,Vice-captain,Player 1,.*,Player 11$/);
  // `gone` is in no pool, so its pid stands for a name and it sorts last; five players leave six
  // cells empty.
  expect(team).toBe(`,'@ravi,T=1,-2.5,gone,Kim Rao,Kim Rao,"Bo ""Bat"", Jr",a,'=Will,gone,,,,,,`);
  expect(rest).toBe('');
});

test('players beyond the eleventh are left out, and a contest without teams still has its header', () => {
  const crowd = Array.from({ length: 12 }, (_, i) => `p${i}`);
  expect(csvOf({ lineup: crowd }).split('\r\n')[1]).toBe(`,,,,,,${crowd.slice(0, 11).join()}`);
  // Two pieces are the header and the empty text after its line end.
  expect(buildTeamsCsv(asTeamsExport({ contestNo: '1', teams: null })).split('\r\n')).toHaveLength(2);
});

test.each([{}, null, { contestNo: '1', teams: [{ lineup: 'k' }] }, { contestNo: '1', players: {} }])(
  '%j is no export',
  (answer) => {
    // The pattern matches nothing but an empty message.
    expect(() => asTeamsExport(answer)).toThrow(/^$/);
  },
);

test.each([
  ['RED', 'BLU', 'C-101', 'RED-vs-BLU-C-101'],
  [' Sri Lanka  XI', 'BLU', '../../7', 'Sri-Lanka-XI-vs-BLU-7'],
  ['RED', '--', '#42 (final)', 'teams-42-final'],
  [null, undefined, '7', 'teams-7'],
])('%s and %s in %s are saved as %s', (homeShortName, awayShortName, contestNo, name) => {
  expect(teamsFileName({ homeShortName, awayShortName, contestNo })).toBe(name);
});

test('a file goes over to the phone in UTF-8', () => {
  expect(toBase64Utf8('\uFEFF₹ मैच')).toBe(Buffer.from('\uFEFF₹ मैच', 'utf8').toString('base64'));
});

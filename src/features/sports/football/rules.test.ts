/*
 * Checks the pure rules behind the football page: short team labels, chip names for tournaments,
 * which chip is selected, and whether futures are requested. The cases are tables of plain input
 * and expected output, with small builders filling in the fields that a rule does not look at.
 */
import type { FootballTournament } from '@/api/sports';

import { footballFutureFilter, settleSelection, tournamentChipLabels } from './footballFilters';
import { matchTeamLabels } from './teamLabels';

const team = (name: string, shortName: string | null = null) => {
  return { teamId: name, name, shortName, imageUrl: null, color: null };
};

// "Arsen" has five letters, so the name gives ARS. "Al" is under three letters and drops out,
// leaving NAS. In "Real AS" only a shared word remains, so it is used after all. Arabic letters
// leave no abbreviation, and two MANs would say nothing, so full names stand in.
test.each([
  ['short names of 3 or 4 letters', team('Brazil', 'bra '), team('South Africa', 'RSA'), ['BRA', 'RSA']],
  ['others are too long', team('Arsenal', 'Arsen'), team('Al Nassr'), ['ARS', 'NAS']],
  ['the words that clubs share', team('FC Barcelona'), team('Borussia Dortmund'), ['BAR', 'DOR']],
  ['nothing but such words', team('Real AS'), team('Atlético Madrid'), ['REA', 'ATL']],
  ['no letters of ours', team('مصر'), team('Iran'), ['مصر', 'IRA']],
  ['alike', team('Manchester United'), team('Manchester City'), ['Manchester United', 'Manchester City']],
])('short labels: %s', (_case, home, away, [homeLabel, awayLabel]) => {
  expect(matchTeamLabels({ home, away })).toEqual({ home: homeLabel, away: awayLabel });
});

const aTournament = (fields: Partial<FootballTournament>): FootballTournament => ({
  tournamentId: '1',
  name: 'Premier League',
  country: null,
  season: null,
  imageUrl: null,
  eventCount: 1,
  liveEventCount: 0,
  openMarketCount: 1,
  ...fields,
});

// Names are compared trimmed and in lower case, so the first four collide. Only the two from Egypt
// still collide with their country added, and they alone get a season. The fourth has no country
// to add, and Serie A is unique, so its country stays out.
test('competitions of one name are told apart by country, then by season', () => {
  const tournaments = [
    aTournament({ tournamentId: '1', country: 'England' }),
    aTournament({ tournamentId: '2', country: 'Egypt', season: '2027' }),
    aTournament({ tournamentId: '3', name: 'premier league ', country: 'Egypt', season: '2028' }),
    aTournament({ tournamentId: '4' }),
    aTournament({ tournamentId: '5', name: 'Serie A', country: 'Italy' }),
  ];
  expect([...tournamentChipLabels(tournaments).values()]).toEqual([
    'Premier League · England',
    'Premier League · Egypt 2027',
    'premier league · Egypt 2028',
    'Premier League',
    'Serie A',
  ]);
});

const nothing = { tournaments: [], showLive: false, showFutures: false };
const leagues = { ...nothing, tournaments: [aTournament({})] };

// Undefined means that nothing has been settled yet, while null is the choice of the whole list.
// Only the first may turn into "live" by itself. An unknown tournament id is kept, unlike "live"
// or "futures" without their chip.
test.each([
  ['nothing to choose from yet', undefined, nothing, undefined],
  ['futures alone wait for the user', undefined, { ...nothing, showFutures: true }, undefined],
  ['matches in play come first', undefined, { ...leagues, showLive: true }, 'live'],
  ['else all leagues', undefined, leagues, null],
  ['whoever chose all leagues stays there when a match begins', null, { ...leagues, showLive: true }, null],
  ['the last match has ended', 'live', leagues, null],
  ['the last cup is won', 'futures', leagues, null],
  ['a league that is missing for a while', '9', leagues, '9'],
])('the chosen chip: %s', (_case, selection, offer, settled) => {
  expect(settleSelection(selection, offer)).toBe(settled);
});

// The arguments are offered, selected and whole list; undefined leaves the server free to send
// both kinds.
test('futures are asked for, left out or let in', () => {
  expect(footballFutureFilter(false, true, true)).toBeUndefined();
  expect(footballFutureFilter(true, true, true)).toBe(true);
  expect(footballFutureFilter(true, false, true)).toBe(false);
  expect(footballFutureFilter(true, false, false)).toBeUndefined();
});

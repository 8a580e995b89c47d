/*
 * Checks how loosely typed match data becomes football matches, futures groups and tennis matches,
 * and which of the two sports a card shows. Samples are bent one field at a time and put through
 * the readers. The cases draw one line throughout: a missing identity costs the whole match, while
 * any lesser fault costs only the field or row it sits in. Several inputs hold good and bad rows
 * side by side, so the expected result also shows what must survive.
 */
import { aFootballDocument, aFootballState } from '../../../../sandbox/samples/topics';
import { aMarketSummary } from '../../../../sandbox/samples/markets';
import { coerceEventRow } from '@/api/events';

import { eventCardMatch } from './eventCardMatch';
import { coerceFootballFuture } from './footballFuture';
import { coerceFootballMatch, coerceLive } from './footballMatch';
import { coerceTennisMatch } from './tennisMatch';

/**
 * The blanks tell the two readings apart: an id stays as it was sent, a name is trimmed.
 */
const team = (fields: object) => ({ teamId: ' 12 ', name: ' Brazil ', ...fields });
/**
 * Each case names only the fields it is about; the sample document supplies the others.
 */
const read = (fields: object) => coerceFootballMatch(aFootballDocument(fields));

test.each([
  ['a blank match id', { matchId: ' ' }],
  ['a team without a name', { away: { teamId: '1', name: ' ' } }],
  ['a side that is no team', { home: 'Brazil' }],
])('there is no match with %s', (_case, fields) => {
  expect(read(fields)).toBeNull();
});

test('a bad field costs only itself', () => {
  // Every field given here is wrong in its own way: a colour of three digits, a number for an
  // image, a text for the live state, a league with nothing in it. The away side is left as the
  // sample has it, to show that it is untouched.
  expect(
    read({ home: team({ color: '#F0F', imageUrl: 7 }), live: 'soon', league: {}, kickoffAt: 5 }),
  ).toMatchObject({
    home: { teamId: ' 12 ', name: 'Brazil', color: null, imageUrl: null, shortName: null },
    away: { color: '#bc002d' },
    live: null,
    league: null,
    kickoffAt: null,
  });
  // Laid over a good state: a status in the wrong case, a number and a boolean sent as texts, a
  // time that is no date, and a score that isn't finite. Only awayScore keeps the sample's value.
  const live = { status: 'LIVE', minute: '45', hasLiveData: 'true', updatedAt: 'today', homeScore: Infinity };
  expect(coerceLive({ ...aFootballState(), ...live })).toMatchObject({
    status: 'unknown',
    minute: null,
    hasLiveData: false,
    updatedAt: null,
    homeScore: null,
    awayScore: 0,
  });
});

test('the result markets come in their own order, the first of each, and whole', () => {
  // The extra field is one the readers don't know; it has to come through with its market.
  const [home, again, away] = ['1', '2', '3'].map((marketNo) => ({
    ...aMarketSummary({ marketNo }),
    extra: marketNo,
  }));
  // Sent with AWAY first to prove the reordering. The second HOME is a repeat, the DRAW market has
  // no status, and "home" in small letters is no outcome.
  const matchResult = [
    { outcome: 'AWAY', market: away },
    { outcome: 'HOME', market: home },
    { outcome: 'HOME', market: again },
    { outcome: 'DRAW', market: { marketNo: '4', title: 'Draw' } },
    { outcome: 'home', market: again },
  ];
  const results = read({ matchResult })!.matchResult;
  expect(results.map(({ outcome }) => outcome)).toEqual(['HOME', 'AWAY']);
  // toBe asks for the very object that was sent; toEqual would let a copy pass.
  expect(results[0]!.market).toBe(home);
  expect(results[1]!.market).toBe(away);
});

test('statistics and indexed markets count once, and only when whole', () => {
  // Only the first possession row stays: the second repeats its key, the shots have a negative
  // side, and throw_ins goes although its figures are fine.
  const items = [
    { key: 'possession', home: 55, away: 45 },
    { key: 'possession', home: 60, away: 40 },
    { key: 'shots', home: 3, away: -1 },
    { key: 'throw_ins', home: 3, away: 1 },
  ];
  // The line is a text and the team is capitalised, so both are expected as null while the entry
  // itself stays.
  const entry = { marketNo: '7', family: 'match_result', outcome: 'HOME', line: '2.5', team: 'Home' };
  const match = read({
    stats: { items },
    marketIndex: [entry, { ...entry, family: 'btts' }, { marketNo: '8' }],
  })!;
  expect(match.stats).toEqual([items[0]]);
  expect(match.marketIndex).toEqual([{ ...entry, line: null, team: null }]);
});

test('a timeline needs an incident, a line-up a starter', () => {
  const halfTime = { home: 1, away: 0 };
  // The half-time score is whole, yet the only incident has a minute below 0.
  expect(read({ timeline: { halfTime, events: [{ kind: 'goal', minute: -1 }] } })!.timeline).toBeNull();
  // A goal has nobody going off, so playerOut is to be cleared, and the injury time of -2 becomes
  // 0.
  const goal = {
    kind: 'goal',
    team: 'home',
    minute: 45,
    injuryMinute: -2,
    player: ' Caio ',
    playerOut: 'Ito',
  };
  expect(read({ timeline: { halfTime: { home: 1 }, events: [goal] } })!.timeline).toEqual({
    halfTime: null,
    events: [{ ...goal, injuryMinute: 0, player: 'Caio', playerOut: null }],
  });

  const player = (name: string, order: number, fields = {}) => ({ name, order, ...fields });
  // The starter has no order and is dropped; the substitute left over doesn't make a line-up.
  const bench = { starters: [{ name: 'Nobody' }], substitutes: [player('Ito', 1)] };
  expect(read({ lineups: { home: bench, away: null } })!.lineups).toBeNull();
  // Sent as 2, then 1, to show the sorting. An image must be a web address: the file one is
  // refused, while the capitals of the other are kept.
  const starters = [
    player('Mori', 2, { imageUrl: 'file:///etc/passwd' }),
    player('Sato', 1, { imageUrl: 'HTTPS://a.example/1.png', position: 'G' }),
  ];
  // The same bench gives null for its own side only, now that the other side has starters.
  const { home, away } = read({ lineups: { home: bench, away: { starters, formation: ' ' } } })!.lineups!;
  expect(home).toBeNull();
  expect(away!.formation).toBeNull();
  expect(away!.starters.map(({ name, imageUrl, position }) => [name, imageUrl, position])).toEqual([
    ['Sato', 'HTTPS://a.example/1.png', 'G'],
    ['Mori', null, null],
  ]);
});

test.each([
  ['more teams were sent than counted', 1, 2],
  ['a text counts nothing', '9', 2],
  ['only the first teams were sent', 48, 48],
])('a futures group: %s', (_case, teamCount, expected) => {
  // Two of the four rows count: one repeats a marketNo and one has none. So a sent count of 1 is
  // raised to 2, the text "9" gives way to 2, and 48 stands. Brazil's market has no status, which
  // costs the market but not the team.
  const teams = [
    { marketNo: '1', name: 'Brazil', market: { marketNo: '1', title: 'Brazil' } },
    { marketNo: '1', name: 'Brazil again' },
    { marketNo: '2', name: ' Japan ' },
    { name: 'Nobody' },
  ];
  const future = coerceFootballFuture({ teamCount, teams })!;
  expect(future.teamCount).toBe(expected);
  expect(future.teams.map(({ name, market }) => [name, market])).toEqual([
    ['Brazil', null],
    ['Japan', null],
  ]);
});

/**
 * The extra fields are spread last, so a case can replace the metadata altogether, even with null.
 */
const aTennisEvent = (metadata: object, fields: object = {}) =>
  coerceEventRow({
    eventNo: '9',
    title: 'Rao vs Kim',
    status: 'live',
    eventType: 'tennis',
    metadata: { homeTeamName: 'Rao / Das', awayTeamName: 'Kim / Lee', ...metadata },
    ...fields,
  });

test.each([
  ['another type of event', aTennisEvent({}, { eventType: 'Tennis' })],
  ['only one player', aTennisEvent({ awayTeamName: ' ' })],
  ['no metadata', aTennisEvent({}, { metadata: null })],
])('no tennis match: %s', (_case, event) => {
  expect(coerceTennisMatch(event)).toBeNull();
});

test('a pair has two players, and its countries are read whatever their case', () => {
  // The away side names no partner, so it is no pair even in doubles, and its three-letter country
  // is not taken.
  const pair = {
    format: 'doubles',
    homePlayerName: 'Rao',
    homePartnerName: 'Das',
    homeCountryCode: ' IN ',
    homePartnerCountryCode: 'GB-ENG',
    awayPlayerName: 'Kim',
    awayCountryCode: 'kor',
  };
  const match = coerceTennisMatch(aTennisEvent(pair))!;
  expect(match.player1.partners).toEqual([
    { name: 'Rao', imageUrl: null, countryCode: 'in' },
    { name: 'Das', imageUrl: null, countryCode: 'gb-eng' },
  ]);
  expect(match.player2).toMatchObject({ name: 'Kim / Lee', countryCode: null, partners: null });
  // "Doubles" isn't the exact word, so the match counts as singles and the same two names make no
  // pair.
  expect(coerceTennisMatch(aTennisEvent({ ...pair, format: 'Doubles' }))).toMatchObject({
    format: 'singles',
    player1: { partners: null },
  });
});

test('scores and figures of tennis are whole, or not there', () => {
  // Only the middle row is whole; the last has 1.5 games.
  const sets = [null, { set: 1, player1: 6, player2: 4 }, { set: 2, player1: 1.5, player2: 0 }];
  const ratio = (won: number, of: number) => ({ won, of });
  // Two figures must go: doubleFaults lacks a player, and 4 won of 2 can't be. A ratio of 0 of 0
  // is kept, as no break point may have come up.
  const stats = {
    aces: { player1: 3, player2: 0 },
    doubleFaults: { player1: 3 },
    firstServe: { player1: ratio(3, 5), player2: ratio(4, 2) },
    breakPoints: { player1: ratio(0, 0), player2: ratio(1, 2) },
  };
  const match = coerceTennisMatch(aTennisEvent({ score: { sets, asOf: 'noon' }, stats, bestOf: '3' }))!;
  expect(match.score).toEqual({
    sets: [sets[1]],
    tiebreaks: [],
    completion: 'unknown',
    winner: null,
    asOf: null,
  });
  expect(match.stats).toEqual({ aces: stats.aces, breakPoints: stats.breakPoints });
  expect(match.bestOf).toBeNull();
  // A winner without one readable set is still no score.
  expect(
    coerceTennisMatch(aTennisEvent({ score: { sets: [sets[2]], winner: 'player1' } }))!.score,
  ).toBeNull();
});

test('an event with both kinds of match is shown as football', () => {
  // The event type says tennis here, yet the football document in the metadata decides.
  expect(eventCardMatch(aTennisEvent({}, { football: aFootballDocument() }))?.sport).toBe('football');
  expect(eventCardMatch(aTennisEvent({}))).toMatchObject({ sport: 'tennis', eventStatus: 'live' });
  expect(eventCardMatch(aTennisEvent({}, { eventType: 'cricket' }))).toBeNull();
});

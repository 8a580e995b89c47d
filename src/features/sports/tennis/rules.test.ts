/*
 * Tests the rules behind the tennis pages: the order of matches, the filter chips, short names,
 * flag addresses, which side of a winner market belongs to which player, and button colours. The
 * events and markets are samples run through the real mapper, and the time is passed in as a
 * constant, so no result depends on the clock. Most cases are tables in which a row names the
 * situation, gives the input and ends with what is expected.
 */
import type { MatchListItem } from '@/features/feed/eventMarketList';
import { mapEventMarketSummary } from '@/market/mappers';
import type { EventRow } from '@/market/types';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import type { TennisMatch } from '../matches/tennisMatch';
import {
  effectiveTennisSelection,
  filterTennisItems,
  settledTennisSelection,
  sortTennisItems,
  TENNIS_LIVE_FILTER,
  tennisChipSource,
} from './tennisFilters';
import { tennisFlagUrl } from './tennisFlagUrl';
import { sideOfFirstPlayer, withTennisWording } from './tennisMarket';
import { tennisShortName } from './tennisShortName';
import { tennisSideTones } from './tennisSideTones';

const NOW = Date.parse('2028-01-07T14:40:00.000Z');
const HOUR = 3_600_000;

/** A match that began, or begins, so many hours from now; without players it is something else. */
function aTennisEvent(name: string, hours: number | null, fields: Partial<EventRow> = {}): EventRow {
  // Metadata is taken out and merged over the two default players, so a test can add a competition
  // without losing them, or set a name to null to get an event that isn't a match.
  const { metadata, ...others } = fields;
  // The other fields are spread last and so win over the defaults. A start in the past gives the
  // status "live" even to a finished match; its completion in the metadata is what tells the two
  // apart.
  return anEvent({
    eventNo: name,
    eventType: 'tennis',
    status: hours !== null && hours <= 0 ? 'live' : 'upcoming',
    startsAt: hours === null ? null : new Date(NOW + hours * HOUR).toISOString(),
    metadata: { homeTeamName: 'Varela', awayTeamName: 'Brandt', ...metadata },
    ...others,
  } as Parameters<typeof anEvent>[0]);
}
/**
 * Has a competition besides its completion, which the test of the "all" filter relies on.
 */
const live = { metadata: { completion: 'live', competition: 'Pune Open' } };
const itemsOf = (events: EventRow[]): MatchListItem[] =>
  events.map((event) => ({ event, market: mapEventMarketSummary(aMarketSummary({}), event) }));
/**
 * One string of names makes the whole order visible in a single failed comparison.
 */
const namesOf = (items: MatchListItem[]) => items.map(({ event }) => event.eventNo).join(' ');

test('in play, then the next to begin, then the last to have begun; pinned ones before all', () => {
  // Without a first player the event goes by its start alone.
  const noPlayers = { metadata: { homeTeamName: null } };
  // The input is deliberately out of order. The two cup events began 5 and 7 hours ago and expect
  // different states, so the window for being in play has to end between those ages.
  const events = [
    aTennisEvent('undated', null),
    aTennisEvent('tomorrow', 20),
    aTennisEvent('over-early', -5, { metadata: { completion: 'finished' } }),
    aTennisEvent('cup-over', -7, noPlayers),
    aTennisEvent('soon', 1),
    aTennisEvent('over-late', -2, { metadata: { completion: 'retired' } }),
    aTennisEvent('pinned', -3, { pinPriority: 2, metadata: { completion: 'finished' } }),
    aTennisEvent('live', -1, live),
    aTennisEvent('cup-on', -5, noPlayers),
    aTennisEvent('pinned-first', 30, { pinPriority: 1 }),
    aTennisEvent('undated-too', null),
  ];
  // The pinned ones follow their priority, 1 before 2, whatever their state. In play, the earlier
  // start leads: 5 hours ago before 1. Events without a date sort as Infinity, after tomorrow's,
  // and keep their input order. Among those that are over, the start is negated, so 2 hours ago
  // comes before 5 and 7.
  expect(namesOf(sortTennisItems(itemsOf(events), NOW))).toBe(
    'pinned-first pinned cup-on live soon tomorrow undated undated-too over-late over-early cup-over',
  );
});

test('chips: what is in play, then the tournaments by size', () => {
  const at = (competition: string) => ({ metadata: { competition } });
  // Two events in Goa put it first; Dubai and Pune have one each and fall back to the alphabet.
  // The last event has no competition and must not make a chip.
  const events = [
    aTennisEvent('a', 1, at('Pune Open')),
    aTennisEvent('b', 1, at('Goa Masters')),
    aTennisEvent('c', 1, at('Dubai Cup')),
    aTennisEvent('d', 1, at('Goa Masters')),
    aTennisEvent('e', 1),
  ];
  const names = (list: EventRow[]) => tennisChipSource(list, NOW).competitions.map(({ name }) => name);
  expect(names(events)).toEqual(['Goa Masters', 'Dubai Cup', 'Pune Open']);
  expect(tennisChipSource(events, NOW).showLive).toBe(false);
  expect(tennisChipSource([...events, aTennisEvent('f', -1, live)], NOW).showLive).toBe(true);
});

const LIVE = TENNIS_LIVE_FILTER;
// The settled value is what is remembered, the effective one what filters the list. They part
// where a chosen tournament is missing: "B" is kept, but everything is shown until it returns.
// Undefined means that nobody has chosen yet, and it lasts while there are no tournaments; null is
// a real choice of "all", which live matches don't override.
test.each([
  // chosen, tournaments, in play: stays chosen, counts
  ['the first look at live matches', undefined, ['A'], true, LIVE, LIVE],
  ['the first look, with nothing in play', undefined, ['A'], false, null, null],
  ['no tournaments yet', undefined, [], true, undefined, null],
  ['the last live match ends', LIVE, ['A'], false, null, null],
  ['all, while something is in play', null, ['A'], true, null, null],
  ['a tournament that has gone', 'B', ['A'], true, 'B', null],
  ['a tournament that is back', 'B', ['A', 'B'], true, 'B', 'B'],
] as const)('%s', (_case, selection, names, showLive, settled, effective) => {
  // Only the names matter to these two functions, so any count will do.
  const competitions = names.map((name) => ({ name, count: 1 }));
  expect(settledTennisSelection(selection, competitions, showLive)).toBe(settled);
  expect(effectiveTennisSelection(selection, competitions, showLive)).toBe(effective);
});

test('"all" leaves the matches in play to their chip, where there is one', () => {
  const items = itemsOf([
    aTennisEvent('live', -1, live),
    aTennisEvent('next', 1, { metadata: { competition: 'Goa Masters' } }),
  ]);
  const shown = (selection: string | null, showLive?: boolean) =>
    namesOf(filterTennisItems(items, selection, NOW, showLive));
  // Without the flag for the chip, "all" keeps the live match, since it would otherwise be
  // nowhere. Choosing its tournament shows it in either case.
  expect([shown(null, true), shown(null), shown(LIVE, true), shown('Pune Open', true)]).toEqual([
    'next',
    'live next',
    'live',
    'live',
  ]);
});

// A particle opens the surname, except as the first word: "Van Halen" is shortened like any two
// words. Without one, only the last word stays. In a pair, "O. Rao" loses its dot and space before
// the cut to three letters, which gives "ORA".
test.each([
  ['Juan Martin del Potro', 'J. del Potro'],
  ['Anaya Rao', 'A. Rao'],
  ['Carla Suarez Navarro Lopez', 'C. Lopez'],
  ['Van Halen', 'V. Halen'],
  ['O. Rao  / Kavya Das', 'ORA / KAV'],
  [' Rao ', 'Rao'],
  ['', ''],
])('%s is called %s', (name, short) => {
  expect(tennisShortName(name)).toBe(short);
});

// Widths round up to the next one on offer: 41 becomes 80, and 999 falls back to the largest, 160.
// A missing width means 40. Codes are trimmed and lowercased before the check, and what fails it
// gives null instead of a broken address.
test.each([
  [' IN ', undefined, '/w40/in.png'],
  ['gb-eng', 41, '/w80/gb-eng.png'],
  ['in', 999, '/w160/in.png'],
  ['ind', 40, null],
  ['../in', 40, null],
  [null, 40, null],
])('the flag of %s at %s', (code, width, path) => {
  // A null path passes through the && and is compared as null.
  expect(tennisFlagUrl(code, width)).toBe(path && `http://localhost:8787${path}`);
});

// The label of YES is asked before the title, but a plain "Yes" names nobody and leaves it to the
// title. Where both are named, the one who stands first counts. "K. Rao" fits both players at the
// same place and "Rao" is part of both names, so that row ends at the default, YES.
test.each([
  ['nobody by name', 'Who serves first?', undefined, 'yes'],
  ['the first player', 'Will Karolina Rao win?', undefined, 'yes'],
  ['the second player', 'Will Kristyna Rao win?', 'Yes', 'no'],
  ['the second player as YES', 'Who wins?', 'Kristyna Rao', 'no'],
  ['the first player as YES', 'Will Kristyna Rao win?', 'Karolina Rao', 'yes'],
  ['both, the second one first', 'Will Kristyna Rao beat Karolina Rao?', undefined, 'no'],
  ['both by their surname', 'Rao vs Rao', 'K. Rao', 'yes'],
  ['the second player by her first name', 'Will Kristyna win?', undefined, 'no'],
])('a winner market that names %s', (_case, title, yesOutcomeLabel, side) => {
  // Only the names are read here, so the cast can stand in for a whole match.
  const players = { player1: { name: 'Karolina Rao' }, player2: { name: 'Kristyna Rao' } } as TennisMatch;
  expect(sideOfFirstPlayer({ title, yesOutcomeLabel }, players)).toBe(side);
  // Markets outside the winner categories keep their wording, so the sample market has to be in
  // one of them.
  const market = mapEventMarketSummary(aMarketSummary({ title, yesOutcomeLabel }), anEvent());
  const worded = withTennisWording(market, players);
  const names = ['Karolina Rao', 'Kristyna Rao'];
  // Both players shorten to "K. Rao", which is why the buttons get the full names.
  expect([worded.yesOutcomeLabel, worded.noOutcomeLabel]).toEqual(
    side === 'yes' ? names : names.toReversed(),
  );
});

test('two players of one family are told apart by their initials', () => {
  const players = { player1: { name: 'Elliot Marsh' }, player2: { name: 'Liam Marsh' } } as TennisMatch;
  const sideFor = (yesOutcomeLabel: string | undefined, title: string) =>
    sideOfFirstPlayer({ title, yesOutcomeLabel }, players);
  // The shared surname tells nothing, so the initial decides, with or without its dot.
  expect(sideFor('L Marsh', 'Match winner')).toBe('no');
  expect(sideFor(undefined, 'Will L. Marsh win the match?')).toBe('no');
  expect(sideFor(undefined, 'Will E. Marsh win the match?')).toBe('yes');
});

// In every row the title points to the second name. Words that the other player's name contains
// are ignored, so "Martin" doesn't count for Tomas Martin Etcheverry. "Will" is never taken for a
// name by itself: otherwise "Will Sinner win?" would put Will Blumberg at its start, ahead of
// Sinner.
test.each([
  ['without accents', 'Elena Rybakina', 'Iga Świątek', 'Will Swiatek win?'],
  [
    'by the first of two surnames',
    'Novak Djokovic',
    'Carlos Alcaraz Garfia',
    'Will Alcaraz beat Novak Djokovic?',
  ],
  ['whose first name the feed leaves out', 'Carlos Alcaraz', 'J. Sinner', 'Will Sinner beat Alcaraz?'],
  ['without "de"', 'Jannik Sinner', 'Alex de Minaur', 'Rio de Janeiro: will Minaur win?'],
  [
    'like the second name of the other one',
    'Tomas Martin Etcheverry',
    'Martin Landaluce',
    'Will Martin Landaluce win?',
  ],
  ['beside a town that is a first name', 'Victoria Mboko', 'Iga Świątek', 'Victoria Open: will Swiatek win?'],
  ['behind the match', 'Carlos Alcaraz', 'Jannik Sinner', 'Alcaraz vs Sinner: will Sinner beat Alcaraz?'],
  ['behind "v" and a dash', 'Carlos Alcaraz', 'Jannik Sinner', 'Alcaraz v Sinner - Sinner to win?'],
  ['behind a bar', 'Carlos Alcaraz', 'Jannik Sinner', 'Alcaraz v/s Sinner | Sinner to win'],
  ['behind somebody called Will', 'Will Blumberg', 'Jannik Sinner', 'Will Blumberg vs Sinner: Sinner to win'],
  [
    'behind a cup and the match',
    'Carlos Alcaraz',
    'Jannik Sinner',
    'Wimbledon: Alcaraz vs Sinner - Sinner to win',
  ],
  ['behind the match alone', 'Carlos Alcaraz', 'Jannik Sinner', 'Alcaraz vs Sinner - Sinner'],
  ['surname first', 'Carlos Alcaraz', 'Jannik Sinner', 'Sinner, Jannik vs Alcaraz, Carlos'],
  ['in one question', 'Carlos Alcaraz', 'Jannik Sinner', 'Will Sinner win vs Alcaraz, if Alcaraz plays?'],
  ['before the match', 'Carlos Alcaraz', 'Jannik Sinner', 'Will Sinner win? - Alcaraz vs Sinner'],
  ['before a dash', 'Carlos Alcaraz', 'Jannik Sinner', 'Sinner - Alcaraz'],
  ['by a surname that stands first', 'Iga Świątek', 'Zheng Qinwen', 'Will Zheng beat Swiatek?'],
  [
    'whose brother has one name more',
    'Juan Manuel Cerundolo',
    'Francisco Cerundolo',
    'Will Francisco Cerundolo beat Juan Manuel Cerundolo?',
  ],
  ['beside somebody called Will', 'Will Blumberg', 'Jannik Sinner', 'Will Sinner win?'],
  ['in Hindi', 'कोको गॉफ', 'इगा स्वियातेक', 'क्या स्वियातेक जीतेंगी?'],
])('a player named %s: nobody else is sold', (_case, one, other, title) => {
  const [first, second] = [{ name: one }, { name: other }] as TennisMatch['player1'][];
  const sideFor = (player1 = first!, player2 = second!) => sideOfFirstPlayer({ title }, { player1, player2 });
  // Asked in both orders, because YES is also the answer when nobody is recognised. The NO of the
  // first order proves that the player was really found.
  expect([sideFor(), sideFor(second, first)]).toEqual(['no', 'yes']);
});

test('two players in blue: the second button stays neutral', () => {
  // Reduces each tone to its fill, with null for a neutral button.
  const fills = (one: string | null, other: string | null) => {
    const { first, second } = tennisSideTones(one, other);
    return [first?.fill ?? null, second?.fill ?? null];
  };
  // The two blues are closer than the minimum distance, so the second gives way. Without a first
  // colour there is nothing to clash with, and the second keeps its own.
  expect(fills('#1E40AF', '#2563EB')).toEqual(['#1E40AF', null]);
  expect(fills('#1E40AF', '#EA7317')).toEqual(['#1E40AF', '#EA7317']);
  expect(fills(null, '#2563EB')).toEqual([null, '#2563EB']);
});

/*
 * Checks the football rules that need no drawing: places on the pitch, matching of names, badges,
 * photo credits, the half-time row, statistics and the order of markets. Small builders make
 * players and sides with just the fields a rule reads, and events pass through `coerceTimeline`
 * first. Several tables pair a plain case with near misses, to pin down where a rule stops
 * applying.
 */
import type { FootballLineupPlayer, FootballLineupSide } from '@/features/sports/matches/footballLineups';
import { coerceTimeline, type FootballTimelineEntry } from '@/features/sports/matches/footballTimeline';

import { footballStatRows } from './footballStatRows';
import { futureTeamName, sortFutureMarketCards } from './futureMarkets';
import { findLineupPlayer, lineupBadges, photoCredits } from './lineupPlayers';
import { pitchMarkers, shortName } from './pitchMarkers';
import { timelineRows } from './timelineRows';

/**
 * `order` matters most here: rows are cut from the players sorted by it, and the shirt number
 * merely follows it.
 */
const player = (name: string, order: number, fields: Partial<FootballLineupPlayer> = {}) => ({
  name,
  order,
  shirtNumber: order + 1,
  position: null,
  imageUrl: null,
  imageCredit: null,
  ...fields,
});
const lineup = (
  starters: FootballLineupPlayer[],
  fields: Partial<FootballLineupSide> = {},
): FootballLineupSide => ({ formation: null, starters, substitutes: [], ...fields });

/** "GDDMF" as a side of five. */
const sideOf = (positions: string, formation: string | null = null) =>
  lineup(
    positions
      .split('')
      .map((position, order) =>
        player(`P${order}`, order, { position: position as FootballLineupPlayer['position'] }),
      ),
    { formation },
  );
/**
 * Read by positions alone this gives rows of 1, 4, 4 and 2, so a different result shows that the
 * formation was used.
 */
const ELEVEN = 'GDDDDMMMMFF';

const happened = (kind: FootballTimelineEntry['kind'], fields: object) =>
  coerceTimeline({ events: [{ kind, team: 'home', minute: 10, ...fields }] })!.events[0]!;

describe('on the pitch', () => {
  /** How many stand at each height, from the own goal outwards. */
  const rowsOf = (side: FootballLineupSide) => {
    // Players of one row get the same computed depth, so comparing the numbers exactly is enough.
    // The Set keeps the order of first sight, which puts the keeper first.
    const tops = pitchMarkers(side, 'home').map(({ top }) => top);
    return [...new Set(tops)].map((top) => tops.filter((one) => one === top).length);
  };

  // Spaces around a number are allowed. "442" is a single row of 442, "x" is no number, 0 is below
  // the least row size, and the double dash leaves an empty part. Such formations are refused, and
  // the positions decide.
  test.each([
    ['4-3-3', [1, 4, 3, 3]],
    ['4 - 4 - 2', [1, 4, 4, 2]],
    ['442', [1, 4, 4, 2]],
    ['4-4-x', [1, 4, 4, 2]],
    ['4-0-6', [1, 4, 4, 2]],
    ['4-4--2', [1, 4, 4, 2]],
    ['5-4-2', [1, 4, 4, 2]], // one too many: the positions decide
  ])('%s', (formation, rows) => {
    expect(rowsOf(sideOf(ELEVEN, formation))).toEqual(rows);
  });

  test('without a formation, positions that keep changing make one row', () => {
    // The outfield D, D, M, D makes a new row at each change: 2, 1, 1.
    expect(rowsOf(sideOf('GDDMD'))).toEqual([1, 2, 1, 1]);
    // Seven changes of row are more than the six allowed, so the seven players are put in one.
    expect(rowsOf(sideOf('GDMDMDMD'))).toEqual([1, 7]);
    // Just the first G becomes the keeper. The second ranks with the midfield and so stands apart
    // from the D.
    expect(rowsOf(sideOf('GGD'))).toEqual([1, 1, 1]);
  });

  test('the away side stands the other way round, both across and along', () => {
    const side = sideOf(ELEVEN, '4-4-2');
    const [keeper, leftBack] = pitchMarkers(side, 'home');
    const [awayKeeper, awayLeftBack] = pitchMarkers(side, 'away');
    // The keeper's depth is 0.09 of a half of 50, which is 4.5. The first row stands at 0.3 × 50 =
    // 15, and the first of its four players at 0.5 / 4 = 12.5% across.
    expect([keeper, leftBack]).toMatchObject([
      { left: 50, top: 4.5 },
      { left: 12.5, top: 15 },
    ]);
    // Both values are taken from 100: 100 − 12.5 = 87.5 and 100 − 15 = 85.
    expect([awayKeeper, awayLeftBack]).toMatchObject([
      { left: 50, top: 95.5 },
      { left: 87.5, top: 85 },
    ]);
  });

  // The particle is looked up in lower case but returned as written, hence "De Bruyne".
  test.each([
    ['Virgil van Dijk', 'van Dijk'],
    ['Kevin De Bruyne', 'De Bruyne'],
    [' Neymar ', 'Neymar'],
    ['', ''],
  ])('%s is called %s', (name, short) => {
    expect(shortName(name)).toBe(short);
  });
});

describe('names of the time line and of the line-ups', () => {
  const names = [
    'Jose Gomez',
    'Mohamed Salah',
    'Martin Odegaard',
    'Kevin De Bruyne',
    'Luis Silva',
    'Bernardo Silva',
  ];
  const lineups = { home: lineup(names.map((name, i) => player(name, i))), away: null };

  // Without an exact match, the surname must be equal and one first name must begin with the
  // other, as "mo" does in "mohamed". "De Bruyne" splits into "de" and "bruyne", which is not the
  // surname "de bruyne". "Silva" fits two players, so nobody is chosen, while the B settles it.
  // "…" leaves nothing to compare.
  test.each([
    ['José Gómez', 'Jose Gomez'],
    ['J. Gomez', 'Jose Gomez'],
    ['Gomez', 'Jose Gomez'],
    ['Mo Salah', 'Mohamed Salah'],
    ['Martin Ødegaard', 'Martin Odegaard'],
    ['De Bruyne', undefined],
    ['Silva', undefined],
    ['B. Silva', 'Bernardo Silva'],
    ['P. Gomez', undefined],
    ['…', undefined],
  ])('%s is %s', (name, found) => {
    expect(findLineupPlayer(lineups, 'home', name)?.name).toBe(found);
    // The away line-up is null, so no name can be found there.
    expect(findLineupPlayer(lineups, 'away', name)).toBeNull();
  });

  test('badges go to who earned them, an own goal to the other team', () => {
    // Two records with equal contents on purpose: badges are kept by object, so these must not be
    // mixed up.
    const scorer = player('Ana', 0);
    const unlucky = player('Ana', 0);
    // The own goal counts for home, so it belongs to the Ana of the away side. A `var` earns no
    // badge, and a goal without a team has no line-up to search.
    const events = [
      happened('goal', { player: 'Ana' }),
      happened('penalty', { player: 'Ana' }),
      happened('yellow_card', { player: 'Ana' }),
      happened('red_card', { player: 'Ana' }),
      happened('own_goal', { player: 'Ana' }),
      happened('var', { player: 'Ana', team: 'away' }),
      happened('goal', { player: 'Ana', team: null }),
    ];
    const badges = lineupBadges(events, { home: lineup([scorer]), away: lineup([unlucky]) });
    expect(badges.get(scorer)).toEqual({ goals: 2, ownGoals: 0, yellow: true, red: true });
    expect(badges.get(unlucky)).toEqual({ goals: 0, ownGoals: 1, yellow: false, red: false });
  });

  test('each photo is credited once', () => {
    const credited = player('Ana', 0, { imageUrl: 'https://a/b.jpg', imageCredit: 'Press' });
    // The copy has the same name and credit and is dropped. Bo has a credit but no photo, so there
    // is nothing to credit.
    const players = [credited, null, { ...credited }, player('Bo', 1, { imageCredit: 'Press' })];
    expect(photoCredits(players)).toEqual([{ name: 'Ana', credit: 'Press' }]);
  });
});

// Minute 45 gets two added minutes and still belongs before the half-time score. The 30 after the
// 46 keeps its place in the list and doesn't bring the score a second time.
test.each([
  ['before the second half begins', [45, 46, 30], [`45+2'`, 'half', `46'`, `30'`]],
  ['last, when nothing has happened since', [12, 45], [`12'`, `45+2'`, 'half']],
])('the half-time score stands %s', (_case, minutes, labels) => {
  const events = minutes.map((minute) => ({ kind: 'goal', minute, injuryMinute: minute === 45 ? 2 : 0 }));
  const rows = (halfTime: object | null) =>
    timelineRows(coerceTimeline({ events, halfTime })!).map((row) =>
      row.type === 'event' ? row.minuteLabel : 'half',
    );
  expect(rows({ home: 1, away: 0 })).toEqual(labels);
  expect(rows(null)).toEqual(labels.filter((label) => label !== 'half'));
});

test('statistics count from zero, but nobody invents a possession', () => {
  // Assists and possession are neither sent nor start at zero, so they get no row. The goals come
  // from the second argument.
  const rows = footballStatRows([{ key: 'corners', home: 3, away: 1 }], { home: 1, away: 0 });
  expect(rows.map(({ key, home, away }) => `${key} ${home}:${away}`)).toEqual([
    'goals 1:0',
    'shots 0:0',
    'shots_on_target 0:0',
    'corners 3:1',
    'fouls 0:0',
    'yellow_cards 0:0',
    'red_cards 0:0',
  ]);
  expect(footballStatRows([], { home: 1, away: 0 })).toEqual([]);
});

// The name ends at the first verb that is a whole word, so "winger" doesn't count as "win". A
// title that doesn't match comes back unchanged, with its leading space.
test.each([
  ['Will Manchester City finish in the top four?', 'Manchester City'],
  ['WILL leeds united BE RELEGATED?', 'leeds united'],
  ['Will Real Madrid win La Liga?', 'Real Madrid'],
  ['Will Winchester winger?', 'Will Winchester winger?'],
  [' Premier League winner', ' Premier League winner'],
])('"%s" is about %s', (title, team) => {
  expect(futureTeamName(title)).toBe(team);
});

// The two markets at 20 have ids 0 and 2 and stay in that order. The last check makes sure that
// the list passed in was not itself reordered.
test('the favourite comes first, and equals keep their order', () => {
  const items = [20, 40, 20, 60].map((yes, id) => ({ id, market: { yes } }));
  expect(sortFutureMarketCards(items).map(({ id }) => id)).toEqual([3, 1, 0, 2]);
  expect(items[0]!.id).toBe(0);
});

/*
 * Tests tennis at two levels: whole matches inside a simulated world, and the scoring alone. The
 * world tests open a seeded world, then finish or retire a match and advance the time to see its
 * markets suspended, settled or voided. The scoring test feeds a sequence of winners straight into
 * `TennisScore`.
 */
import { createRandom } from './random';
import type { TennisMatch } from './stories/tennis/match';
import { DISCIPLINES, nameOf } from './stories/tennis/players';
import { announceTennis } from './stories/tennis/season';
import { TennisScore } from './stories/tennis/score';
import { World } from './world';

const MINUTE = 60_000;
/**
 * The fixed seed repeats the same draws, and the tests move the time themselves with `advance`.
 */
const openWorld = () => new World({ seed: 1, clock: 'still' });
const winnerOf = ({ event }: TennisMatch) =>
  event.markets.find(({ categorySlug }) => categorySlug === 'match_winner')!;
/** The market asks about one of the two. */
const answerFor = (match: TennisMatch) =>
  winnerOf(match).title.includes(nameOf(match.sides[match.score.winner!])) ? 'yes' : 'no';

test('fixtures fill two pages: of every kind, two tournaments of one name, those to come with one market', () => {
  const events = [...openWorld().tennisMatches.values()].map(({ event }) => event);
  expect(events.length).toBeGreaterThanOrEqual(14);
  // `join` turns the null gender of mixed into an empty text, hence the `?? ''` in the expected
  // list.
  const kinds = events.map(({ metadata }) => [metadata.format, metadata.gender, metadata.bestOf].join(' '));
  const all = Object.values(DISCIPLINES).map(
    ({ format, gender, bestOf }) => `${format} ${gender ?? ''} ${bestOf}`,
  );
  expect(new Set(kinds)).toEqual(new Set(all));
  const pune = events.filter(({ metadata }) => metadata.competition === 'Pune Open');
  expect(new Set(pune.map(({ metadata }) => metadata.gender)).size).toBe(2);
  for (const { status, markets } of events) {
    if (status === 'upcoming') expect(markets).toHaveLength(1);
    else expect(markets.length).toBeGreaterThan(1);
  }
});

test('a finished match stays for a quarter of an hour, its winner market suspended until the result is official', () => {
  const world = openWorld();
  const match = [...world.tennisMatches.values()].find(({ event }) => event.status === 'live')!;
  match.finish();
  world.advance(MINUTE, false);
  const market = winnerOf(match);
  expect([match.event.status, match.event.metadata.completion, market.status]).toEqual([
    'live',
    'finished',
    'suspended',
  ]);
  // Sixteen minutes after the finish in all, just past the quarter of an hour.
  world.advance(15 * MINUTE, false);
  expect([match.event.status, market.winner]).toEqual(['settled', answerFor(match)]);
});

test('when a player retires the other one wins, and what was open is voided', () => {
  const world = openWorld();
  const match = announceTennis(world, createRandom(3), 'five', world.now());
  // `announceTennis` only creates the match; the world has to be told of it here.
  world.tell(match);
  world.advance(MINUTE, false);
  match.retire(0);
  world.advance(17 * MINUTE, false);
  const statuses = match.event.markets.map(({ categorySlug, status }) => [categorySlug, status]);
  // Compares the whole object, so a market of a further category would fail too.
  expect(Object.fromEntries(statuses)).toEqual({
    match_winner: 'settled',
    first_set_winner: 'voided',
    total_games: 'voided',
    deciding_set: 'voided',
  });
  expect(winnerOf(match).winner).toBe(answerFor(match));
  // Player 0 gave up, so the winner is the second one.
  expect(match.event.metadata.score).toMatchObject({ completion: 'retired', winner: 'player2' });
});

test('a tie-break has points; a pair that is level after two sets races to ten', () => {
  const random = createRandom(5);
  // Each letter is one call of `win`: "a" for player 0, "b" for player 1.
  const play = (score: TennisScore, games: string) => {
    for (const player of games) score.win(player === 'a' ? 0 : 1);
    return score;
  };
  // Twelve alternating games make 6-6, the next "a" plays the tie-break for 7-6, and six of "b"
  // take the second set.
  const singles = play(new TennisScore(random, 3, true), 'abababababab' + 'a' + 'bbbbbb');
  expect(singles.sets).toEqual([
    [7, 6],
    [0, 6],
    [0, 0],
  ]);
  const [won, lost] = singles.tiebreaks.get(0)!;
  expect(won >= 7 && won - lost >= 2).toBe(true);

  const doubles = play(new TennisScore(random, 3, false), 'aaaaaa' + 'bbbbbb');
  // A call hands out up to three points, and player 0 gets each with a chance of only 0.6, so
  // neither the number of calls nor the winner is fixed.
  while (doubles.winner === null) doubles.win(0);
  expect(Math.max(...doubles.last)).toBeGreaterThanOrEqual(10);
  // 6 + 6 games, and the race counts as one.
  expect(doubles.gamesPlayed).toBe(13);
});

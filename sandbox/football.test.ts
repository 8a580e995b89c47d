/*
 * Tests the football matches of the sandbox by playing them in a world whose clock stands still
 * until a test advances it. `kickOff` gives a fresh world for a seed with a cup match in its first
 * half, the tests push that match on with jumps and goals, and `settle` lets time pass before it
 * reads the answers. Several seeds are tried where one score line would prove too little.
 */
import type { FootballMatch } from './stories/football/match';
import { World } from './world';

const MINUTE = 60_000;

/** A knock-out match that has just begun, with its three result markets. */
function kickOff(seed = 1) {
  const world = new World({ seed, clock: 'still' });
  // The search itself starts the match: `jumpTo` runs inside the condition, after the tag check,
  // and `find` stops at the first match that agrees to jump.
  const match = [...world.footballMatches.values()].find(
    (one) => one.event.tags.includes('nations-cup') && one.jumpTo('firstHalf'),
  )!;
  const results = match.event.markets.filter(({ groupKey }) => groupKey === 'match_result');
  return { world, match, results };
}

/** The answers of home, draw and away once the result is official. */
function settle({ world, results }: ReturnType<typeof kickOff>) {
  world.advance(17 * MINUTE, false);
  // A market without a winner answers with its status, so a voided one reads `voided` instead of
  // yes or no.
  return results.map(({ status, winner }) => winner ?? status);
}

/**
 * Reads whatever event came last, so it has to be called right after the goal.
 */
const lastGoal = (match: FootballMatch) => match.document().timeline.events.at(-1)!;

test('a shoot-out ends with a winner, and the markets count the ninety minutes alone', () => {
  for (const seed of [1, 2, 3, 4]) {
    const game = kickOff(seed);
    const { world, match, results } = game;
    expect(match.jumpTo('extraTime')).toBe(true);
    match.scoreGoal('home');
    expect(lastGoal(match)).toMatchObject({ minute: 91, team: 'home' });
    expect(results.every(({ status }) => status === 'suspended')).toBe(true);
    expect(match.jumpTo('shootOut')).toBe(true);
    world.advance(4 * MINUTE, false);
    const { status, homeScore, awayScore, penaltiesHome, penaltiesAway } = match.live();
    // The score is level again in spite of the home goal in extra time, so the penalties alone
    // tell who won.
    expect([status, homeScore]).toEqual(['finished', awayScore]);
    expect(penaltiesHome).not.toBe(penaltiesAway);
    // Draw is the winning answer, since neither the goal in the 91st minute nor the shoot-out
    // counts for these markets.
    expect(settle(game)).toEqual(['no', 'yes', 'no']);
  }
});

test('injury time is played, and a goal in it counts', () => {
  const game = kickOff();
  const { world, match } = game;
  match.jumpTo('secondHalf');
  match.playInjuryTime(3);
  const score = match.live();
  // The loop runs once more than the goals that home is behind: at 1-2 it scores twice for 3-2,
  // and when level or ahead it scores once. Home leads either way, whatever the seed brought.
  const behind = Math.max(0, score.awayScore! - score.homeScore!);
  for (let i = 0; i <= behind; i += 1) match.scoreGoal('home');
  expect(match.live()).toMatchObject({ minute: 90, injuryMinutes: 1 });
  // Twelve seconds of the world's clock are enough to reach the next minute of injury time.
  world.advance(0.2 * MINUTE, false);
  expect(match.live().injuryMinutes).toBe(2);
  match.jumpTo('over');
  expect(match.scoreGoal('away')).toBe(false);
  expect(settle(game)).toEqual(['yes', 'no', 'no']);
});

test('a late match begins late, and a cancelled one pays everybody back', () => {
  const world = new World({ seed: 1, clock: 'still' });
  const coming = [...world.footballMatches.values()].filter(
    (match) => match.live().status === 'scheduled' && match.event.startsAtMs < world.now() + 30 * MINUTE,
  );
  const [late, off] = coming;
  // Read before the delay, to show that the announced time stays as it was while the match is
  // still waiting.
  const announced = late!.document().kickoffAt;
  late!.delay(15);
  off!.cancel();
  world.advance(30 * MINUTE, false);
  expect([late!.document().kickoffAt, late!.live().status]).toEqual([announced, 'scheduled']);
  expect(off!.event.markets.map(({ status }) => status)).toEqual(['voided', 'voided', 'voided']);
  world.advance(10 * MINUTE, false);
  expect(late!.live().status).toBe('live');
});

test('a cup match is asked about in twenty ways, and the answers agree with each other', () => {
  // Collects whether each seed ended in a draw; both answers must turn up, or the draw rules below
  // would be tested on one side only.
  const agree = new Set<string>();
  for (const seed of [1, 2, 3, 4, 5]) {
    const { world, match } = kickOff(seed);
    const families = new Map(match.document().marketIndex.map(({ marketNo, family }) => [marketNo, family]));
    expect(new Set(families.values()).size).toBe(20);
    world.advance(35 * MINUTE, false);

    const answers = (wanted: string) =>
      match.event.markets
        .filter(({ marketNo }) => families.get(marketNo) === wanted)
        .map(({ winner, status }) => winner ?? status);
    const right = (family: string) => answers(family).filter((answer) => answer === 'yes').length;
    // The family stands in the comparison so that a failure tells which one it was.
    for (const family of ['match_result', 'half_time_result', 'second_half_result', 'highest_scoring_half'])
      expect([family, right(family)]).toEqual([family, 1]);
    // Two of the double chances are right after any result, as each covers two of the three
    // outcomes.
    expect([right('most_cards'), right('double_chance')]).toEqual([1, 2]);
    const isDraw = answers('match_result')[1] === 'yes';
    // The stake comes back exactly when the match is drawn, so voided and draw must agree in both
    // directions.
    expect(answers('draw_no_bet')[0] === 'voided').toBe(isDraw);
    agree.add(String(isDraw));
  }
  expect(agree.size).toBe(2);
});

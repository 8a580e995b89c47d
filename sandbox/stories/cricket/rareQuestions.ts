/*
 * Builds questions whose chances and answers are closures over the live scorecard, so each later
 * call sees the balls bowled since. The innings is fixed when the questions are made, which is why
 * the match asks again once a new innings begins, and asks for the next victim again after a
 * wicket. Counts are taken from the deliveries and handed to the shared total, which says yes once
 * the line is passed and no when the innings ends first.
 */
import { chanceOfHome, inningsToAskAbout, type Question } from './questions';
import { WICKET_CHANCE, type Delivery, type Scorecard } from './scorecard';

/** What one batter may expect of the balls that are left. */
const BALLS_OF_A_BATTER = 18;

type Test = (ball: Delivery) => boolean;

/** What is asked about few matches: the toss, extras, ways out, and single batters. */
export function rareQuestions(scorecard: Scorecard): Question[] {
  const { inningsNo, name, left, total } = inningsToAskAbout(scorecard);
  const balls = () => scorecard.deliveries.filter(({ innings }) => innings === inningsNo);
  // Half a run below the line turns "more than" into "or more": 10 fours pass 9.5. The chance per
  // ball serves both as the expected count, 100 balls at 0.13 making 13, and as the spread.
  const counted = (title: string, categorySlug: string, line: number, test: Test, chance: number) =>
    total(
      title,
      categorySlug,
      line - 0.5,
      () => balls().filter(test).length,
      () => left() * chance,
      chance,
    );
  const caught: Test = ({ wayOut }) => wayOut === 'caught';
  const bowled: Test = ({ wayOut }) => wayOut === 'bowled';
  return [
    aboutToss(scorecard),
    ...[10, 15].map((line) =>
      counted(
        `Will ${name} hit ${line} or more fours?`,
        'innings_count_threshold',
        line,
        ({ four }) => four,
        0.13,
      ),
    ),
    ...[3, 6].map((line) =>
      counted(
        `Will ${name} get ${line} or more extras?`,
        'match_extras',
        line,
        ({ extra }) => extra !== null,
        0.03,
      ),
    ),
    counted(`Will 4 or more batters of ${name} be caught?`, 'dismissal_type', 4, caught, WICKET_CHANCE / 2),
    counted(`Will 2 or more batters of ${name} be bowled?`, 'dismissal_type', 2, bowled, WICKET_CHANCE / 6),
    ...batterQuestions(scorecard),
  ];
}

/** Whoever wins the toss bats first here. */
function aboutToss(scorecard: Scorecard): Question {
  // The first innings exists from the moment the scorecard is made, so this holds before any ball.
  const first = scorecard.innings[0]!.batting;
  return {
    title: 'Will the winner of the toss also win the match?',
    answer: () => (scorecard.result ? scorecard.result.winner === first : null),
    chance: () => (first === 0 ? chanceOfHome(scorecard) : 1 - chanceOfHome(scorecard)),
    details: {
      categorySlug: 'toss',
      description: 'Settles on the toss and on the official result.',
      pace: 5,
    },
  };
}

/** Whose wicket falls next, of the two who bat. */
export function nextOutQuestions(scorecard: Scorecard): Question[] {
  const { innings, inningsNo, name, hasEnded } = inningsToAskAbout(scorecard);
  // Kept as a number, since the innings goes on counting. With 2 down it is 2, which is the index
  // of the third wicket and gives the title "wicket 3".
  const wicket = innings.wickets;
  const victim = () =>
    scorecard.deliveries.filter((ball) => ball.innings === inningsNo && ball.event === 'wicket')[wicket]
      ?.batter;
  return scorecard.atCrease.map((player) => ({
    title: `Will ${player.name} be wicket ${wicket + 1} of ${name}?`,
    // Players are compared as objects, which works because the crease and the deliveries both take
    // them from the same elevens.
    answer: () => (victim() ? victim() === player : hasEnded() ? false : null),
    chance: () => 0.48,
    details: {
      categorySlug: 'next_man_out',
      description: `Settles on wicket ${wicket + 1} of ${name}. If it does not fall, the answer is No.`,
      pace: 6,
    },
  }));
}

/** Runs, boundaries and balls of two who are not out yet. */
function batterQuestions(scorecard: Scorecard): Question[] {
  const { innings, inningsNo, left, total } = inningsToAskAbout(scorecard);
  const isOut = (playerId: string) =>
    scorecard.deliveries.some(
      (ball) => ball.innings === inningsNo && ball.wayOut && ball.batter.playerId === playerId,
    );
  // In batting order, so at the start of an innings these are the two openers.
  const batters = scorecard.elevens[innings.batting]!.filter(({ playerId }) => !isOut(playerId));
  return batters.slice(0, 2).flatMap(({ playerId, name }) => {
    const faced = () =>
      scorecard.deliveries.filter((ball) => ball.innings === inningsNo && ball.batter.playerId === playerId);
    const ask = (
      what: string,
      categorySlug: string,
      line: number,
      worthOf: (ball: Delivery) => number,
      each: number,
    ) => {
      const count = () => faced().reduce((sum, ball) => sum + worthOf(ball), 0);
      // Somebody who is out adds nothing more. Otherwise 18 balls at most count: at 1.35 runs each
      // that is 24.3, and with 5 balls left 6.75.
      const toCome = () => (isOut(playerId) ? 0 : Math.min(left(), BALLS_OF_A_BATTER) * each);
      const question = total(`Will ${name} ${what}?`, categorySlug, line - 0.5, count, toCome, each);
      // A wicket settles a batter's question before the innings ends. The total is asked first, so
      // a line reached before getting out stays a yes.
      const answer = () => question.answer() ?? (isOut(playerId) ? false : null);
      return { ...question, answer };
    };
    // Runs from wides and no-balls go to the side, not to the batter.
    const runs = ({ extra, runs: made }: Delivery) => (extra ? 0 : made);
    return [
      ...[20, 40].map((line) => {
        const question = ask(`score ${line} or more`, 'player_runs', line, runs, 1.35);
        const group = { groupKey: `player_runs_${playerId}`, groupTitle: `Runs of ${name}` };
        return { ...question, details: { ...question.details, ...group } };
      }),
      ask('hit 4 or more boundaries', 'player_boundaries', 4, ({ four, six }) => Number(four || six), 0.2),
      ask('face 20 or more balls', 'player_balls_faced', 20, ({ extra }) => Number(extra !== 'wd'), 1),
    ];
  });
}

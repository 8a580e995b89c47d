import type { ListedMarket } from '../../world';
import { chanceAbove } from '../chance';
import { crest } from '../teams';
import { BALLS, WICKET_CHANCE, WICKETS, type Scorecard } from './scorecard';

/** How much runs vary from ball to ball. */
const RUNS_SPREAD = 3.2;
const SIX_CHANCE = 0.065;
/** What a good first innings comes to. */
const PAR = 157;

/** Languages in which results can be asked for. */
export type Language = 'en' | 'hi' | 'gu';

/** A question about the match: its chance while it is played, and the answer once that is certain. */
export interface Question {
  title: string;
  /** Only where people read the question in their own language. */
  titles?: Record<Language, string>;
  chance: () => number;
  answer: () => boolean | null;
  details: Pick<ListedMarket, 'description'> & Partial<ListedMarket>;
}

/** Where nobody has named the outcomes, the title alone tells whose win is asked for. */
export function winnerQuestions(scorecard: Scorecard, hasNames = true): Question[] {
  const { teams } = scorecard;
  const about = {
    categorySlug: 'match_winner',
    groupKey: 'match_winner',
    groupTitle: 'Match winner',
    description: `Settles on the official result of ${teams[0].name} vs ${teams[1].name}. A super over counts; a match without a result is voided.`,
    pace: 40,
  };
  return [0, 1].map((index) => {
    const [own, other] = [teams[index]!, teams[1 - index]!];
    const titles = {
      en: `Will ${own.name} win the match?`,
      hi: `क्या ${own.name} मैच जीतेगी?`,
      gu: `શું ${own.name} મેચ જીતશે?`,
    };
    return {
      title: titles.en,
      titles,
      answer: () => (scorecard.result ? scorecard.result.winner === index : null),
      chance: () => (index === 0 ? chanceOfHome(scorecard) : 1 - chanceOfHome(scorecard)),
      details: {
        ...about,
        labels: hasNames ? { yes: own.name, no: other.name } : { yes: null, no: null },
        images: hasNames ? { yes: crest(own), no: crest(other) } : { yes: null, no: null },
        ...(index === 0 && { tagSlugs: ['hot'], pinPriority: 1 }),
      },
    };
  });
}

/** The innings that is about to be played or under way, and how to ask about what is counted in it. */
export function inningsToAskAbout(scorecard: Scorecard) {
  const innings = scorecard.current;
  const { name, short } = scorecard.teams[innings.batting]!;
  const hasEnded = () => innings !== scorecard.current || scorecard.result !== null;
  const left = () => BALLS - innings.balls;

  /** Whether something gets above a line before the innings ends. */
  const total = (
    title: string,
    categorySlug: string,
    line: number,
    count: () => number,
    expected: () => number,
    spread: number,
  ): Question => ({
    title,
    answer: () => (count() > line ? true : hasEnded() ? false : null),
    chance: () => chanceAbove(count() + expected(), line, Math.sqrt(left() * spread)),
    details: {
      categorySlug,
      description: `Counts the innings of ${name} as the official scorecard has it, extras included.`,
      pace: 8,
    },
  });
  return { innings, inningsNo: scorecard.innings.length, name, short, hasEnded, left, total };
}

/** What is asked about every innings. */
export function inningsQuestions(scorecard: Scorecard): Question[] {
  const { innings, inningsNo, name, short, hasEnded, left, total } = inningsToAskAbout(scorecard);
  const toCome = () => runsToCome(left(), innings.wickets);

  const afterOvers = (overs: number, rate = 8.2): Question => {
    const line = Math.round(overs * rate);
    return {
      title: `Will ${name} have ${line} or more after ${overs} overs?`,
      answer() {
        const isDecided = innings.runs >= line || hasEnded();
        const reached = innings.byOver[overs - 1] ?? (isDecided ? innings.runs : null);
        return reached === null ? null : reached >= line;
      },
      chance() {
        const balls = Math.max(0, overs * 6 - innings.balls);
        const expected = innings.runs + runsToCome(balls, innings.wickets);
        return chanceAbove(expected, line - 0.5, Math.sqrt(balls * RUNS_SPREAD));
      },
      details: {
        categorySlug: 'runs_by_over',
        groupKey: `runs_by_over_${inningsNo}`,
        groupTitle: `${short} runs by over`,
        facets: { over: String(overs) },
        description: `Counts all runs of ${name} when over ${overs} is complete, or when the innings ends before it.`,
        pace: 12,
      },
    };
  };

  const likely = Math.round((innings.runs + toCome()) / 10) * 10;
  const runs = (line: number) =>
    total(
      `Will ${name} score ${line} or more?`,
      'match_aggregate',
      line - 0.5,
      () => innings.runs,
      toCome,
      RUNS_SPREAD,
    );
  return [
    ...[likely - 20, likely, likely + 20].map(runs),
    total(
      `Will ${name} hit 8 or more sixes?`,
      'match_sixes',
      7.5,
      () => innings.sixes,
      () => left() * SIX_CHANCE,
      SIX_CHANCE,
    ),
    total(
      `Will ${name} lose 7 or more wickets?`,
      'fall_of_wicket',
      6.5,
      () => innings.wickets,
      () => left() * WICKET_CHANCE,
      WICKET_CHANCE,
    ),
    ...[6, 10, 15].map((overs) => afterOvers(overs)),
    afterOvers(15, 9.4), // differs from the last one in nothing but the runs
  ];
}

export function chanceOfHome({ current, target, ballsLeft }: Scorecard) {
  const expected = current.runs + runsToCome(ballsLeft, current.wickets);
  // Before the chase nobody knows how good the other side will be.
  const spread = Math.sqrt(ballsLeft * RUNS_SPREAD + (target > 0 ? 1 : 500));
  const battingWins = chanceAbove(expected, target > 0 ? target - 0.5 : PAR, spread);
  return current.batting === 0 ? battingWins : 1 - battingWins;
}

/** Runs that so many balls are good for, with the wickets that are likely to fall on the way. */
const runsToCome = (balls: number, wickets: number) =>
  balls * (1.55 - 0.083 * Math.min(WICKETS, wickets + (balls * WICKET_CHANCE) / 2));

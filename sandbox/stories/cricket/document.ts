/*
 * Each call builds a fresh object from the scorecard and keeps nothing between calls. Until the
 * first delivery the scores, the live score and the live innings are null, while names, the note
 * and an empty list of commentaries are already there.
 */
import type { CricketMatch } from './match';
import { notation, oversOf } from './scorecard';

/** The whole state of a match, in the form of the score provider. */
export function matchDocument({
  event,
  teams,
  scorecard,
}: Pick<CricketMatch, 'teams' | 'scorecard'> & { event: { title: string } }) {
  const { current, target, ballsLeft, deliveries } = scorecard;
  const hasBegun = deliveries.length > 0;
  const side = (index: number) => {
    const { teamId, name, short } = teams[index]!;
    // The scorecard opens its first innings when it is made, so without this check the side to bat
    // would show 0/0 before a ball is bowled.
    const score = hasBegun ? scorecard.scoreOf(index) : null;
    return { team_id: Number(teamId), name, short_name: short, scores_full: score };
  };
  // Overs and balls, not a decimal fraction: 22 balls give 3.4. Rates are therefore worked out
  // from balls.
  const overs = Number(oversOf(current.balls));
  const { runs, wickets } = current;
  return {
    match_info: {
      title: event.title,
      short_title: `${teams[0].short} vs ${teams[1].short}`,
      format_str: 'T20',
      status_note: scorecard.note(),
      teama: side(0),
      teamb: side(1),
    },
    live: {
      live_score: hasBegun
        ? {
            overs,
            runs,
            wickets,
            runrate: rate(runs, current.balls),
            required_runrate: target > 0 ? rate(target - runs, ballsLeft) : null,
            target,
          }
        : null,
      live_inning: hasBegun
        ? {
            batting_team_id: Number(teams[current.batting]!.teamId),
            scores_full: notation(current),
            equations: { overs, runs, wickets },
          }
        : null,
      commentaries: deliveries.slice(-36).map(({ eventId, over, event: what, score, four, six }) => {
        return { event_id: eventId, event: what, over, score, four, six };
      }),
    },
  };
}

/**
 * Runs per six balls: 50 from 40 balls give 7.5. No balls give 0 instead of a division by zero.
 */
const rate = (runs: number, balls: number) => (balls > 0 ? Number(((runs * 6) / balls).toFixed(2)) : 0);

/** Questions about a football match in the user's own language, made from what each market is about. */
import type { TFunction } from 'i18next';

import { matchTeamLabels } from '@/features/sports/football/teamLabels';
import type { FootballMarketIndexEntry, FootballMatch } from '@/features/sports/matches/footballMatch';

/**
 * Just the title is certain. `withFootballWording` keeps the market's own text for a label that is
 * missing here.
 */
export interface FootballWording {
  title: string;
  chipLabel?: string;
  yesLabel?: string;
  noLabel?: string;
}

/** What is counted, by family. */
const COUNTED = {
  total_goals_ou: 'goals',
  second_half_goals_ou: 'secondHalfGoals',
  yellow_cards_ou: 'yellowCards',
  total_cards_ou: 'cards',
  total_corners_ou: 'corners',
  first_half_corners_ou: 'firstHalfCorners',
  first_half_yellow_cards_ou: 'firstHalfYellowCards',
  total_fouls_ou: 'fouls',
  first_half_fouls_ou: 'firstHalfFouls',
} as const;

/**
 * `Object.hasOwn` ignores inherited names such as `toString`, which `in` would accept. The type
 * guard lets `COUNTED[family]` be read without a cast.
 */
const isCounted = (family: string): family is keyof typeof COUNTED => Object.hasOwn(COUNTED, family);

/** Null for a question that the app has no words for: the market keeps its own. */
export function footballWording(
  { family, outcome, line, team }: FootballMarketIndexEntry,
  match: FootballMatch,
  t: TFunction,
): FootballWording | null {
  // The full names go into the questions, the short labels onto chips and buttons.
  const [home, away] = [match.home.name, match.away.name];
  const short = matchTeamLabels(match);

  // Compared with null, not by truth, so that a line of 0 still counts. An OVER without a line
  // goes on to the switch, finds no case there and ends as null.
  if (line !== null && outcome === 'OVER') {
    // Cards of one team need the team's name, so this family is absent from `COUNTED`. Without a
    // team it falls through to the check below and gives null.
    if (family === 'team_cards_ou' && team) {
      // i18next picks the plural form by `count`, which is why the line is handed over here and
      // once more for the sentence around it.
      const what = t('football.what.teamCards', { count: line, team: match[team].name });
      return {
        title: t('football.q.moreThan', { line, what }),
        chipLabel: t('football.chip.teamOver', { team: short[team], line }),
      };
    }
    if (!isCounted(family)) return null;
    const what = t(`football.what.${COUNTED[family]}`, { count: line });
    return {
      title: t('football.q.moreThan', { line, what }),
      chipLabel: t('football.chip.over', { line }),
    };
  }

  // Family and outcome are joined by one space, so every case must be spelled the same way. A
  // known family with an outcome not listed still gives null.
  switch (`${family} ${outcome}`) {
    case 'match_result HOME':
      return { title: t('football.q.toWin', { team: home }), chipLabel: short.home };
    case 'match_result AWAY':
      return { title: t('football.q.toWin', { team: away }), chipLabel: short.away };
    case 'match_result DRAW':
      return { title: t('football.q.draw'), chipLabel: t('football.draw') };
    case 'half_time_result HOME':
      return { title: t('football.q.leadingAtHalfTime', { team: home }), chipLabel: short.home };
    case 'half_time_result AWAY':
      return { title: t('football.q.leadingAtHalfTime', { team: away }), chipLabel: short.away };
    case 'half_time_result DRAW':
      return { title: t('football.q.levelAtHalfTime'), chipLabel: t('football.level') };
    case 'second_half_result HOME':
      return { title: t('football.q.toWinSecondHalf', { team: home }), chipLabel: short.home };
    case 'second_half_result AWAY':
      return { title: t('football.q.toWinSecondHalf', { team: away }), chipLabel: short.away };
    case 'second_half_result DRAW':
      return { title: t('football.q.levelSecondHalf'), chipLabel: t('football.level') };
    case 'highest_scoring_half FIRST':
      return { title: t('football.q.moreGoalsFirstHalf'), chipLabel: t('football.chip.firstHalf') };
    case 'highest_scoring_half EQUAL':
      return { title: t('football.q.sameGoalsBothHalves'), chipLabel: t('football.same') };
    case 'highest_scoring_half SECOND':
      return { title: t('football.q.moreGoalsSecondHalf'), chipLabel: t('football.chip.secondHalf') };
    // The question names both teams, so HOME and AWAY swap `team` and `other`.
    case 'most_cards HOME':
      return { title: t('football.q.moreCards', { team: home, other: away }), chipLabel: short.home };
    case 'most_cards AWAY':
      return { title: t('football.q.moreCards', { team: away, other: home }), chipLabel: short.away };
    case 'most_cards DRAW':
      return { title: t('football.q.sameCards'), chipLabel: t('football.same') };
    case 'double_chance HOME_OR_DRAW':
      return {
        title: t('football.q.orDraw', { team: home }),
        chipLabel: t('football.homeOrDraw', { team: short.home }),
      };
    case 'double_chance AWAY_OR_DRAW':
      return {
        title: t('football.q.orDraw', { team: away }),
        chipLabel: t('football.awayOrDraw', { team: short.away }),
      };
    case 'double_chance HOME_OR_AWAY':
      // The question takes the full names, while the chip is given the short labels under the same
      // two keys, `home` and `away`.
      return {
        title: t('football.q.eitherWins', { home, away }),
        chipLabel: t('football.eitherWins', short),
      };
    // The two teams themselves become the answers: yes stands for the home side and no for the
    // away side. There is no chip label, so the market's own one stays.
    case 'draw_no_bet HOME':
      return {
        title: t('football.q.drawNoBet', { team: home }),
        yesLabel: short.home,
        noLabel: short.away,
      };
    // Yes and no answer this question as it is, so the title is all that changes.
    case 'btts YES':
      return { title: t('football.q.btts') };
    case 'red_card_in_match YES':
      return { title: t('football.q.redCard') };
    case 'corners_handicap HOME': {
      // The question can't be asked without its line, so the market keeps its own words.
      if (line === null) return null;
      // A plus is written out for positive lines, as a minus comes by itself: 1.5 gives "+1.5",
      // -1.5 gives "-1.5" and 0 gives "0".
      const signed = line > 0 ? `+${line}` : String(line);
      return {
        title: t('football.q.handicap', { team: home, line: signed }),
        chipLabel: t('football.chip.handicap', { team: short.home, line: signed }),
      };
    }
    default:
      return null;
  }
}

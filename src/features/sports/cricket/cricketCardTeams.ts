/** Which team a card may show beside which answer. The user buys what stands there, so what isn't known isn't shown. */
import type { SportEventRow } from '@/api/events';
import { outcomeLabelOrGeneric, sanitizeOutcomeLabel } from '@/market/outcomes';
import { apart, shortName } from '@/market/shortNames';
import type { DisplayMarket } from '@/market/types';

import {
  CRICKET_RESULT_CATEGORY,
  cricketResultSide,
  isCricketResultTitle,
  MAY_BE_DRAWN,
} from './cricketResults';
import { eventCricketScore } from './eventScoreboard';

export interface CricketCardTeam {
  name: string;
  code: string;
  imageUrl: string | null;
}

type Pair<Item> = [Item, Item];

type Answers = Pick<DisplayMarket, 'title' | 'categorySlug' | 'yesOutcomeLabel' | 'noOutcomeLabel'>;

const wordOf = (text: string | null | undefined) => sanitizeOutcomeLabel(text).toLowerCase();

const isNameOf = ({ name, code }: CricketCardTeam, label: string | null | undefined) =>
  wordOf(label) !== '' && [name, code].some((own) => wordOf(own) === wordOf(label));

/** Home side first; null where the event names no teams. */
export function eventCricketTeams(
  event: Pick<SportEventRow, 'metadata' | 'cricketScore'>,
): Pair<CricketCardTeam> | null {
  const { metadata } = event;
  const line = eventCricketScore(event);
  const team = (name?: string | null, short?: string | null, imageUrl?: string | null) =>
    name?.trim() ? { name, code: short?.trim() || shortName(name), imageUrl: imageUrl ?? null } : null;
  const home = team(
    metadata?.homeTeamName || line?.homeTeam,
    metadata?.homeTeamShortName ?? line?.homeShortName,
    metadata?.homeTeamImageUrl,
  );
  const away = team(
    metadata?.awayTeamName || line?.awayTeam,
    metadata?.awayTeamShortName ?? line?.awayShortName,
    metadata?.awayTeamImageUrl,
  );
  if (!home || !away) return null;
  const [ofHome, ofAway] = apart([home.code, away.code], [home.name, away.name]);
  return [
    { ...home, code: ofHome },
    { ...away, code: ofAway },
  ];
}

/** The team whose win the market asks for. In other languages its title is a closed book, but its answers have names. */
function yesSide(market: Answers, event: Pick<SportEventRow, 'metadata'>, teams: Pair<CricketCardTeam>) {
  const [isHome, isAway] = teams.map((team) => isNameOf(team, market.yesOutcomeLabel));
  const named = isHome === isAway ? null : isHome ? 'home' : 'away'; // two teams may share their letters
  if (!isCricketResultTitle(market.title)) {
    return market.categorySlug === CRICKET_RESULT_CATEGORY ? named : null;
  }
  const asked = cricketResultSide(market.title, event.metadata);
  return named === null || named === asked ? asked : null;
}

export interface CricketAnswerTeams {
  /** The team of YES first. */
  teams: Pair<CricketCardTeam>;
  /** False where NO also wins when nobody does, as in a match that may be drawn. */
  noIsTeam: boolean;
}

/** Null unless the market is known to be about one of the teams. */
export function cricketAnswerTeams(
  market: Answers,
  event: Pick<SportEventRow, 'metadata' | 'cricketScore'>,
): CricketAnswerTeams | null {
  const teams = eventCricketTeams(event);
  const side = teams && yesSide(market, event, teams);
  if (!teams || !side || side === 'draw') return null;
  const [home, away] = teams;
  const [own, other] = side === 'home' ? [home, away] : [away, home];
  const { noOutcomeLabel } = market;
  const noIsTeam = noOutcomeLabel
    ? isNameOf(other, noOutcomeLabel)
    : !MAY_BE_DRAWN.test(event.metadata?.formatString ?? '');
  return { teams: [own, other], noIsTeam };
}

/** For outcomes without names of their own. */
export const withTeamNames = <Market extends Answers>(
  market: Market,
  answers: CricketAnswerTeams | null,
): Market =>
  answers
    ? {
        ...market,
        yesOutcomeLabel: outcomeLabelOrGeneric(market.yesOutcomeLabel, answers.teams[0].name),
        noOutcomeLabel: market.noOutcomeLabel || (answers.noIsTeam ? answers.teams[1].name : undefined),
      }
    : market;

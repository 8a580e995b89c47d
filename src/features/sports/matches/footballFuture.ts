import type { TFunction } from 'i18next';

import { readList, readNumberOrNull, readRecord } from '@/core/read';
import type { EventMarketSummary, EventRow } from '@/market/types';

import { firstOfEach, readColor, readExactText, readMarketSummary, readTrimmedText } from './matchFields';

export interface FootballFutureTeam {
  marketNo: string;
  name: string;
  imageUrl: string | null;
  color: string | null;
  market: EventMarketSummary | null;
}

/** Who wins the competition: one market for each team. */
export interface FootballFuture {
  competition: string | null;
  kind: string | null;
  /** More than `teams` where the list sends only the first ones. */
  teamCount: number;
  teams: FootballFutureTeam[];
}

export function coerceFootballFuture(value: unknown): FootballFuture | null {
  const future = readRecord(value);
  const sent = readList(future.teams, (row): FootballFutureTeam | null => {
    const marketNo = readExactText(row.marketNo);
    const name = readTrimmedText(row.name);
    if (!marketNo || !name) return null;
    return {
      marketNo,
      name,
      imageUrl: readExactText(row.imageUrl),
      color: readColor(row.color),
      market: readMarketSummary(row.market),
    };
  });
  const teams = firstOfEach(sent, ({ marketNo }) => marketNo);
  if (teams.length === 0) return null;
  return {
    competition: readExactText(future.competition),
    kind: readExactText(future.kind),
    teamCount: Math.max(readNumberOrNull(future.teamCount) ?? 0, teams.length),
    teams,
  };
}

const ASKS_WHO_WINS = /\bwin(?:s|ner)?\b|जीत|જીત/i;

/** What screen readers call the answers to a team's market. "Brazil to win" would be wrong of a relegation. */
export const spokenFutureAnswers = (title: string, team: string, t: TFunction) =>
  ASKS_WHO_WINS.test(title)
    ? { yes: t('football.toWin', { team }), no: t('football.notToWin', { team }) }
    : { yes: `${title} ${t('common.yes')}`, no: `${title} ${t('common.no')}` };

export const eventFootballFuture = (event: EventRow & { footballFuture?: unknown }) =>
  coerceFootballFuture(event.footballFuture);

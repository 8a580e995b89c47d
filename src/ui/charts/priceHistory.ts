import { pointValue } from '@/market/chartRange';
import type { ChartTimeframe, PriceHistoryPoint } from '@/market/types';

type Rows = readonly PriceHistoryPoint[];

const TIMEFRAMES: readonly ChartTimeframe[] = ['1H', '6H', '12H', '1D', 'ALL'];

/** They read the same in every language. */
export const CHART_TIMEFRAME_OPTIONS = TIMEFRAMES.map((value) => ({ value, label: value }));

const latestOf = (rows: Rows) => rows.reduce((latest, row) => (row.tsUnix > latest.tsUnix ? row : latest));

/**
 * The YES rows of a history that holds both outcomes. The server doesn't say which outcome is YES: it is the one that
 * last stood nearest to the market's chance, or, without one, the first by number. Rows of no outcome stay.
 */
export function selectYesOutcomeRows(rows: Rows, currentChance: number | null | undefined): Rows {
  const groups = new Map<string, PriceHistoryPoint[]>();
  for (const row of rows) {
    const key = row.outcomeId ?? '';
    const group = groups.get(key);
    if (group) group.push(row);
    else groups.set(key, [row]);
  }
  const unkeyed = groups.get('') ?? [];
  groups.delete('');
  if (groups.size < 2) return rows;

  let nearest = { distance: Infinity, rows: null as Rows | null };
  for (const [outcomeId, group] of groups) {
    const chance = pointValue(latestOf(group));
    const distance =
      chance !== null && typeof currentChance === 'number'
        ? Math.abs(chance - currentChance)
        : Number(outcomeId);
    if (distance < nearest.distance) nearest = { distance, rows: group };
  }
  return nearest.rows ? [...nearest.rows, ...unkeyed] : rows;
}

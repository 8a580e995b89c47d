/*
 * Picks for the chosen sort which figure stands in front, its colour and the line of other
 * figures; the labels come in finished, so nothing is formatted here.
 */
import type { LeaderboardSort } from '@/api/leaderboard';
import type { ColorToken } from '@/theme/palette';

import type { LeaderboardEntry } from './leaderboardModel';

export interface RankCardMetrics {
  headline: string;
  meta: string;
  headlineColor: ColorToken;
}

/** The figure by which traders are sorted stands out; the others go below the name. */
export function rankCardMetrics(
  { volumeLabel, pnl, pnlLabel }: Pick<LeaderboardEntry, 'volumeLabel' | 'pnl' | 'pnlLabel'>,
  sort: LeaderboardSort,
  accuracyLabel: string,
): RankCardMetrics {
  switch (sort) {
    case 'volume':
      return { headline: volumeLabel, meta: `${accuracyLabel} accuracy`, headlineColor: 'textPrimary' };
    case 'pnl': {
      // The colour goes by the number, not by its label: -250 gives no700, and 0 stays in
      // textPrimary, like its unsigned ₹0.
      const headlineColor = pnl > 0 ? 'yes700' : pnl < 0 ? 'no700' : 'textPrimary';
      return { headline: pnlLabel, meta: `${accuracyLabel} · Vol ${volumeLabel}`, headlineColor };
    }
    default:
      return { headline: accuracyLabel, meta: `Vol ${volumeLabel}`, headlineColor: 'yes700' };
  }
}

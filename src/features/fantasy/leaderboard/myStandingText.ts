/*
 * Chooses the texts for the user's standing from three things: whether they are ranked, the
 * board's status and whether a prize is due. It takes t as an argument, so it works outside a
 * component too.
 */
import type { TFunction } from 'i18next';

import { formatFantasyMinor } from '../data/contests';
import type { FantasyInvestmentLeaderboard, FantasyInvestmentStanding } from '../data/investmentLeaderboards';

const WON = {
  live: 'fantasy.lbYourPrize',
  ended: 'fantasy.lbPrizeOnItsWay',
  paid: 'fantasy.lbYouWon',
} as const;

type Board = Pick<FantasyInvestmentLeaderboard, 'status' | 'tournamentName'>;

/** Where the user stands; no title for who isn't ranked. */
export function myStandingText(
  me: Pick<FantasyInvestmentStanding, 'rank' | 'prizeMinor'> | null,
  { status, tournamentName: tournament }: Board,
  t: TFunction,
): { title?: string; detail: string } {
  const isLive = status === 'live';
  if (me) {
    const { rank, prizeMinor } = me;
    const none = isLive ? 'fantasy.lbOutsidePrizes' : 'fantasy.lbNoPrize';
    // A prize of 150,000 on an ended board gives the "on its way" text with the formatted amount;
    // a prize of 0 falls to the text chosen above.
    return {
      title: isLive ? t('fantasy.lbYourRank', { rank }) : t('fantasy.lbFinalRank', { rank }),
      detail: prizeMinor > 0 ? t(WON[status], { amount: formatFantasyMinor(prizeMinor) }) : t(none),
    };
  }
  if (!isLive) return { detail: t('fantasy.lbDidNotPlay') };
  // Only a live board still invites the user to join, by tournament name where there is one.
  return {
    detail: tournament ? t('fantasy.lbJoinToRank', { tournament }) : t('fantasy.lbJoinAnyToRank'),
  };
}

/*
 * Draws the user's bets on the current round as a heading with a money summary, then a card with a
 * row per question and side. The costs decide which rows there are; the ledger only adds shares,
 * from which a row's payout follows. A bet with a cost but no shares in the ledger still gets its
 * row, shown as in play. The summary adds up all costs, but leaves what may come back to
 * `bestReturn`, since opposite sides can't both pay.
 */
import { Fragment } from 'react';
import { useTranslation } from 'react-i18next';

import { betKey } from '@/core/store/casinoBets';
import { CONTRACT_FACE_INR } from '@/market/money';
import type { TradeSide } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatDiceRupees } from '../bets/tableMoney';
import type { BetLedger, RoundInvestment } from '../rounds/roundResults';
import { bestReturn } from './bestReturn';
import { FitLine } from './FitLine';

interface Props {
  roundNo: string | null;
  /**
   * Rupees spent, by `slug:side`, without the round number that the keys of `bets` carry.
   */
  costs: RoundInvestment['costs'];
  bets: BetLedger;
  rowTitle: (slug: string, side: TradeSide) => string;
  sideLabel: (side: TradeSide) => string;
  title?: string;
}

interface BetRow {
  key: string;
  slug: string;
  side: TradeSide;
  cost: number;
  /** Null where only the server's list knows the bet, which doesn't tell its shares. */
  payout: number | null;
}

/**
 * Joins both sources per bet: in round '5' the cost key 'coin_toss:yes' leads to the ledger entry
 * '5:coin_toss:yes', whose 9 shares at a face value of ₹10 give a payout of 90.
 */
function betRows({ roundNo, costs, bets }: Pick<Props, 'roundNo' | 'costs' | 'bets'>): BetRow[] {
  return Object.entries(costs).map(([key, cost]) => {
    // Cuts at the last colon, so a colon inside the slug would stay in the slug.
    const cut = key.lastIndexOf(':');
    const slug = key.slice(0, cut);
    const side = key.slice(cut + 1) === 'no' ? 'no' : 'yes';
    // Without a round there is no ledger key to build, and an entry of another round must not
    // count: both end as 0 shares, and so as a null payout.
    const shares = roundNo === null ? 0 : (bets[betKey(roundNo, slug, side)]?.shares ?? 0);
    return { key, slug, side, cost, payout: shares > 0 ? shares * CONTRACT_FACE_INR : null };
  });
}

/** What the user has put on the current round. */
export function YourBets({ rowTitle, sideLabel, title, ...round }: Props) {
  const { t } = useTranslation();
  const { shadows } = useTheme();
  const rows = betRows(round);
  // Stays below the hooks, which React needs in the same order on each render.
  if (rows.length === 0) return null;
  const amount = formatDiceRupees(rows.reduce((sum, { cost }) => sum + cost, 0));
  // Unknown payouts count as 0 here; if none is known, the summary names only the amount bet.
  const back = bestReturn(rows);
  return (
    <Box gap="space2">
      <Box
        flexDirection="row"
        flexWrap="wrap"
        alignItems="baseline"
        justifyContent="space-between"
        columnGap="space2"
      >
        <Text variant="diceSection" role="heading" {...LETTER_ROOM}>
          {title ?? t('casino.yourBetsThisRound')}
        </Text>
        <Text variant="diceBody" fontVariant={['tabular-nums']} {...LETTER_ROOM}>
          {back > 0
            ? t('casino.inPlaySummary', { amount, back: formatDiceRupees(back) })
            : t('casino.amountBet', { amount })}
        </Text>
      </Box>
      <Box borderRadius="xl" backgroundColor="diceCard" style={shadows.elev1}>
        {rows.map(({ key, slug, side, cost, payout }, index) => (
          <Fragment key={key}>
            {index > 0 && <Box height={1} marginHorizontal="space3" backgroundColor="diceChipBorder" />}
            <Box flexDirection="row" alignItems="center" gap="space3" padding="space3">
              <SideBadge side={side} label={sideLabel(side)} />
              <Box flex={1} minWidth={0}>
                <Text variant="diceLabel" {...LETTER_ROOM} numberOfLines={1}>
                  {rowTitle(slug, side)}
                </Text>
                <Text variant="diceBody" fontVariant={['tabular-nums']} {...LETTER_ROOM} numberOfLines={1}>
                  {t('casino.amountBet', { amount: formatDiceRupees(cost) })}
                </Text>
              </Box>
              <Text
                variant="diceSmall"
                color={payout === null ? 'diceInkMuted' : 'diceGoldText'}
                fontVariant={['tabular-nums']}
              >
                {payout === null
                  ? t('casino.inPlay')
                  : t('casino.winPotential', { amount: formatDiceRupees(payout) })}
              </Text>
            </Box>
          </Fragment>
        ))}
      </Box>
    </Box>
  );
}

/**
 * The colours follow the side, but the words are the caller's, so a badge needn't say yes or no.
 */
function SideBadge({ side, label }: { side: TradeSide; label: string }) {
  const rs = useRs();
  const isYes = side === 'yes';
  return (
    <Box
      minWidth={rs(64)}
      maxWidth={rs(88)}
      alignItems="center"
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderRadius="md"
      backgroundColor={isYes ? 'diceYes' : 'diceNo'}
    >
      <FitLine variant="diceSmall" color={isYes ? 'diceYesInk' : 'diceNoInk'} textTransform="uppercase">
        {label}
      </FitLine>
    </Box>
  );
}

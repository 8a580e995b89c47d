import { type ReactNode, useId } from 'react';
import { useTranslation } from 'react-i18next';

import type { DisplayMarket, TradeSide } from '@/market/types';
import { useTheme } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import { useCasinoHouseBook, useCasinoOrderContext } from '../bets/roundMarket';
import { TableBetKey } from '../bets/TableBetKey';
import { TableHoldings } from '../bets/TableHoldings';
import type { BettingProps } from './useGameTable';

export interface QuestionProps extends BettingProps {
  market: DisplayMarket;
  /** Of the question; without one nobody can bet on it. */
  slug: string | null;
  /** In a card with others, which has the shadow. */
  isGrouped?: boolean;
}

interface Props extends QuestionProps {
  heading: ReactNode;
  /** Yes and No where the game has no names of its own. */
  labels?: Record<TradeSide, string>;
  hints?: Partial<Record<TradeSide, string | undefined>>;
  /** Whose money is named first below the keys. */
  heldFirst?: TradeSide;
}

const NO_OUTCOMES: [] = [];

/** One question of a round: what it asks, a key for each side, and what the user has put on it. */
export function TableQuestionCard(props: Props) {
  const { market, slug, bettingOpen, heading, hints = {}, heldFirst = 'no', investedCosts } = props;
  const { t } = useTranslation();
  const { shadows } = useTheme();
  const headingId = useId();
  const { ctx } = useCasinoOrderContext(market.id, bettingOpen);
  const book = useCasinoHouseBook(market.id, bettingOpen, ctx?.retailBook ?? null);
  const labels = props.labels ?? { yes: t('common.yes'), no: t('common.no') };
  const held: TradeSide[] = heldFirst === 'no' ? ['no', 'yes'] : ['yes', 'no'];

  return (
    <Box
      role="group" // every question has a Yes and a No
      aria-labelledby={headingId}
      gap="space3"
      padding="space4"
      borderRadius="xl"
      backgroundColor="diceCard"
      style={props.isGrouped ? undefined : shadows.elev1}
    >
      <Box id={headingId}>{heading}</Box>
      <Box flexDirection="row" gap="space3">
        {(['yes', 'no'] as const).map((side) => (
          <TableBetKey
            key={side}
            label={labels[side]}
            hint={hints[side]}
            marketNo={market.id}
            slug={slug ?? market.id}
            side={side}
            outcomes={ctx?.data.outcomes ?? NO_OUTCOMES}
            book={book}
            bettingOpen={bettingOpen && slug !== null}
            stake={props.stake}
            bet={props.bet}
            balanceMinor={props.balanceMinor}
          />
        ))}
      </Box>
      <TableHoldings
        holdings={slug === null ? [] : held.map((side) => ({ key: `${slug}:${side}`, label: labels[side] }))}
        costs={investedCosts}
      />
    </Box>
  );
}

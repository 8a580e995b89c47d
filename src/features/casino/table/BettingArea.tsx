import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import type { TradeSide } from '@/market/types';
import { Spinner } from '@/ui/feedback/Spinner';
import { Box, Text } from '@/ui/primitives';

import { NextRoundCard } from './NextRoundCard';
import { TableStakePicker } from './TableStakePicker';
import { TableStepTitle } from './TableStepTitle';
import type { GameTable } from './useGameTable';
import { YourBets } from './YourBets';

interface Props {
  table: Pick<GameTable, 'clock' | 'phase' | 'stake' | 'betting' | 'markets' | 'result' | 'roundNo'>;
  /** What the questions are about. */
  heading: string;
  /** In place of the usual card where the questions aren't listed yet. */
  whileEmpty?: ReactNode;
  /** One card for each question. */
  children: ReactNode;
  rowTitle: (slug: string, side: TradeSide) => string;
  /** "YES" and "NO", where the game has no names of its own. */
  sideLabel?: (side: TradeSide) => string;
}

/** What stands below the playfield: stake, questions and own bets, or the wait for the next round. */
export function BettingArea({
  table,
  heading,
  whileEmpty = <LoadingQuestions />,
  children,
  rowTitle,
  sideLabel,
}: Props) {
  const { t } = useTranslation();
  const { clock, phase, stake, betting, markets, result, roundNo } = table;
  const yesOrNo = (side: TradeSide) => t(side === 'yes' ? 'common.yes' : 'common.no').toUpperCase();

  if (clock.intervalMode) return <NextRoundCard clockLabel={clock.clockLabel} />;
  if (phase === 'rolling') return null;
  return (
    <>
      <TableStakePicker
        stake={stake.stake}
        onStakeChange={stake.choose}
        onCustomPress={() => stake.customSheet.current?.present()}
        balanceMinor={betting.balanceMinor}
      />
      <Box gap="space3">
        <TableStepTitle title={heading} />
        {markets.length === 0 ? whileEmpty : children}
      </Box>
      <YourBets
        roundNo={roundNo}
        costs={betting.investedCosts}
        bets={result.ledger}
        rowTitle={rowTitle}
        sideLabel={sideLabel ?? yesOrNo}
      />
    </>
  );
}

/** The round is open, but its questions are not listed yet. */
export function LoadingQuestions() {
  const { t } = useTranslation();
  return (
    <Box
      alignItems="center"
      justifyContent="center"
      gap="space2"
      paddingVertical="space10"
      borderRadius="xl"
      backgroundColor="diceCard"
    >
      <Spinner />
      <Text variant="diceBody">{t('casino.loadingMarkets')}</Text>
    </Box>
  );
}

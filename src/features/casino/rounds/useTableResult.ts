import { useEffect, useMemo, useState } from 'react';

import type { CasinoMyRound } from '@/api/casino';
import {
  invalidateCasinoMyRounds,
  invalidateWalletQueries,
  withCoalescedInvalidations,
} from '@/api/invalidation';
import { useCasinoBets } from '@/core/store/casinoBets';
import { useStableCallback } from '@/core/useStableCallback';
import type { BetResult } from '@/market/betCodes';
import { claimCasinoResults, closeRollGate, doubtCasinoResults, openRollGate } from '@/realtime/rollGate';

import { mayBeOfGame } from '../bets/roundMarket';
import type { OwedResult } from './reveal';
import {
  type BetLedger,
  gameOwnsSlug,
  roundInvested,
  type RoundInvestment,
  type RoundResult,
  settledRound,
  slugOfBetKey,
  withLaterFills,
} from './roundResults';
import { useCasinoMyRounds } from './casinoHistory';

export interface TableResultState {
  ledger: BetLedger;
  invested: RoundInvestment;
  inPlayInvested: RoundInvestment;
  /** For the pop-up; gone once it has been closed. */
  roundResult: RoundResult | null;
  dismissResult: () => void;
  /** Between the end of betting and the moment in which the result is told. */
  isUntold: boolean;
}

const NOTHING: RoundInvestment = { total: 0, costs: {} };

/** By game, the last result that was closed: it doesn't open again with the table. */
const dismissedResultRounds = new Map<string, string>();

/** The user's stakes and winnings at a table, and what has to happen when it tells a result. */
export function useTableResult({
  game,
  roundNo,
  inPlayRoundNo = null,
  owed,
  reveal,
  told = reveal,
  winnerFor,
}: {
  game: string;
  roundNo: string | null;
  inPlayRoundNo?: string | null;
  owed: OwedResult;
  /** The result that is told now. */
  reveal: { roundNo: string } | null;
  /** The same, also of a round that doesn't count. */
  told?: { roundNo: string } | null;
  winnerFor: (slug: string) => BetResult;
}): TableResultState {
  const bets = useCasinoBets();
  const { page } = useCasinoMyRounds({ game, offset: 0, enabled: true });
  const rowOf = (no: string | null): CasinoMyRound | null =>
    page?.data.find((row) => row.roundNo === no) ?? null;
  const current = rowOf(roundNo);
  const ledger = useMemo(() => {
    const own = Object.entries(bets).filter(([key]) => gameOwnsSlug(game, slugOfBetKey(key)));
    return withLaterFills(Object.fromEntries(own), current);
  }, [bets, game, current]);

  const [dismissed, setDismissed] = useState(() => dismissedResultRounds.get(game) ?? null);
  const settled = settledRound(reveal, winnerFor, rowOf(reveal?.roundNo ?? null), ledger);
  const roundResult = settled?.roundNo === dismissed ? null : settled;

  const revealedNo = reveal?.roundNo;
  useEffect(() => {
    if (revealedNo === undefined) return;
    // The event of the payment, or the channel that is back after a pause, asks for the same at about this time.
    withCoalescedInvalidations(() => {
      invalidateCasinoMyRounds();
      invalidateWalletQueries();
    });
  }, [revealedNo]);

  const isUntold = owed === 'untold';
  useEffect(() => {
    if (!isUntold) return undefined;
    openRollGate();
    return closeRollGate;
  }, [isUntold]);
  const isMissed = owed === 'missed';
  useEffect(
    () => (isMissed ? undefined : claimCasinoResults((marketNo) => mayBeOfGame(marketNo, game))),
    [isMissed, game],
  );

  // The last round before a pause stays on the table, but its bets are over.
  const isPaid = !isUntold && Boolean(current?.settledAt);
  const staked = useMemo(() => roundInvested(roundNo, ledger, current), [roundNo, ledger, current]);
  const inPlayInvested = roundInvested(inPlayRoundNo, ledger, rowOf(inPlayRoundNo));

  // A phone can sleep through the end of a round, and servers forget a match that is over.
  const stakedNow = inPlayInvested.total > 0 ? inPlayRoundNo : staked.total > 0 ? roundNo : null;
  const [stakedNo, setStakedNo] = useState(stakedNow);
  if (stakedNow !== null && stakedNow !== stakedNo) setStakedNo(stakedNow);
  const isAtStake = (isUntold || stakedNow !== null) && told?.roundNo !== stakedNo;
  const isTold = useStableCallback((no: string | null) => told?.roundNo === no);
  useEffect(() => {
    if (!isAtStake) return undefined;
    const endDoubt = doubtCasinoResults();
    return () => endDoubt(isTold(stakedNo));
  }, [isAtStake, stakedNo, isTold]);

  return {
    ledger,
    invested: isPaid ? NOTHING : staked,
    inPlayInvested,
    roundResult,
    dismissResult: () => {
      if (roundResult) dismissedResultRounds.set(game, roundResult.roundNo);
      setDismissed(roundResult?.roundNo ?? null);
    },
    isUntold,
  };
}

import { useEffect, useMemo, useState } from 'react';

import type { CasinoMyRound } from '@/api/casino';
import {
  invalidateCasinoMyRounds,
  invalidateWalletQueries,
  withCoalescedInvalidations,
} from '@/api/invalidation';
import { useCasinoBets } from '@/core/store/casinoBets';
import type { BetResult } from '@/market/betCodes';
import { useInFront } from '@/navigation/useInFront';
import { closeRollGate, openRollGate } from '@/realtime/rollGate';
import { tellAtTable, useWasToldByToast } from '@/realtime/toldResults';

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
}

const NOTHING: RoundInvestment = { total: 0, costs: {} };

/** By game, the last result that was closed: it doesn't open again with the table. */
const dismissedResultRounds = new Map<string, string>();

/** The user's stakes and winnings at a table, and what has to happen when it tells a result. */
export function useTableResult({
  game,
  roundNo,
  inPlayRoundNo = null,
  isUntold,
  reveal,
  refundedNo = null,
  winnerFor,
}: {
  game: string;
  roundNo: string | null;
  inPlayRoundNo?: string | null;
  /** Betting on it has ended, and its result isn't told yet. */
  isUntold: boolean;
  /** The result that is told now. */
  reveal: { roundNo: string } | null;
  /** Told now, too: a round that doesn't count. */
  refundedNo?: string | null;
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
  const wasToldByToast = useWasToldByToast(game, reveal?.roundNo);
  const isOldNews = wasToldByToast || settled?.roundNo === dismissed;
  const roundResult = isOldNews ? null : settled;

  const revealedNo = reveal?.roundNo;
  useEffect(() => {
    if (revealedNo === undefined) return;
    // The event of the payment, or the channel that is back after a pause, asks for the same at about this time.
    withCoalescedInvalidations(() => {
      invalidateCasinoMyRounds();
      invalidateWalletQueries();
    });
  }, [revealedNo]);

  useEffect(() => {
    if (!isUntold) return undefined;
    openRollGate();
    return closeRollGate;
  }, [isUntold]);

  const isInFront = useInFront();
  const toldNo = roundResult?.roundNo ?? refundedNo;
  useEffect(() => {
    if (isInFront && toldNo !== null) tellAtTable(game, toldNo);
  }, [isInFront, game, toldNo]);

  // The last round before a pause stays on the table, but its bets are over.
  const isPaid = !isUntold && Boolean(current?.settledAt);
  const staked = useMemo(() => roundInvested(roundNo, ledger, current), [roundNo, ledger, current]);
  const inPlayInvested = roundInvested(inPlayRoundNo, ledger, rowOf(inPlayRoundNo));

  return {
    ledger,
    invested: isPaid ? NOTHING : staked,
    inPlayInvested,
    roundResult,
    dismissResult: () => {
      if (roundResult) dismissedResultRounds.set(game, roundResult.roundNo);
      setDismissed(roundResult?.roundNo ?? null);
    },
  };
}

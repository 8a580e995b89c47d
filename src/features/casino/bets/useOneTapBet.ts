import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import {
  invalidateAfterRiskRejection,
  invalidateCasinoMyRounds,
  invalidateWalletQueries,
} from '@/api/invalidation';
import { readAmount } from '@/core/read';
import { getServerNowMs } from '@/core/serversTime';
import { useToast } from '@/core/show';
import { useIsAuthenticated } from '@/core/store/auth';
import { betKey, type CasinoBet, recordBet, setActiveRound, useCasinoBets } from '@/core/store/casinoBets';
import { useAppDispatch } from '@/core/store/hooks';
import { useStableCallback } from '@/core/useStableCallback';
import { i18n } from '@/i18n';
import { CONTRACT_FACE_INR, RETAIL_TICK, round2 } from '@/market/money';
import { BUY, exactOrderInvested, outcomeSide } from '@/market/orders';
import type { OrderRow, OutcomeRow, TradeSide } from '@/market/types';
import { askToSignIn } from '@/navigation/useTradeSheet';
import { onLostOrderPlaced } from '@/orders/lookForOrders';
import {
  type OrderFailure,
  type OrderFill,
  showRiskOrderRejectedAlert,
  submitTradeOrder,
  type UnplacedOutcome,
} from '@/orders/placeOrder';
import { usePlaceOrderMutation } from '@/orders/usePlaceOrderMutation';
import { noteBet } from '@/realtime/toldResults';
import { feel } from '@/ui/feel';

import { parseClock } from '../rounds/roundClock';
import { gameOfSlug } from '../rounds/roundResults';

/** So long a second tap calls the bet off. */
const ARM_WINDOW_MS = 1200;
/** With less time left a bet goes out at once, or it would come too late. */
const ARM_CUTOFF_MS = 4000;
/** Whoever taps so soon after a bet went out wants to call it off, or tapped twice: nobody means a second bet. */
const LATE_TAP_MS = 800;

export interface ArmedBet {
  marketNo: string;
  slug: string;
  side: TradeSide;
  price: number;
  shares: number;
  cost: number;
  payout: number;
  outcomes: readonly OutcomeRow[];
}

export interface OneTapBetControls {
  arm: (bet: ArmedBet) => void;
  armWindowMs: number;
  isArmed: (slug: string, side: TradeSide) => boolean;
  isPlacing: (slug: string, side: TradeSide) => boolean;
  betFor: (roundNo: string | null, slug: string, side: TradeSide) => CasinoBet | null;
}

interface Options {
  roundNo: string | null;
  closesAt: string | null;
  /** After every accepted bet, also one that nobody has matched yet. */
  onPlaced?: (bet: ArmedBet, fill: OrderFill | null) => void;
  /** For the statistics. */
  game?: string;
}

/** What really was bought; null when nothing was. */
export function boughtOf({ price, shares, cost, payout }: ArmedBet, fill: OrderFill | null) {
  if (!fill) return { shares, cost, payout };
  const { matchedShares } = fill;
  if (matchedShares <= 0) return null;
  const told = Number.parseFloat(fill.cost ?? '');
  return {
    shares: matchedShares,
    cost: Number.isFinite(told) ? told : round2(matchedShares * price),
    payout: matchedShares * CONTRACT_FACE_INR,
  };
}

const without = (keys: ReadonlySet<string>, key: string) => new Set([...keys].filter((one) => one !== key));
const NONE: ReadonlySet<string> = new Set();

/** Bets with a single tap: it waits a moment, in which a second tap calls it off, and then goes out as an order. */
export function useOneTapBet({ roundNo, closesAt, onPlaced, game }: Options): OneTapBetControls {
  const dispatch = useAppDispatch();
  const toast = useToast();
  const isAuthenticated = useIsAuthenticated();
  const ledger = useCasinoBets();
  const { mutateAsync } = usePlaceOrderMutation();
  const timers = useRef(new Map<string, ReturnType<typeof setTimeout>>());
  /** The rounds and questions of bets without an answer, by market. */
  const unanswered = useRef(new Map<string, { roundNo: string; slug: string }>());
  const sending = useRef(new Set<string>());
  const [armed, setArmed] = useState(NONE);
  const [placing, setPlacing] = useState(NONE);

  useEffect(() => {
    if (roundNo !== null) dispatch(setActiveRound(roundNo));
    const waiting = timers.current;
    return () => {
      // The next round has other prices: what was not sent by then was not meant for it.
      for (const timer of waiting.values()) clearTimeout(timer);
      waiting.clear();
      setArmed(NONE);
    };
  }, [roundNo, dispatch]);

  function tellFailure({ message, isRiskRejected }: OrderFailure, outcome: UnplacedOutcome) {
    if (!isRiskRejected) {
      toast.show(message || i18n.t('casino.betFailed'), outcome === 'heldBack' ? 'info' : 'error');
      return;
    }
    invalidateAfterRiskRejection();
    showRiskOrderRejectedAlert();
  }

  /** A bet that the servers' list tells of has its own stake, whatever was tapped since. */
  function recordFound(row: OrderRow, question: { roundNo: string; slug: string }) {
    const side = outcomeSide(row);
    const shares = readAmount(row.matchedShares);
    if (!side || shares === 0) return;
    const cost = round2(exactOrderInvested(row));
    dispatch(recordBet({ ...question, side, shares, cost, payout: shares * CONTRACT_FACE_INR }));
  }
  const onFoundLater = useStableCallback((row: OrderRow) => {
    const question = unanswered.current.get(row.marketNo);
    if (question) recordFound(row, question);
    return false; // others tell the user
  });
  useEffect(() => onLostOrderPlaced(onFoundLater), [onFoundLater]);

  async function place(bet: ArmedBet, round: string) {
    const answer = await submitTradeOrder({
      marketId: bet.marketNo,
      side: bet.side,
      qty: bet.shares,
      orderKind: 'limit',
      limitPrice: bet.price,
      priceStep: RETAIL_TICK.step,
      tradeType: BUY,
      outcomes: bet.outcomes,
      submitOrder: mutateAsync,
      isGame: true,
      analytics: { surface: 'casino', ...(game && { game }) },
    });
    if (answer.outcome === 'placed' || answer.outcome === 'unanswered') noteBet(gameOfSlug(bet.slug), round);
    if (answer.outcome === 'placed') {
      const bought = boughtOf(bet, answer.fill);
      if (bought) {
        dispatch(recordBet({ roundNo: round, slug: bet.slug, side: bet.side, ...bought }));
        feel.success();
      }
      onPlaced?.(bet, answer.fill);
      return;
    }
    const question = { roundNo: round, slug: bet.slug };
    for (const row of answer.earlier ?? []) recordFound(row, question);
    if (answer.outcome === 'unanswered') {
      unanswered.current.set(bet.marketNo, question);
      // It may stand at the server all the same, and its money be taken.
      invalidateWalletQueries();
      invalidateCasinoMyRounds();
    }
    if (answer.failure) tellFailure(answer.failure, answer.outcome);
  }
  const send = useStableCallback(place);

  const arm = useStableCallback((bet: ArmedBet) => {
    if (!isAuthenticated) {
      askToSignIn();
      return;
    }
    if (roundNo === null) return;
    const key = betKey(roundNo, bet.slug, bet.side);
    // A second tap can come before the key is drawn as busy: one bet at the server, but two in the user's list.
    if (sending.current.has(key)) return;
    const waiting = timers.current;
    const disarm = () => {
      clearTimeout(waiting.get(key));
      waiting.delete(key);
      setArmed((keys) => without(keys, key));
    };
    if (waiting.has(key)) {
      disarm();
      feel.lightTap();
      return;
    }
    const isLast = parseClock(closesAt) - getServerNowMs() < ARM_CUTOFF_MS;
    feel.selection();
    const sendNow = () => {
      disarm();
      sending.current.add(key);
      setPlacing((keys) => new Set(keys).add(key));
      const freeAtMs = Date.now() + LATE_TAP_MS;
      const free = () => {
        sending.current.delete(key);
        setPlacing((keys) => without(keys, key));
      };
      void send(bet, roundNo).finally(() => setTimeout(free, Math.max(0, freeAtMs - Date.now())));
    };
    if (isLast) {
      sendNow();
      return;
    }
    setArmed((keys) => new Set(keys).add(key));
    // A phone that slept meanwhile would bet on a round that is over.
    const sendInTime = () => (getServerNowMs() > parseClock(closesAt) ? disarm() : sendNow());
    waiting.set(key, setTimeout(sendInTime, ARM_WINDOW_MS));
  });

  const holds = useCallback(
    (keys: ReadonlySet<string>) => (slug: string, side: TradeSide) =>
      roundNo !== null && keys.has(betKey(roundNo, slug, side)),
    [roundNo],
  );
  return useMemo(
    () => ({
      arm,
      armWindowMs: ARM_WINDOW_MS,
      isArmed: holds(armed),
      isPlacing: holds(placing),
      betFor: (round, slug, side) => (round === null ? null : (ledger[betKey(round, slug, side)] ?? null)),
    }),
    [arm, holds, armed, placing, ledger],
  );
}

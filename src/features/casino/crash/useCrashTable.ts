/*
 * Joins the server's round, its clock and the drawn flight into the one state that the crash
 * screen shows. The round data give a phase, the phase feeds the clock and the flight, and the
 * flight then overrules the phase to make the status. Betting, reveal, result and balance all
 * follow from that status and from which rounds have flown. A result that has arrived is held back
 * until its flight is over.
 */
import { useState } from 'react';

import { invalidateCasinoMyRounds, invalidateWalletQueries } from '@/api/invalidation';
import { crashWinnerForSlug } from '@/market/betCodes';
import type { DisplayMarket } from '@/market/types';

import { useOneTapBet } from '../bets/useOneTapBet';
import { pastResults, useRoundReveal } from '../rounds/reveal';
import { isAtLeast, type RoundStatus } from '../rounds/roundClock';
import { useCasinoRound } from '../rounds/useCasinoRound';
import { useRoundPhase } from '../rounds/useRoundPhase';
import { useTableClock } from '../rounds/useTableClock';
import { useTableResult } from '../rounds/useTableResult';
import { useTableBalance } from '../table/useTableBalance';
import { useTableStake } from '../table/useTableStake';
import { CRASH_ROUNDS } from './crashRound';
import { useCrashFlight } from './useCrashFlight';

const GAME = 'crash';

/** What the screen of this game lives on. Its flights, and not the clock alone, decide when a round is over. */
export function useCrashTable() {
  const round = useCasinoRound(GAME, CRASH_ROUNDS);
  const { meta, timing, markets, intervalSeconds } = round;
  const currentRound = meta?.currentRound ?? null;
  const roundNo = currentRound?.roundNo ?? null;
  const phase = useRoundPhase(meta, timing);
  const rollsAt = timing?.rollsAt ?? null;
  const clock = useTableClock({ currentRound, rollsAt, status: phase, intervalSeconds });
  const flight = useCrashFlight(meta, timing, phase, clock.intervalMode);
  const { flightRound, pause, hasFlown } = flight;

  const inFlight = flightRound !== null;
  // Also over when the phase still says rolling but this round's flight has already ended.
  const isOver = pause !== null || (phase === 'rolling' && hasFlown(roundNo));
  // The order matters: a flight of round 7 that lasts into the open phase of round 8 still reads
  // as rolling, which keeps betting shut until it ends.
  const status: RoundStatus = inFlight ? 'rolling' : isOver ? 'closed' : phase;
  const intervalMode = !inFlight && (isOver || (clock.intervalMode && status === 'closed'));
  const bettingOpen = status === 'open' && !intervalMode;

  // Remembers the market last seen while open, so that a flight or pause keeps showing it after
  // the round data have moved on. Setting state while rendering ends after one more pass, as long
  // as the first market remains the same object between renders.
  const [openMarket, setOpenMarket] = useState<DisplayMarket | null>(null);
  const first = markets[0] ?? null;
  if (phase === 'open' && first && first !== openMarket) setOpenMarket(first);
  const market = inFlight || pause ? (openMarket ?? first) : first;

  const bet = useOneTapBet({
    roundNo,
    closesAt: currentRound?.closesAt ?? null,
    // A placed bet changes both the player's rounds and the wallet, so both are fetched again.
    onPlaced: () => {
      invalidateCasinoMyRounds();
      invalidateWalletQueries();
    },
  });

  const reveal = useRoundReveal(meta, status);
  // Null until the revealed round has flown, so the screen can't give the crash point away early.
  const told = reveal && hasFlown(reveal.roundNo) ? reveal : null;
  // The newest known result, with the reveal first; it fills the interval between rounds.
  const newest = reveal ?? meta?.lastRound ?? meta?.recent[0] ?? null;
  const shownRound = () => {
    if (inFlight) return flightRound;
    if (pause) return pause.roundNo;
    return intervalMode ? (newest?.roundNo ?? roundNo) : roundNo;
  };
  const shownMultiplier = () => {
    if (inFlight) return flight.flightMultiplier;
    if (pause) return pause.multiplier;
    return intervalMode ? (newest?.crashMultiplier ?? null) : null;
  };
  const awaited = status === 'rolling' || intervalMode || reveal !== null;
  // True while a result is awaited or known but not yet shown. The result and the balance both get
  // it, so they stay in step. A pause ends it at once.
  const isUntold = pause === null && awaited && told === null;
  const result = useTableResult({
    game: GAME,
    // A trade is over with its flight, whenever it is paid.
    roundNo: flightRound ?? (hasFlown(roundNo) ? null : roundNo),
    isUntold,
    reveal: told,
    winnerFor: (slug) => (told ? crashWinnerForSlug(slug, told.crashMultiplier) : null),
  });
  const stake = useTableStake();
  const { balanceMinor, walletText } = useTableBalance(isUntold);
  // The longest flight leaves 3.5 seconds of the interval free: 10 seconds give 6500 ms, and 4
  // seconds would give 500, raised to 1000. While a round flies, the past list leaves out that
  // round and later ones. A pause of 7 seconds reads 00:07.
  return {
    round,
    meta,
    status,
    roundNo: shownRound(),
    inFlight,
    intervalMode,
    clockLabel: pause ? `00:${String(pause.seconds).padStart(2, '0')}` : inFlight ? '' : clock.clockLabel,
    progress: pause ? pause.progress : inFlight ? null : clock.progress,
    multiplier: shownMultiplier(),
    longestFlightMs: Math.max(1000, intervalSeconds * 1000 - 3500),
    onCrash: flight.onCrash,
    market,
    told,
    result,
    past: pastResults(meta?.recent ?? [], roundNo).filter((one) => !isAtLeast(one.roundNo, flightRound)),
    stake,
    walletText,
    betting: { bettingOpen, stake: stake.stake, bet, investedCosts: result.invested.costs, balanceMinor },
  };
}

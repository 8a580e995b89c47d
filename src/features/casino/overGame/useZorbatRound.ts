import { useEffect, useRef } from 'react';

import { casinoApi } from '@/api/casino';
import { useAppDispatch } from '@/core/store/hooks';
import { useStableCallback } from '@/core/useStableCallback';
import { useCasinoLiveSignal } from '@/realtime/casinoChannel';

import { type CasinoRoundBundle, useCasinoRound } from '../rounds/useCasinoRound';
import { zbPushNeedsMarkets } from './overPhase';
import { overTiming, parseZorbatMetadata, retainableOver, type ZorbatMetadata } from './zorbatDocument';

export const OVER_GAME = 'zorbat';
/** While the news comes by itself, and while it doesn't. */
const [CALM_POLL_MS, POLL_MS] = [30_000, 4000];
/** New markets are listed a little after the news of their over. */
const MARKETS_MS = 1200;

const OVERS: CasinoRoundBundle<ZorbatMetadata> = {
  parse: parseZorbatMetadata,
  timing: overTiming,
  retainable: retainableOver,
  chaseRounds: false,
  chaseOpenMarkets: true,
};

/** The overs of a match; without one the list of all matches. */
export function useZorbatRound(matchId: string | null) {
  const dispatch = useAppDispatch();
  const { signal, live } = useCasinoLiveSignal(matchId ? `${OVER_GAME}-${matchId}` : OVER_GAME);
  const pollMs = live ? CALM_POLL_MS : POLL_MS;
  const round = useCasinoRound(OVER_GAME, OVERS, { pollMs, match: matchId });

  // The answer to another request may have brought them by then, as after a sleep; or, asked for earlier, it has put the
  // over before back in place of the news.
  const fetchMarkets = useStableCallback(() => {
    const told = signal?.doc ? parseZorbatMetadata(signal.doc)?.currentRound : null;
    if (round.markets.length === 0 || told?.roundNo !== round.meta?.currentRound?.roundNo) round.refetch();
  });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hear = useStableCallback(() => {
    if (!signal) return;
    const table = matchId ? { game: OVER_GAME, match: matchId } : OVER_GAME;
    let needsMore = true;
    if (signal.doc) {
      const { doc } = signal;
      dispatch(
        casinoApi.util.updateQueryData('getCasinoRound', table, ({ data }) => {
          needsMore = matchId !== null && zbPushNeedsMarkets(data.metadata, doc);
          data.metadata = doc;
        }),
      );
    }
    if (!needsMore) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(signal.doc ? fetchMarkets : round.refetch, MARKETS_MS);
  });
  useEffect(() => hear(), [hear, signal]);
  useEffect(() => () => clearTimeout(timer.current), []);
  return round;
}

import { useCallback, useEffect, useMemo, useState } from 'react';

import { type CasinoRoundMarket, casinoApi } from '@/api/casino';
import { usePublicRead } from '@/api/useSignedInRead';
import { getServerNowMs, useClockAheadMs } from '@/core/serversTime';
import { mapActiveMarketRow } from '@/market/mappers';
import { isRetailListedMarketStatus } from '@/market/marketStatus';
import type { DisplayMarket } from '@/market/types';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';

import { chaseOpen } from './chase';
import { awaitingPreviousResult, parseClock, type RoundTiming } from './roundClock';
import type { CasinoGameMetadata, RoundTimes } from './roundDocument';
import { useTimeAt } from './useTimeAt';
import { useRoundRefresh } from './useRoundRefresh';

type AnyMetadata = Pick<
  CasinoGameMetadata,
  'game' | 'questions' | 'roundSeconds' | 'bettingSeconds' | 'intervalSeconds'
> & { currentRound: RoundTimes | null; lastRound: Pick<RoundTimes, 'roundNo'> | null };

/** How a game's round is read and kept. One constant for each game. */
export interface CasinoRoundBundle<Meta extends AnyMetadata> {
  parse: (document: unknown) => Meta | null;
  timing: (meta: Meta | null, nowMs: number) => RoundTiming | null;
  retainable: (held: Meta | null, nowMs: number) => Meta | null;
  /** The last round's markets stay, marked as stale, until the new one's are there. */
  holdStaleMarkets?: boolean;
  /** Looks for results and new rounds around their time; without it only the poll brings them. */
  chaseRounds?: boolean;
  /** Looks for a round's markets when it opens. */
  chaseOpenMarkets?: boolean;
}

export interface CasinoRoundState<Meta> {
  meta: Meta | null;
  timing: RoundTiming | null;
  /** In the order of the round's questions. */
  markets: readonly DisplayMarket[];
  /** They are those of the round before, and take no bets. */
  marketsStale: boolean;
  loading: boolean;
  /** Also while there is something to show. */
  fetching: boolean;
  error: Error | null;
  refetch: () => void;
  intervalSeconds: number;
}

const NO_MARKETS: readonly DisplayMarket[] = [];

/** How often the round is asked for in any case. */
export function roundBackstopMs(
  meta: Partial<Record<'roundSeconds' | 'bettingSeconds' | 'intervalSeconds', unknown>> | null,
) {
  const seconds = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : 0);
  const [round, betting] = [seconds(meta?.roundSeconds), seconds(meta?.bettingSeconds)];
  if (round > 0) return round * 1000;
  return betting > 0 ? (betting + seconds(meta?.intervalSeconds)) * 1000 : 0;
}

/** The markets on which one can bet in the current round. */
export function roundMarkets(
  meta: Pick<AnyMetadata, 'currentRound' | 'questions'> | null,
  rows: readonly CasinoRoundMarket[] | undefined,
): readonly DisplayMarket[] {
  const opensAtMs = parseClock(meta?.currentRound?.opensAt);
  const slugs = meta?.questions.map(({ slug }) => slug) ?? [];
  const place = ({ categorySlug }: DisplayMarket) =>
    categorySlug && slugs.includes(categorySlug) ? slugs.indexOf(categorySlug) : slugs.length;
  const markets = (rows ?? [])
    .filter((row) => isRetailListedMarketStatus(row.status) && parseClock(row.opensAt) === opensAtMs)
    .map(mapActiveMarketRow);
  return markets.length === 0 ? NO_MARKETS : markets.sort((one, two) => place(one) - place(two));
}

const TICK_MS = 1000;
/** An answer this long after the close still tells of that round: the game pauses, and there is none to look for. */
const PAUSED_AFTER_MS = 30_000;

/** The time, which goes on only while somebody waits for it. */
function useTicks(isTicking: boolean): number {
  const [nowMs, setNowMs] = useState(getServerNowMs);
  useEffect(() => {
    if (!isTicking) return undefined;
    const timer = setInterval(() => setNowMs(getServerNowMs()), TICK_MS);
    return () => clearInterval(timer);
  }, [isTicking]);
  return nowMs;
}

/** A game's current round, kept fresh while its screen is in front. */
export function useCasinoRound<Meta extends AnyMetadata>(
  game: string,
  bundle: CasinoRoundBundle<Meta>,
  { pollMs = 0, match = null }: { pollMs?: number; match?: string | null } = {},
): CasinoRoundState<Meta> {
  const { parse, timing: timingOf, retainable, holdStaleMarkets = false, chaseRounds = true } = bundle;
  const { chaseOpenMarkets = chaseRounds } = bundle;
  const focused = useOptionalIsFocused();
  const [backstopMs, setBackstopMs] = useState(0);
  const pollingInterval = focused ? (pollMs > 0 ? pollMs : backstopMs) : 0;
  const table = useMemo(() => (match ? { game, match } : game), [game, match]);
  const answer = usePublicRead(casinoApi.endpoints.getCasinoRound, table, {
    refetchOnMountOrArgChange: true,
    pollingInterval,
  });
  const { data, loading, fetching, error, refetch: ask, fulfilledTimeStamp = 0 } = answer;
  const refetch = useCallback(() => void ask(), [ask]);

  const fresh = useMemo(() => {
    const read = parse(data?.data.metadata);
    return read?.game === game ? read : null;
  }, [data, parse, game]);
  const [held, setHeld] = useState<{ meta: Meta; markets: readonly DisplayMarket[] } | null>(null);
  const nowMs = useTicks(fresh === null && held !== null);
  const meta = fresh ?? retainable(held?.meta ?? null, nowMs);
  const markets = useMemo(() => roundMarkets(meta, data?.data.markets), [meta, data]);
  if (meta && markets.length > 0 && (held?.meta !== meta || held.markets !== markets)) {
    setHeld({ meta, markets });
  }

  // Without a round the last pace goes on: only an answer can bring the next one.
  const freshBackstopMs = roundBackstopMs(meta);
  if (freshBackstopMs > 0 && freshBackstopMs !== backstopMs) setBackstopMs(freshBackstopMs);

  // A round that was told of before it opened has a clock of its own from then on.
  const readAtMs = useTimeAt(meta, parseClock(meta?.currentRound?.opensAt));
  const timing = useMemo(() => {
    const read = timingOf(meta, readAtMs);
    // The result of a round before doesn't end the wait for this one's.
    return read && meta && awaitingPreviousResult(meta, readAtMs) ? { ...read, hasResult: false } : read;
  }, [timingOf, meta, readAtMs]);

  const roundNo = meta?.currentRound?.roundNo;
  const closesAtMs = parseClock(meta?.currentRound?.closesAt);
  const answeredAtMs = fulfilledTimeStamp - useClockAheadMs();
  const isPaused = answeredAtMs - closesAtMs > PAUSED_AFTER_MS;
  useRoundRefresh(chaseRounds && !isPaused ? meta : null, readAtMs, focused, refetch);
  const opensAtMs = parseClock(timing?.opensAt);
  const lacksMarkets = chaseOpenMarkets && focused && !isPaused && markets.length === 0;
  useEffect(() => {
    if (!lacksMarkets || Number.isNaN(opensAtMs)) return undefined;
    if (!chaseRounds && !(getServerNowMs() < closesAtMs)) return undefined;
    return chaseOpen(opensAtMs, refetch);
  }, [lacksMarkets, chaseRounds, opensAtMs, closesAtMs, roundNo, refetch]);

  const marketsStale = holdStaleMarkets && meta !== null && markets.length === 0 && held !== null;
  const isRetained = meta !== null && meta !== fresh;
  const shown = markets.length === 0 && (marketsStale || isRetained) ? held?.markets : markets;
  return {
    meta,
    timing,
    markets: shown ?? NO_MARKETS,
    marketsStale,
    loading,
    fetching,
    error,
    refetch,
    intervalSeconds: meta?.intervalSeconds ?? 5,
  };
}

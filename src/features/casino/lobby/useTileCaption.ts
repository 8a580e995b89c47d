/*
 * Chooses the one line of text a lobby tile shows for its game. The round's status, worked out
 * from the lobby entry and a time-driven clock, decides between a closing countdown, a rolling
 * text for the game and a general status text. The slug 'zorbat' goes its own way through
 * overGameCaption, which also needs the time until the next match.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useClockAheadMs } from '@/core/serversTime';
import type { TextKey } from '@/i18n/types';
import type { CasinoGame } from '@/market/identity';
import { useCountdown } from '@/ui/badges/useCountdown';

import { overGameCaption } from '../overGame/caption';
import { zbClosesOnOverEnd } from '../overGame/lobbyRow';
import { parseClock, roundTiming, type RoundStatus } from '../rounds/roundClock';
import { useRoundPhase } from '../rounds/useRoundPhase';
import { useTimeAt } from '../rounds/useTimeAt';
import type { CasinoLobbyEntry } from './lobbyEntry';

/**
 * The satisfies check makes a newly added RoundStatus fail to compile until it has a text here;
 * 'open' is left out because it shows the countdown.
 */
const STATUS_TEXTS = {
  closed: 'casino.bettingClosed',
  rolling: 'casino.rolling',
  locked: 'casino.clockOffTitle',
  idle: 'casino.noRoundTitle',
} satisfies Record<Exclude<RoundStatus, 'open'>, TextKey>;

const ROLLING_TEXTS: Partial<Record<CasinoGame['slug'], TextKey>> = {
  flush: 'casino.dealing',
  crash: 'casino.crashFlying',
  wheel: 'casino.wheelSpinning',
  chicken: 'casino.chickenRunning',
};

function usePhase(entry: CasinoLobbyEntry): RoundStatus {
  const nowMs = useTimeAt(entry, parseClock(entry.currentRound?.opensAt));
  return useRoundPhase(
    entry,
    useMemo(() => roundTiming(entry, nowMs), [entry, nowMs]),
  );
}

/** What a game's tile says of its round. */
export function useTileCaption({ slug }: CasinoGame, entry: CasinoLobbyEntry) {
  const { t } = useTranslation();
  const phase = usePhase(entry);
  const clockAheadMs = useClockAheadMs();
  const { clockLabel: clock } = useCountdown(entry.currentRound?.closesAt, clockAheadMs);
  // Null while a round exists, so the next match is counted down only when there is none.
  const start = useCountdown(entry.currentRound ? null : entry.nextMatch?.startsAt, clockAheadMs);
  const timeLeft = phase === 'open' ? t('casino.timeLeft', { clock }) : null;

  const statusText = () => {
    if (slug === 'zorbat') {
      // Works back from the countdown to the present: a start at 1,000,000 ms with 40 seconds left
      // gives 960,000 ms.
      const nowMs = parseClock(entry.nextMatch?.startsAt) - start.seconds * 1000;
      return overGameCaption(entry, timeLeft, nowMs, t);
    }
    if (phase === 'open') return timeLeft ?? '';
    // A rolling game missing from ROLLING_TEXTS falls back to the general rolling text.
    return t((phase === 'rolling' && ROLLING_TEXTS[slug]) || STATUS_TEXTS[phase]);
  };
  const countsDown = phase === 'open' && !(slug === 'zorbat' && zbClosesOnOverEnd(entry.currentRound));
  return countsDown ? t('casino.closesIn', { clock }) : statusText();
}

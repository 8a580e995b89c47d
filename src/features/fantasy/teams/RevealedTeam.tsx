/*
 * Gathers what is needed to draw another entry's team and hands it to a render function, or shows
 * a loading, error or blocked state instead. Access comes first: it yields the contest, both
 * entries, the match id and the poll interval, and the last two then drive the squad request. The
 * children run once all parts are there, so they need no null checks.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import type { FantasyContestDetail, FantasyEntry } from '../data/entries';
import type { FantasyPlayer, FantasySquad } from '../data/players';
import { useFantasyMatchPlayers } from '../data/reads';
import type { FantasyEntryTeam } from '../data/teamRules';
import { FantasyListState } from '../kit/FantasyListState';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';
import { BLOCKED_COPY, useContestTeamAccess } from './useContestTeamAccess';

export interface EntryAddress {
  contestNo: string;
  entryNo: string;
  /** Null where the contest has to tell. */
  cricketMatchId: string | null;
}

export interface ShownTeam {
  detail: FantasyContestDetail;
  /** The user's own entry, the best of them. */
  mine: FantasyEntry;
  team: FantasyEntryTeam;
  squad: FantasySquad;
  sideOrder: string[];
  matchId: string;
}

/**
 * One shared array, so that the side order hook gets the same reference on every render while the
 * squad is missing.
 */
const NO_PLAYERS: FantasyPlayer[] = [];

/** Another entry's team with all that it takes to show it, or why it isn't shown. */
export function RevealedTeam({
  contestNo,
  entryNo,
  cricketMatchId,
  children,
}: EntryAddress & { children: (shown: ShownTeam) => ReactNode }) {
  const { t } = useTranslation();
  const access = useContestTeamAccess(contestNo, cricketMatchId, entryNo);
  const { contest, detail, pollMs, matchId, mine, theirs, blocked } = access;
  const { squad, error: squadError } = useFantasyMatchPlayers(matchId, { pollMs });
  const sideOrder = useFantasySideOrder(matchId, squad?.players ?? NO_PLAYERS);
  const { team } = theirs;
  const shown =
    detail && mine && team && squad && matchId ? { detail, mine, team, squad, sideOrder, matchId } : null;

  // Without the contest no other error counts. A failed refresh stays quiet while the team can
  // still be shown, and the squad's error matters only as long as there is no squad.
  function failure() {
    if (!detail) return contest.error;
    if (blocked || shown) return null;
    return theirs.error ?? (squad ? null : squadError);
  }
  const error = failure();
  // With blocked null the hidden copy is looked up all the same, but empty is then false.
  const copy = BLOCKED_COPY[blocked ?? 'hidden'];
  return (
    <FantasyListState
      loading={!shown && !blocked && !error}
      error={error}
      empty={blocked !== null}
      emptyTitle={t(copy.title)}
      emptyBody={t(copy.body)}
    >
      {shown && children(shown)}
    </FantasyListState>
  );
}

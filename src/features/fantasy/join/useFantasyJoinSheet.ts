import { useMemo, useState } from 'react';

import { useWallet } from '@/api/useWallet';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { onSignOut } from '@/core/session';
import type { FantasyJoinRequest } from '@/core/store/ui';
import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { useTerms } from '@/ui/sheets/terms';

import type { FantasyContest } from '../data/contests';
import {
  entriesLeft,
  type FantasyEntry,
  type FantasyJoinQuote,
  joinableTeams,
  joinQuote,
  walletBalanceMinor,
} from '../data/entries';
import { isFantasyMatchLocked } from '../data/matchState';
import type { FantasyPlayer } from '../data/players';
import { useFantasyContest, useFantasyMatchPlayers, useFantasyMatchTeams } from '../data/reads';
import { buildTeamView, type FantasyTeam, type FantasyTeamView } from '../data/teamRules';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';
import { isJoinable } from './useFantasyJoinEntry';
import { type JoinRunResult, useJoinFantasyTeams } from './useJoinFantasyTeams';

export interface JoinSummary extends JoinRunResult {
  /** How many teams were to be joined. */
  attempted: number;
}

export interface JoinRow {
  team: FantasyTeam;
  joined: boolean;
  /** Null until the squad is there. */
  view: FantasyTeamView | null;
}

export type JoinPhase = 'loading' | 'error' | 'choose' | 'running' | 'done';

const NO_ENTRIES: FantasyEntry[] = [];
const NO_PLAYERS: FantasyPlayer[] = [];

function useJoinRows({ cricketMatchId }: FantasyJoinRequest, entries: readonly FantasyEntry[]) {
  const { teams, loading, error } = useFantasyMatchTeams(cricketMatchId);
  const { squad } = useFantasyMatchPlayers(cricketMatchId);
  const sideOrder = useFantasySideOrder(cricketMatchId, squad?.players ?? NO_PLAYERS);
  const rows = useMemo((): JoinRow[] => {
    const pool = squad && new Map(squad.players.map((player) => [player.pid, player]));
    return joinableTeams(teams, entries).map((row) => ({
      ...row,
      view: pool && buildTeamView(row.team, pool, sideOrder),
    }));
  }, [teams, entries, squad, sideOrder]);
  return { rows, sideOrder, loading, error };
}

/** Which of the open teams are ticked; never more than there may be entries. */
function useChoice(preselected: string | null, open: readonly string[], left: number, isPaying: boolean) {
  const [chosen, setChosen] = useState<readonly string[]>(preselected ? [preselected] : []);
  const [touched, setTouched] = useState(preselected !== null);
  const [only] = open;
  // Who looks after a team that is being paid means no other one.
  if (!touched && isPaying) setTouched(true);
  // Who has one team means that one.
  else if (!touched && only && open.length === 1 && left >= 1) {
    setChosen([only]);
    setTouched(true);
  }
  // Others may have taken places since: what isn't ticked any more must not come back by itself.
  const selected = chosen.filter((teamNo) => open.includes(teamNo)).slice(0, left);
  const toggle = (teamNo: string) => {
    setTouched(true);
    if (selected.includes(teamNo)) setChosen(selected.filter((one) => one !== teamNo));
    else if (left <= 1) setChosen([teamNo]);
    else if (selected.length < left) setChosen([...selected, teamNo]);
  };
  return { selected, toggle };
}

/** What the wallet says of a price. */
function useQuote(contest: FantasyContest | null, count: number): FantasyJoinQuote | null {
  const { wallets, loading, error } = useWallet();
  const isKnown = wallets.length > 0 || (!loading && !error);
  if (!contest) return null;
  return joinQuote({
    feeMinor: contest.entryFeeMinor,
    count,
    balanceMinor: walletBalanceMinor(wallets, isKnown),
  });
}

interface Order {
  quote: FantasyJoinQuote | null;
  selected: string[];
}

/**
 * By contest, what was agreed to when Join was pressed: while it is paid, those teams count as joined already. A sheet that
 * is opened meanwhile shows it, too.
 */
const orders = createModuleStore<ReadonlyMap<string, Order>>(new Map());
onSignOut(() => orders.set(new Map()));

function holdOrder(contestNo: string, order: Order | null) {
  const others = [...orders.get()].filter(([no]) => no !== contestNo);
  orders.set(new Map(order ? [...others, [contestNo, order]] : others));
}

/** One request to join a contest, from the choice of teams to what became of them. */
export function useFantasyJoinSheet(request: FantasyJoinRequest) {
  const contestRead = useFantasyContest(request.contestNo);
  const terms = useTerms(contestRead);
  const { detail } = contestRead;
  const contest = detail?.contest ?? null;
  const entries = detail?.myEntries ?? NO_ENTRIES;
  const hasClosed = useDeadlinePassed(contest?.lineupLockAt ?? detail?.match?.lineupLockAt);
  const locked = isFantasyMatchLocked(detail?.match) || hasClosed;
  const left = contest ? entriesLeft({ ...contest, entries }) : 0;

  const { rows, sideOrder, ...teams } = useJoinRows(request, entries);
  const open = rows.filter(({ joined }) => !joined).map(({ team }) => team.teamNo);
  const order = useModuleStore(orders).get(request.contestNo);
  const isPaying = order !== undefined || entries.some(({ status }) => status === 'pending_payment');
  const choice = useChoice(request.teamNo, open, left, isPaying);
  const quote = useQuote(contest, choice.selected.length);

  const { run, reset, progress, isRunning } = useJoinFantasyTeams(request);
  const [summary, setSummary] = useState<JoinSummary | null>(null);

  const join = async (): Promise<JoinSummary | null> => {
    if (isRunning) return null;
    const { selected } = choice;
    setSummary(null);
    holdOrder(request.contestNo, { quote, selected });
    const result = await run(selected);
    if (!result) return null; // signed out, and all is forgotten
    const told = { ...result, attempted: selected.length };
    holdOrder(request.contestNo, null);
    setSummary(told);
    return told;
  };
  const retry = () => {
    setSummary(null);
    reset();
  };

  /** What the choice can't do without, and still lacks. */
  const missing = contest ? teams : contestRead;
  function phaseNow(): JoinPhase {
    if (isRunning) return 'running';
    if (summary) return 'done';
    if (contest && rows.length > 0) return 'choose';
    if (missing.loading) return 'loading';
    return missing.error || !contest ? 'error' : 'choose';
  }
  return {
    phase: phaseNow(),
    contest,
    terms,
    failure: missing.error,
    locked,
    calledOff: detail?.match?.matchStatus === 'cancelled',
    joinable: contest !== null && isJoinable(contest, locked),
    rows,
    sideOrder,
    left,
    selected: order?.selected ?? choice.selected,
    toggle: choice.toggle,
    quote: order?.quote ?? quote,
    summary,
    progress,
    firstError: summary?.error ?? null,
    join,
    retry,
  };
}

export type JoinSheetState = ReturnType<typeof useFantasyJoinSheet>;

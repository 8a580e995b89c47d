/*
 * Gathers what the lobby of one match needs and hands it to FantasyLobbyView as plain props. The
 * match is put together from the lobby read and the home list; from it follow whether lineups are
 * locked and whether play is live, and from these how often the contests and the user's entries
 * are fetched again. That interval goes back into the reads through state, as it depends on what
 * they return. The parts that follow the match status by the clock, LobbyFrame and LobbyHead, read
 * it themselves, so that the screen needn't be drawn again for it.
 */
import { type ReactElement, type ReactNode, useEffect, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { useStableCallback } from '@/core/useStableCallback';
import { fantasyContestHref, fantasyTeamHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnReturn } from '@/navigation/useRefreshOnReturn';
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';

import { useEntryMoney } from '../contest/useEntryMoney';
import type { FantasyContest } from '../data/contests';
import { type FantasyMyEntry, joinedCountByContest } from '../data/entries';
import { fantasyScreenPollMs, isFantasyMatchOver, SETTLING_POLL_MS } from '../data/matchState';
import { fantasyMatchPhase, matchStatusLabel, useFantasyMatchStatus } from '../data/phases';
import {
  useFantasyContestTypes,
  useFantasyHomeMatches,
  useFantasyMatchContests,
  useFantasyMyEntries,
} from '../data/reads';
import { FantasyLiveScoreCard, FantasyLobbyMatchCard } from '../home/FantasyLobbyMatchCard';
import { useFantasyJoinEntry } from '../join/useFantasyJoinEntry';
import { type ScoredMatch, useFantasyScoreboard } from '../kit/useFantasyScoreboard';
import { FantasyLobbyTeams } from './FantasyLobbyTeams';
import { FantasyLobbyView } from './FantasyLobbyView';
import { type LobbyMatch, lobbyMatchOf } from './lobbyMatch';

/** A match's contests, and what the user has in them. */
export function FantasyLobbyScreen({ cricketMatchId }: { cricketMatchId: string }) {
  const rs = useRs();
  const { push } = useNavigationGuard();
  // Starts at 0 because the interval is worked out from the lobby that this very read returns; the
  // value found further down is used from the next render on.
  const [pollMs, setPollMs] = useState(0);
  const { matches } = useFantasyHomeMatches();
  const { types } = useFantasyContestTypes();
  const contests = useFantasyMatchContests(cricketMatchId, null, null, { pollMs });
  const { lobby } = contests;
  // The home list holds many matches, so this one is looked up by its id. It may be absent there,
  // in which case lobbyMatchOf gets undefined and has the lobby alone to go by.
  const match = useMemo(() => {
    const listed = matches.find((one) => one.cricketMatchId === cricketMatchId);
    return lobbyMatchOf(lobby, listed);
  }, [lobby, matches, cricketMatchId]);

  const lockPassed = useDeadlinePassed(match.lineupLockAt);
  // Any one of the three is enough: the flag that came with the match, the lock time passing while
  // the screen is open, or the end of the match. Between two fetches the flag can be behind the
  // clock.
  const locked = match.lineupsLocked === true || lockPassed || isFantasyMatchOver(match);
  const started = useDeadlinePassed(match.scheduledAt);
  const { matchStatus, startedAt } = match;
  // Without a scheduled time a match never counts as live here, whatever its status says.
  const live = match.scheduledAt !== '' && fantasyMatchPhase({ matchStatus, startedAt }, started) === 'live';
  // The locked worked out above replaces the lobby's own flag, so that the interval changes when
  // the lock time passes and not only with the next answer.
  const wantedPollMs = fantasyScreenPollMs({ ...lobby, lineupsLocked: locked });
  // Setting state while rendering makes React render this component again at once, before its
  // children. The comparison is what ends it: in the second pass both values are equal. Without it
  // the screen would loop.
  if (wantedPollMs !== pollMs) setPollMs(wantedPollMs);

  const { mine, ...entries } = useMatchEntries(cricketMatchId, live, pollMs, lobby.matchStatus);
  const joinedCounts = useMemo(() => joinedCountByContest(mine), [mine]);
  const entry = useFantasyJoinEntry(cricketMatchId, locked);
  const { start, canJoin, teamCount, teamsReady, refetchTeams } = entry;
  // Reaches the memoised entry cards as onOpen. A function that changed with each render would
  // make all of them draw again with every poll.
  const openContest = useStableCallback((contestNo: string) => {
    push(fantasyContestHref(contestNo, cricketMatchId));
  });
  // The join flow gets the contest together with a callback that opens that contest's page.
  const join = useStableCallback((contest: FantasyContest) =>
    start(contest, () => openContest(contest.contestNo)),
  );

  // Contests, entries and teams are separate reads, so each has to be asked. Pulling down and
  // coming back to the screen share this function.
  const refetchAll = () => {
    void contests.refetch();
    void entries.refetch();
    void refetchTeams();
  };
  const pull = useUserRefresh(contests.loading, refetchAll);
  useRefreshOnReturn(refetchAll, useOptionalIsFocused());
  // Null as long as the lobby has no live score. The memo keeps one object for the same score and
  // sides, so the scoreboard hook isn't given a new one with each render.
  const scored = useMemo<ScoredMatch | null>(
    () => (lobby.liveScore ? { ...match.sides, liveScore: lobby.liveScore } : null),
    [lobby.liveScore, match.sides],
  );
  const board = useFantasyScoreboard(scored);
  // A board can be there without live play. Then this is null, and the head still gets the board
  // by itself.
  const liveCard = board && live ? <FantasyLiveScoreCard board={board} /> : null;

  return (
    <LobbyFrame match={match} locked={locked}>
      <FantasyLobbyView
        header={
          match.sides.homeTeamName || !contests.loading ? (
            <LobbyHead match={match} board={board} liveCard={liveCard} />
          ) : (
            <SkeletonBlock height={rs(92)} borderRadius="lg" />
          )
        }
        headerSnug={liveCard !== null}
        contests={lobby.contests}
        types={types}
        contestsLoading={contests.loading}
        contestsError={contests.error}
        mine={mine}
        mineLoading={entries.loading}
        mineError={entries.error}
        teamCount={teamsReady ? teamCount : 0}
        teamsTab={<FantasyLobbyTeams cricketMatchId={cricketMatchId} locked={locked} />}
        joinedCounts={joinedCounts}
        canJoin={canJoin}
        onOpenContest={openContest}
        onJoin={join}
        onCreateTeam={() => push(fantasyTeamHref(cricketMatchId))}
        locked={locked}
        calledOff={matchStatus === 'cancelled'}
        live={live}
        {...pull}
      />
    </LobbyFrame>
  );
}

/** They wait for their prizes or their refund. */
const areUnsettled = (entries: readonly FantasyMyEntry[], matchStatus: string | undefined) =>
  isFantasyMatchOver({ matchStatus }) && entries.some(({ status }) => status === 'paid' || status === 'live');

/** The user's entries in a match. Their points follow the play, and an open payment its end. */
function useMatchEntries(
  cricketMatchId: string,
  live: boolean,
  lobbyPollMs: number,
  matchStatus: string | undefined,
) {
  // Apart from the lobby's interval, because entries needn't be fetched again whenever the
  // contests are.
  const [pollMs, setPollMs] = useState(0);
  // This read isn't told the match, so it brings entries of other matches too; the filter below
  // keeps those of this one.
  const { entries, loading, error, refetch } = useFantasyMyEntries({ pollMs });
  const mine = useMemo(
    () => entries.filter((entry) => entry.cricketMatchId === cricketMatchId),
    [entries, cricketMatchId],
  );
  // A payment can be open before the match begins, so it starts the polling even when nothing is
  // played.
  const hasOpen = mine.some(({ status }) => status === 'pending_payment');
  const whilePlayedMs = live || hasOpen ? lobbyPollMs : 0;
  // Settling goes first. With a lobby interval of 5000, one pending payment before the match gives
  // 5000 and none gives 0; once the match is over and an entry is still paid or live,
  // SETTLING_POLL_MS is used whatever the lobby's interval is.
  const wantedMs = areUnsettled(mine, matchStatus) ? SETTLING_POLL_MS : whilePlayedMs;
  // The same step as in the screen: set while rendering, and only on a difference, so that the
  // second pass comes to rest.
  if (wantedMs !== pollMs) setPollMs(wantedMs);
  useEntryMoney(mine, matchStatus);

  // A match that begins, ends or is called off changes every entry: ranks, prizes, refunds.
  useEffect(() => {
    // Nothing is fetched while the status is unknown. A refetch whose identity changed would run
    // this again as well, so it has to stay the same between renders.
    if (matchStatus) void refetch();
  }, [matchStatus, live, refetch]);
  return { mine, loading, error, refetch };
}

interface FrameProps {
  match: LobbyMatch;
  locked: boolean;
  children: ReactNode;
}

/** Counts down in the header, every second, without drawing the lobby again. */
function LobbyFrame({ match, locked, children }: FrameProps) {
  const { t } = useTranslation();
  // The hook's updates draw only this frame again. The children were made by FantasyLobbyScreen
  // and are the same element as before, so React passes over the lobby below.
  const status = useFantasyMatchStatus(match);
  // The title names the two sides only when both short names are known; otherwise it is the
  // general word for contests.
  const { homeShortName: home, awayShortName: away } = match.sides;
  const countdown = match.scheduledAt ? matchStatusLabel(status, t) : undefined;
  return (
    <StackSubScreen
      title={home && away ? t('fantasy.vs', { home, away }) : t('fantasy.contests')}
      subtitle={locked ? t('fantasy.lineupsLocked') : countdown}
      scroll={false}
    >
      {children}
    </StackSubScreen>
  );
}

interface HeadProps {
  match: LobbyMatch;
  board: ReturnType<typeof useFantasyScoreboard>;
  liveCard: ReactElement | null;
}

/**
 * Follows the match status on its own, as LobbyFrame does. The rest of the props, board and
 * liveCard, go to the card untouched.
 */
function LobbyHead({ match, ...score }: HeadProps) {
  const status = useFantasyMatchStatus(match);
  if (!match.sides.homeTeamName) return null; // nobody could say who plays
  // Without a scheduled time the status is withheld, as the countdown is in the frame's subtitle.
  return <FantasyLobbyMatchCard {...match} status={match.scheduledAt ? status : null} {...score} />;
}

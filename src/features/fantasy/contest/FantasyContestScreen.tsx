/*
 * Lays out one contest from what useContestPage tells: a header with a countdown, the tabs with
 * the summary on top, and the footer for joining. Until the detail is there, a loading or error
 * state takes the place of tabs and footer, while the header is already drawn. The callbacks turn
 * an entry number from the tabs into a link to a team or a comparison.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { useStableCallback } from '@/core/useStableCallback';
import { fantasyCompareHref, fantasyEntryTeamHref, fantasyPreviewHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useCountdown } from '@/ui/badges/useCountdown';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import type { FantasyContestDetail } from '../data/entries';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyContestFooter } from './FantasyContestFooter';
import { FantasyContestSummary } from './FantasyContestSummary';
import { FantasyContestTabs } from './FantasyContestTabs';
import { useContestPage } from './useContestPage';
import { useDownloadContestTeams } from './useDownloadContestTeams';

/**
 * The match may be unknown when the screen opens; the links below use the matchId that the page
 * gives back, not this one.
 */
interface Props {
  contestNo: string;
  cricketMatchId: string | null;
}

/** One contest: what can be won, who plays, and the way in. */
export function FantasyContestScreen({ contestNo, cricketMatchId }: Props) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const page = useContestPage(contestNo, cricketMatchId);
  const { detail, matchId, locked, started, players } = page;
  const { download, downloading } = useDownloadContestTeams();

  // The preview is opened by team number, so the entry is first looked up among the user's own. If
  // the entry, its team or the match isn't known, the tap does nothing.
  const openMine = useStableCallback((entryNo: string) => {
    const teamNo = detail?.myEntries.find((entry) => entry.entryNo === entryNo)?.teamNo;
    if (matchId && teamNo) push(fantasyPreviewHref(matchId, teamNo));
  });
  // Another user's entry is addressed by contest and entry number, so this link goes out even
  // while the match is null.
  const viewTeam = useStableCallback(
    (entryNo: string) => void push(fantasyEntryTeamHref(contestNo, entryNo, matchId)),
  );
  const compare = useStableCallback(
    (entryNo: string) => void push(fantasyCompareHref(contestNo, entryNo, matchId)),
  );

  // A missing or empty status counts as open. An open contest has no label until it locks, and the
  // lock goes before the status: 'full' reads as full while unlocked and as closed once locked.
  // Any other status reads as closed, locked or not.
  const closedLabel = () => {
    const status = detail?.contest.displayStatus || 'open';
    if (status === 'open' && !locked) return null;
    return t(status === 'full' && !locked ? 'fantasy.contestFull' : 'fantasy.contestClosed');
  };
  return (
    <ContestFrame contestNo={contestNo} contest={detail?.contest} locked={locked}>
      {detail ? (
        <>
          <FantasyContestTabs
            detail={detail}
            matchId={matchId}
            locked={locked}
            canSwap={!started}
            players={players}
            canView={detail.myEntries.some(({ status }) => status === 'paid')}
            downloading={downloading}
            onDownload={() => void download(contestNo)}
            onOpenMine={openMine}
            onViewTeam={viewTeam}
            onCompare={compare}
            summary={<FantasyContestSummary contest={detail.contest} statusLabel={closedLabel()} />}
          />
          <FantasyContestFooter detail={detail} matchId={matchId} locked={locked} />
        </>
      ) : (
        <Box padding="pageGutter">
          <FantasyListState loading={page.loading} error={page.error} />
        </Box>
      )}
    </ContestFrame>
  );
}

/**
 * The contest is undefined until the detail has come, so the header must do without it.
 */
interface FrameProps {
  contestNo: string;
  contest: FantasyContestDetail['contest'] | undefined;
  locked: boolean;
  children: ReactNode;
}

/** Apart from the page, since the time in its header moves every second. */
function ContestFrame({ contestNo, contest, locked, children }: FrameProps) {
  const { t } = useTranslation();
  // Counts down to the start of the match, or to the lock of the line-ups if no start is given.
  const { expired, verboseLabel } = useCountdown(contest?.scheduledAt || contest?.lineupLockAt);
  const { homeShortName: home, awayShortName: away } = contest ?? {};
  // The order matters: a locked contest says so even after the countdown has run out, and only an
  // unlocked one can read as live.
  const subtitle = () => {
    if (!contest) return ' '; // keeps the line's room
    if (locked) return t('fantasy.lineupsLocked');
    return expired ? t('fantasy.live') : verboseLabel;
  };
  // The two sides' names are used only if both are known; otherwise the contest's title stands
  // there, and before the detail has come, or if the title is empty, its number.
  return (
    <StackSubScreen
      scroll={false}
      title={home && away ? t('fantasy.vs', { home, away }) : contest?.title || contestNo}
      subtitle={subtitle()}
    >
      {children}
    </StackSubScreen>
  );
}

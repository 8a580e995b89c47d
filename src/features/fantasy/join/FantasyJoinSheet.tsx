/*
 * Draws the sheet for entering a contest, from the choice of teams to the outcome. One hook state
 * is made at the top and handed to body and footer, so both go by the same ticks, price and phase.
 * Join travels from the footer up to the sheet, which waits for the run and then closes with a
 * toast, leaves the outcome to the body, or tells it in a toast when the sheet has gone. The
 * footer is there only while teams are chosen or paid, as the outcome brings its own buttons.
 */
import { type Href, usePathname } from 'expo-router';
import { useTranslation } from 'react-i18next';

import { useIsUnsure } from '@/api/makeSure';
import { refetchFailed } from '@/api/refetchFailed';
import { usePaymentsConfig } from '@/api/useWallet';
import { useToast } from '@/core/show';
import type { FantasyJoinRequest } from '@/core/store/ui';
import { useWalletSheet } from '@/features/wallet/sheet/useWalletSheet';
import { fantasyContestHref, fantasyTeamHref } from '@/navigation/fantasyLinks';
import { useRs } from '@/theme/theme';
import { Button, type ButtonProps } from '@/ui/buttons/Button';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { Box, Text } from '@/ui/primitives';
import { SheetFooter } from '@/ui/sheets/SheetFooter';
import { SheetFrame } from '@/ui/sheets/SheetFrame';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { TermsFailure } from '@/ui/sheets/terms';

import { contestDisplayName, type FantasyContest, formatFantasyMinor } from '../data/contests';
import { fantasyFailureMessage } from '../data/failures';
import { fantasyApi } from '../data/fantasyApi';
import { FantasyLockBanner } from '../kit/FantasyLockBanner';
import { FantasyJoinResult, joinResultText } from './FantasyJoinResult';
import { FantasyJoinSummary } from './FantasyJoinSummary';
import { FantasyJoinTeamRow } from './FantasyJoinTeamRow';
import { type JoinSheetState, useFantasyJoinSheet } from './useFantasyJoinSheet';

interface Props {
  request: FantasyJoinRequest;
  onClose: () => void;
  /** A run goes on when its sheet is closed. */
  isOpen: () => boolean;
  /** Opens a screen, once for two taps. */
  push: (href: Href) => void;
}

/** Enters a contest with some of the user's teams: what it costs, what is missing, and what became of it. */
export function FantasyJoinSheet({ request, onClose, isOpen, push }: Props) {
  const { t } = useTranslation();
  const { show, showWithAction } = useToast();
  const sheet = useFantasyJoinSheet(request);
  const { phase, contest } = sheet;
  const { contestNo, cricketMatchId } = request;

  // The sheet closes first, or it would lie over the team screen. The contest's number goes along
  // in the link.
  const createTeam = () => {
    onClose();
    push(fantasyTeamHref(cricketMatchId, null, contestNo));
  };
  const join = async () => {
    const summary = await sheet.join();
    // Null means that a run was already going or that the user signed out during it, so there is
    // nothing to tell.
    if (!summary || !contest) return;
    if (summary.stoppedBy) {
      // Asked after the wait and not before: meanwhile the sheet may have been closed or opened
      // for another request.
      if (isOpen()) return; // it shows there
      // The error comes from the returned summary because `sheet` is still the one from the render
      // in which Join was pressed, and its firstError knows nothing of this run.
      const message = joinResultText(summary, summary.error, t);
      showWithAction({ message, kind: 'error', about: contestDisplayName(contest, t) });
      return;
    }
    // Also reached when the sheet was closed during the run. The host then ignores the call, and
    // the toast still tells of the success.
    onClose();
    const prize = formatFantasyMinor(contest.max?.prizePoolMinor);
    show(t('fantasy.joinSuccessToast', { contest: contestDisplayName(contest, t), prize }));
  };
  // The phase alone doesn't prove that there is a contest, since 'running' is decided before the
  // contest is looked at. The null check also lets TypeScript pass it to the footer.
  const isFooterShown = contest !== null && (phase === 'choose' || phase === 'running');
  return (
    <SheetFrame
      header={<SheetHeader title={t('fantasy.joinContest')} onClose={onClose} />}
      footer={
        isFooterShown ? (
          <Footer sheet={sheet} contest={contest} onCreateTeam={createTeam} onJoin={() => void join()} />
        ) : undefined
      }
    >
      <Body sheet={sheet} request={request} onCreateTeam={createTeam} onClose={onClose} push={push} />
    </SheetFrame>
  );
}

/**
 * Without isOpen, which only the end of a run needs to know.
 */
interface BodyProps extends Omit<Props, 'isOpen'> {
  sheet: JoinSheetState;
  onCreateTeam: () => void;
}

function Body({ sheet, request, onCreateTeam, onClose, push }: BodyProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const { phase, contest, failure, summary } = sheet;
  if (phase === 'loading') {
    return (
      <Box gap="space3" paddingTop="space4">
        <SkeletonBlock height={rs(72)} borderRadius="lg" />
        <SkeletonBlock height={rs(72)} borderRadius="lg" />
      </Box>
    );
  }
  // The failure is that of the contest, or of the teams once the contest is there. The button
  // repeats failed reads; the sheet's own retry would only clear the outcome of a run.
  if (phase === 'error') {
    return (
      <Box gap="space3" paddingTop="space4">
        <Text variant="body">{fantasyFailureMessage(failure, t)}</Text>
        <Button variant="secondary" title={t('fantasy.retry')} onPress={refetchFailed} />
      </Box>
    );
  }
  // Only a stopped run has a result to show. After a full success the phase is 'done' too, but the
  // choice stays in view while the sheet closes.
  if (phase === 'done' && summary?.stoppedBy)
    return <Result sheet={sheet} request={request} onClose={onClose} push={push} />;
  return contest && <Choice sheet={sheet} contest={contest} onCreateTeam={onCreateTeam} />;
}

function Result({ sheet, request, onClose, push }: Omit<BodyProps, 'onCreateTeam'>) {
  const pathname = usePathname();
  const { depositsEnabled } = usePaymentsConfig();
  const { openAddMoney } = useWalletSheet();
  const { contestNo, cricketMatchId } = request;
  // Retry sends nothing by itself: it clears the summary, the phase falls back to the choice, and
  // the user has to press Join again.
  const { summary, firstError, retry } = sheet;
  // The body has checked this already; here it tells TypeScript that the summary is there.
  if (!summary) return null;
  // For contest 5 the path "/fantasy/contest/5/x" splits into "5/x" and then "5", which matches.
  // On a path without that part the left side is undefined and never matches. The number is
  // encoded for the comparison because it is compared with a piece of a path.
  const isUnderneath =
    pathname.split('/fantasy/contest/')[1]?.split('/')[0] === encodeURIComponent(contestNo);
  return (
    <FantasyJoinResult
      summary={summary}
      total={summary.attempted}
      error={firstError}
      onViewContest={() => {
        onClose();
        // Where the contest already lies under the sheet, closing is enough; a push would stack
        // the same screen twice.
        if (!isUnderneath) push(fantasyContestHref(contestNo, cricketMatchId));
      }}
      onAddMoney={
        depositsEnabled
          ? () => {
              // Clears the refusal before the wallet opens, so that the choice is there on the way
              // back and its price is held against the new balance.
              retry();
              openAddMoney();
            }
          : null
      }
      onRetry={retry}
      onClose={onClose}
    />
  );
}

/**
 * The contest is passed beside the sheet state, where it may be null; here it can't be.
 */
interface ChoiceProps {
  sheet: JoinSheetState;
  contest: FantasyContest;
  onCreateTeam: () => void;
}

/**
 * Serves the choosing and the running phase alike. While an order is held, the ticks are those
 * agreed to when Join was pressed, even if entries change meanwhile. The button for a further team
 * counts on from the rows: with two teams it offers number 3.
 */
function Choice({ sheet, contest, onCreateTeam }: ChoiceProps) {
  const { t } = useTranslation();
  const { rows, selected, left, sideOrder, toggle, phase, joinable, locked, calledOff } = sheet;
  const isUnsure = useIsUnsure(fantasyApi.endpoints.joinFantasyContest.name);
  const prize = formatFantasyMinor(contest.max?.prizePoolMinor);
  const about = [t('fantasy.prizePool', { prize }), t('fantasy.spotsLeft', { left: contest.spotsLeft })];
  return (
    <Box gap="space3" paddingTop="space4">
      <Text variant="caption" color="textSecondary">
        {about.join(' · ')}
      </Text>
      {locked && <FantasyLockBanner calledOff={calledOff} />}
      {rows.length === 0 ? (
        <EmptyStateCard
          icon="trophy"
          title={t('fantasy.emptyTeams')}
          description={t('fantasy.emptyTeamsBody')}
        />
      ) : (
        <>
          <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
            <Text variant="bodyStrong" role="heading">
              {t('fantasy.selectTeams')}
            </Text>
            <Text variant="caption" color="textSecondary" fontVariant={['tabular-nums']}>
              {t('fantasy.teamsSelected', { count: selected.length, max: left })}
            </Text>
          </Box>
          {rows.map(({ team, joined, view }) => (
            <FantasyJoinTeamRow
              key={team.teamNo}
              label={team.label}
              view={view}
              sideOrder={sideOrder}
              selected={selected.includes(team.teamNo)}
              joined={joined}
              onToggle={() => {
                // The rows stay in place during a run, so the phase is checked here: a tick made
                // then would change the choice behind the order that is being paid.
                if (phase === 'choose') toggle(team.teamNo);
              }}
            />
          ))}
          {left === 0 && rows.every(({ joined }) => joined) && (
            <Text variant="caption">{t('fantasy.allTeamsJoined')}</Text>
          )}
          {joinable && phase === 'choose' && (
            <Button
              variant="secondary"
              icon="plus"
              title={t('fantasy.createTeamN', { n: rows.length + 1 })}
              onPress={onCreateTeam}
            />
          )}
        </>
      )}
      {phase === 'running' && (
        <Text variant="caption">
          {t(isUnsure ? 'fantasy.stillConfirmingBody' : 'fantasy.confirmingPaymentBody')}
        </Text>
      )}
    </Box>
  );
}

function Footer({ sheet, contest, onCreateTeam, onJoin }: ChoiceProps & { onJoin: () => void }) {
  const { t } = useTranslation();
  const { depositsEnabled } = usePaymentsConfig();
  const { openAddMoney } = useWalletSheet();
  const { phase, rows, quote, selected, joinable, terms } = sheet;

  // Finds the first thing that stands between the user and an entry; the order of the checks
  // decides which one is named. A short balance, for example, is not brought up before a team is
  // ticked.
  function nextStep(): Pick<ButtonProps, 'title' | 'onPress' | 'loading' | 'disabled'> {
    // Has no onPress, so a second tap has nothing to start.
    if (phase === 'running') return { title: t('fantasy.confirmingPayment'), loading: true };
    if (!joinable || !quote) return { title: t('fantasy.join'), disabled: true };
    // Must come before the check for ticks: without teams there are no ticks either, and the user
    // would be left with a disabled button instead of a way to make a team.
    if (rows.length === 0) return { title: t('fantasy.createTeamN', { n: 1 }), onPress: onCreateTeam };
    if (selected.length === 0) return { title: t('fantasy.selectTeams'), disabled: true };
    if (quote.enough) {
      const fee = formatFantasyMinor(quote.totalMinor);
      const title = quote.free ? t('fantasy.join') : t('fantasy.joinFee', { fee });
      // Joining waits until the terms are known, a free entry too.
      return { title, loading: !terms.isKnown, onPress: onJoin };
    }
    if (!depositsEnabled) return { title: t('fantasy.insufficientBalance'), disabled: true };
    const amount = formatFantasyMinor(quote.shortfallMinor);
    // Only opens the wallet. The ticks stay, and Join has to be pressed afterwards.
    return { title: t('fantasy.addToJoin', { amount }), onPress: openAddMoney };
  }
  // Below, the step is compared with onJoin by reference, so nextStep must hand over that very
  // function; wrapped in a new one, a failure of the terms would no longer replace the button. In
  // the other steps the failure stays hidden, as nothing is agreed to yet.
  const step = nextStep();
  return (
    <SheetFooter sticky={false}>
      <Box gap="space3">
        {rows.length > 0 && quote && (
          <FantasyJoinSummary quote={quote} feeMinor={contest.entryFeeMinor} count={selected.length} />
        )}
        {terms.failure && step.onPress === onJoin ? (
          <TermsFailure failure={terms.failure} retry={terms.retry} />
        ) : (
          <Button size="lg" {...step} />
        )}
      </Box>
    </SheetFooter>
  );
}

/*
 * Shows the lock banner once the contest is locked, and until then a button for joining it. The
 * button's title and its disabled state both come from the user's teams, their active entries and
 * the entries that are left. A press hands the contest to the join flow, which also serves a user
 * who has no team yet.
 */
import { useTranslation } from 'react-i18next';

import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { Button } from '@/ui/buttons/Button';
import { FooterBar } from '@/ui/frames/FooterBar';
import { Text } from '@/ui/primitives';

import { formatFantasyMinor } from '../data/contests';
import { activeEntries, entriesLeft, type FantasyContestDetail } from '../data/entries';
import { useFantasyJoinEntry } from '../join/useFantasyJoinEntry';
import { FantasyLockBanner } from '../kit/FantasyLockBanner';

interface Props {
  detail: FantasyContestDetail;
  matchId: string | null;
  locked: boolean;
}

/** The way into the contest, as long as there is one. */
export function FantasyContestFooter({ locked, ...join }: Props) {
  // A contest without a match counts as not called off.
  const calledOff = join.detail.match?.matchStatus === 'cancelled';
  return (
    <FooterBar>{locked ? <FantasyLockBanner calledOff={calledOff} /> : <JoinButton {...join} />}</FooterBar>
  );
}

const staysHere = () => {};

/**
 * A component of its own, so that the deadline and join hooks run only while the button is shown.
 */
function JoinButton({ detail: { contest, myEntries }, matchId }: Omit<Props, 'locked'>) {
  const { t } = useTranslation();
  const isClosed = useDeadlinePassed(contest.lineupLockAt);
  const { start, canJoin, teamCount, teamsReady } = useFantasyJoinEntry(matchId, isClosed);
  const { maxEntriesPerUser, spotsLeft, entryFeeMinor } = contest;
  const left = entriesLeft({ maxEntriesPerUser, spotsLeft, entries: myEntries });
  const isIn = activeEntries(myEntries).length > 0;
  // Until the teams are there, a count of 0 says nothing, and the user must not be told to create
  // one.
  const hasNoTeams = teamsReady && teamCount === 0;
  const isJoinable = canJoin(contest);

  // Having no team comes before all else. A user who is in reads that the team has joined if 0
  // entries are left, and otherwise that another can join; whoever isn't in sees the fee.
  const title = () => {
    if (hasNoTeams) return t('fantasy.createTeam');
    if (isIn) return t(left === 0 ? 'fantasy.teamJoined' : 'fantasy.joinAnother');
    return t('fantasy.joinFee', { fee: formatFantasyMinor(entryFeeMinor) });
  };
  // With 0 entries left the button is disabled, except for a user without teams, who can still
  // press it to create one. If the contest can't be joined at all, it is disabled for everyone and
  // the hint below is left out.
  return (
    <>
      <Button
        size="lg"
        title={title()}
        disabled={!isJoinable || (left === 0 && !hasNoTeams)}
        onPress={() => start(contest, staysHere)}
      />
      {isJoinable && hasNoTeams && (
        <Text variant="caption" textAlign="center">
          {t('fantasy.noTeams')}
        </Text>
      )}
    </>
  );
}

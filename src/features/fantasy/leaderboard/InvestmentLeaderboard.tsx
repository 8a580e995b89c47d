/*
 * Puts together the part above the list from what useStandings returned: header card, the user's
 * own standing, then the podium. It fetches nothing itself.
 */
import { useTranslation } from 'react-i18next';

import { Text } from '@/ui/primitives';

import type { FantasyInvestmentStanding } from '../data/investmentLeaderboards';
import { FantasyListState } from '../kit/FantasyListState';
import { HeaderCard } from './HeaderCard';
import { MyStanding } from './MyStanding';
import { Podium } from './Podium';
import type { useStandings } from './useStandings';

interface Props {
  standings: ReturnType<typeof useStandings>;
  spots: readonly FantasyInvestmentStanding[];
}

/** What stands above a leaderboard's list: what it is about, how the user does, and who leads. */
export function InvestmentLeaderboard({ standings, spots }: Props) {
  const { t } = useTranslation();
  const { view, loading, error } = standings;
  // An error counts only without a view, so older standings stay after a failed refetch. The
  // podium has its own check because rows can exist with no spots: ranks 4 and 5 alone fill no
  // step, and then neither it nor the "nobody yet" text appears.
  return (
    <FantasyListState loading={loading} error={!view && error}>
      {view && (
        <>
          <HeaderCard board={view.leaderboard} />
          <MyStanding me={view.me} board={view.leaderboard} />
          {view.rows.length === 0 && (
            <Text variant="body" color="textSecondary" textAlign="center" paddingVertical="space4">
              {t('fantasy.lbNobodyYet')}
            </Text>
          )}
          {spots.length > 0 && <Podium spots={spots} myId={view.me?.userId} />}
        </>
      )}
    </FantasyListState>
  );
}

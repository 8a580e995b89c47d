/*
 * Lets the user pick a leaderboard by its chip and read its ranks. The chosen id goes to
 * useStandings, and placePodium splits the rows that come back into spots, drawn above the list,
 * and below, which fills it. Pulling down and returning to the tab both refetch the boards and the
 * standings. The footer offers more as long as fewer rows are loaded than the total.
 */
import type { ListRenderItem } from '@shopify/flash-list';
import { useCallback, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useRefetchOnReturn } from '@/features/feed/useRefetchOnReturn';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';

import type { FantasyInvestmentStanding } from '../data/investmentLeaderboards';
import { useFantasyLeaderboards } from '../data/reads';
import { FantasyChip, FantasyChipRow } from '../kit/FantasyChip';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyTabScreen } from '../tabs/FantasyTabScreen';
import { InvestmentLeaderboard } from './InvestmentLeaderboard';
import { LoadMore } from './LoadMore';
import { placePodium } from './podium';
import { StandingRow } from './StandingRow';
import { useStandings } from './useStandings';

const NO_ROWS: FantasyInvestmentStanding[] = [];
const keyOf = ({ userId }: FantasyInvestmentStanding) => userId;

/** Who pays the most into a tournament's contests, and what that wins. */
export function FantasyLeaderboardTabScreen() {
  const { t } = useTranslation();
  const { leaderboards, loading, fetching, error, refetch } = useFantasyLeaderboards();
  const [chosenId, choose] = useState<string | null>(null);
  // Falls back to the first board before a choice, and also when a refetch no longer holds the
  // chosen one. It is undefined only while there are no boards at all.
  const chosen = leaderboards.find(({ id }) => id === chosenId) ?? leaderboards[0];
  const standings = useStandings(chosen?.id);
  const { view } = standings;
  const { spots, below } = useMemo(() => placePodium(view?.rows ?? NO_ROWS), [view?.rows]);
  const refresh = () => {
    void refetch();
    void standings.refetch();
  };
  const pull = useUserRefresh(fetching || standings.fetching, refresh);
  useRefetchOnReturn({ refetch: refresh }, 0); // the tab stays while the ranks move on

  const myId = view?.me?.userId;
  // The index counts within the list, not the ranks, so isFirst marks the card's top row even if
  // that person is fourth. A longer list changes which row is last, hence below.length among the
  // dependencies.
  const renderItem = useCallback<ListRenderItem<FantasyInvestmentStanding>>(
    ({ item, index }) => (
      <StandingRow
        row={item}
        mine={item.userId === myId}
        isFirst={index === 0}
        isLast={index === below.length - 1}
      />
    ),
    [myId, below.length],
  );
  // The error is passed on only while there are no boards, so a failed refetch doesn't replace
  // boards already on screen. Keying the board by its id remounts it on a switch, which closes an
  // opened prize breakup.
  return (
    <FantasyTabScreen
      title={t('fantasy.leaderboard')}
      refreshControl={<RefreshControl {...pull} />}
      list={{
        data: below,
        renderItem,
        keyExtractor: keyOf,
        ListFooterComponent:
          view && view.rows.length < view.total ? (
            <LoadMore loading={standings.fetching} onPress={standings.loadMore} />
          ) : null,
      }}
    >
      <FantasyListState
        loading={loading}
        error={leaderboards.length === 0 && error}
        empty={!chosen}
        emptyTitle={t('fantasy.lbEmptyTitle')}
        emptyBody={t('fantasy.lbEmptyBody')}
      >
        {leaderboards.length > 1 && (
          <FantasyChipRow toEdges>
            {leaderboards.map(({ id, tournamentName, title }) => (
              <FantasyChip
                key={id}
                label={tournamentName || title}
                active={id === chosen?.id}
                onPress={() => choose(id)}
              />
            ))}
          </FantasyChipRow>
        )}
        {chosen && <InvestmentLeaderboard key={chosen.id} standings={standings} spots={spots} />}
      </FantasyListState>
    </FantasyTabScreen>
  );
}

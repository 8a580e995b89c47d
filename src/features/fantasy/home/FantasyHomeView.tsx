/*
 * Lays out the fantasy home as one FeedList: the upcoming matches are its rows and the rest is its
 * header, so that it all scrolls together. The league picked in the chips is state here and
 * narrows the rows alone; the user's matches, the live count and the banners pass through
 * untouched. With no rows left, the list shows FantasyListState, which gets the loading flag and
 * the error.
 */
import { useCallback, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { FeedList } from '@/features/feed/FeedList';
import { useRs } from '@/theme/theme';
import type { TabListProps } from '@/ui/frames/TabScreen';
import { Box } from '@/ui/primitives';

import type { FantasyBanner } from '../data/banners';
import type { FantasyHomeMatch, FantasyMyMatch } from '../data/matches';
import { fantasyLeagues, filterByLeague } from '../data/phases';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyHomeMyMatches } from './FantasyHomeMyMatches';
import { FantasyLeagueChips } from './FantasyLeagueChips';
import { FantasyLiveRow } from './FantasyLiveRow';
import { FantasyPromoBanners } from './FantasyPromoBanners';
import { FantasySectionHeader } from './FantasySectionHeader';
import { FantasySportTabs } from './FantasySportTabs';
import { MatchRow } from './MatchRow';

interface Props {
  list: TabListProps;
  /** Those in play. */
  myMatches: readonly FantasyMyMatch[];
  /** How many matches are in play, whoever takes part. */
  liveCount: number;
  /**
   * Not yet narrowed to a league; the chips and the rows are both derived from it.
   */
  upcoming: readonly FantasyHomeMatch[];
  banners: readonly FantasyBanner[];
  /** Both of them only while there are no matches to show. */
  loading: boolean;
  error: unknown;
  onOpenMatch: (cricketMatchId: string) => void;
  onViewAllMyMatches: () => void;
  /**
   * Called from the live row, which shows only when myMatches is empty and liveCount is above 0.
   * With 3 in play, one of them the user's, the row of the user's matches stands there instead.
   */
  onViewLive: () => void;
}

/**
 * Outside the component, so that the list gets the same function on each render.
 */
const keyOf = ({ cricketMatchId }: FantasyHomeMatch) => cricketMatchId;

export function FantasyHomeView({
  list,
  myMatches,
  liveCount,
  upcoming,
  banners,
  loading,
  error,
  onOpenMatch,
  onViewAllMyMatches,
  onViewLive,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // The league last tapped, or null for all. It may name one that has left the list, so read
  // league below instead.
  const [chosen, setChosen] = useState<string | null>(null);
  // Taken from the matches before filtering, so that choosing one league doesn't remove the chips
  // of the others.
  const leagues = useMemo(() => fantasyLeagues(upcoming), [upcoming]);
  // Kept while its league is away, which may come back with the next answer.
  const league = chosen !== null && leagues.includes(chosen) ? chosen : null;
  // Uses the checked league: if 'A' was chosen and the next answer holds only 'B' and 'C', the
  // filter gets null and the chip for all lights up.
  const shown = useMemo(() => filterByLeague(upcoming, league), [upcoming, league]);
  // Changes only with onOpenMatch, so a caller that keeps that callback stable also keeps
  // renderItem stable.
  const renderRow = useCallback(
    ({ item }: { item: FantasyHomeMatch }) => (
      <Box paddingHorizontal="pageGutter">
        <MatchRow match={item} onOpen={onOpenMatch} />
      </Box>
    ),
    [onOpenMatch],
  );
  return (
    <FeedList
      {...list}
      data={shown}
      renderItem={renderRow}
      keyExtractor={keyOf}
      ItemSeparatorComponent={Gap}
      ListHeaderComponent={
        <Box paddingBottom="space2" style={{ gap: rs(10) }}>
          <FantasySportTabs />
          <FantasyHomeMyMatches matches={myMatches} onOpen={onOpenMatch} onViewAll={onViewAllMyMatches} />
          {myMatches.length === 0 && liveCount > 0 && (
            <FantasyLiveRow count={liveCount} onPress={onViewLive} />
          )}
          <FantasyPromoBanners banners={banners} />
          <Box gap="space1" paddingHorizontal="pageGutter">
            <FantasySectionHeader title={t('fantasy.upcomingMatches')} />
            {leagues.length > 1 && (
              <FantasyLeagueChips leagues={leagues} selected={league} onSelect={setChosen} />
            )}
          </Box>
        </Box>
      }
      ListEmptyComponent={
        <Box paddingHorizontal="pageGutter">
          <FantasyListState
            loading={loading}
            error={error}
            empty
            emptyTitle={t('fantasy.emptyMatches')}
            emptyBody={t('fantasy.emptyMatchesBody')}
          />
        </Box>
      }
    />
  );
}

/**
 * At module level it keeps its identity; made inside the view, it would be a new component type on
 * each render and the separators would be remounted.
 */
const Gap = () => <Box height={useRs()(10)} />;

/*
 * Narrows a match's contests to the chosen league chip, sorts them, groups them by type and draws
 * the groups below a filter bar. The choice belongs to the caller: a press on a chip or a sort
 * goes up through onChoose and comes back as a new choice, from which the list and its groups are
 * derived again.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import {
  fantasyLeagueChips,
  fantasySizeName,
  type FantasyContest,
  type FantasySortKey,
  filterByLeagueKey,
  groupFantasyContests,
  sortFantasyContests,
} from '../data/contests';
import type { FantasyContestType } from '../data/contestTypes';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyContestGroups } from './FantasyContestGroups';
import { FantasyLobbyFilterBar } from './FantasyLobbyFilterBar';

export interface ContestChoice {
  /** The key of a chip that may have gone meanwhile; when it comes back, it is chosen again. */
  league: string | null;
  sort: FantasySortKey;
}

interface Props {
  contests: readonly FantasyContest[];
  types: readonly FantasyContestType[];
  loading: boolean;
  error: unknown;
  choice: ContestChoice;
  onChoose: (choice: ContestChoice) => void;
  joinedCounts: ReadonlyMap<string, number>;
  canJoin: (contest: FantasyContest) => boolean;
  onOpen: (contestNo: string) => void;
  onJoin: (contest: FantasyContest) => void;
}

/** The contests that are open for a match. */
export function FantasyLobbyContests({ contests, types, loading, error, choice, onChoose, ...rows }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { sort } = choice;
  // Built from all the contests, not from the filtered ones, so that choosing one chip doesn't
  // take the others away.
  const chips = useMemo(
    () => fantasyLeagueChips(contests, types, (size) => fantasySizeName(size, t) ?? size),
    [contests, types, t],
  );
  // A stored key that no chip carries now counts as null, which lists all contests instead of
  // none. The stored choice isn't touched, and a change of sort passes it on as it is.
  const league = chips.some(({ key }) => key === choice.league) ? choice.league : null;
  const listed = useMemo(
    () => sortFantasyContests(filterByLeagueKey(contests, league), sort),
    [contests, league, sort],
  );
  const groups = useMemo(() => groupFantasyContests(listed, types), [listed, types]);
  // Loading and errors count only while there are no contests, so a refetch that runs or fails
  // leaves a filled list on screen.
  const isEmpty = contests.length === 0;
  return (
    <FantasyListState
      loading={loading && isEmpty}
      error={isEmpty && error}
      empty={isEmpty}
      emptyTitle={t('fantasy.emptyContests')}
      emptyBody={t('fantasy.emptyContestsBody')}
    >
      <Box style={{ gap: rs(10) }}>
        <FantasyLobbyFilterBar
          chips={chips}
          league={league}
          onLeague={(key) => onChoose({ sort, league: key })}
          count={listed.length}
          sort={sort}
          onSort={(key) => onChoose({ ...choice, sort: key })}
        />
        <FantasyContestGroups key={`${league} ${sort}`} groups={groups} {...rows} />
      </Box>
    </FantasyListState>
  );
}

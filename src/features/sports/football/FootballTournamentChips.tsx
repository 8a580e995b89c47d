/*
 * Builds the chips for the football list and leaves drawing and selection to FeedFilterChips. Each
 * chip's id is what onSelect hands back: a fixed value for live and for futures, null for all
 * leagues, or a tournament's id.
 */
import { memo, type ReactElement, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import type { FootballTournament } from '@/api/sports';
import {
  type FeedFilterChipItem,
  FeedFilterChipLogo,
  FeedFilterChips,
  FeedFilterChipTrophy,
} from '@/features/feed/FeedFilterChips';

import { BlinkingLiveIcon } from '../kit/BlinkingLiveIcon';
import { FOOTBALL_FUTURES_FILTER, FOOTBALL_LIVE_FILTER, tournamentChipLabels } from './footballFilters';

interface Props {
  tournaments: readonly FootballTournament[];
  selectedId: string | null;
  onSelect: (id: string | null) => void;
  showLive?: boolean;
  showFutures?: boolean;
  /** The search field. */
  trailing?: ReactElement;
}

export const FootballTournamentChips = memo(function FootballTournamentChips({
  tournaments,
  selectedId,
  onSelect,
  showLive = false,
  showFutures = false,
  trailing,
}: Props) {
  const { t } = useTranslation();
  // Memoised because a new groups array would reach FeedFilterChips on each draw, for example when
  // just the selection changes. The translation function is a dependency, so labels follow the
  // language.
  const groups = useMemo(() => {
    const labels = tournamentChipLabels(tournaments);
    const live = {
      id: FOOTBALL_LIVE_FILTER,
      label: t('common.live'),
      icon: <BlinkingLiveIcon />,
      live: true,
    };
    const futures = {
      id: FOOTBALL_FUTURES_FILTER,
      label: t('football.futures'),
      icon: <FeedFilterChipTrophy />,
      glyph: true,
    };
    // The order is live, all leagues, futures, then the tournaments as they were given. With both
    // flags set and two tournaments that makes five chips; with nothing to offer, the one for all
    // leagues remains.
    const chips: FeedFilterChipItem[] = [
      ...(showLive ? [live] : []),
      { id: null, label: t('football.allLeagues') },
      ...(showFutures ? [futures] : []),
      ...tournaments.map(({ tournamentId, name, imageUrl }) => ({
        id: tournamentId,
        label: labels.get(tournamentId) ?? name,
        icon: (
          <FeedFilterChipLogo
            imageUrl={imageUrl}
            testID="football-tournament-logo"
            fallbackTestID="football-tournament-logo-fallback"
          />
        ),
      })),
    ];
    return [{ key: 'leagues', chips }];
  }, [tournaments, showLive, showFutures, t]);
  return <FeedFilterChips {...{ groups, selectedId, onSelect, trailing }} />;
});

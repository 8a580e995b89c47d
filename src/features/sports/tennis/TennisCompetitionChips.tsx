/*
 * Turns a list of competitions into one row of filter chips and reports the id of the pressed chip
 * through onSelect. The caller holds the selection and passes it back in; a null id stands for all
 * tournaments.
 */
import { memo, type ReactElement, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import {
  type FeedFilterChipItem,
  FeedFilterChips,
  FeedFilterChipTrophy,
} from '@/features/feed/FeedFilterChips';

import { BlinkingLiveIcon } from '../kit/BlinkingLiveIcon';
import { TENNIS_LIVE_FILTER, type TennisCompetition } from './tennisFilters';

interface Props {
  competitions: readonly TennisCompetition[];
  selected: string | null;
  onSelect: (id: string | null) => void;
  /** Whether anything is in play. */
  showLive?: boolean;
  trailing?: ReactElement;
}

/**
 * Made once at module level, so rebuilding the chips reuses the same icon elements.
 */
const LIVE_ICON = <BlinkingLiveIcon />;
const TROPHY = <FeedFilterChipTrophy />;

/** What is in play, everything, and each tournament. */
export const TennisCompetitionChips = memo(function TennisCompetitionChips({
  competitions,
  selected,
  onSelect,
  showLive = false,
  trailing,
}: Props) {
  const { t } = useTranslation();
  const groups = useMemo(() => {
    // The name serves as the id too, so two competitions with the same name would share one
    // selection.
    const chips: FeedFilterChipItem[] = [
      { id: null, label: t('tennis.allTournaments') },
      ...competitions.map(({ name }) => ({ id: name, label: name, icon: TROPHY, glyph: true })),
    ];
    // Goes in front, so the order is live, all, then the tournaments as given.
    if (showLive)
      chips.unshift({ id: TENNIS_LIVE_FILTER, label: t('common.live'), icon: LIVE_ICON, live: true });
    return [{ key: 'tournaments', chips }];
  }, [competitions, showLive, t]);
  return <FeedFilterChips groups={groups} selectedId={selected} onSelect={onSelect} trailing={trailing} />;
});

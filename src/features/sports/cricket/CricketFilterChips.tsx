/*
 * Builds the chips of the cricket page in two groups, the general ones and one chip per
 * tournament, and hands them to the shared chip row. Selection is held by the caller: a press
 * reports the id of the chip, and `null` stands for all matches.
 */
import { memo, type ReactElement, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import {
  type FeedFilterChipItem,
  FeedFilterChipLogo,
  FeedFilterChips,
} from '@/features/feed/FeedFilterChips';

import { BlinkingLiveIcon } from '../kit/BlinkingLiveIcon';
import { CRICKET_LIVE_FILTER, cricketChipId, type CricketFilterSet } from './cricketFilters';

interface Props {
  filters: CricketFilterSet;
  selectedId: string | null;
  onSelect: (id: string | null) => void;
  showLive?: boolean;
  /** Over the right end of the row. */
  trailing?: ReactElement;
}

export const CricketFilterChips = memo(function CricketFilterChips({
  filters: { tournaments },
  showLive = false,
  ...row
}: Props) {
  const { t } = useTranslation();
  // Kept between drawings, so selecting another chip doesn't rebuild the groups; only new
  // tournaments, the live flag or the language do.
  const groups = useMemo(() => {
    const main: FeedFilterChipItem[] = [{ id: null, label: t('cricket.allMatches') }];
    if (showLive) {
      // Live goes in front of the chip for all matches.
      main.unshift({
        id: CRICKET_LIVE_FILTER,
        label: t('common.live'),
        icon: <BlinkingLiveIcon />,
        live: true,
      });
    }
    const ofTournaments = tournaments.map(({ tournamentId, name, imageUrl }) => ({
      id: cricketChipId({ kind: 'tournament', value: tournamentId }),
      label: name,
      icon: (
        <FeedFilterChipLogo
          imageUrl={imageUrl}
          testID="cricket-tournament-logo"
          fallbackTestID="cricket-tournament-logo-fallback"
        />
      ),
    }));
    return [
      { key: 'main', chips: main },
      { key: 'tournaments', chips: ofTournaments },
    ];
  }, [tournaments, showLive, t]);
  return <FeedFilterChips groups={groups} {...row} />;
});

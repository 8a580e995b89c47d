/*
 * Draws the league chips, the number of listed contests and a button that unfolds the sort orders.
 * The league and the sort are held by the parent and only reported through the callbacks; the one
 * thing kept here is whether the sort panel is unfolded. Choosing a sort reports it and folds the
 * panel again.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { TextKey } from '@/i18n/types';
import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { DEFAULT_FANTASY_SORT, type FantasyLeagueChip, type FantasySortKey } from '../data/contests';
import { FantasyChip, FantasyChipRow } from '../kit/FantasyChip';
import { pressedStyle } from '../kit/pressedStyle';

interface Props {
  chips: readonly FantasyLeagueChip[];
  /** The chosen chip's key, null for all contests. */
  league: string | null;
  /**
   * Gets null from the chip for all leagues, and otherwise the key of the pressed chip.
   */
  onLeague: (key: string | null) => void;
  /** How many contests are listed. */
  count: number;
  sort: FantasySortKey;
  onSort: (key: FantasySortKey) => void;
}

/**
 * The sort chips stand in this order. Each key is what onSort reports, and its label also names
 * the current sort on the button.
 */
const SORTS: readonly { key: FantasySortKey; label: TextKey }[] = [
  { key: 'filled', label: 'fantasy.sortFilled' },
  { key: 'entry', label: 'fantasy.sortEntry' },
  { key: 'winnings', label: 'fantasy.sortWinnings' },
  { key: 'size', label: 'fantasy.sortSpots' },
];

/** Which contests of a match are listed, and in which order. */
export function FantasyLobbyFilterBar({ chips, league, onLeague, count, sort, onSort }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Stays as it is when the sort button disappears, so it has to be read together with canSort.
  const [isOpen, setOpen] = useState(false);
  // One contest, or none, has no order to choose, so the button is left out.
  const canSort = count > 1;
  // The panel needs both. If it is open and the count falls from 5 to 1, button and panel go; when
  // the count is 2 again, the panel is back without a press, because isOpen is still true.
  const showsSorts = isOpen && canSort;
  // A sort that has no row in SORTS is labelled like the first one, so the button is never without
  // a text.
  const sortLabel = t(SORTS.find(({ key }) => key === sort)?.label ?? 'fantasy.sortFilled');
  // Any sort but the default is tinted, so that a changed order shows while the panel is folded.
  const sortColor = sort === DEFAULT_FANTASY_SORT ? 'textPrimary' : 'brand500';

  return (
    <Box style={{ gap: rs(6) }}>
      {chips.length > 0 && (
        <FantasyChipRow>
          <FantasyChip
            small
            label={t('fantasy.allLeagues')}
            active={league === null}
            onPress={() => onLeague(null)}
          />
          {chips.map(({ key, label }) => (
            <FantasyChip
              key={key}
              small
              label={label}
              active={key === league}
              onPress={() => onLeague(key)}
            />
          ))}
        </FantasyChipRow>
      )}
      <Box
        minHeight={rs(32)}
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
        gap="space2"
      >
        <Text variant="label" color="textSecondary" {...LETTER_ROOM} fontVariant={['tabular-nums']}>
          {t('fantasy.contestsCount', { count })}
        </Text>
        {canSort && (
          <Pressable
            role="button"
            aria-label={`${t('fantasy.filterSort')} ${sortLabel}`}
            aria-expanded={showsSorts}
            hitSlop={8}
            onPress={() => setOpen(!isOpen)}
            style={pressedStyle}
          >
            <Reach />
            <Box
              minHeight={rs(32)}
              flexDirection="row"
              alignItems="center"
              gap="space1"
              paddingHorizontal="space3"
              borderWidth={1}
              borderRadius="full"
              borderColor={showsSorts ? 'brand500' : 'borderDefault'}
              backgroundColor="surfaceCard"
            >
              <Text variant="caption" color="textSecondary" {...LETTER_ROOM}>
                {t('fantasy.filterSort')}
              </Text>
              <Text variant="captionStrong" color={sortColor} {...LETTER_ROOM}>
                {sortLabel}
              </Text>
              <Icon name={showsSorts ? 'chevUp' : 'chevDown'} size={rs(14)} color={sortColor} />
            </Box>
          </Pressable>
        )}
      </Box>
      {showsSorts && (
        <Box
          padding="space3"
          borderWidth={1}
          borderColor="borderDefault"
          borderRadius="lg"
          backgroundColor="surfaceCard"
        >
          <Text variant="caption" color="textSecondary" {...LETTER_ROOM}>
            {t('fantasy.filterSort')}
          </Text>
          <FantasyChipRow>
            {SORTS.map(({ key, label }) => (
              <FantasyChip
                key={key}
                small
                label={t(label)}
                active={key === sort}
                onPress={() => {
                  // Runs for the active chip too: pressing the current sort reports it once more
                  // and folds the panel, which is a way to close it without a change.
                  onSort(key);
                  setOpen(false);
                }}
              />
            ))}
          </FantasyChipRow>
        </Box>
      )}
    </Box>
  );
}

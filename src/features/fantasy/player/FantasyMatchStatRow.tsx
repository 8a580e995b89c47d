/*
 * Draws a card whose heading can be pressed, with three figures below it while it is open. The row
 * holds no state: the parent says whether it is expanded and changes that through `onToggle`. All
 * values pass through the shared formatters, so an unknown share becomes a dash here as it does in
 * the tiles above the history.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyCredits, formatFantasyMatchDate, formatFantasyPoints } from '../data/format';
import type { FantasyPastMatch } from '../data/players';
import { fantasyCredit } from '../data/teamRules';
import { formatShare } from './share';

/** Browsers would make one common blank of three. */
const GAP = '\u00A0\u00A0\u00A0';

interface Props {
  row: FantasyPastMatch;
  /**
   * Owned by the parent, which must pass a new value after `onToggle` or the row stays as it is.
   */
  expanded: boolean;
  onToggle: () => void;
}

/** What the player did in one match, and what that was worth. */
export function FantasyMatchStatRow({ row, expanded, onToggle }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { homeShortName: home, awayShortName: away, matchTitle, scheduledAt } = row;
  // Both short names are needed. With only 'IND' known, the text would lack an opponent, so
  // `matchTitle` is used.
  const title = home && away ? t('fantasy.vs', { home, away }) : matchTitle;
  // May turn out empty: the label's filter then drops it together with its comma, and the visible
  // heading leaves out the gap.
  const date = formatFantasyMatchDate(scheduledAt);
  // The label takes the place of the heading's own text for screen readers, so the run of blanks
  // isn't part of it, and `aria-expanded` tells them what the chevron shows. The figures are
  // mounted only while the row is open.
  return (
    <Box
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Pressable
        role="button"
        aria-label={[title, date].filter(Boolean).join(', ')}
        aria-expanded={expanded}
        onPress={onToggle}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space2"
          minHeight={rs(48)}
          paddingHorizontal="space4"
        >
          <Text variant="labelStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
            {title}
            {date && <Text variant="label">{`${GAP}${date}`}</Text>}
          </Text>
          <Icon name={expanded ? 'chevUp' : 'chevDown'} size={rs(18)} color="textSecondary" />
        </Box>
      </Pressable>
      {expanded && (
        <Box
          flexDirection="row"
          justifyContent="space-between"
          paddingHorizontal="space4"
          paddingVertical="space3"
          borderTopWidth={1}
          borderColor="borderDefault"
        >
          <Fact label={t('fantasy.pointsLabel')} value={formatFantasyPoints(row.points)} />
          <Fact label={t('fantasy.selectedByLabel')} value={formatShare(row.selectedByPct)} />
          <Fact label={t('fantasy.creditsLabel')} value={formatFantasyCredits(fantasyCredit(row.credit))} />
        </Box>
      )}
    </Box>
  );
}

/**
 * The minimum width keeps a short value such as '–' from shrinking its column.
 */
function Fact({ label, value }: { label: string; value: string }) {
  const rs = useRs();
  return (
    <Box minWidth={rs(72)} style={{ gap: rs(2) }}>
      <Text variant="caption">{label}</Text>
      <Text variant="bodyStrong" fontVariant={['tabular-nums']}>
        {value}
      </Text>
    </Box>
  );
}

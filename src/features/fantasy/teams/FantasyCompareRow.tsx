/*
 * Draws one line of a comparison: a player of one team on the left, a player of the other on the
 * right, and both scores in a split box between them. Either cell may be null, in which case its
 * half keeps its place but stays blank and its score becomes a dash. The outer box has the role of
 * an image with one label for both halves, so a screen reader gets the pair as one sentence. A
 * badge turns the line into a leaders' row, which also shows how each score was multiplied.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyPoints } from '../data/format';
import { fantasyShortName, fantasySideIndex } from '../data/teamRules';
import { FantasyPlayerAvatar } from '../kit/FantasyPlayerAvatar';
import { ROLE_KEY } from '../kit/roleKeys';
import type { CompareCell, CompareRow } from './compareTeams';

/** Two players and their points are just as wide as a small phone. */
const KEEP_SIZE = { maxFontSizeMultiplier: 1 };

interface Props {
  row: CompareRow;
  sideOrder: readonly string[];
  /**
   * Goes to both avatars, since the two players hold the same post in their own teams. Its mere
   * presence also switches on the multiplier line in Points.
   */
  badge?: 'C' | 'VC';
  /** Above it. */
  divider: boolean;
}

/** A player of either team and what they bring. */
export function FantasyCompareRow({ row: { mine, theirs }, sideOrder, badge, divider }: Props) {
  const { t } = useTranslation();
  // Name, role and points joined by commas, for one half of the label; a null cell is spoken as
  // the dash that Points draws.
  const spoken = (cell: CompareCell | null) =>
    cell
      ? [
          fantasyShortName(cell.player.fullName),
          t(ROLE_KEY[cell.player.role]),
          t('fantasy.points', { points: formatFantasyPoints(cell.points) }),
        ].join(', ')
      : '–';
  return (
    <Box
      role="img"
      aria-label={t('fantasy.vs', { home: spoken(mine), away: spoken(theirs) })}
      flexDirection="row"
      alignItems="center"
      gap="space2"
      paddingHorizontal="space3"
      paddingVertical="space3"
      borderTopWidth={divider ? 1 : 0}
      borderColor="borderDefault"
    >
      <Side cell={mine} sideOrder={sideOrder} badge={badge} />
      <Box flexDirection="row" borderWidth={1} borderColor="borderDefault" borderRadius="md">
        <Points cell={mine} isLeader={badge !== undefined} />
        <Box width={1} backgroundColor="borderDefault" />
        <Points cell={theirs} isLeader={badge !== undefined} />
      </Box>
      <Side cell={theirs} sideOrder={sideOrder} badge={badge} mirrored />
    </Box>
  );
}

interface SideProps extends Pick<Props, 'sideOrder' | 'badge'> {
  cell: CompareCell | null;
  mirrored?: boolean;
}

function Side({ cell, sideOrder, badge, mirrored = false }: SideProps) {
  const { t } = useTranslation();
  // The empty box flexes like a filled one, so the points stay in the middle of the row.
  if (!cell) return <Box flex={1} />;
  const { imageUrl, teamShortName, fullName, role } = cell.player;
  // The mirrored side reverses its row as well, which puts the avatar at the outer right edge with
  // the text ending beside it.
  const textAlign = mirrored ? 'right' : 'left';
  return (
    <Box
      flex={1}
      minWidth={0}
      flexDirection={mirrored ? 'row-reverse' : 'row'}
      alignItems="center"
      gap="space2"
    >
      <FantasyPlayerAvatar
        imageUrl={imageUrl}
        side={fantasySideIndex(sideOrder, teamShortName)}
        size={40}
        badge={badge}
        teamCode={teamShortName}
      />
      <Box flex={1} minWidth={0}>
        <Text variant="captionStrong" textAlign={textAlign} {...KEEP_SIZE} {...LETTER_ROOM} numberOfLines={1}>
          {fantasyShortName(fullName)}
        </Text>
        <Text variant="micro" color="textSecondary" textAlign={textAlign} {...KEEP_SIZE}>
          {t(ROLE_KEY[role])}
        </Text>
      </Box>
    </Box>
  );
}

/**
 * For a leader a second line gives base and multiplier to one decimal each: 40 and 1.5 become
 * 40.0x1.5. The minimum width keeps short scores from narrowing their half.
 */
function Points({ cell, isLeader }: { cell: CompareCell | null; isLeader: boolean }) {
  const rs = useRs();
  return (
    <Box minWidth={rs(44)} alignItems="center" paddingHorizontal="space1" paddingVertical="space1">
      <Text variant="labelStrong" {...KEEP_SIZE} fontVariant={['tabular-nums']}>
        {cell ? formatFantasyPoints(cell.points) : '–'}
      </Text>
      {cell && isLeader && (
        <Text variant="meta" {...KEEP_SIZE} fontVariant={['tabular-nums']}>
          {`${cell.base.toFixed(1)}x${cell.multiplier.toFixed(1)}`}
        </Text>
      )}
    </Box>
  );
}

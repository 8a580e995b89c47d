/*
 * Lays out one row with a side at each end and the number picked and the credits between them,
 * with a progress bar below. A line for the tournament and the match stands on top when at least
 * one of them has text. It keeps no state: all figures come from props. Sides and images belong
 * together by index, 0 at the left and 1 mirrored at the right, so both lists must be in the same
 * order.
 */
import { useTranslation } from 'react-i18next';

import { NO_FIGURE } from '@/market/money';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { SideCount } from '../data/teamRules';
import { FantasyCrest } from '../kit/FantasyCrest';
import { FantasyProgressBar } from './FantasyProgressBar';

interface Props {
  /**
   * The first two are drawn; a place without an entry stays empty.
   */
  sides: readonly SideCount[];
  sideImages?: readonly (string | null | undefined)[];
  /**
   * Null leaves out the line about the limit.
   */
  maxFromSide: number | null;
  picked: number;
  squadSize: number;
  /**
   * Text that is already formatted. Its colour hangs on the first character: "-1.5" turns red,
   * "1.5" does not. A formatter that wrote another kind of minus sign would lose the red.
   */
  creditsLeft: string;
  tournamentName: string | null;
  matchDetail: string | null;
}

/** How far the team is: the players of each side, the places, and what is left to spend. */
export function FantasyCreateHeader({
  sides,
  sideImages = [],
  maxFromSide,
  picked,
  squadSize,
  creditsLeft,
  tournamentName,
  matchDetail,
}: Props) {
  const { t } = useTranslation();
  // A size that is NaN or infinite would be printed as such in the count, so the placeholder goes
  // into the text in its place.
  const size = Number.isFinite(squadSize) ? squadSize : NO_FIGURE;
  return (
    <Box
      gap="space2"
      paddingHorizontal="space3"
      paddingVertical="space2"
      borderBottomWidth={1}
      borderColor="borderDefault"
    >
      {(tournamentName || matchDetail) && (
        <Box flexDirection="row" justifyContent="space-between" gap="space2">
          <Text variant="meta" {...LETTER_ROOM} flex={1} numberOfLines={1}>
            {tournamentName}
          </Text>
          <Text variant="meta" {...LETTER_ROOM} flexShrink={0} maxWidth="60%" numberOfLines={1}>
            {matchDetail}
          </Text>
        </Box>
      )}
      <Box flexDirection="row" alignItems="center" gap="space1">
        <Side side={sides[0]} imageUrl={sideImages[0]} />
        <Box flex={1.2} minWidth={0} alignItems="center">
          <Text variant="numericLg" {...LETTER_ROOM} numberOfLines={1} fontVariant={['tabular-nums']}>
            {t('fantasy.playersPicked', { count: picked, size })}
          </Text>
          <Text variant="note" {...LETTER_ROOM} numberOfLines={1} fontVariant={['tabular-nums']}>
            {t('fantasy.creditsLeftLabel')}{' '}
            <Text variant="noteStrong" color={creditsLeft.startsWith('-') ? 'no700' : 'textPrimary'}>
              {creditsLeft}
            </Text>
          </Text>
          {maxFromSide !== null && (
            <Text variant="footnote" {...LETTER_ROOM} numberOfLines={1} adjustsFontSizeToFit>
              {t('fantasy.maxFromTeam', { count: maxFromSide })}
            </Text>
          )}
        </Box>
        <Side side={sides[1]} imageUrl={sideImages[1]} mirrored />
      </Box>
      <FantasyProgressBar filled={picked} total={squadSize} />
    </Box>
  );
}

interface SideProps {
  /**
   * Undefined when the list has fewer than two entries.
   */
  side: SideCount | undefined;
  imageUrl: string | null | undefined;
  mirrored?: boolean;
}

/**
 * The empty box for a missing side has the same flex as a drawn one, which keeps the middle block
 * in the centre. Mirroring reverses the row and the alignment, so that both crests stand at the
 * outer edges and both counts face the middle.
 */
function Side({ side, imageUrl, mirrored = false }: SideProps) {
  if (!side) return <Box flex={1} />;
  const { code, count } = side;
  return (
    <Box
      flex={1}
      minWidth={0}
      flexDirection={mirrored ? 'row-reverse' : 'row'}
      alignItems="center"
      gap="space2"
    >
      <FantasyCrest name={code} code={code} imageUrl={imageUrl} size={36} />
      <Box flexShrink={1} minWidth={0} alignItems={mirrored ? 'flex-end' : 'flex-start'}>
        <Text variant="metaStrong" color="textSecondary" numberOfLines={1}>
          {code}
        </Text>
        <Text variant="numericLg" fontVariant={['tabular-nums']}>
          {count}
        </Text>
      </Box>
    </Box>
  );
}

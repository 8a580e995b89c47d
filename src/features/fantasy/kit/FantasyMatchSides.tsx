/*
 * Lays out two sides in one row, the second as a mirror image of the first. Both take an equal
 * share of the width, and what stands between them keeps its own, so it stays in the middle
 * however long the names are. `homeSide` and `awaySide` turn a match's flat fields into the shape
 * that is drawn here.
 */
import type { ReactNode } from 'react';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { FantasyHomeMatch } from '../data/matches';
import { FantasyCrest } from './FantasyCrest';

export interface FantasySide {
  code: string;
  name: string;
  imageUrl?: string | null;
}

/**
 * All fields are optional, so an object that knows only some of them will do. Missing texts become
 * '' below, and a side with neither code nor name gets "?" in its crest.
 */
type Sided = Partial<
  Pick<
    FantasyHomeMatch,
    'homeShortName' | 'homeTeamName' | 'homeImageUrl' | 'awayShortName' | 'awayTeamName' | 'awayImageUrl'
  >
>;

export const homeSide = ({ homeShortName = '', homeTeamName = '', homeImageUrl }: Sided): FantasySide => ({
  code: homeShortName,
  name: homeTeamName,
  imageUrl: homeImageUrl,
});
export const awaySide = ({ awayShortName = '', awayTeamName = '', awayImageUrl }: Sided): FantasySide => ({
  code: awayShortName,
  name: awayTeamName,
  imageUrl: awayImageUrl,
});

interface Props {
  home: FantasySide;
  away: FantasySide;
  /**
   * Hides only the line below the code; the crest still gets the name for its label.
   */
  showNames?: boolean;
  /** Between the two. */
  center?: ReactNode;
}

/** Two sides face to face, their crests at the outer edges. */
export const FantasyMatchSides = ({ home, away, showNames = true, center }: Props) => (
  <Box flexDirection="row" alignItems="center" gap="space2">
    <Side side={home} showName={showNames} />
    {Boolean(center) && <Box flexShrink={0}>{center}</Box>}
    <Side side={away} showName={showNames} mirrored />
  </Box>
);

function Side({
  side,
  showName,
  mirrored = false,
}: {
  side: FantasySide;
  showName: boolean;
  mirrored?: boolean;
}) {
  const rs = useRs();
  const { code, name, imageUrl } = side;
  // Goes with `row-reverse` below: the reversed row puts the crest on the right, and the text has
  // to be aligned towards it separately.
  const textAlign = mirrored ? 'right' : 'left';
  return (
    <Box
      flex={1}
      minWidth={0}
      flexDirection={mirrored ? 'row-reverse' : 'row'}
      alignItems="center"
      style={{ gap: rs(6) }}
    >
      <FantasyCrest name={name} code={code} imageUrl={imageUrl} size={32} />
      <Box flex={1} minWidth={0}>
        <Text variant="labelStrong" textAlign={textAlign} {...LETTER_ROOM} numberOfLines={1}>
          {code}
        </Text>
        {showName && (
          <Text
            variant="caption"
            color="textSecondary"
            textAlign={textAlign}
            {...LETTER_ROOM}
            numberOfLines={2}
          >
            {name}
          </Text>
        )}
      </Box>
    </Box>
  );
}

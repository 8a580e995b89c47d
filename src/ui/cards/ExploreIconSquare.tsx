/*
 * Draws the square that stands for a card's subject. Team crests win over a picture; the picture
 * falls back to a coloured box, in which a glyph wins over the named icon. The live dot is laid
 * over the corner of whichever was chosen.
 */
import type { MatchupCrests } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';

import { HomeCategoryGlyph, type HomeCategoryGlyphName } from '../badges/HomeCategoryGlyph';
import type { IconName } from '../iconGlyphs';
import { Picture } from '../Picture';
import { Box, Icon } from '../primitives';
import { MatchupIcon } from './MatchupIcon';

const MATCHUP_SIZE = 40;

interface Props {
  iconName: IconName;
  /** A colour value, not a token. */
  color: string;
  /**
   * Before scaling. With team crests the box takes MATCHUP_SIZE instead, but the dot is still
   * measured from this.
   */
  size?: number;
  imageUrl?: string | null;
  /** With a dot while true. */
  live?: boolean;
  glyph?: HomeCategoryGlyphName | null;
  matchupTeams?: MatchupCrests | null;
}

/** What a card is about: two teams, a picture, or an icon on its colour. */
export function ExploreIconSquare({
  iconName,
  color,
  size = 32,
  imageUrl,
  live,
  glyph,
  matchupTeams,
}: Props) {
  const rs = useRs();
  const { colors, borderRadii } = useTheme();
  const side = rs(matchupTeams ? MATCHUP_SIZE : size);
  const inner = side * 0.55;
  // At a scale of 1 the default size of 32 gives 8.96, rounded to 9; small squares still get a dot
  // of 8.
  const dot = Math.max(8, Math.round(rs(size) * 0.28));

  const content = matchupTeams ? (
    <MatchupIcon box={side} left={matchupTeams[0]} right={matchupTeams[1]} />
  ) : (
    <Picture
      uri={imageUrl}
      style={{ width: side, height: side, borderRadius: borderRadii.md }}
      fallback={
        <Box
          width={side}
          height={side}
          flexShrink={0}
          alignItems="center"
          justifyContent="center"
          borderRadius="md"
          style={{ backgroundColor: color }}
        >
          {glyph ? (
            <HomeCategoryGlyph name={glyph} size={inner} color={colors.textOnMedia} />
          ) : (
            <Icon name={iconName} size={inner} stroke={2.1} color="textOnMedia" />
          )}
        </Box>
      }
    />
  );
  // A card that passes false keeps the outer box, so the picture stays mounted when the dot comes
  // and goes. Undefined saves that box.
  if (live === undefined) return content;
  return (
    <Box width={side} height={side} flexShrink={0}>
      {content}
      {live && (
        <Box
          position="absolute"
          right={-1}
          bottom={-1}
          width={dot}
          height={dot}
          borderRadius="full"
          borderWidth={2}
          borderColor="surfaceCard"
          backgroundColor="actionNo500"
        />
      )}
    </Box>
  );
}

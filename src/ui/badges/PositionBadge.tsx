/*
 * Chooses one badge for a position, in a fixed order: packaged thumbnail, glyph, picture address
 * or sports short name, and last the ticker. The first two are drawn here in a bordered circle,
 * the rest go to TeamBadge or AssetIcon.
 */
import type { IconName } from '../iconGlyphs';
import { Picture } from '../Picture';
import { Box, Icon } from '../primitives';
import { AssetIcon } from './AssetIcon';
import { TeamBadge } from './TeamBadge';

interface Props {
  kind?: string;
  /** A colour value, not a token. */
  color?: string;
  short?: string;
  ticker?: string;
  size?: number;
  imageUrl?: string | null;
  categoryIconUrl?: string | null;
  glyph?: IconName | null;
  /** A picture packaged with the app. */
  thumbnail?: number | null;
}

/** What a position is about, by the best picture there is. */
export function PositionBadge({
  kind,
  color,
  short,
  ticker,
  size = 36,
  imageUrl,
  categoryIconUrl,
  glyph,
  thumbnail,
}: Props) {
  // Compared with undefined and null rather than tested for truth, so that a thumbnail numbered 0
  // would still count.
  const pictured = thumbnail !== undefined && thumbnail !== null;
  const circle = { width: size, height: size, borderRadius: size / 2 };
  if (pictured || glyph) {
    return (
      <Box
        style={circle}
        flexShrink={0}
        alignItems="center"
        justifyContent="center"
        overflow="hidden"
        borderWidth={1}
        borderColor="borderDefault"
        backgroundColor="surfacePage"
      >
        {pictured ? (
          <Picture uri={thumbnail} style={circle} />
        ) : (
          glyph && <Icon name={glyph} size={Math.round(size * 0.5)} color="secondary600" />
        )}
      </Box>
    );
  }
  // A blank address trims to nothing and gives way to the category's icon.
  const picture = imageUrl?.trim() || categoryIconUrl?.trim();
  // A sports position with a short name needs no picture, since TeamBadge shows that name on the
  // colour instead.
  if (picture || (kind === 'sports' && short)) {
    return <TeamBadge short={short ?? ''} color={color} size={size} imageUrl={picture} />;
  }
  return <AssetIcon ticker={ticker || '?'} color={color} size={size} />;
}

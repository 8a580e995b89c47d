/*
 * Chooses what stands for a market by its kind: two team badges for sports, an asset badge for
 * crypto, a picture for the rest. A sports market without both teams, or a crypto market without
 * its asset, falls through to the picture too. Behind that picture stand two fallbacks, one inside
 * the other: the category's icon on a tinted square, then a plain glyph.
 */
import type { DisplayMarket } from '@/market/types';
import { useTheme } from '@/theme/theme';

import { AssetIcon } from '../badges/AssetIcon';
import { TeamBadge } from '../badges/TeamBadge';
import { useCategoryIconUrl } from '../badges/useCategoryIconUrl';
import { Picture } from '../Picture';
import { Box, Icon, Text } from '../primitives';

interface Props {
  market: Pick<DisplayMarket, 'kind' | 'category' | 'teamA' | 'teamB' | 'asset' | 'imageUrl'>;
  /** In pixels. */
  size: number;
}

/** What a market is about: its teams, its asset, its picture or its category. */
export function MarketCardIcon({ market, size }: Props) {
  const { teamA, teamB, asset } = market;
  // Each badge gets the full size, so this row is wider than the square that the other branches
  // draw.
  if (market.kind === 'sports' && teamA && teamB) {
    return (
      <Box flexDirection="row" alignItems="center" flexShrink={0} style={{ gap: 8 }}>
        <TeamBadge short={teamA.short} color={teamA.color} size={size} />
        <Text variant="meta">vs</Text>
        <TeamBadge short={teamB.short} color={teamB.color} size={size} />
      </Box>
    );
  }
  if (market.kind === 'crypto' && asset) {
    return <AssetIcon ticker={asset.ticker} color={asset.color} size={size} />;
  }
  return <MarketPicture {...market} size={size} />;
}

function MarketPicture({
  imageUrl,
  category,
  size,
}: Pick<DisplayMarket, 'imageUrl' | 'category'> & { size: number }) {
  const { borderRadii } = useTheme();
  const iconFor = useCategoryIconUrl();
  // Shared by the picture and its fallback, so that the swap moves nothing around it. At size 40
  // the category picture inside is 28.8 and the glyph 22.
  const square = { width: size, height: size, borderRadius: borderRadii.md };
  return (
    <Picture
      uri={imageUrl}
      style={square}
      fallback={
        <Box
          style={square}
          flexShrink={0}
          alignItems="center"
          justifyContent="center"
          backgroundColor="secondary50"
        >
          <Picture
            uri={iconFor(category)}
            fit="contain"
            style={{ width: size * 0.72, height: size * 0.72 }}
            fallback={<Icon name="markets" size={size * 0.55} color="secondary600" />}
          />
        </Box>
      }
    />
  );
}

/*
 * Draws a round player picture with two optional marks over its corners: the team code at the
 * lower left and the C or VC badge at the upper right. The marks are positioned absolutely and
 * hang a little over the edge, so they don't change the room the avatar takes in a row. Picture is
 * handed a shirt in the side's colour as its fallback.
 */
import { useRs } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box, Icon, Text } from '@/ui/primitives';

interface Props {
  imageUrl?: string | null;
  /** Which of the two colours the player's side has. */
  side: number;
  /**
   * Before scaling; the circle, the shirt and the badge are derived from it.
   */
  size?: number;
  badge?: 'C' | 'VC' | null;
  teamCode?: string;
}

/**
 * Goes by parity, so sides 0 and 1 get different colours, and 2 gets that of 0 again.
 */
export const sideColor = (side: number) => (side % 2 === 0 ? 'brand600' : 'hype600');

const BADGES = {
  C: { fill: 'warning500', border: 'warning700', ink: 'overlayScrim' },
  VC: { fill: 'brand500', border: 'brand700', ink: 'textOnBrand' },
} as const;

/** A player's face, or a shirt in the side's colour, with what the player is to the team. */
export function FantasyPlayerAvatar({ imageUrl, side, size = 44, badge = null, teamCode }: Props) {
  const rs = useRs();
  const circle = { width: rs(size), height: rs(size), borderRadius: rs(size) / 2 };
  // Null without a badge, and then no badge is drawn.
  const look = badge && BADGES[badge];
  // Has a floor of 18, which holds for sizes up to 42: 40 gives 16.8 and so 18, while 44 gives
  // 18.48.
  const badgeSize = rs(Math.max(18, size * 0.42));
  return (
    <Box style={{ width: circle.width, height: circle.height }} flexShrink={0}>
      <Picture
        uri={imageUrl}
        fromTop
        style={circle}
        fallback={
          <Box style={circle} alignItems="center" justifyContent="center" backgroundColor={sideColor(side)}>
            <Icon name="shirt" size={rs(size * 0.55)} color="textOnBrand" />
          </Box>
        }
      />
      {teamCode && (
        <Box
          position="absolute"
          left={-rs(4)}
          bottom={-rs(3)}
          height={rs(15)}
          justifyContent="center"
          paddingHorizontal="space1"
          borderRadius="sm"
          backgroundColor={sideColor(side)}
        >
          <Text variant="microBold" color="textOnBrand" numberOfLines={1} allowFontScaling={false}>
            {teamCode}
          </Text>
        </Box>
      )}
      {look && (
        <Box
          position="absolute"
          right={-rs(4)}
          top={-rs(4)}
          minWidth={badgeSize}
          height={badgeSize}
          alignItems="center"
          justifyContent="center"
          borderWidth={1}
          borderColor={look.border}
          borderRadius="full"
          backgroundColor={look.fill}
        >
          <Text variant="microBold" color={look.ink} numberOfLines={1} allowFontScaling={false}>
            {badge}
          </Text>
        </Box>
      )}
    </Box>
  );
}

/*
 * Shows a single figure under an icon and a label, with a skeleton in its place while it loads.
 * Cards in one row share the width equally, as they grow from a basis of 0.
 */
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { IconTile } from '@/ui/badges/IconTile';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Card, Text } from '@/ui/primitives';

interface Props {
  icon: IconName;
  iconBg: ColorToken;
  iconColor: ColorToken;
  label: string;
  value: string;
  loading: boolean;
}

/** One figure of what copying brings the user. */
export function CopyStatCard({ icon, iconBg, iconColor, label, value, loading }: Props) {
  // With the minimum width of 148, cards in a wrapping row go below one another rather than get
  // narrower.
  const rs = useRs();
  return (
    <Card padding="space3" flexGrow={1} flexShrink={1} flexBasis={0} minWidth={rs(148)} gap="space3">
      <Box flexDirection="row" alignItems="center" gap="space2">
        <IconTile icon={icon} color={iconColor} ground={iconBg} size={34} iconSize={17} />
        <Text variant="caption" flex={1} numberOfLines={2}>
          {label}
        </Text>
      </Box>
      {loading ? (
        <SkeletonBlock width="55%" height={rs(32)} />
      ) : (
        <Text variant="h1" fontVariant={['tabular-nums']} numberOfLines={1}>
          {value}
        </Text>
      )}
    </Card>
  );
}

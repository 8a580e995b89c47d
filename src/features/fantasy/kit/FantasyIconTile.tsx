/*
 * Draws one icon in the middle of a rounded square, the icon at half the square's width, 20 to 40
 * units, both scaled alike.
 */
import { useRs } from '@/theme/theme';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon } from '@/ui/primitives';

/** Before a sum of money: what kind it is. */
export function FantasyIconTile({ icon }: { icon: IconName }) {
  const rs = useRs();
  return (
    <Box
      width={rs(40)}
      height={rs(40)}
      alignItems="center"
      justifyContent="center"
      borderRadius="md"
      backgroundColor="brand50"
    >
      <Icon name={icon} size={rs(20)} color="brand600" />
    </Box>
  );
}

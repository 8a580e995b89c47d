/*
 * Shows a team as a circle that takes the same room with or without a crest, as the picture and
 * its lettered fallback share one `disc` style.
 */
import { isLightAccentHex, resolveTeamAccentHex } from '@/market/identity';
import { useRs, useTheme } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box, Text } from '@/ui/primitives';

import type { ScoreboardTeam } from './scoreboard';

type Team = Pick<ScoreboardTeam, 'name' | 'code' | 'imageUrl'>;

/** A team's crest, or a disc in its colour with two letters. The size is one of the design. */
export function TeamDisc({ team, size }: { team: Team; size: number }) {
  const { colors } = useTheme();
  const rs = useRs();
  const { name, code, imageUrl } = team;
  // A team without an accent of its own gets the theme's secondary colour; the ink of the letters
  // is then chosen by whichever colour came out.
  const color = resolveTeamAccentHex(name, code) ?? colors.secondary600;
  const disc = { width: rs(size), height: rs(size), borderRadius: rs(size) / 2 };
  const letters = (
    <Box alignItems="center" justifyContent="center" style={{ ...disc, backgroundColor: color }}>
      <Text variant="microBold" color={isLightAccentHex(color) ? 'overlayScrim' : 'textOnMedia'}>
        {code.slice(0, 2)}
      </Text>
    </Box>
  );
  return <Picture uri={imageUrl} fallback={letters} style={disc} />;
}

/*
 * Shows a team's picture on a square tile and gives `Picture` a fallback with up to four
 * characters of the team's code. Both take their size and corners from the same `tile`, so the
 * card's layout is the same with either.
 */
import type { ScoreboardTeam } from '@/features/sports/cricket/scoreboard';
import { isLightAccentHex, resolveTeamAccentHex } from '@/market/identity';
import { cricketHero } from '@/theme/mediaColors';
import { useRs, useTheme } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box, Text } from '@/ui/primitives';

import { cardSizes } from './cardSizes';

/** A team's crest on a tile, or its code on a tile in its colour. */
export function TeamCrest({ team, compact }: { team: ScoreboardTeam; compact: boolean }) {
  const { colors } = useTheme();
  const rs = useRs();
  const { name, code, imageUrl } = team;
  const { crest, crestCorner } = cardSizes(compact);
  // Looked up by name and code, with a theme colour when that finds none. The colour of the
  // letters is chosen from this one, so that they stand out on it.
  const color = resolveTeamAccentHex(name, code) ?? colors.secondary600;
  const tile = { width: rs(crest), height: rs(crest), borderRadius: rs(crestCorner) };
  return (
    <Picture
      uri={imageUrl}
      fit="contain"
      style={{ ...tile, backgroundColor: cricketHero.crestTile }}
      fallback={
        <Box
          alignItems="center"
          justifyContent="center"
          style={[tile, { backgroundColor: color }]}
          aria-hidden
        >
          <Text
            variant="labelBold"
            color={isLightAccentHex(color) ? 'overlayScrim' : 'textOnMedia'}
            numberOfLines={1}
            allowFontScaling={false}
          >
            {code.slice(0, 4)}
          </Text>
        </Box>
      }
    />
  );
}

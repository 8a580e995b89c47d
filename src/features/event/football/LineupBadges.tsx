/*
 * Draws small glyphs for a player's goals, own goals and card, in that order, or nothing when the
 * player has no badges. At most one card glyph is shown.
 */
import { memo } from 'react';

import { Box, Text } from '@/ui/primitives';

import type { PlayerBadges } from './lineupPlayers';
import { TimelineGlyph } from './TimelineGlyph';

/**
 * The pair has to be tested first: with yellow and red both set, the red test alone would give
 * 'red_card' instead of 'second_yellow'.
 */
function cardOf({ yellow, red }: PlayerBadges) {
  if (yellow && red) return 'second_yellow';
  if (red) return 'red_card';
  return yellow ? 'yellow_card' : null;
}

/** A player's goals and cards. */
export const LineupBadges = memo(function LineupBadges({ badges }: { badges: PlayerBadges | undefined }) {
  if (!badges) return null;
  // One goal shows the glyph alone, three show the glyph and a "3". Own goals get a single glyph
  // whatever their number.
  const { goals, ownGoals } = badges;
  const card = cardOf(badges);
  return (
    <Box flexDirection="row" alignItems="center" style={{ gap: 2 }}>
      {goals > 0 && <TimelineGlyph kind="goal" />}
      {goals > 1 && (
        <Text variant="microBold" fontVariant={['tabular-nums']} allowFontScaling={false}>
          {goals}
        </Text>
      )}
      {ownGoals > 0 && <TimelineGlyph kind="own_goal" />}
      {card && <TimelineGlyph kind={card} />}
    </Box>
  );
});

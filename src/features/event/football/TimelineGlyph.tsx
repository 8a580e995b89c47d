/*
 * Picks the drawing for a kind of event from two sources: the general icons for `var` and
 * `substitution`, the football glyphs for the rest, where a penalty borrows the drawing of a goal.
 */
import { memo } from 'react';

import { FootballGlyph } from '@/features/sports/football/FootballGlyph';
import type { FootballTimelineEntry } from '@/features/sports/matches/footballTimeline';
import { useRs } from '@/theme/theme';
import { Icon } from '@/ui/primitives';

const SIZE = 14;

/** A small drawing of what happened. */
export const TimelineGlyph = memo(function TimelineGlyph({ kind }: Pick<FootballTimelineEntry, 'kind'>) {
  const rs = useRs();
  if (kind === 'var' || kind === 'substitution') {
    return <Icon name={kind === 'var' ? 'tv' : 'swap'} size={rs(SIZE)} stroke={2} color="textSecondary" />;
  }
  return <FootballGlyph kind={kind === 'penalty' ? 'goal' : kind} size={SIZE} />;
});

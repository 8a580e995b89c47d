/*
 * Shows the matches it is given under a titled header whose action calls onViewAll. With none it
 * renders nothing, with one the row stands inside the page gutter, and with more they go into a
 * horizontal scroller that snaps from one to the next.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import { useResponsive } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import type { FantasyMyMatch } from '../data/matches';
import { MyMatchRow } from '../mine/MyMatchRow';
import { FantasySectionHeader } from './FantasySectionHeader';

interface Props {
  matches: readonly FantasyMyMatch[];
  onOpen: (cricketMatchId: string) => void;
  onViewAll: () => void;
}

/** Those of the user's matches that are in play. Several of them stand in a row that stops at each. */
export const FantasyHomeMyMatches = memo(function FantasyHomeMyMatches({
  matches,
  onOpen,
  onViewAll,
}: Props) {
  const { t } = useTranslation();
  const { rs, wp } = useResponsive();
  // An empty array leaves first undefined, and then the header goes too. The hooks stand above
  // this return so that they run in the same order on each render.
  const [first, ...others] = matches;
  if (!first) return null;
  const width = wp(80);
  // Both the space between rows and a part of the snap interval: a step has to be width + gap, or
  // the rows would drift further from the snap points with each swipe.
  const gap = rs(10);
  return (
    <Box gap="space2">
      <Box paddingHorizontal="pageGutter">
        <FantasySectionHeader
          title={t('fantasy.myMatches')}
          actionLabel={t('fantasy.viewAll')}
          onAction={onViewAll}
        />
      </Box>
      {others.length === 0 ? (
        <Box paddingHorizontal="pageGutter">
          <MyMatchRow match={first} onOpen={onOpen} />
        </Box>
      ) : (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          snapToInterval={width + gap}
          decelerationRate="fast"
          contentContainerStyle={{ gap, paddingHorizontal: rs(16) }}
        >
          {matches.map((match) => (
            <MyMatchRow key={match.cricketMatchId} match={match} onOpen={onOpen} width={width} />
          ))}
        </ScrollView>
      )}
    </Box>
  );
});

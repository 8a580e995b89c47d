import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

/** Keeps the place of the whole page while nothing is known of the event. */
export function EventDetailHeroSkeleton() {
  // Most sizes pass through the scale, while the percentages follow the width of the page. In the
  // rows made from numbers the width is also the key, so two blocks of one row can't have the same
  // width.
  const rs = useRs();
  // The inset is added here, so a parent must not add it again: with an inset of 24 and a scale of
  // 1 the first row starts at 32.
  const { top } = useSafeAreaInsets();
  return (
    <Box paddingHorizontal="pageGutter" style={{ paddingTop: top + rs(8), gap: rs(14) }}>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <SkeletonBlock width={44} height={44} borderRadius="full" />
        <Box flexDirection="row" style={{ gap: rs(6) }}>
          {[56, 64, 52].map((width) => (
            <SkeletonBlock key={width} width={width} height={26} borderRadius="full" />
          ))}
        </Box>
      </Box>
      <SkeletonBlock width="85%" height={rs(26)} />
      <SkeletonBlock width="55%" height={rs(14)} />
      <SkeletonBlock height={rs(120)} borderRadius="lg" />
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <SkeletonBlock width={rs(120)} height={rs(40)} borderRadius="lg" />
        <Box flexDirection="row" style={{ gap: rs(6) }}>
          {['volume', 'markets', 'trades'].map((stat) => (
            <SkeletonBlock key={stat} width={rs(48)} height={rs(32)} />
          ))}
        </Box>
      </Box>
      <Box flexDirection="row" style={{ gap: rs(8) }}>
        {[52, 64, 88].map((width) => (
          <SkeletonBlock key={width} width={rs(width)} height={rs(36)} borderRadius="full" />
        ))}
      </Box>
    </Box>
  );
}

/** Keeps the place of the markets while the page above them is there already. */
export function EventDetailMarketsSkeleton() {
  // There is no top inset here, since this stands further down the page. In each card two blocks
  // of 48% are pushed to the edges, which leaves 4% of the row as the gap between them.
  const rs = useRs();
  return (
    <Box paddingHorizontal="pageGutter" style={{ gap: rs(10) }}>
      {['first', 'second'].map((card) => (
        <Box
          key={card}
          padding="cardPadding"
          gap="space3"
          borderRadius="lg"
          borderWidth={1}
          borderColor="borderDefault"
          backgroundColor="surfaceCard"
        >
          <SkeletonBlock width="70%" height={16} />
          <SkeletonBlock height={rs(8)} borderRadius="full" />
          <Box flexDirection="row" justifyContent="space-between">
            <SkeletonBlock width="48%" height={rs(52)} />
            <SkeletonBlock width="48%" height={rs(52)} />
          </Box>
        </Box>
      ))}
    </Box>
  );
}

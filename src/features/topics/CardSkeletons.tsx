import { LOADING_EVENT_CARDS } from '@/features/feed/topicPageKit';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

/** Keeps the places of a page's first cards. */
export const CardSkeletons = ({ height }: { height: number }) => (
  <Box paddingHorizontal="pageGutter" style={{ gap: 10 }}>
    {Array.from({ length: LOADING_EVENT_CARDS }, (_, at) => (
      <SkeletonBlock key={at} height={height} borderRadius="lg" />
    ))}
  </Box>
);

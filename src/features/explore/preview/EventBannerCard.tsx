import { memo } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { DEFAULT_CMS_RAIL_DISPLAY, type RailDisplay } from '@/ui/cards/railDisplay';
import { Box } from '@/ui/primitives';

import type { CmsEventItem } from '../cmsRails';
import { CompactEventBannerContent } from './CompactEventBannerContent';
import { EventBannerPicture, FullEventBannerContent } from './FullEventBannerContent';

interface Props {
  event: CmsEventItem;
  display?: RailDisplay;
  tagLabelOverride?: string;
  /** Of the compact card; the other one fills what it stands in. */
  height?: number;
  density?: 'default' | 'compact';
  onPress?: (eventNo: string) => void;
  /** On first touch, to fetch what the press will need. */
  onPressIn?: (eventNo: string) => void;
}

/** One event over its picture, or, compact, over a colour. */
export const EventBannerCard = memo(function EventBannerCard({
  event,
  display = DEFAULT_CMS_RAIL_DISPLAY,
  tagLabelOverride,
  height,
  density = 'default',
  onPress,
  onPressIn,
}: Props) {
  const isCompact = density === 'compact';
  return (
    <Box
      height={isCompact ? height : '100%'}
      overflow="hidden"
      borderRadius="xl"
      backgroundColor="neutral100"
    >
      {!isCompact && <EventBannerPicture uri={event.bannerUrl} />}
      {/* Behind the content and not around it: a button that holds another hides it from screen readers. */}
      <Pressable
        role="button"
        aria-label={event.title}
        onPress={() => onPress?.(event.eventNo)}
        onPressIn={() => onPressIn?.(event.eventNo)}
        style={StyleSheet.absoluteFill}
      />
      {isCompact ? (
        <CompactEventBannerContent event={event} display={display} />
      ) : (
        <FullEventBannerContent event={event} display={display} tagLabelOverride={tagLabelOverride} />
      )}
    </Box>
  );
});

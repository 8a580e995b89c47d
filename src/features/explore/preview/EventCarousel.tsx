/*
 * Shows up to five events as compact banner cards: a text when there are none, a still card for
 * one, and an endless row for more. The sizes are worked out first from the page width and handed
 * to both the cards and the row, so that they agree. The row repeats its events and leaves timing,
 * position and the active dot to useEventCarousel, whose handlers are wired to the scroller and
 * the dots.
 */
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';

import type { LayoutMetrics } from '@/theme/layout';
import { useResponsive, useRs } from '@/theme/theme';
import { BannerScroller } from '@/ui/cards/BannerScroller';
import type { RailDisplay } from '@/ui/cards/railDisplay';
import { letsThrough } from '@/ui/letsThrough';
import { Box, Text } from '@/ui/primitives';

import type { CmsEventItem } from '../cmsRails';
import { EventBannerCard } from './EventBannerCard';
import { useEventCarousel } from './useEventCarousel';

export const EXPLORE_PEEK_CAROUSEL_PEEK = 22;
export const EXPLORE_PEEK_CAROUSEL_GAP = 8;
const MAX_EVENTS = 5;
/**
 * The middle copy has a full copy on either side, so a card there has neighbours to show at both
 * edges and room to move before the row is set back.
 */
const COPIES = 3;

/** The sizes of a row that shows one card whole and a slice of both its neighbours; in pixels. */
export function getExplorePeekCarouselMetrics(
  pageWidth: number,
  { pageGutter, eventCarouselCardHeight }: Pick<LayoutMetrics, 'pageGutter' | 'eventCarouselCardHeight'>,
  rs: (px: number) => number,
  scrolls: boolean,
) {
  const peek = rs(EXPLORE_PEEK_CAROUSEL_PEEK);
  const gap = rs(EXPLORE_PEEK_CAROUSEL_GAP);
  // On a page 393 wide, unscaled, a scrolling card gets 393 - 2 × 30 = 333; a single card has no
  // neighbours to show and loses only the page gutters.
  const cardW = pageWidth - 2 * (scrolls ? peek + gap : pageGutter);
  // Takes half the gap, and PeekLoop adds the other half. A card thus starts at 26 + 4 = 30, and
  // the one before ends at 22, which is the slice that shows.
  const sidePad = scrolls ? peek + gap / 2 : pageGutter;
  return { peek, gap, cardHeight: eventCarouselCardHeight, cardW, sidePad, snap: cardW + gap };
}

interface Props {
  events: readonly CmsEventItem[];
  display?: RailDisplay;
  tagLabelOverride?: string;
  onOpenEvent: (eventNo: string) => void;
  /** On first touch, to fetch what the press will need. */
  onPrefetchEvent?: (eventNo: string) => void;
}

/** Up to five events that move on by themselves, round and round. */
export function EventCarousel({ events, onOpenEvent, onPrefetchEvent, ...look }: Props) {
  // Hooks stay above the return for an empty list, so their order holds when events arrive later.
  const { t } = useTranslation();
  const { wp, layout, rs } = useResponsive();
  const shown = events.slice(0, MAX_EVENTS);
  const scrolls = shown.length > 1;
  const sizes = getExplorePeekCarouselMetrics(wp(100), layout, rs, scrolls);
  if (shown.length === 0) {
    return (
      <Text variant="body" color="textSecondary" textAlign="center" paddingHorizontal="pageGutter">
        {t('explore.noEventsRightNow')}
      </Text>
    );
  }
  // Serves both layouts. The key counts only where the cards are mapped directly; in the loop the
  // cell around the card carries its own.
  const card = (event: CmsEventItem) => (
    <EventBannerCard
      key={event.eventNo}
      event={event}
      density="compact"
      height={sizes.cardHeight}
      onPress={onOpenEvent}
      onPressIn={onPrefetchEvent}
      {...look}
    />
  );
  // Keyed by the number of events, so a change from 4 to 5 mounts a new loop, and the position and
  // state kept for the old length don't carry over.
  return scrolls ? (
    <PeekLoop key={shown.length} events={shown} sizes={sizes} card={card} />
  ) : (
    <View style={{ marginHorizontal: sizes.sidePad }}>{shown.map(card)}</View>
  );
}

interface LoopProps {
  events: readonly CmsEventItem[];
  sizes: ReturnType<typeof getExplorePeekCarouselMetrics>;
  card: (event: CmsEventItem) => ReactNode;
}

function PeekLoop({ events, sizes, card }: LoopProps) {
  const { snap, sidePad, gap, cardW } = sizes;
  // Gets the number of distinct events, not of cells, so active and the dots count within one
  // copy.
  const { scroller, active, onDragStart, onDragEnd, onSettle, onPressDot } = useEventCarousel(
    events.length,
    snap,
  );
  // Five events make 15 cells, and cell 7 shows event 7 - 5 = 2. As each event comes three times,
  // the cell's key needs its position as well.
  const copies = Array.from({ length: COPIES }, () => events).flat();
  return (
    <Box gap="space2">
      <BannerScroller
        ref={scroller}
        step={snap}
        gap={0}
        onScroll={NOTHING}
        onDragStart={onDragStart}
        onDragEnd={onDragEnd}
        onSettle={onSettle}
      >
        {copies.map((event, at) => (
          // The row stops where a cell begins; its card stands further in and leaves room for the one before.
          <View key={`${event.eventNo}-${at}`} style={[letsThrough, { width: snap }]}>
            <View style={{ left: sidePad + gap / 2, width: cardW }}>{card(event)}</View>
          </View>
        ))}
      </BannerScroller>
      <Dots events={events} active={active} onPress={onPressDot} />
    </Box>
  );
}

/**
 * One function for all renders, so the scroller isn't handed a new onScroll each time.
 */
const NOTHING = () => {};

interface DotsProps {
  events: readonly CmsEventItem[];
  active: number;
  onPress: (at: number) => void;
}

const Dots = memo(function Dots({ events, active, onPress }: DotsProps) {
  const rs = useRs();
  return (
    <Box
      role="tablist"
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      style={{ gap: rs(5) }}
    >
      {events.map(({ eventNo }, at) => {
        // Both sizes are small for a finger; hitSlop widens the area that takes the press without
        // moving the dots apart.
        const size = rs(at === active ? 9 : 7);
        return (
          <Pressable
            key={eventNo}
            role="tab"
            aria-selected={at === active}
            aria-label={`Go to slide ${at + 1} of ${events.length}`}
            hitSlop={8}
            onPress={() => onPress(at)}
          >
            <Box
              width={size}
              height={size}
              borderRadius="full"
              backgroundColor={at === active ? 'secondary600' : 'borderStrong'}
            />
          </Pressable>
        );
      })}
    </Box>
  );
});

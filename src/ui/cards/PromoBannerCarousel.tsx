/*
 * Lays banners in a row that scrolls by itself and seems to have no end. The container is measured
 * first, and its width plus the gap becomes the step that useBannerLoop and BannerScroller both
 * work with. The hook hands back the scroller's ref and the handlers for scrolling, dragging and
 * hovering, which are wired up here. No banners draw nothing, and a single one is drawn without
 * measuring or scrolling.
 */
import { useState } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';

import type { PromoPlacement } from '@/api/releases';
import { useTheme } from '@/theme/theme';

import { Box } from '../primitives';
import { BannerScroller } from './BannerScroller';
import { PromoBanner } from './PromoBanner';
import { useBannerLoop } from './useBannerLoop';
import { useLoginScreenBanners, usePromoBanners } from './usePromoBanners';

interface Props {
  banners: readonly PromoPlacement[];
  /** Set in from both edges of the page. */
  padded?: boolean;
  /** Without room above. */
  flushTop?: boolean;
}

/** Promotions that move on by themselves, round and round. */
export function PromoBannerCarousel({ banners, padded = false, flushTop = false }: Props) {
  const { spacing } = useTheme();
  // Zero stands for not yet measured.
  const [width, setWidth] = useState(0);
  const gap = spacing.space4;
  // Stays 0 until there is a width, so that the gap alone never passes for a step.
  const step = width > 0 ? width + gap : 0;
  // Called before the return for an empty list, because hooks have to run in the same order on
  // every render.
  const { scroller, settle, onScroll, onDragStart, onDragEnd, onHover } = useBannerLoop(banners.length, step);
  const [first] = banners;
  if (!first) return null;

  const measure = (event: LayoutChangeEvent) => {
    const measured = event.nativeEvent.layout.width;
    // A layout of width 0 is ignored, which keeps the last usable width and the mounted scroller.
    if (measured > 0) setWidth(measured);
  };
  // A finger "hovers" too while it touches, and would hold the banners for good.
  const hover = (over: boolean) => (event: { nativeEvent: { pointerType?: string } }) => {
    if (event.nativeEvent.pointerType === 'mouse') onHover(over);
  };
  // The first banner is repeated at the end so that the row can run on past the last one. With 3
  // banners, a width of 300 and a gap of 16, the step is 316 and the copy starts at 948, looking
  // just like the banner at 0. Its key has a suffix because the same id is already in the row.
  return (
    <Box paddingHorizontal={padded ? 'pageGutter' : undefined} paddingTop={flushTop ? undefined : 'space3'}>
      {banners.length === 1 ? (
        <PromoBanner banner={first} />
      ) : (
        <View testID="banners" onLayout={measure} onPointerEnter={hover(true)} onPointerLeave={hover(false)}>
          {width === 0 ? (
            <PromoBanner banner={first} /> // until there is a width to share out
          ) : (
            <BannerScroller
              ref={scroller}
              step={step}
              gap={gap}
              onScroll={onScroll}
              onDragStart={onDragStart}
              onDragEnd={onDragEnd}
              onSettle={settle}
            >
              {banners.map((banner) => (
                <PromoBanner key={banner.id} banner={banner} width={width} />
              ))}
              <PromoBanner key={`${first.id}-loop`} banner={first} width={width} copy />
            </BannerScroller>
          )}
        </View>
      )}
    </Box>
  );
}

/**
 * The gutter is added here, inside the carousel, so the measured width is already without it.
 */
export const HomeScreenBanners = () => <PromoBannerCarousel banners={usePromoBanners().homeBanners} padded />;
export const LoginScreenBanners = () => <PromoBannerCarousel banners={useLoginScreenBanners()} />;

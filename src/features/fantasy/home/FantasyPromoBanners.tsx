/*
 * Shows promotional banners in a strip that pages by itself. The strip's measured width sizes the
 * pages and feeds useFantasyBannerLoop, which owns the scroller ref and the index and is told of
 * drags and settling. With two banners or more, a copy of the first is added at the end for the
 * loop to land on, and dots show the position. A tap follows the action that fantasyBannerAction
 * finds in the banner.
 */
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking, Pressable } from 'react-native';

import { appPath } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { mediaOverlayScrim } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { BannerScroller } from '@/ui/cards/BannerScroller';
import { Picture } from '@/ui/Picture';
import { Box, Text } from '@/ui/primitives';

import { type FantasyBanner, fantasyBannerAction } from '../data/banners';
import { pressedStyle } from '../kit/pressedStyle';
import { useFantasyBannerLoop } from './useFantasyBannerLoop';

/**
 * Shared by the handlers that have nothing to do, and by the catch that swallows a failed openURL.
 */
const NOTHING = () => {};

/** Promotions as wide as the page, that move on by themselves. */
export const FantasyPromoBanners = memo(function FantasyPromoBanners({
  banners,
}: {
  banners: readonly FantasyBanner[];
}) {
  // Stays 0 until onLayout has run. The scroller waits for it, since its step and its pages would
  // otherwise have no width.
  const [width, setWidth] = useState(0);
  // Gets the number of banners without the copy: with 3 of them the pages run from 0 to 3, and the
  // loop takes page 3 for the copy of page 0.
  const { scroller, index, onDragStart, onSettle } = useFantasyBannerLoop(banners.length, width);
  // others only tells whether there is more than one; a single banner gets neither copy nor dots.
  const [first, ...others] = banners;
  if (!first) return null;
  return (
    <Box paddingHorizontal="pageGutter">
      <Box
        overflow="hidden"
        borderRadius="lg"
        testID="fantasy-banners"
        aspectRatio={3}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      >
        {width > 0 && (
          <BannerScroller
            ref={scroller}
            step={width}
            gap={0}
            onScroll={NOTHING}
            onDragStart={onDragStart}
            onDragEnd={NOTHING}
            onSettle={onSettle}
          >
            {banners.map((banner) => (
              <BannerPage key={banner.id} banner={banner} width={width} />
            ))}
            {others.length > 0 && <BannerPage key={`${first.id}-loop`} banner={first} width={width} copy />}
          </BannerScroller>
        )}
        {others.length > 0 && <PageDots count={banners.length} current={index} />}
      </Box>
    </Box>
  );
});

interface PageProps {
  banner: FantasyBanner;
  /**
   * The height is a third of this, to match the strip's aspectRatio of 3: a width of 300 gives
   * 100.
   */
  width: number;
  /** The first banner once more, which screen readers and the keyboard leave out. */
  copy?: boolean;
}

const BannerPage = memo(function BannerPage({ banner, width, copy = false }: PageProps) {
  const { t } = useTranslation();
  const { run, push } = useNavigationGuard();
  // Without an action the page is a plain image: its role is img, it can't be pressed and the
  // keyboard passes it by.
  const action = fantasyBannerAction(banner);
  const isVideo = banner.mediaType === 'video';
  const open = () => {
    // A route goes through the guard's own push. Opening a URL isn't a push, so it is handed to
    // run of the same guard.
    if (action?.kind === 'route') push(appPath(action.href));
    else if (action) run(() => void Linking.openURL(action.url).catch(NOTHING)); // no app for it: nothing to tell
  };
  return (
    <Pressable
      role={action ? 'button' : 'img'}
      aria-label={isVideo ? `${banner.title}. ${t('fantasy.playVideo')}` : banner.title}
      aria-hidden={copy}
      tabIndex={copy || !action ? -1 : 0}
      disabled={!action}
      onPress={open}
      style={(state) => [{ width, height: width / 3 }, pressedStyle(state)]}
    >
      <Box flex={1} alignItems="center" justifyContent="center" backgroundColor="surfaceInput">
        <Picture uri={isVideo ? banner.posterUrl : banner.mediaUrl} />
        {isVideo && <PlayBadge />}
      </Box>
    </Pressable>
  );
});

/**
 * Marks a banner as a video, of which the strip shows only the poster. The sign is hidden from
 * screen readers because the page's label already includes the play text.
 */
function PlayBadge() {
  const rs = useRs();
  return (
    <Box
      width={rs(40)}
      height={rs(40)}
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      backgroundColor="surfacePage"
      opacity={0.85}
    >
      <Text variant="labelStrong" aria-hidden>
        ▶
      </Text>
    </Box>
  );
}

/**
 * Draws a dot for each banner, the current one wider and opaque. current counts from 0, so 1 with
 * a count of 2 is read out as page 2 of 2. The dots lie over the banner, and pointerEvents "none"
 * lets touches through to it.
 */
function PageDots({ count, current }: { count: number; current: number }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      accessible
      role="img"
      aria-label={t('fantasy.bannerPosition', { page: current + 1, total: count })}
      position="absolute"
      bottom={rs(6)}
      alignSelf="center"
      flexDirection="row"
      padding="space1"
      borderRadius="full"
      pointerEvents="none"
      style={{ gap: rs(4), backgroundColor: mediaOverlayScrim.light }}
    >
      {Array.from({ length: count }, (_, at) => (
        <Box
          key={at}
          width={rs(at === current ? 14 : 6)}
          height={rs(6)}
          borderRadius="full"
          backgroundColor="textOnBrand"
          opacity={at === current ? 1 : 0.5}
        />
      ))}
    </Box>
  );
}

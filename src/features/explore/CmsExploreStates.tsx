/** What the explore tab's pages show in place of their content. */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import type { ViewStyle } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Text } from '@/ui/primitives';

import { HomeExploreHeroPromo } from './HomeExploreHeroPromo';

/** Keeps the place of a banner, see `PromoBanner`. */
export function BannerSkeleton() {
  // The height goes through `rs`, so the block scales with the screen as the other skeletons do.
  const rs = useRs();
  return (
    <Box paddingHorizontal="pageGutter">
      <SkeletonBlock height={rs(148)} borderRadius="xl" />
    </Box>
  );
}

/**
 * Enough cards to stand for a list; as they never change order, their index serves as key.
 */
const CARDS = 5;

/** The home page before its first answer. Its parts are as high as what takes their place. */
export function CmsExploreLoading({ style }: { style?: ViewStyle }) {
  // The caller's `style` comes last, so it can add to the gap or override it. The explore screen
  // uses it for the top padding that clears the chrome.
  const { layout } = useTheme();
  return (
    <Box testID="explore-loading" style={[{ gap: layout.exploreSectionGap }, style]}>
      <Box>
        <HomeExploreHeroPromo />
        <BannerSkeleton />
      </Box>
      {Array.from({ length: CARDS }, (_, at) => (
        <EventCardSkeleton key={at} />
      ))}
    </Box>
  );
}

/** A hot event with two markets, as they lead the page. */
function EventCardSkeleton() {
  // Border, radius, padding and gap repeat those of `ExploreEventCard`, and the blocks follow its
  // order: badge, header, two market rows, footer. A change to that card's frame has to be made
  // here too, or the page jumps when the answer arrives.
  const rs = useRs();
  return (
    <Box paddingHorizontal="pageGutter">
      <Box
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
        style={{ padding: 10, gap: 10 }}
      >
        <SkeletonBlock width={rs(104)} height={17} borderRadius="full" />
        <Box flexDirection="row" alignItems="center" height={rs(40)} style={{ gap: 10 }}>
          <SkeletonBlock width={rs(32)} height={rs(32)} />
          <SkeletonBlock width="60%" height={rs(14)} borderRadius="sm" />
        </Box>
        <MarketRowSkeleton />
        <MarketRowSkeleton />
        <Box borderTopWidth={1} borderColor="surfaceDivider" height={rs(30)} justifyContent="flex-end">
          <SkeletonBlock width="40%" height={rs(10)} borderRadius="sm" />
        </Box>
      </Box>
    </Box>
  );
}

/**
 * Repeats the frame of a market row in `ExploreEventCard`: a line on top, 10 of padding below it,
 * text on the left and two buttons on the right.
 */
function MarketRowSkeleton() {
  // At a scale of 1 the bars take 12 + 10 = 22 of the 38 in height, and `space-evenly` splits the
  // other 16 into three equal gaps.
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      borderTopWidth={1}
      borderColor="surfaceDivider"
      style={{ gap: 10, paddingTop: 10 }}
    >
      <Box flex={1} height={rs(38)} justifyContent="space-evenly">
        <SkeletonBlock width="80%" height={rs(12)} borderRadius="sm" />
        <SkeletonBlock width="40%" height={rs(10)} borderRadius="sm" />
      </Box>
      <SkeletonBlock width={rs(52)} height={rs(30)} borderRadius="sm" />
      <SkeletonBlock width={rs(52)} height={rs(30)} borderRadius="sm" />
    </Box>
  );
}

/**
 * Takes all the height its parent has left and centres itself there, so it needs a parent with
 * room to give. Children, such as a retry button, come below the detail.
 */
const Notice = ({ title, detail, children }: { title: string; detail: string; children?: ReactNode }) => (
  <Box flex={1} alignItems="center" justifyContent="center" gap="space2" padding="space6">
    <Text variant="cardTitle" role="heading" textAlign="center">
      {title}
    </Text>
    <Text variant="body" color="textSecondary" textAlign="center">
      {detail}
    </Text>
    {children}
  </Box>
);

/**
 * `message` is shown as it is passed, while the title and the button are translated here. Retrying
 * is left to the caller, because this view keeps no state.
 */
export function CmsExploreError({ message, onRetry }: { message: string; onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <Notice title={t('explore.couldNotLoadHome')} detail={message}>
      <Button title={t('common.retry')} onPress={onRetry} style={{ marginTop: 12 }} />
    </Notice>
  );
}

/**
 * Each text falls back by itself, so a caller can give a title and keep the standard body. Only a
 * missing text is replaced: an empty string counts as given.
 */
export function CmsExploreEmpty({ title, description }: { title?: string; description?: string }) {
  const { t } = useTranslation();
  return (
    <Notice title={title ?? t('explore.emptyHomeTitle')} detail={description ?? t('explore.emptyHomeBody')} />
  );
}

/**
 * Does without `Notice` because it doesn't fill the height: it starts a fixed distance below
 * whatever is above it and is only as high as its texts.
 */
export function HomeSearchEmpty() {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box alignItems="center" gap="space2" paddingHorizontal="pageGutter" style={{ paddingTop: rs(56) }}>
      <Text variant="h3" role="heading" textAlign="center">
        {t('explore.searchNoResultsTitle')}
      </Text>
      <Text variant="body" color="textSecondary" textAlign="center">
        {t('explore.searchNoResultsBody')}
      </Text>
    </Box>
  );
}

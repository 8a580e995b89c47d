import { useFocusEffect } from 'expo-router';
import { type ComponentProps, type ReactNode, useCallback, useMemo, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import Animated, { interpolateColor, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useUnreadBadge } from '@/api/useUnreadBadge';
import { useHeaderBalance } from '@/api/useWallet';
import { useUiActions } from '@/core/store/ui';
import { NOTIFICATIONS_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { scalePx } from '@/theme/layout';
import { useResponsive, useTheme } from '@/theme/theme';

import { BOTTOM_NAV_HEIGHT } from '../controls/BottomNav';
import { RefreshControl } from '../feedback/RefreshControl';
import { StatusBarChrome } from '../primitives';
import { AppHeader } from './AppHeader';
import { useTellDrawn } from './firstScreen';
import {
  TabScreenOverlayHeightContext,
  TabScreenScrollContext,
  TabScreenStickyScrollContext,
} from './tabScreenContexts';
import { CATEGORY_TAB_BAR_TABS_HEIGHT, estimateAppHeaderBodyHeight } from './tabScreenHeights';
import { STICKY_HEADER_COMPACT_THRESHOLD, useSlidingHeader } from './useSlidingHeader';
import { useWalletPress } from './useWalletPress';

/** What a list needs to scroll below the header in place of the frame's own scroll view. */
export interface TabListProps {
  onScroll: ComponentProps<typeof Animated.ScrollView>['onScroll'];
  refreshControl?: React.JSX.Element;
  contentContainerStyle: { paddingTop: number; paddingBottom: number };
}

interface Props {
  children?: ReactNode;
  /** In place of `children`: a list too long for a scroll view. */
  renderList?: (list: TabListProps) => ReactNode;
  /** This design's header has no title line. */
  title?: string;
  showHeader?: boolean;
  /** Colour values of the strip under the system's status bar, at the top and once scrolled. */
  statusBarFillColor?: string;
  statusBarFillColorScrolled?: string;
  /** A header of the screen's own, drawn over the content in place of the app's. */
  overlayHeader?: ReactNode;
  overlayHeaderEstimatedHeight?: number;
  /** How far the content starts below the top under an overlay header that covers some of it. */
  overlayScrollInsetHeight?: number;
  /** Rupees; what the user can spend, when missing. */
  balance?: number;
  balanceExact?: boolean;
  showWallet?: boolean;
  hideHeaderOnScroll?: boolean;
  headerRight?: ReactNode;
  /** Below the header, and leaves with it. */
  headerFooter?: ReactNode;
  /** Below the header, and stays when it leaves. */
  stickyHeaderFooter?: ReactNode;
  onStickyHeaderCompactChange?: (compact: boolean) => void;
  /** Stands on the tab bar, over the content. */
  pinnedFooter?: ReactNode;
  pinnedFooterHeight?: number;
  onRefresh?: () => void;
  refreshing?: boolean;
  /** Each new value brings the content back to its top. */
  contentResetKey?: string | number | null;
}

/** The frame of the screens in the tabs: their scroll view, the header over it, and room for the tab bar. */
export function TabScreen({
  children,
  renderList,
  showHeader = true,
  statusBarFillColor,
  statusBarFillColorScrolled,
  overlayHeader,
  overlayHeaderEstimatedHeight = 0,
  overlayScrollInsetHeight = 0,
  hideHeaderOnScroll = true,
  headerFooter,
  stickyHeaderFooter,
  onStickyHeaderCompactChange,
  pinnedFooter,
  pinnedFooterHeight = 0,
  onRefresh,
  refreshing = false,
  contentResetKey,
  ...header
}: Props) {
  useTellDrawn();
  const { colors } = useTheme();
  const { scale } = useResponsive();
  const { top, bottom } = useSafeAreaInsets();
  const sticky = Boolean(stickyHeaderFooter);
  const overlay = Boolean(overlayHeader) && !showHeader;
  const withFooter = Boolean(headerFooter) && !sticky;

  const [headerHeight, measureHeader] = useMeasured(estimateAppHeaderBodyHeight(scale, withFooter));
  const [stickyHeight, measureSticky] = useMeasured(scalePx(CATEGORY_TAB_BAR_TABS_HEIGHT, scale));
  const [overlayHeight, measureOverlay] = useMeasured(overlayHeaderEstimatedHeight);

  const scroll = useSlidingHeader({
    slides: hideHeaderOnScroll && showHeader,
    toolbarHeight: estimateAppHeaderBodyHeight(scale),
    resetKey: contentResetKey,
    onCompactChange: onStickyHeaderCompactChange,
  });
  const { headerOffset, toolbarHeightShared } = scroll;
  const headerStyle = useAnimatedStyle(() => ({ transform: [{ translateY: -headerOffset.get() }] }));
  const stickyStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: toolbarHeightShared.get() - headerOffset.get() }],
  }));

  const expanded = overlay ? overlayHeight : 0;
  const collapsed = overlay && overlayScrollInsetHeight > 0 ? overlayScrollInsetHeight : expanded;
  const overlayHeights = useMemo(() => ({ collapsed, expanded }), [collapsed, expanded]);
  const headerTotal = top + headerHeight + (sticky ? stickyHeight : 0);
  const contentTop = showHeader ? headerTotal : overlay ? collapsed : top;
  const footerBottom = BOTTOM_NAV_HEIGHT + bottom;
  const onCard = { backgroundColor: colors.surfaceCard };
  const room = { paddingTop: contentTop, paddingBottom: 24 + footerBottom + pinnedFooterHeight };
  const refreshControl = onRefresh && (
    <RefreshControl refreshing={refreshing} onRefresh={onRefresh} progressViewOffset={contentTop} />
  );

  return (
    <TabScreenOverlayHeightContext value={overlayHeights}>
      <View style={[styles.frame, { backgroundColor: colors.surfacePage }]}>
        {/* Headers before the content, over which they lie: a keyboard goes through them in this order. */}
        {showHeader && (
          <Animated.View
            onLayout={(event) => {
              measureHeader(event);
              toolbarHeightShared.set(event.nativeEvent.layout.height);
            }}
            onFocus={() => headerOffset.set(0)} // a keyboard also reaches it while it is away
            style={[styles.header, { top }, onCard, headerStyle]}
          >
            <AccountHeader {...header} scrolled={scroll.scrolled} showBottomBorder={!withFooter} />
            {withFooter && headerFooter}
          </Animated.View>
        )}
        {sticky && showHeader && (
          <Animated.View
            onLayout={(event) => {
              // It grows small as the content goes up, and must not pull the content along.
              if (scroll.compactProgress.get() === 0) measureSticky(event);
            }}
            style={[styles.sticky, { top }, onCard, stickyStyle]}
          >
            <TabScreenStickyScrollContext value={scroll.compactProgress}>
              {stickyHeaderFooter}
            </TabScreenStickyScrollContext>
          </Animated.View>
        )}
        {overlay && (
          <View onLayout={measureOverlay} style={[styles.header, styles.letsThrough, { top: 0 }]}>
            <TabScreenScrollContext value={scroll.scrollY}>{overlayHeader}</TabScreenScrollContext>
          </View>
        )}
        {renderList ? (
          renderList({ onScroll: scroll.onScroll, refreshControl, contentContainerStyle: room })
        ) : (
          <Animated.ScrollView
            ref={scroll.scrollRef}
            onScroll={scroll.onScroll}
            scrollEventThrottle={16}
            nestedScrollEnabled
            style={styles.page}
            showsVerticalScrollIndicator={false}
            bounces={Boolean(onRefresh)}
            refreshControl={refreshControl}
            contentContainerStyle={[styles.content, room]}
          >
            {children}
          </Animated.ScrollView>
        )}

        {Boolean(pinnedFooter) && (
          <PinnedFooter bottom={footerBottom} height={pinnedFooterHeight}>
            {pinnedFooter}
          </PinnedFooter>
        )}
        {statusBarFillColor && statusBarFillColorScrolled && top > 0 ? (
          <FadingStatusBar height={top} scrollY={scroll.scrollY} color={statusBarFillColorScrolled} />
        ) : (
          <StatusBarChrome fillColor={statusBarFillColor} />
        )}
      </View>
    </TabScreenOverlayHeightContext>
  );
}

/** The app's header with the user's money and news in it. */
function AccountHeader({
  balance,
  ...header
}: Pick<Props, 'balance' | 'balanceExact' | 'showWallet' | 'headerRight'> & {
  scrolled: boolean;
  showBottomBorder: boolean;
}) {
  const ownBalance = useHeaderBalance();
  const { push } = useNavigationGuard();
  return (
    <AppHeader
      {...header}
      balance={balance ?? ownBalance}
      onWallet={useWalletPress()}
      onBell={() => push(NOTIFICATIONS_HREF)}
      showBellBadge={useUnreadBadge()}
    />
  );
}

/** Clear at the top of the page, filled once content runs below it. */
function FadingStatusBar({
  height,
  scrollY,
  color,
}: {
  height: number;
  scrollY: SharedValue<number>;
  color: string;
}) {
  const clear = colorWithAlpha(color, 0);
  const fill = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(scrollY.get(), [0, STICKY_HEADER_COMPACT_THRESHOLD], [clear, color]),
  }));
  return <Animated.View style={[styles.statusBar, { height }, fill]} />;
}

/** A height that is guessed until the layout has told it. */
function useMeasured(guess: number) {
  const [measured, setMeasured] = useState<number | null>(null);
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (layout.height > 0) setMeasured(layout.height); // in a browser a covered screen has none
  };
  return [measured ?? guess, onLayout] as const;
}

interface PinnedFooterProps {
  bottom: number;
  height: number;
  children: ReactNode;
}

/** Toasts make room for it while its tab is the one shown; the tab itself stays when another is. */
function PinnedFooter({ bottom, height, children }: PinnedFooterProps) {
  const { setTabPinnedFooterHeight } = useUiActions();
  useFocusEffect(
    useCallback(() => {
      setTabPinnedFooterHeight(height);
      return () => void setTabPinnedFooterHeight(0);
    }, [height, setTabPinnedFooterHeight]),
  );
  return <View style={[styles.pinned, { bottom }]}>{children}</View>;
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  // All three values: a browser would first measure the whole content for its share, again with every new price.
  page: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  content: { flexGrow: 1 },
  pinned: { position: 'absolute', left: 0, right: 0, zIndex: 8 },
  sticky: { position: 'absolute', left: 0, right: 0, zIndex: 9 },
  header: { position: 'absolute', left: 0, right: 0, zIndex: 10 },
  letsThrough: { pointerEvents: 'box-none' },
  statusBar: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 20 },
});

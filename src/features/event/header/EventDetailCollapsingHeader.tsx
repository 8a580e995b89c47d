/*
 * Draws the header that lies over an event's page and turns into a low bar as the page scrolls.
 * The expanded content and the bar are both mounted all the time; one shared `progress`, derived
 * from the scroll offset and the measured height, moves the frame and drives the style of each
 * part. Layout feeds back into this: the height measured here goes into `expandedHeight`, which
 * the page reads too. A live match snapshot replaces the score that came with the view. The back
 * button stands outside the moving frame and so stays put.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useMatchLiveSubscription } from '@/features/sports/cricket/matchLive';
import { liveCricketScoreboard } from '@/features/sports/cricket/scoreboard';
import { type TeamWithImage, withScoreboardTeamImages } from '@/features/sports/cricket/scoreboardTeams';
import { parseSharePriceOrProb } from '@/market/outcomes';
import type { DisplayMarket, EventMarketSummary } from '@/market/types';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { mediaHeroSs1 } from '@/theme/mediaColors';
import { useRs, useTheme } from '@/theme/theme';
import { LiveMarket } from '@/ui/cards/LiveMarket';
import { EventHeroChart } from '@/ui/charts/EventHeroChart';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { BACK_SIZE, BackButton } from './BackButton';
import { CollapsedBar } from './CollapsedBar';
import { CricketScoreboardSkeleton, CricketScoreCard, HeroCard } from './CricketScoreCard';
import { HeroStats } from './HeroStats';
import type { EventDetailHeroView } from './heroView';
import { PredictionScoreboard } from './PredictionScoreboard';
import { PARTS, useCollapsePart, useHeaderCollapse } from './useHeaderCollapse';

/** Until the header has measured itself. */
export const EVENT_DETAIL_HEADER_FALLBACK_HEIGHT = 480;
/**
 * Unscaled and without the safe area. At scale 1 and an inset of 44 the collapsed header is 56 +
 * 44 = 100 high.
 */
export const COLLAPSED_BAR_HEIGHT = 56;

export type FeaturedMarket = Pick<
  EventMarketSummary,
  'marketNo' | 'title' | 'yesRealtimePrice' | 'noRealtimePrice' | 'yesOutcomeLabel' | 'noOutcomeLabel'
>;
export type TeamImages = readonly [TeamWithImage | undefined, TeamWithImage | undefined];

interface Props {
  view: EventDetailHeroView;
  /** The market that the view's chance is about: its live price stands here as it does on its card. */
  mainMarket: DisplayMarket | null;
  onBack: () => void;
  onTradeNow: () => void;
  marketsCountLoading?: boolean;
  statsLoading?: boolean;
  scrollY: SharedValue<number>;
  /** Written here. The page keeps so much room free at its top. */
  expandedHeight: SharedValue<number>;
  /**
   * Null where there is no match to follow; the view's own scoreboard is then shown without
   * waiting.
   */
  externalFixtureId: string | null;
  /**
   * Reaches the board only when that is a cricket one, so a prediction board has no chart tab.
   */
  featuredMarket: FeaturedMarket | null;
  teamImages: TeamImages | null;
}

/** Lies over the top of an event's page and shrinks to a bar while the page scrolls up. */
export const EventDetailCollapsingHeader = memo(function EventDetailCollapsingHeader({
  view,
  mainMarket,
  onBack,
  onTradeNow,
  marketsCountLoading = false,
  statsLoading = false,
  scrollY,
  expandedHeight,
  externalFixtureId,
  featuredMarket,
  teamImages,
}: Props) {
  const rs = useRs();
  const { colors, spacing } = useTheme();
  const { top } = useSafeAreaInsets();
  // Includes the inset because the frame starts at the very top of the screen, behind the status
  // bar.
  const collapsedHeight = rs(COLLAPSED_BAR_HEIGHT) + top;
  // The same collapse in two forms: `progress` is a shared value for animated styles, while
  // `collapsed` is a plain one for rendering, which sets the accessibility props.
  const { progress, collapsed } = useHeaderCollapse(scrollY, expandedHeight, collapsedHeight);

  // Called with a null id as well, since a hook can't be left out of a render.
  const { snapshot } = useMatchLiveSubscription(externalFixtureId);
  // The choice between live and loaded score comes first and the images are put on afterwards, so
  // the discs keep them when the first snapshot takes over.
  const board = useMemo(() => {
    const shown = snapshot ? liveCricketScoreboard(snapshot) : view.scoreboard;
    return shown.kind === 'cricket' ? withScoreboardTeamImages(shown, teamImages) : shown;
  }, [snapshot, view.scoreboard, teamImages]);
  const isCricket = board.kind === 'cricket';
  // Only the first snapshot is waited for. Once there is one, later renders keep showing a score,
  // and a cricket event without a fixture never gets the skeleton.
  const awaitsScore = isCricket && externalFixtureId !== null && !snapshot;
  const question = view.marketCount > 1 && mainMarket ? mainMarket.title : null;

  // Until its height is known it covers the page, whose markets would be seen to jump.
  const isMeasured = useSharedValue(false);
  // Moved and not resized: the frame goes up and what it holds goes down by as much, so nothing is laid out anew.
  const frame = useAnimatedStyle(() => {
    // The distance to travel. With heights of 480 and 100 it is 380, so at progress 0.5 the frame
    // moves up by 190. The lower limit of 0 covers a header that is unmeasured or no taller than
    // its bar, which would otherwise move the wrong way.
    const way = Math.max(0, expandedHeight.get() - collapsedHeight);
    return {
      height: isMeasured.get() ? Math.max(expandedHeight.get(), collapsedHeight) : '100%',
      transform: [{ translateY: -Math.min(1, progress.get()) * way }],
    };
  });
  // Has to mirror `frame` exactly, with the same distance and the same stop at progress 1 but the
  // opposite sign. The two then cancel out, and the content stands still on the screen while the
  // lower edge of the frame rises over it. Change one without the other and the content drifts
  // during the scroll.
  const content = useAnimatedStyle(() => {
    const way = Math.max(0, expandedHeight.get() - collapsedHeight);
    return { transform: [{ translateY: Math.min(1, progress.get()) * way }] };
  });
  // The bar and the hairline each follow their own part of the collapse, apart from the movement
  // of the frame.
  const bar = useCollapsePart(progress, PARTS.bar);
  const hairline = useCollapsePart(progress, PARTS.hairline);

  return (
    <LiveMarket market={mainMarket ?? NO_MARKET} enabled={mainMarket !== null}>
      <Animated.View
        style={[
          styles.frame,
          { backgroundColor: isCricket ? mediaHeroSs1.gradStart : colors.surfacePage },
          frame,
        ]}
      >
        {isCricket && (
          <LinearGradient
            colors={[mediaHeroSs1.gradStart, mediaHeroSs1.gradEnd]}
            style={[StyleSheet.absoluteFill, styles.untouched]}
          />
        )}
        <Animated.View style={[styles.content, content]}>
          <View
            {...reachable(!collapsed)}
            onLayout={({ nativeEvent: { layout } }) => {
              // A layout of height 0 is no measurement. Taking it would set the distance to 0 and
              // shrink the frame to its collapsed height, so the last good value is kept.
              if (layout.height === 0) return;
              // The height goes in before the flag, so that the flag doesn't announce a height
              // that isn't set yet. This runs again on each change of layout, for example when a
              // title wraps or the chart replaces the score.
              expandedHeight.set(layout.height);
              isMeasured.set(true);
            }}
          >
            <Box
              paddingHorizontal="pageGutter"
              paddingBottom={isCricket ? 'space3' : undefined}
              style={[styles.letsThrough, { paddingTop: top + rs(8), gap: rs(14) }]}
            >
              <View style={{ height: rs(BACK_SIZE) }} />
              <Title view={view} isCricket={isCricket} progress={progress} />
              <Board
                {...{ view, board, awaitsScore, progress, question }}
                featuredMarket={isCricket ? featuredMarket : null}
              />
              {isCricket && (
                <HeroStats {...{ view, marketsCountLoading, statsLoading, onTradeNow, progress }} />
              )}
            </Box>
          </View>
          <Animated.View
            {...reachable(collapsed)}
            style={[
              reachable(collapsed).style,
              styles.bar,
              {
                top,
                height: rs(COLLAPSED_BAR_HEIGHT),
                paddingLeft: rs(16 + BACK_SIZE + 12),
                paddingRight: spacing.pageGutter,
              },
              bar,
            ]}
          >
            <CollapsedBar {...{ view, board, awaitsScore, question }} />
          </Animated.View>
        </Animated.View>
        <Animated.View
          style={[styles.hairline, { backgroundColor: colorWithAlpha(colors.shadowBase, 0.24) }, hairline]}
        />
      </Animated.View>
      <BackButton onPress={onBack} />
    </LiveMarket>
  );
});

/** Follows nothing. */
const NO_MARKET: DisplayMarket = {
  id: '',
  kind: 'event',
  category: '',
  tag: '',
  title: '',
  status: 'open',
  statusLabel: '',
  yes: 50,
  yesPrice: 0,
  noPrice: 0,
  volume: '',
  trades: 0,
};

/** The part that is not the one in use can neither be touched nor found by readers and keyboards. */
const reachable = (isReachable: boolean) => ({
  importantForAccessibility: isReachable ? ('auto' as const) : ('no-hide-descendants' as const),
  style: [
    isReachable ? styles.letsThrough : styles.untouched,
    Platform.OS === 'web' && !isReachable && ({ visibility: 'hidden' } as ViewStyle),
  ],
});

/**
 * What the parts of the expanded header share: the data to show and the progress from which each
 * derives its own style.
 */
interface PartProps {
  view: EventDetailHeroView;
  progress: SharedValue<number>;
}

/**
 * A cricket title has chips above it, is smaller and ends after two lines; any other may take
 * three. The size is given here and not by a variant, with font size and line height scaled
 * together.
 */
function Title({ view, isCricket, progress }: PartProps & { isCricket: boolean }) {
  const rs = useRs();
  const fading = useCollapsePart(progress, PARTS.title);
  const size = isCricket
    ? { fontSize: rs(22), lineHeight: rs(28) }
    : { fontSize: rs(28), lineHeight: rs(34) };
  return (
    <Animated.View style={[{ gap: rs(8) }, fading]}>
      {isCricket && (
        <Box flexDirection="row" gap="space2">
          <HeaderChip>
            <Text variant="microBold" color="textOnMedia">
              CRICKET
            </Text>
          </HeaderChip>
          <HeaderChip>
            <View style={[styles.dot, { backgroundColor: mediaHeroSs1.highlight }]} />
            <Text variant="microBold" style={{ color: mediaHeroSs1.highlight }}>
              Open
            </Text>
          </HeaderChip>
        </Box>
      )}
      <Text
        role="heading"
        fontFamily="PlusJakartaSans_700Bold"
        {...size}
        color={isCricket ? 'textOnMedia' : 'textPrimary'}
        {...LETTER_ROOM}
        numberOfLines={isCricket ? 2 : 3}
      >
        {view.title}
      </Text>
    </Animated.View>
  );
}

const HeaderChip = ({ children }: { children: ReactNode }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="space1"
    paddingHorizontal="space2"
    paddingVertical="space1"
    borderRadius="full"
    style={{ backgroundColor: mediaHeroSs1.chipBg }}
  >
    {children}
  </Box>
);

interface BoardProps extends PartProps {
  board: EventDetailHeroView['scoreboard'];
  awaitsScore: boolean;
  /** Of the main market, where it isn't the only one. */
  question: string | null;
  /** With one, the board can give way to its chart. */
  featuredMarket: FeaturedMarket | null;
}

/**
 * The order of the cases matters. The chart comes first, so it can be opened while the score is
 * still awaited; the skeleton comes before the cricket card, which would otherwise show the score
 * from before the live one. The chart takes a whole percentage: a price parsed as 0.613 gives 61,
 * and one that can't be parsed counts as 0.5 and gives 50.
 */
function Board({ view, board, awaitsScore, question, featuredMarket, progress }: BoardProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // Goes on the board alone. The tabs stand outside that view and are not touched by this part of
  // the collapse.
  const fading = useCollapsePart(progress, PARTS.board);
  // The choice outlives a featured market that goes away. That is why the chart also asks for the
  // market itself: without one the score shows, even if "chart" is still selected.
  const [tab, setTab] = useState<'score' | 'chart'>('score');
  // Kept between renders, so that the control gets the same array until the translation function
  // changes.
  const options = useMemo(
    () => [
      { value: 'score' as const, label: t('event.tabScore') },
      { value: 'chart' as const, label: t('event.tabChart') },
    ],
    [t],
  );
  return (
    <>
      {featuredMarket && (
        <SegmentedControl density="compact" options={options} value={tab} onChange={setTab} />
      )}
      <Animated.View style={fading}>
        {featuredMarket && tab === 'chart' ? (
          <HeroCard>
            <EventHeroChart
              marketNo={featuredMarket.marketNo}
              height={rs(150)}
              currentYesPct={Math.round(
                (parseSharePriceOrProb(featuredMarket.yesRealtimePrice) ?? 0.5) * 100,
              )}
            />
          </HeroCard>
        ) : awaitsScore ? (
          <CricketScoreboardSkeleton />
        ) : board.kind === 'cricket' ? (
          <CricketScoreCard board={board} progress={progress} />
        ) : (
          <PredictionScoreboard board={board} ending={view.ending} question={question} />
        )}
      </Animated.View>
    </>
  );
}

/**
 * The header covers the list, so each wrapper with empty space needs `box-none`; a single one
 * without it would catch touches and scrolls meant for the page below. The frame's `overflow` cuts
 * off the content that hangs out beneath it as it collapses. `BackButton` has the same `zIndex`
 * and lies on top because it is rendered later.
 */
const styles = StyleSheet.create({
  // Keyboards and readers meet it before the list that it lies over.
  frame: {
    position: 'absolute',
    zIndex: 1,
    top: 0,
    left: 0,
    right: 0,
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  content: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none' },
  letsThrough: { pointerEvents: 'box-none' },
  untouched: { pointerEvents: 'none' },
  bar: { position: 'absolute', left: 0, right: 0, flexDirection: 'row', alignItems: 'center' },
  hairline: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 1, pointerEvents: 'none' },
  dot: { width: 6, height: 6, borderRadius: 3 },
});

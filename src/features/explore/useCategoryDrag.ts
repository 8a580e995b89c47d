/*
 * Lets a row of tabs be reordered by holding one and dragging it. The first hook owns the values
 * shared by the whole row: the scroll offset, the tab widths, the lifted tab and its target. The
 * gesture hook writes finger movement into them, and the style hook reads them to place each tab,
 * so a drag needs no render per movement. React hears only of lift, drop, tap and end, through
 * scheduleOnRN. On a drop the lifted state is cleared, and the dropped id with its remaining
 * offset takes over until the tab has slid into place.
 */
import * as Haptics from 'expo-haptics';
import { useEffect, useRef, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import type Animated from 'react-native-reanimated';
import {
  measure,
  scrollTo,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { motion, motionTiming, useMotionDuration } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';

import { dragTargetIndex, landingOffset, NO_TAB, reorderedIds } from './categoryDrag';

/**
 * The pan starts only after this hold, so a quicker swipe is left to the scrolling row.
 */
const HOLD_MS = 150;
/** A finger is never still: one that moves no further has only pressed slowly. */
const STILL_PX = 8;
const LIFTED_SCALE = 1.12;
const LIFTED_RISE = -3;
/**
 * Both in pixels. The step is taken once per gesture update, not per unit of time.
 */
const EDGE_SCROLL_ZONE = 48;
const EDGE_SCROLL_STEP = 14;

interface Options {
  ids: readonly string[];
  movable: ReadonlySet<string>;
  gap: number;
  onReorder?: (movableIds: string[]) => void;
}

/**
 * Feedback is a nicety: a rejected call is swallowed so that it can't disturb the drag.
 */
const feel = (impact: Haptics.ImpactFeedbackStyle) => void Haptics.impactAsync(impact).catch(() => {});

/** Lets the tabs of a row be dragged to another place. The finger and the tabs meet beside React. */
export function useCategoryDrag({ ids, movable, gap, onReorder }: Options) {
  const [dragging, setDragging] = useState(false);
  const scroller = useAnimatedRef<Animated.ScrollView>();
  const scrollX = useSharedValue(0);
  /** The lifted tab and where it would land, or `NO_TAB`. */
  const active = useSharedValue(NO_TAB);
  const target = useSharedValue(NO_TAB);
  const dragX = useSharedValue(0);
  /** The tab dropped last, on its way into its place. */
  const dropped = useSharedValue('');
  const settleX = useSharedValue(0);
  const widths = useSharedValue<number[]>([]);
  const settle = motionTiming(useMotionDuration());

  // By id: a tab that changed its place is not measured again.
  const measured = useRef(new Map<string, number>());
  // Widths go by index in the current order, and a tab not measured yet counts as 0.
  const updateWidths = () => widths.set(ids.map((id) => measured.current.get(id) ?? 0));
  // Has no dependency list on purpose: it runs after every render, so the widths follow a new
  // order of ids even when no tab reports a width again.
  useEffect(updateWidths);

  // The first and last movable index bound every move. With four tabs of which the second and
  // fourth are movable, lo is 1 and hi is 3. Where none is movable, findIndex gives -1 and both
  // become 0.
  const lo = Math.max(
    0,
    ids.findIndex((id) => movable.has(id)),
  );
  const hi = Math.max(
    0,
    ids.findLastIndex((id) => movable.has(id)),
  );

  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollX.set(contentOffset.x));

  return {
    scroller,
    onScroll,
    dragging,
    scrollX,
    /** Where a tab lies in the row; null until that is known. */
    placeOf: (id: string) => {
      // Adds up the tabs before this one, a gap after each: widths 60 and 80 with a gap of 8 put
      // the third tab at 156. One unmeasured tab among them makes the sum meaningless, hence null.
      const before = ids.slice(0, ids.indexOf(id)).map((one) => measured.current.get(one));
      const width = measured.current.get(id);
      if (width === undefined || before.includes(undefined)) return null;
      return { x: before.reduce<number>((x, one = 0) => x + one + gap, 0), width };
    },
    tabs: { scroller, scrollX, active, target, dragX, dropped, settleX, widths, gap, lo, hi },
    onTabWidth: (id: string, width: number) => {
      if (measured.current.get(id) === width) return;
      measured.current.set(id, width);
      updateWidths();
    },
    onLift: () => {
      feel(Haptics.ImpactFeedbackStyle.Medium);
      setDragging(true);
    },
    /** The same without a finger: on by so many places. */
    onStep: (from: number, by: number) => {
      // A step past the end is clamped: from 4 by 1 with hi at 4 stays 4, and nothing is reported.
      const to = Math.min(hi, Math.max(lo, from + by));
      if (to !== from) onReorder?.(reorderedIds(ids, from, to, movable));
    },
    /** The tab keeps its place under the finger until the row has its new order, and slides in from there. */
    onDrop: (from: number, to: number, x: number) => {
      feel(Haptics.ImpactFeedbackStyle.Light);
      setDragging(false);
      // Both indexes belong to the old order, so this has to read the widths before the reorder
      // changes them.
      const landing = landingOffset(from, to, { widths: widths.get(), gap });
      dropped.set(ids[from] ?? '');
      // What is left between finger and place: dragged by 100 with a landing of 88, the tab starts
      // 12 off. The plain value must be set first, as the timing on the next line runs from it to
      // 0.
      settleX.set(x - landing);
      settleX.set(withTiming(0, settle));
      // The style treats a tab as dropped only while none is lifted, so this hands it over from
      // dragX to settleX.
      active.set(NO_TAB);
      target.set(NO_TAB);
      if (to !== from) onReorder?.(reorderedIds(ids, from, to, movable));
    },
  };
}

type CategoryDrag = ReturnType<typeof useCategoryDrag>;
export type TabsDrag = CategoryDrag['tabs'];

interface TabOptions extends Pick<CategoryDrag, 'onLift' | 'onDrop'> {
  index: number;
  id: string;
  movable: boolean;
  /** The tab was held, but not moved. */
  onTap: () => void;
  /** However the finger left. */
  onEnd: () => void;
}

export function useTabGesture(
  tabs: TabsDrag,
  { index, id, movable, onLift, onDrop, onTap, onEnd }: TabOptions,
) {
  const { scroller, scrollX, active, target, dragX, widths, lo, hi, gap } = tabs;
  const scrollAtLift = useSharedValue(0);
  const isMoved = useSharedValue(false);
  return Gesture.Pan()
    .withTestId(`drag-${id}`)
    .enabled(movable)
    .activateAfterLongPress(HOLD_MS)
    .onStart(() => {
      // Clears what the previous drag left behind before any update arrives. The scroll offset is
      // kept to tell the row's own movement from the finger's.
      active.set(index);
      target.set(index);
      dragX.set(0);
      isMoved.set(false);
      scrollAtLift.set(scrollX.get());
      scheduleOnRN(onLift);
    })
    .onUpdate(({ translationX, translationY, absoluteX }) => {
      // Only the tab that is lifted may write the shared values.
      if (active.get() !== index) return;
      // Once set, this stays set for the whole drag, so a finger that returns to its start still
      // counts as moved. An offset of 5 and 7 is about 8.6 and passes; 5 and 6 is about 7.8 and
      // doesn't.
      if (Math.hypot(translationX, translationY) > STILL_PX) isMoved.set(true);
      if (!isMoved.get()) return;
      // The row may scroll under the finger meanwhile.
      const dx = translationX + scrollX.get() - scrollAtLift.get();
      // A finger 40 to the right, over a row that went from 100 to 130 meanwhile, gives 70.
      dragX.set(dx);
      target.set(dragTargetIndex(index, dx, { widths: widths.get(), gap, lo, hi }));

      // Null while the row can't be measured. The tab already follows the finger by then; only the
      // edge scrolling is left out.
      const row = measure(scroller);
      if (!row) return;
      const x = absoluteX - row.pageX;
      // In a row 360 wide, a finger at 330 is beyond 312 and scrolls on by 14. To the left, the
      // offset stops at 0.
      if (x < EDGE_SCROLL_ZONE) scrollTo(scroller, Math.max(0, scrollX.get() - EDGE_SCROLL_STEP), 0, false);
      else if (x > row.width - EDGE_SCROLL_ZONE)
        scrollTo(scroller, scrollX.get() + EDGE_SCROLL_STEP, 0, false);
    })
    .onFinalize((_event, isDone) => {
      // Finalizing also follows a gesture that never started, so onEnd comes even without a lift.
      // The check below keeps the drop to the lifted tab.
      scheduleOnRN(onEnd);
      if (active.get() !== index) return;
      scheduleOnRN(onDrop, index, target.get(), dragX.get());
      // An unmoved tab is dropped on its own index first, which reorders nothing, and then counts
      // as a tap unless the gesture was cancelled.
      if (isDone && !isMoved.get()) scheduleOnRN(onTap);
    });
}

/** The lifted tab follows the finger, and its neighbours make room. */
export function useTabStyle(tabs: TabsDrag, index: number, id: string) {
  const { active, target, dragX, dropped, settleX, widths, gap } = tabs;
  const { colors } = useTheme();
  const rs = useRs();
  const shift = motionTiming(useMotionDuration());
  const lift = motionTiming(useMotionDuration(motion.motionFast));
  const light = colors.neutral0 === '#FFFFFF';
  const liftedBg = colorWithAlpha(light ? colors.neutral0 : colors.neutral50, 0.72);
  const liftedEdge = light ? colorWithAlpha(colors.neutral900, 0.08) : colorWithAlpha(colors.neutral0, 0.14);

  const animated = useAnimatedStyle(() => {
    const lifted = active.get();
    const isLifted = lifted === index;
    const isDropped = lifted === NO_TAB && dropped.get() === id;
    const room = (widths.get()[lifted] ?? 0) + gap;
    const to = target.get();
    // Tabs between the old place and the target move by the lifted tab's width and one gap. Lifted
    // from 1 to 3, tabs 2 and 3 go left; lifted from 3 to 1, tabs 1 and 2 go right.
    const passed = index > lifted && index <= to ? -room : index < lifted && index >= to ? room : 0;
    const offset = isLifted ? dragX.get() : isDropped ? settleX.get() : 0;
    // With no tab lifted, translateX takes its offset at once instead of by timing: the new order
    // already puts the neighbours where they had moved to, and easing them back would show the
    // shift twice.
    return {
      zIndex: isLifted ? 2 : isDropped ? 1 : 0,
      elevation: isLifted ? 8 : 0,
      backgroundColor: isLifted ? liftedBg : 'transparent',
      borderColor: isLifted ? liftedEdge : 'transparent',
      shadowOpacity: withTiming(isLifted ? 0.22 : 0, lift),
      transform: [
        { translateX: isLifted || lifted === NO_TAB ? offset : withTiming(passed, shift) },
        { translateY: withTiming(isLifted ? LIFTED_RISE : 0, lift) },
        { scale: withTiming(isLifted ? LIFTED_SCALE : 1, lift) },
      ],
    };
  });
  const frame = {
    borderWidth: 0.5,
    borderRadius: rs(12),
    shadowColor: colors.shadowBase,
    shadowRadius: 10,
    shadowOffset: { width: 0, height: 6 },
  };
  return [frame, animated];
}

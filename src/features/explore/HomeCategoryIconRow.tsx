/*
 * Draws a horizontally scrolling row of category tabs that can be pressed, held and dragged, or
 * moved step by step with a screen reader. The drag hook hands out the scroller, its position and
 * the places of the tabs, and the selection hook works on these for the selected tab. Each tab
 * reports its width, lift, drop and steps back to the row, which passes them on to the hooks.
 * While a tab is lifted the row itself does not scroll.
 */
import type { TFunction } from 'i18next';
import { memo, type ReactNode, useDeferredValue, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Platform, Pressable, type View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';

import type { CategoryChip } from '@/features/topics/categoryChips';
import { useRs, useTheme } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { CategoryTabIcon } from './CategoryTabIcon';
import { homeCategoryLabelKey } from './homeCategories';
import { tabSteps } from './tabSteps';
import { type TabsDrag, useCategoryDrag, useTabGesture, useTabStyle } from './useCategoryDrag';
import { useTabInView } from './useTabInView';
import { useTouchScrollLock } from './useTouchScrollLock';

const GAP = 4;
const ICON = 19;
/**
 * In design units, like the two above, and scaled by rs where used. It is the side padding of a
 * tab and also what the row takes off the page gutter, so both uses have to stay equal for the
 * first icon to line up.
 */
const INSET = 8;
/** Above and below the row, for a lifted tab with its shadow: the scroller would clip them. */
const LIFT_ROOM = 20;
/** The first picture has as many tabs as any phone shows. */
const IN_SIGHT = 6;
/** Fewer categories are seen at a glance. */
const SEE_ALL_ABOVE = 6;

interface Props {
  categories: readonly CategoryChip[];
  activeId?: string;
  onCategoryPress?: (category: CategoryChip) => void;
  seeAllLabel?: string;
  onSeeAll?: () => void;
  /** These can be dragged to another place among each other. */
  movableIds?: readonly string[];
  /** Told of the movable ids in their new order. The row shows it once its owner passes it back. */
  onReorder?: (ids: string[]) => void;
  /** After the last category. */
  trailingContent?: ReactNode;
}

/**
 * One shared array, so that the default is the same object on each render.
 */
const NO_IDS: readonly string[] = [];

/** The categories in one row, each with its icon. */
export function HomeCategoryIconRow({
  categories,
  activeId,
  onCategoryPress,
  seeAllLabel = 'See all',
  onSeeAll,
  movableIds = NO_IDS,
  onReorder,
  trailingContent,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { spacing } = useTheme();
  // Empty without onReorder or with a single movable id, because one tab has no other place to go.
  // With ['chess'] alone no tab is movable, and none gets the steps for a screen reader.
  const movable = new Set(onReorder && movableIds.length > 1 ? movableIds : NO_IDS);
  const ids = categories.map(({ id }) => id);
  const { tabs, ...row } = useCategoryDrag({ ids, movable, gap: rs(GAP), onReorder });
  const start = spacing.pageGutter - rs(INSET); // the first icon stands in line with the page
  // Goes in as padding inside the scroller and as an equal negative margin outside. The 20 and the
  // -20 cancel out, so the content below does not jump when a tab is lifted.
  const liftRoom = row.dragging ? LIFT_ROOM : 0; // only then, since it lies over its neighbours
  // The ids are joined into a string because the array is a new one on each render; the string
  // differs only when the categories or their order do.
  const selection = useTabInView({
    scroller: row.scroller,
    scrollX: row.scrollX,
    selectedId: activeId,
    placeOf: row.placeOf,
    orderKey: ids.join('\n'),
    start,
  });
  // A tab beyond the edge may have been selected by the address: the row is then scrolled, and has to be whole.
  const isWhole = useDeferredValue(true, ids.indexOf(activeId ?? '') >= IN_SIGHT - 1);
  // Until isWhole is true only the first six tabs are drawn. With nine categories and the third
  // selected, the first render has tabs 0 to 5, and the deferred one adds the rest. With index 5
  // or later selected, all are there from the start. The trailing content waits as well, unless
  // there are fewer than six categories, so that it does not stand in the middle and then move.
  return (
    <Box>
      <Box borderBottomWidth={1} borderColor="borderDefault">
        <Animated.ScrollView
          ref={row.scroller}
          horizontal
          showsHorizontalScrollIndicator={false}
          scrollEnabled={!row.dragging}
          scrollEventThrottle={16}
          onScroll={row.onScroll}
          onLayout={({ nativeEvent }) => selection.onRowWidth(nativeEvent.layout.width)}
          onTouchStart={selection.onTouch}
          style={{ marginVertical: -liftRoom }}
          contentContainerStyle={{
            alignItems: 'center',
            gap: rs(GAP),
            paddingHorizontal: start,
            paddingVertical: liftRoom,
          }}
        >
          {(isWhole ? categories : categories.slice(0, IN_SIGHT)).map((category, index) => {
            // Chips without a translation key show the label they came with.
            const key = homeCategoryLabelKey(category);
            return (
              <CategoryTab
                key={category.id}
                category={category}
                label={key ? t(key) : category.label}
                selected={category.id === activeId}
                onPress={onCategoryPress}
                index={index}
                movable={movable.has(category.id)}
                drag={tabs}
                onWidth={(id, width) => {
                  // The drag hook hears of the width first, since the selection hook takes its
                  // places from it through placeOf.
                  row.onTabWidth(id, width);
                  selection.onTabWidth();
                }}
                onLift={row.onLift}
                onDrop={row.onDrop}
                onStep={row.onStep}
                t={t}
              />
            );
          })}
          {(isWhole || categories.length < IN_SIGHT) && trailingContent}
        </Animated.ScrollView>
      </Box>
      {onSeeAll && categories.length > SEE_ALL_ABOVE && (
        <Box alignItems="flex-end" paddingHorizontal="pageGutter" paddingTop="space2">
          <Pressable role="button" hitSlop={8} onPress={onSeeAll}>
            <Text variant="labelStrong" color="secondary600">
              {seeAllLabel}
            </Text>
          </Pressable>
        </Box>
      )}
    </Box>
  );
}

interface TabProps {
  category: CategoryChip;
  label: string;
  selected: boolean;
  onPress?: (category: CategoryChip) => void;
  index: number;
  movable: boolean;
  drag: TabsDrag;
  onWidth: (id: string, width: number) => void;
  onLift: () => void;
  onDrop: (from: number, to: number, x: number) => void;
  /**
   * from is the index of the tab in the row, by the step that tabSteps hands over.
   */
  onStep: (from: number, by: number) => void;
  t: TFunction;
}

const CategoryTab = memo(function CategoryTab({
  category,
  label,
  selected,
  onPress,
  index,
  movable,
  drag,
  onWidth,
  onLift,
  onDrop,
  onStep,
  t,
}: TabProps) {
  const rs = useRs();
  const { id } = category;
  const button = useRef<View>(null);
  const setScrollLocked = useTouchScrollLock(button);
  const wasLifted = useRef(false); // the browser ends each hold with a press, the phone none
  // Lifting marks the hold and locks touch scrolling before the row is told.
  const pan = useTabGesture(drag, {
    index,
    id,
    movable,
    onLift: () => {
      wasLifted.current = true;
      setScrollLocked(true);
      onLift();
    },
    onTap: () => onPress?.(category),
    // Undoes the lock from onLift; without this it would outlast the hold.
    onEnd: () => setScrollLocked(false),
    onDrop,
  });
  // pan-x leaves sideways touch scrolling to the browser. useTabStyle is a hook although it stands
  // in the JSX, so it must not move into a condition. The selected state is aria-current on the
  // web, where aria-selected is not meant for the role of a button.
  return (
    <GestureDetector gesture={pan} touchAction="pan-x">
      <Animated.View
        onLayout={({ nativeEvent }) => onWidth(id, nativeEvent.layout.width)}
        style={useTabStyle(drag, index, id)}
      >
        <Pressable
          ref={button}
          role="button"
          {...(Platform.OS === 'web' ? { 'aria-current': selected } : { 'aria-selected': selected })}
          onPressIn={() => {
            // Each press starts anew. A hold sets the flag, the press that ends it sees the flag
            // and does nothing, and the next press in clears it; without this line a tab once
            // lifted would ignore later presses handled by onPress.
            wasLifted.current = false;
          }}
          onPress={onPress && (() => !wasLifted.current && onPress(category))}
          {...(movable && tabSteps(t, (by) => onStep(index, by)))}
          style={{
            flexDirection: 'row',
            alignItems: 'center',
            gap: rs(6),
            paddingHorizontal: rs(INSET),
            paddingTop: rs(8),
            paddingBottom: rs(11),
          }}
        >
          <CategoryTabIcon category={category} label={label} size={rs(ICON)} selected={selected} />
          <Text
            variant="body"
            fontFamily={selected ? 'PlusJakartaSans_600SemiBold' : 'PlusJakartaSans_500Medium'}
            lineHeight={rs(20)}
            letterSpacing={-0.15}
            color={selected ? 'textPrimary' : 'textSecondary'}
            {...LETTER_ROOM}
            numberOfLines={1}
          >
            {label}
          </Text>
          {selected && (
            <Box
              position="absolute"
              bottom={0}
              left={rs(INSET)}
              right={rs(INSET)}
              height={rs(2.5)}
              borderRadius="full"
              backgroundColor="secondary500"
            />
          )}
        </Pressable>
      </Animated.View>
    </GestureDetector>
  );
});

/*
 * Draws a sideways row of category pills that shrinks as one shared progress value goes from 0,
 * open, to 1, compact. The bar takes that value from the tab screen around it and hands it to the
 * pills, whose animated styles read it, so scrolling needs no new render. Only the choice of a tab
 * goes through props: the bar compares ids, and a press gives the whole tab back to the caller.
 */
import { Pressable, ScrollView } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';

import { useRs, useTheme } from '@/theme/theme';

import { HomeCategoryGlyph, homeCategoryGlyphName } from '../badges/HomeCategoryGlyph';
import { LETTER_ROOM, Text } from '../primitives';
import { useTabScreenStickyCompactProgress } from './tabScreenContexts';

const ICON_SIZE = 20;

/** What the bar reads of a category. */
export interface CategoryTab {
  id: string;
  label: string;
  filterKey: string;
  eventType?: string;
  iconKind?: 'url' | 'emoji';
  emoji?: string | null;
}

/**
 * Generic, so that the caller gets its own tab type back in onTabPress, with fields that the bar
 * does not know.
 */
interface Props<Tab extends CategoryTab> {
  tabs: readonly Tab[];
  /** The first tab's, when missing. */
  activeId?: string;
  onTabPress: (tab: Tab) => void;
}

/** A row of categories to stick below a tab screen's header; it grows small as the content goes up. */
export function CategoryTabBar<Tab extends CategoryTab>({ tabs, activeId, onTabPress }: Props<Tab>) {
  const rs = useRs();
  const { colors, spacing } = useTheme();
  // Stands in where no tab screen provides a progress: it stays at 0, and the bar stays open.
  const expanded = useSharedValue(0);
  const compactProgress = useTabScreenStickyCompactProgress() ?? expanded;
  // Scaled out here, so that the animated style captures plain numbers.
  const [open, compact] = [rs(6), rs(2)];
  // Halfway the padding is the mean of both sizes, and the line below the bar only begins: at 0.75
  // it is half a point wide. Without the clamp its width would be negative before the middle, down
  // to -1 at 0.
  const barStyle = useAnimatedStyle(() => ({
    paddingVertical: interpolate(compactProgress.get(), [0, 1], [open, compact]),
    borderBottomWidth: interpolate(compactProgress.get(), [0.5, 1], [0, 1], Extrapolation.CLAMP),
  }));
  // Must stay below the hooks, which have to run in the same order also when the list is empty. An
  // activeId that no tab has leaves all pills unselected; only a missing one falls back to the
  // first.
  const [first] = tabs;
  if (!first) return null;

  return (
    <Animated.View style={[{ borderColor: colors.surfaceDivider }, barStyle]}>
      <ScrollView
        horizontal
        directionalLockEnabled
        showsHorizontalScrollIndicator={false}
        role="tablist"
        contentContainerStyle={{ gap: rs(8), paddingVertical: rs(4), paddingHorizontal: spacing.pageGutter }}
      >
        {tabs.map((tab) => (
          <CategoryPill
            key={tab.id}
            tab={tab}
            selected={tab.id === (activeId ?? first.id)}
            compactProgress={compactProgress}
            onPress={() => onTabPress(tab)}
          />
        ))}
      </ScrollView>
    </Animated.View>
  );
}

/** The selected pill is dark on a light page and light on a dark one. */
const inkOf = (selected: boolean) => (selected ? 'neutral0' : 'textPrimary');

interface PillProps {
  tab: CategoryTab;
  selected: boolean;
  compactProgress: SharedValue<number>;
  onPress: () => void;
}

export function CategoryPill({ tab, selected, compactProgress, onPress }: PillProps) {
  const rs = useRs();
  const { colors } = useTheme();
  const [open, compact, icon, gap] = [rs(8), rs(5), rs(ICON_SIZE), rs(6)];
  const pillStyle = useAnimatedStyle(() => ({
    paddingVertical: interpolate(compactProgress.get(), [0, 1], [open, compact]),
  }));
  // The icon gives up its room as well as its look, so the label moves into its place. At 0.5 a 20
  // point icon takes 10, with half of the gap. It fades faster than it shrinks: at 0.6 it is down
  // to 0.15, with 40% of its width left. The gap is a margin here because a gap of the row would
  // remain beside an icon of no width.
  const iconStyle = useAnimatedStyle(() => {
    const at = compactProgress.get();
    const side = interpolate(at, [0, 1], [icon, 0]);
    return {
      width: side,
      height: side,
      marginRight: interpolate(at, [0, 1], [gap, 0]),
      opacity: interpolate(at, [0, 0.6, 1], [1, 0.15, 0], Extrapolation.CLAMP),
      transform: [
        { translateX: interpolate(at, [0, 1], [0, -gap]) },
        { scale: interpolate(at, [0, 1], [1, 0.5]) },
      ],
    };
  });
  return (
    <Pressable role="tab" aria-selected={selected} hitSlop={4} onPress={onPress}>
      <Animated.View
        style={[
          {
            flexDirection: 'row',
            alignItems: 'center',
            justifyContent: 'center',
            paddingHorizontal: rs(12),
            borderRadius: 999,
            backgroundColor: selected ? colors.neutral900 : colors.surfaceInput,
          },
          pillStyle,
        ]}
      >
        <Animated.View
          style={[{ alignItems: 'center', justifyContent: 'center', overflow: 'hidden' }, iconStyle]}
        >
          <PillIconContent tab={tab} selected={selected} />
        </Animated.View>
        <Text variant="navLabel" color={inkOf(selected)} flexShrink={0} {...LETTER_ROOM} numberOfLines={1}>
          {tab.label}
        </Text>
      </Animated.View>
    </Pressable>
  );
}

function PillIconContent({ tab, selected }: Pick<PillProps, 'tab' | 'selected'>) {
  const rs = useRs();
  const { colors } = useTheme();
  const ink = inkOf(selected);
  // The first field that names a known glyph wins, the id before the label, so a drawn glyph also
  // goes before the category's emoji.
  const glyph = [tab.id, tab.eventType, tab.filterKey, tab.label].map(homeCategoryGlyphName).find(Boolean);
  if (glyph) return <HomeCategoryGlyph name={glyph} size={rs(ICON_SIZE)} color={colors[ink]} />;

  // An emoji of nothing but spaces counts as none and falls through to the letter.
  const emoji = tab.emoji?.trim();
  if (emoji) {
    return (
      <Text
        aria-label={tab.label}
        allowFontScaling={false}
        textAlign="center"
        fontSize={rs(ICON_SIZE) * 0.58}
        lineHeight={rs(ICON_SIZE) * 0.72}
        style={{ includeFontPadding: false }}
      >
        {emoji}
      </Text>
    );
  }
  // The label's first letter, as " cricket" gives C; a blank label gives a question mark.
  return (
    <Text variant="micro" color={ink}>
      {tab.label.trim().charAt(0).toUpperCase() || '?'}
    </Text>
  );
}

/*
 * Draws the header over the explore pages: a toolbar, the category row and the tag chips. The
 * scroll position arrives as a shared value and drives the background inside animated styles,
 * without a React render. The category row is worked out from the given chips, the hot trending
 * items and the user's stored order and hidden ids; dragging and the manage sheet both write to
 * those preferences, and the row follows from them. A separate function adds up the header's
 * height from constants, so callers need not measure it.
 */
import { useMemo, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import Animated, { interpolateColor, useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useUnreadBadge } from '@/api/useUnreadBadge';
import { useHeaderBalance } from '@/api/useWallet';
import { arrangeCategoryRow } from '@/core/store/categoryRow';
import { useCategoryOrder, useHiddenCategories, usePreferencesActions } from '@/core/store/preferences';
import {
  type CategoryChip,
  isAllCategoryChip,
  isNavigationCategoryChip,
} from '@/features/topics/categoryChips';
import { isHotTrendingRowItem } from '@/features/topics/hotTrending';
import { NOTIFICATIONS_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs, useTheme } from '@/theme/theme';
import { HEADER_TOOLBAR_ROW_HEIGHT } from '@/ui/frames/AppHeader';
import { BellButton } from '@/ui/frames/BellButton';
import { HeaderSearchButton } from '@/ui/frames/HeaderSearchButton';
import { useTabScreenScrollY } from '@/ui/frames/tabScreenContexts';
import { useWalletPress } from '@/ui/frames/useWalletPress';
import { WalletPill } from '@/ui/frames/WalletPill';
import { letsThrough } from '@/ui/letsThrough';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { CategoryManageSheet } from './CategoryManageSheet';
import { CMS_TAG_CHIPS_ROW_HEIGHT, CmsTagChipsRow } from './CmsTagChipsRow';
import { HomeCategoryIconRow } from './HomeCategoryIconRow';
import { useHotTrendingRow } from './useHotTrendingRow';

/** In design units. */
const TOOLBAR_TOP = 8;
const CATEGORY_ROW_HEIGHT = 46;
const BOTTOM = 12;
/** Scrolled this far, the header has the colour of the cards. */
const STICKY_COLOR_SCROLL_RANGE = 56;

/** How much of a page the header covers, below the phone's own bar. */
export function estimateHomeExploreExpandedChromeBody(
  rs: (px: number) => number,
  { hasCategories = true, hasTags = true }: { hasCategories?: boolean; hasTags?: boolean } = {},
): number {
  // A row that is left out counts as 0. Before scaling, the three heights of this file make 8 + 46
  // + 12 = 66, and 20 without categories; the toolbar and the tag chips bring their own constants.
  const rows = [
    TOOLBAR_TOP,
    HEADER_TOOLBAR_ROW_HEIGHT,
    hasCategories ? CATEGORY_ROW_HEIGHT : 0,
    hasTags ? CMS_TAG_CHIPS_ROW_HEIGHT : 0,
    BOTTOM,
  ];
  // Each height is scaled by itself and then added. Scaling the sum once could give another result
  // if rs rounds.
  return rows.reduce((sum, row) => sum + rs(row), 0);
}

interface Props {
  searchPlaceholders: readonly string[];
  categories?: readonly CategoryChip[];
  activeCategoryId?: string;
  onCategoryPress?: (category: CategoryChip) => void;
  tagChips?: readonly CategoryChip[];
  activeTagId?: string;
  onTagPress?: (tag: CategoryChip) => void;
}

/**
 * Shared by both defaults, so that a missing list is the same array on each render.
 */
const NO_CHIPS: readonly CategoryChip[] = [];

/** The header of the explore tab. It lies over the pages and takes the colour of the cards as they go under it. */
export function HomeExploreStickyChrome({
  searchPlaceholders,
  categories = NO_CHIPS,
  activeCategoryId,
  onCategoryPress,
  tagChips = NO_CHIPS,
  activeTagId,
  onTagPress,
}: Props) {
  const { top } = useSafeAreaInsets();
  const { colors } = useTheme();
  const scrollY = useTabScreenScrollY();
  // Taken out here so that the animated style needs just these two values and not the whole
  // palette.
  const { surfacePage, surfaceCard } = colors;
  // By itself, so that scrolling on changes nothing here.
  const progress = useDerivedValue(() => Math.min(1, Math.max(0, scrollY.get() / STICKY_COLOR_SCROLL_RANGE)));
  // Scrolled by 28, progress is 0.5 and the colour is half way. The border appears past 0.85,
  // which is just under 48 of the 56. Pulling the page down gives a negative scroll, which is held
  // at 0.
  const background = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(progress.get(), [0, 1], [surfacePage, surfaceCard]),
    borderBottomWidth: progress.get() > 0.85 ? 1 : 0,
  }));
  return (
    <Animated.View
      testID="explore-chrome"
      style={[letsThrough, { paddingTop: top, borderColor: colors.borderDefault }, background]}
    >
      <Toolbar searchPlaceholders={searchPlaceholders} />
      {categories.length > 0 && (
        <CategoryRow categories={categories} activeId={activeCategoryId} onPress={onCategoryPress} />
      )}
      <CmsTagChipsRow tags={tagChips} activeId={activeTagId} onTagPress={onTagPress} />
    </Animated.View>
  );
}

/**
 * Balance and unread state are read in here, so that a change of either draws the toolbar again
 * and not the whole header.
 */
function Toolbar({ searchPlaceholders }: Pick<Props, 'searchPlaceholders'>) {
  const rs = useRs();
  const balance = useHeaderBalance();
  const { push } = useNavigationGuard();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      paddingHorizontal="pageGutter"
      style={{ height: rs(HEADER_TOOLBAR_ROW_HEIGHT), marginTop: rs(TOOLBAR_TOP), gap: rs(10) }}
    >
      <HeaderSearchButton placeholders={searchPlaceholders} />
      <WalletPill balance={balance} onPress={useWalletPress()} />
      <BellButton onPress={() => push(NOTIFICATIONS_HREF)} hasUnread={useUnreadBadge()} />
    </Box>
  );
}

/** "All" leads the row and what leaves the tab ends it; the user arranges what lies between. */
function categoryPin(chip: CategoryChip) {
  // Asked first, so a chip that passes both tests goes to the start. Null means that the chip is
  // free to be moved.
  if (isAllCategoryChip(chip)) return 'start';
  return isNavigationCategoryChip(chip) ? 'end' : null;
}

interface CategoryRowProps {
  categories: readonly CategoryChip[];
  activeId?: string;
  onPress?: (category: CategoryChip) => void;
}

function CategoryRow({ categories, activeId, onPress }: CategoryRowProps) {
  const order = useCategoryOrder();
  const hiddenIds = useHiddenCategories();
  const { setCategoryOrder, hideCategory, showCategory, resetCategoryArrangement } = usePreferencesActions();
  const { items, activeId: activeTagId, onPress: onTagPress } = useHotTrendingRow();
  const sheet = useRef<SheetHandle>(null);

  // The memo keeps the arrangement until the chips, the trending items or the preferences change.
  const { visible, hidden, movableIds } = useMemo(() => {
    // findIndex gives -1 when there is no "All" chip, so at is 0 and the trending items lead the
    // row. With "All" at index 0, at is 1: [All, golf] and one item x become [All, x, golf].
    const at = categories.findIndex(isAllCategoryChip) + 1;
    const row = [...categories.slice(0, at), ...items, ...categories.slice(at)];
    // Arranged only after the trending items are in, so the user's order and hidden ids apply to
    // them as well.
    return arrangeCategoryRow(row, { order, hidden: hiddenIds }, categoryPin);
  }, [categories, items, order, hiddenIds]);

  // A trending item that is on takes the selection from the category. Both sorts of chip share one
  // row, so a press is sorted here: trending items go to their own hook, the others to the page.
  // The sheet is given only visible chips that are movable, so that pinned ones are not offered
  // for hiding.
  return (
    <>
      <HomeCategoryIconRow
        categories={visible}
        activeId={activeTagId ?? activeId}
        onCategoryPress={(chip) => (isHotTrendingRowItem(chip) ? onTagPress(chip) : onPress?.(chip))}
        movableIds={movableIds}
        onReorder={setCategoryOrder}
        trailingContent={<EditCategoriesChip onPress={() => sheet.current?.present()} />}
      />
      <CategoryManageSheet
        ref={sheet}
        visible={visible.filter(({ id }) => movableIds.includes(id))}
        hidden={hidden}
        onHide={({ id }) => hideCategory(id)}
        onShow={({ id }) => showCategory(id)}
        onReset={resetCategoryArrangement}
      />
    </>
  );
}

/**
 * The paddings above and below equal those of a category tab, which keeps its text level with the
 * labels beside it. The spoken label puts the title of the sheet before the short visible word,
 * which says little by itself.
 */
export function EditCategoriesChip({ onPress }: { onPress?: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Pressable
      testID="edit-categories"
      role="button"
      aria-label={`${t('explore.manageCategoriesTitle')}: ${t('explore.editCategories')}`}
      hitSlop={8}
      onPress={onPress}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: rs(5),
        paddingHorizontal: rs(8),
        paddingBottom: rs(11),
        paddingTop: rs(8),
      }}
    >
      <Icon name="sliders" size={rs(16)} color="secondary600" />
      <Text variant="labelStrong" color="secondary600" {...LETTER_ROOM} numberOfLines={1}>
        {t('explore.editCategories')}
      </Text>
    </Pressable>
  );
}

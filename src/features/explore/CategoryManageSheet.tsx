/*
 * Draws a bottom sheet with two lists of categories, the visible and the hidden, and a button on
 * each row to move it to the other. The sheet keeps no lists of its own: a press is reported
 * through a callback, and the row moves when the owner passes new lists. The ref belongs to the
 * owner, and the close button in the header dismisses the sheet through it.
 */
import type { ReactNode, RefObject } from 'react';
import { useTranslation } from 'react-i18next';

import type { CategoryChip } from '@/features/topics/categoryChips';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { CategoryTabIcon } from './CategoryTabIcon';
import { homeCategoryLabelKey } from './homeCategories';

interface Props {
  /**
   * Drawn in the order given. The ids serve as keys, so they must not repeat within a list.
   */
  visible: readonly CategoryChip[];
  hidden: readonly CategoryChip[];
  onHide: (category: CategoryChip) => void;
  onShow: (category: CategoryChip) => void;
  onReset: () => void;
  /**
   * Its current value is null until the sheet is mounted, hence the optional call where the sheet
   * is closed.
   */
  ref: RefObject<SheetHandle | null>;
}

/** Where the user takes categories off the row, and puts them back. */
export function CategoryManageSheet({ visible, hidden, onHide, onShow, onReset, ref }: Props) {
  const { t } = useTranslation();
  // The hidden list says so when it is empty; the visible one just has no rows. Reset stays
  // enabled when nothing is hidden, and is disabled only if both lists are empty.
  return (
    <VelunBottomSheetModal
      ref={ref}
      enableDynamicSizing
      header={
        <SheetHeader
          title={t('explore.manageCategoriesTitle')}
          onClose={() => ref.current?.dismiss()}
          closeAccessibilityLabel={t('trading.close')}
        />
      }
    >
      <Text variant="caption" style={{ marginTop: 12 }}>
        {t('explore.manageCategoriesHint')}
      </Text>
      <Section title={t('explore.visibleCategories')}>
        {visible.map((category) => (
          <CategoryRow
            key={category.id}
            category={category}
            action={t('explore.hideCategory')}
            onAction={() => onHide(category)}
          />
        ))}
      </Section>
      <Section title={t('explore.hiddenCategories')}>
        {hidden.length === 0 && <Text variant="caption">{t('explore.noHiddenCategories')}</Text>}
        {hidden.map((category) => (
          <CategoryRow
            key={category.id}
            category={category}
            action={t('explore.showCategory')}
            onAction={() => onShow(category)}
          />
        ))}
      </Section>
      <Button
        title={t('explore.resetCategories')}
        variant="ghost"
        disabled={visible.length === 0 && hidden.length === 0}
        onPress={onReset}
        style={{ marginTop: 12 }}
      />
    </VelunBottomSheetModal>
  );
}

/**
 * The title has the role of a heading, so a screen reader can jump from one list to the other.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box paddingTop="space4">
    <Text variant="labelStrong" role="heading" style={{ marginBottom: 4 }}>
      {title}
    </Text>
    {children}
  </Box>
);

interface RowProps {
  category: CategoryChip;
  /**
   * Already translated. It is the text of the button and also the start of its spoken label.
   */
  action: string;
  onAction: () => void;
}

/**
 * Serves both lists; only the action differs. The button's text is the same on each row of a list,
 * so the accessibility label adds the category to tell them apart.
 */
function CategoryRow({ category, action, onAction }: RowProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // A category without a translation key is shown under the label that came with it.
  const key = homeCategoryLabelKey(category);
  const label = key ? t(key) : category.label;
  return (
    <Box
      testID={`manage-category-${category.id}`}
      flexDirection="row"
      alignItems="center"
      style={{ gap: rs(10), paddingVertical: rs(6) }}
    >
      <CategoryTabIcon category={category} label={label} size={rs(18)} selected={false} />
      <Text variant="body" color="textPrimary" flex={1} {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
      <Button
        title={action}
        variant="secondary"
        size="sm"
        accessibilityLabel={`${action} ${label}`}
        onPress={onAction}
      />
    </Box>
  );
}

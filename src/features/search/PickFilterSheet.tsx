/*
 * Lists the saved filters in a bottom sheet, followed by a row for a new one. The parent holds the
 * ref and opens the sheet through it; here the same ref serves to close it. Both kinds of row
 * close the sheet first and then tell the parent what was chosen, while the header's close button
 * reports nothing.
 */
import type { ReactNode, RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { MarketFilter } from '@/api/filters';
import { useRs } from '@/theme/theme';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

interface Props {
  /** Of the markets to add. */
  count: number;
  /**
   * May be empty, in which case only the row for a new filter is left.
   */
  filters: readonly MarketFilter[];
  onPick: (filter: MarketFilter) => void;
  onNewFilter: () => void;
  ref: RefObject<SheetHandle | null>;
}

/** Asks to which saved list the ticked markets go. */
export function PickFilterSheet({ count, filters, onPick, onNewFilter, ref }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // The ref is read at the time of the press, not of the render; while it is null, nothing
  // happens.
  const dismiss = () => ref.current?.dismiss();
  return (
    <VelunBottomSheetModal
      ref={ref}
      enableDynamicSizing
      header={
        <SheetHeader
          title={t('filters.pickFilterTitle', { count })}
          onClose={dismiss}
          closeAccessibilityLabel={t('trading.close')}
        />
      }
    >
      {filters.map((filter) => (
        <SheetRow
          key={filter.id}
          icon="bookmark"
          label={filter.name}
          onPress={() => {
            // The filter goes out whole, and adding the markets is left to the parent: this sheet
            // knows only how many there are.
            dismiss();
            onPick(filter);
          }}
        >
          <Text variant="caption">{t('filters.marketsCount', { count: filter.marketNos.length })}</Text>
          <Icon name="chevRight" size={rs(16)} color="textSecondary" />
        </SheetRow>
      ))}
      <SheetRow
        icon="plus"
        accent
        label={t('filters.newFilter')}
        onPress={() => {
          dismiss();
          onNewFilter();
        }}
      />
    </VelunBottomSheetModal>
  );
}

interface RowProps {
  icon: IconName;
  label: string;
  accent?: boolean;
  children?: ReactNode;
  onPress: () => void;
}

/**
 * Unlike a row with an aria-label, this one is named by its own texts, so the number of markets
 * passed as a child can be read out along with the filter's name. The accent colours icon and
 * label alike.
 */
function SheetRow({ icon, label, accent = false, children, onPress }: RowProps) {
  const rs = useRs();
  return (
    <Pressable role="button" onPress={onPress}>
      <Box flexDirection="row" alignItems="center" gap="space3" minHeight={48}>
        <Icon name={icon} size={rs(18)} color={accent ? 'brand600' : 'textSecondary'} />
        <Text
          variant="labelStrong"
          color={accent ? 'brand600' : 'textPrimary'}
          flex={1}
          {...LETTER_ROOM}
          numberOfLines={1}
        >
          {label}
        </Text>
        {children}
      </Box>
    </Pressable>
  );
}

/*
 * Explains trading in a bottom sheet as a numbered list, whose texts are looked up by keys made
 * from the entries of `STEPS`.
 */
import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { Ref } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs, useTheme } from '@/theme/theme';
import { fontFamilies } from '@/theme/typography';
import { Box, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

/**
 * The order here is the order on screen, and the numbers come from the index, so 'pickSide' is
 * shown as 1 and 'settlement' as 4. Each entry completes two translation keys, one ending in
 * `.title` and one in `.body`; a new step needs both texts.
 */
const STEPS = ['pickSide', 'setAmount', 'confirm', 'settlement'] as const;

interface Props {
  onClose: () => void;
  /**
   * Whoever renders the sheet works it through this handle; the component keeps no open state of
   * its own.
   */
  ref?: Ref<SheetHandle>;
}

/** Trading in four steps. */
export function MarketHowItWorksSheet({ onClose, ref }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // The scroll view's content style takes plain numbers, not the token names that `Box` accepts,
  // so the gutter is read from the theme.
  const { spacing } = useTheme();
  // Dynamic sizing lets the sheet take its height from the content. The scroll view must be the
  // bottom sheet library's own, which settles with the sheet whether a drag scrolls the list or
  // moves the sheet.
  return (
    <VelunBottomSheetModal ref={ref} enableDynamicSizing contentWrapper="none">
      <BottomSheetScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingHorizontal: spacing.pageGutter, paddingBottom: rs(28) }}
      >
        <SheetHeader
          title={t('market.howItWorksTitle')}
          onClose={onClose}
          closeAccessibilityLabel={t('trading.close')}
        />
        <Box paddingTop="space4" style={{ gap: rs(14) }}>
          {STEPS.map((step, at) => (
            <Box key={step} flexDirection="row" gap="space3">
              <Box
                width={rs(28)}
                height={rs(28)}
                alignItems="center"
                justifyContent="center"
                borderRadius="full"
                backgroundColor="brand50"
              >
                <Text variant="captionBold" color="brand700" fontVariant={['tabular-nums']}>
                  {at + 1}
                </Text>
              </Box>
              <Box flex={1} gap="space1">
                <Text variant="labelBold" fontFamily={fontFamilies.bold}>
                  {t(`market.howItWorksSteps.${step}.title`)}
                </Text>
                <Text variant="note">{t(`market.howItWorksSteps.${step}.body`)}</Text>
              </Box>
            </Box>
          ))}
        </Box>
      </BottomSheetScrollView>
    </VelunBottomSheetModal>
  );
}

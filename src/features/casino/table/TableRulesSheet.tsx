/*
 * Puts the rules passed as children under a heading in a bottom sheet, which the caller opens
 * through the ref since there is no prop for being open.
 */
import type { ReactNode, Ref } from 'react';
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

/**
 * Shares of the height at which the sheet can rest.
 */
const HEIGHTS = ['50%', '90%'];

/** How a game is played. */
export function TableRulesSheet({ children, ref }: { children: ReactNode; ref?: Ref<SheetHandle> }) {
  const { t } = useTranslation();
  return (
    <VelunBottomSheetModal ref={ref} name={t('casino.howToPlay')} snapPoints={HEIGHTS} textOnly>
      <Box gap="space4" paddingBottom="space4">
        <Text variant="h2" role="heading">
          {t('casino.howToPlay')}
        </Text>
        {children}
      </Box>
    </VelunBottomSheetModal>
  );
}

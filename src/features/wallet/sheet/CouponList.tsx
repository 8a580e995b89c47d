import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import { OFFER_ROW_HEIGHT } from './CouponOfferRow';

/** Offers that are listed at first, and that come with each "Load more". */
export const OFFERS_AT_ONCE = 3;
const GAP = 6;

interface Props {
  /** Whether more than the first offers are listed; they then scroll by themselves. */
  isLong: boolean;
  /** Missing when all are listed. */
  onMore?: () => void;
  children: ReactNode;
}

export function CouponList({ isLong, onMore, children }: Props) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const rs = useRs();
  const height = OFFERS_AT_ONCE * rs(OFFER_ROW_HEIGHT) + (OFFERS_AT_ONCE - 1) * rs(GAP);
  const rows = (
    <Box role="radiogroup" aria-label={t('wallet.availableCoupons')} style={{ gap: rs(GAP) }}>
      {children}
    </Box>
  );
  return (
    <Box gap="space2">
      {isLong ? (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={{ maxHeight: height }}>
          {rows}
        </ScrollView>
      ) : (
        rows
      )}
      {onMore && (
        <Pressable role="button" onPress={onMore} style={{ alignSelf: 'center', padding: spacing.space3 }}>
          <Text variant="labelStrong" color="brand600">
            {t('common.loadMore')}
          </Text>
        </Pressable>
      )}
    </Box>
  );
}

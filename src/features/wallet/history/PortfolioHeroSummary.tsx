/*
 * Shows the wallet balance with the amount on hold, and a link that opens a bottom sheet with
 * PortfolioBreakdownContent. The open gain is worked out once here, as current value less
 * invested, and goes both into the total return and to the sheet as its own row. The sheet is
 * opened and closed through a ref, so no render state tracks it.
 */
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { PortfolioEarnings } from '@/api/portfolio';
import { formatGrouped, round2 } from '@/market/money';
import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { computePortfolioValue, computeTradingTotal } from './accountValue';
import { PortfolioBreakdownContent } from './PortfolioBreakdownContent';

interface Props {
  /** All amounts are rupees. */
  buyingPower: number;
  onHold?: number;
  /** The server's own; without it the parts are added up. */
  portfolioValue: number | null;
  earnings: PortfolioEarnings | null;
  loading: boolean;
  realTimeInvested: number;
  realTimeCurrentValue: number;
}

/**
 * Outside the component, so the sheet gets the same array on each render.
 */
const SNAP_POINTS = ['58%', '85%'];

/** The user's balance, and the way to what it is made of. */
export function PortfolioHeroSummary({
  buyingPower,
  onHold = 0,
  portfolioValue,
  earnings,
  loading,
  realTimeInvested,
  realTimeCurrentValue,
}: Props) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  // Has to stay below the hooks, which React needs in the same order on each render. Earnings that
  // are held show even during a further load.
  if (!earnings) return loading ? <Skeleton /> : null;

  // Subtraction leaves binary tails, as 0.3 - 0.1 gives 0.19999999999999998, hence the rounding.
  const openPnl = round2(realTimeCurrentValue - realTimeInvested);
  const close = () => sheet.current?.dismiss();
  // Only a null portfolioValue falls back to the sum of the parts; a 0 from the server is kept.
  return (
    <Box alignItems="center" gap="space1" paddingHorizontal="pageGutter" paddingVertical="space5">
      <Text variant="label">{t('portfolio.walletBalance')}</Text>
      <Text
        variant="displayAmount"
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.65}
      >
        {`₹${formatGrouped(buyingPower)}`}
      </Text>
      <Text variant="caption" fontVariant={['tabular-nums']}>
        {`${t('portfolio.onHold')} ₹${formatGrouped(onHold)}`}
      </Text>
      <Pressable role="button" hitSlop={8} onPress={() => sheet.current?.present()} style={LINK}>
        <Reach />
        <Text variant="labelStrong" color="textLink" {...LETTER_ROOM}>
          {t('portfolio.seeBreakdown')}
        </Text>
      </Pressable>
      <VelunBottomSheetModal ref={sheet} snapPoints={SNAP_POINTS} contentWrapper="none">
        <PortfolioBreakdownContent
          earnings={earnings}
          portfolioValue={portfolioValue ?? computePortfolioValue(buyingPower, onHold, realTimeCurrentValue)}
          totalReturn={round2(computeTradingTotal(earnings, openPnl))}
          realTimeInvested={realTimeInvested}
          realTimeCurrentValue={realTimeCurrentValue}
          realTimeUnrealizedPnl={openPnl}
          onClose={close}
        />
      </VelunBottomSheetModal>
    </Box>
  );
}

/**
 * Read at render time, when the module has run to its end, so it may stand below its use.
 */
const LINK = { marginTop: 8 };

function Skeleton() {
  const rs = useRs();
  return (
    <Box alignItems="center" gap="space3" paddingVertical="space5">
      <SkeletonBlock width="36%" height={rs(12)} />
      <SkeletonBlock width="70%" height={rs(44)} />
      <SkeletonBlock width="52%" height={rs(16)} />
    </Box>
  );
}
